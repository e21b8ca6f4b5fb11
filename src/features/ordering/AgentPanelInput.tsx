/*
 * Lets the user pick a panel size with a slider whose stops are the rows of a table, under a line
 * chart of their percentiles. The state holds a row index, not a size; size and percentile are
 * read from that row on each render. The index, the measured width and one shared side offset line
 * up chart columns, tooltip arrow and slider. An effect reports the size at mount and after each
 * change, which is how a parent learns it.
 */
import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { useCountUp } from '@/ui/motion/useCountUp';
import { Slider } from '@/ui/slider/Slider';
import { Circle, Path, Svg } from '@/ui/svg';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

/**
 * Rows stand at equal distances whatever their sizes. The sizes must be distinct, as they serve as
 * React keys.
 */
export interface PanelRow {
  individuals: number;
  /** The share of single experts that a panel of this size outperforms. */
  percentile: number;
}

const DEFAULT_PANEL_VALUE_DATA: readonly PanelRow[] = [
  { individuals: 1, percentile: 80 },
  { individuals: 2, percentile: 90 },
  { individuals: 3, percentile: 95 },
  { individuals: 5, percentile: 99 },
  { individuals: 10, percentile: 99.9 },
  { individuals: 20, percentile: 99.99 },
];

/**
 * An index, not a size: in the default table it is the panel of 3.
 */
const USUAL_POSITION = 2;
const SIDE = 20;
const PLOT_HEIGHT = 54;
const LABEL_HEIGHT = 26;
/**
 * In percentile points, added below the lowest and above the highest value. With it, high - low is
 * at least 5 even if all rows are equal, so the division for y is never by zero.
 */
const HEADROOM = 2.5;
const ARROW = 16;
const THUMB = 26;
const DRAWING_TIME = 1200;

/**
 * Centre of a column: with 6 rows and a width of 340, position 2 lies at 20 + 300 * 2 / 5 = 140.
 * The lower bound of 1 avoids dividing by zero for a single row, which lands at 20.
 */
const columnOf = (position: number, rows: number, width: number) =>
  SIDE + ((width - 2 * SIDE) * position) / Math.max(rows - 1, 1);

const Chart = ({ rows, width }: { rows: readonly PanelRow[]; width: number }) => {
  const styles = useStyles(getStyles);
  const { divider, primaryGradientStart, primaryText } = useTheme().colors;
  // Counts up to 1 and lengthens the line's first dash. The gap after it is as long as the whole
  // line could be, so no second dash shows.
  const drawn = useCountUp(1, { duration: DRAWING_TIME });
  const percentiles = rows.map(({ percentile }) => percentile);
  const [low, high] = [Math.min(...percentiles) - HEADROOM, Math.max(...percentiles) + HEADROOM];
  // SVG's y grows downwards, hence high - percentile. The default rows give low 77.5 and high
  // 102.49, so 80 lies at about 48.6 and 99.99 at about 5.4 of 54.
  const points = rows.map(({ individuals, percentile }, position) => ({
    individuals,
    x: columnOf(position, rows.length, width),
    y: (PLOT_HEIGHT * (high - percentile)) / (high - low),
  }));
  // No line through these points is longer.
  const length = width + rows.length * PLOT_HEIGHT;

  return (
    <View aria-hidden style={styles.chart}>
      <Svg width={width} height={PLOT_HEIGHT}>
        <Path d={points.map(({ x }) => `M${x} 0V${PLOT_HEIGHT}`).join('')} stroke={divider} strokeWidth={2} />
        <Path
          d={`M${points.map(({ x, y }) => `${x} ${y}`).join('L')}`}
          stroke={primaryGradientStart}
          strokeWidth={5}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeDasharray={`${drawn * length} ${length}`}
          fill="none"
        />
        {points.map(({ individuals, x, y }) => (
          <Circle key={individuals} cx={x} cy={y} r={1.5} fill={primaryText} />
        ))}
      </Svg>
      {points.map(({ individuals, x }) => (
        <Text key={individuals} type={TextClass.p3} style={[styles.label, { left: x - SIDE }]}>
          {individuals}
        </Text>
      ))}
    </View>
  );
};

export interface AgentPanelInputProps {
  titleText?: string;
  subtitleText?: string;
  /** "%s" stands for the percentile of the chosen size. */
  tooltipText?: string;
  /** Where the slider starts; later changes don't move it. */
  defaultPanelSize?: number;
  valueData?: readonly PanelRow[];
  /** Hears the first size, too. */
  onUpdate?(choice: { panelSize: number }): void;
  style?: StyleProp<ViewStyle>;
}

/** How many are to answer: a slider under a chart of how well each number does. */
export const AgentPanelInput = ({
  titleText,
  subtitleText,
  tooltipText,
  defaultPanelSize,
  valueData: rows = DEFAULT_PANEL_VALUE_DATA,
  onUpdate,
  style,
}: AgentPanelInputProps) => {
  const styles = useStyles(getStyles);
  const [width, onLayout] = useComponentWidth();
  const [wanted, setWanted] = useState(() => {
    // A size without a row gives -1 and falls back to the usual position: 5 starts at index 3,
    // while 4 starts at index 2, a panel of 3.
    const match = rows.findIndex(({ individuals }) => individuals === defaultPanelSize);
    return match < 0 ? USUAL_POSITION : match;
  });
  // Clamps the index where the table is short: a single row gives 0. An empty table gives -1, no
  // row is found, and size and percentile become 0.
  const position = Math.min(wanted, rows.length - 1);
  const { individuals: panelSize = 0, percentile = 0 } = rows[position] ?? {};

  const listener = useSyncedRef(onUpdate);
  // Depends on the size and the ref but not on onUpdate, so a parent that passes a new function on
  // each render isn't called again for the same size.
  useEffect(() => {
    listener.current?.({ panelSize });
  }, [panelSize, listener]);

  // Until a width is measured, an empty view of the chart's height (54 + 26 = 80) keeps the slider
  // from jumping. The arrow's column is held at SIDE or more, as columnOf would yield 4 for
  // position 2 of 6 at width 0.
  return (
    <View style={style}>
      {titleText ? (
        <Text type={TextClass.p3} isBold>
          {titleText}
        </Text>
      ) : null}
      {subtitleText ? <Text type={TextClass.p3}>{subtitleText}</Text> : null}
      <View onLayout={onLayout} style={styles.body}>
        {tooltipText ? (
          <View style={styles.bubble}>
            <View
              style={[
                styles.arrow,
                { left: Math.max(columnOf(position, rows.length, width), SIDE) - ARROW / 2 },
              ]}
            />
            <Text type={TextClass.p4} isBold style={styles.centred}>
              {fill(tooltipText, { '%s': percentile })}
            </Text>
          </View>
        ) : null}
        {width > 0 ? <Chart rows={rows} width={width} /> : <View style={styles.chart} />}
        <Slider
          aria-label={titleText || t('panel_size')}
          aria-valuetext={String(panelSize)}
          value={position}
          maximumValue={rows.length - 1}
          onValueChange={setWanted}
          trackOffset={SIDE}
          trackStyle={TRACK}
          graduationStyle={MARK}
          thumb={<View style={styles.thumb} />}
          style={styles.slider}
        />
      </View>
    </View>
  );
};

const TRACK = { height: 12, borderRadius: 6 };
const MARK = { width: 5, height: 5, borderRadius: 2.5 };

/**
 * The arrow is a square turned by 45 degrees and centred on the bubble's lower edge, so its lower
 * half shows as a point; it must share the bubble's colour.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => {
  const bubbleColor = isDark ? colors.secondaryBackground : colors.primaryBackground;
  return {
    body: { marginTop: spacingScale[3] },
    bubble: {
      marginBottom: spacingScale[4],
      padding: spacingScale[2],
      borderRadius: BORDER_RADIUS_DEFAULT,
      backgroundColor: bubbleColor,
      ...(isDark ? commonStyles.floatingViewShadowDarkMode : commonStyles.floatingViewShadow),
    },
    arrow: {
      position: 'absolute' as const,
      bottom: -ARROW / 2,
      width: ARROW,
      height: ARROW,
      backgroundColor: bubbleColor,
      transform: [{ rotate: '45deg' }],
    },
    centred: { textAlign: 'center' as const },
    chart: { height: PLOT_HEIGHT + LABEL_HEIGHT },
    label: { position: 'absolute' as const, bottom: 0, width: 2 * SIDE, textAlign: 'center' as const },
    slider: { height: 36 },
    thumb: {
      width: THUMB,
      height: THUMB,
      borderRadius: THUMB / 2,
      backgroundColor: colors.white,
      ...commonStyles.standardBlackShadow,
    },
  };
};
