/*
 * Draws a row of pressable columns, each made of up to two bars, and the shimmering bars that hold
 * its place while the data is on its way. The sizes come from barGeometry. The chart keeps no
 * selection of its own: a press or an arrow key reports an index through onBarPress, and the
 * caller hands the choice back as selectedIndex, which sets the tab stop and the start of the next
 * arrow step.
 */
import type { KeyboardEvent } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import type { Gradient } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';
import { barGeometry } from './chartGeometry';
import { Rectangle } from './Rectangle';

const SLOP = { top: 1, right: 1, bottom: 1, left: 1 };
const KEY_STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

interface Props {
  data: readonly number[];
  /** The part of each column that is drawn over its top. */
  data2?: readonly number[];
  width?: number;
  height?: number;
  color?: string | Gradient;
  color2?: string | Gradient;
  isAnimated?: boolean;
  animationDelay?: number;
  onBarPress?(index: number): void;
  /** The keyboard stops at this column only, and gets to the others by the arrow keys. */
  selectedIndex?: number;
  /** What a screen reader says of a column. */
  describe?(index: number): string;
}

export const BarChart = ({ color, color2, onBarPress, selectedIndex = 0, describe, ...props }: Props) => {
  const { data, data2, width = 0, height = 0, isAnimated, animationDelay } = props;
  const { grayDarker, primaryGradient } = useTheme().colors;
  const { barWidth, leastHeight, heightOf } = barGeometry(props);
  const bar = { width: barWidth, isAnimated, animationDelay };

  const onKeyDown = ({ key, currentTarget }: KeyboardEvent) => {
    // A key without a step gives NaN, which ends the handler below. The step counts from
    // selectedIndex: at 3, ArrowLeft leads to 2; at 0 it leads to -1, where there is no column, so
    // nothing happens.
    const next = selectedIndex + (KEY_STEPS[key] ?? Number.NaN);
    // Relies on the columns being the only children of the chart, in the order of the data.
    // Another element among them would shift the focus.
    const column = currentTarget.children[next] as HTMLElement | undefined;
    if (!column || Number.isNaN(next)) return;
    // Works on a column with tabIndex -1 too, as that only takes it out of the tab order. The
    // caller has to take over the reported index, or the next arrow key starts from the old
    // column.
    column.focus();
    onBarPress?.(next);
  };

  return (
    <View
      role="group"
      aria-label={t('impact_chart_weeks')}
      {...(Platform.OS === 'web' && { onKeyDown })}
      style={[styles.chart, { width, height }]}
    >
      {data.map((volume, index) => {
        const given = data2?.[index] ?? 0;
        // A column without any volume still gets a gray stub of the least height, so that its
        // place can be seen and pressed.
        const isEmpty = volume <= 0 && given <= 0;
        // The taller value sets the box, and both bars hang from its top. With a volume of 5 and 2
        // given, the box is heightOf(5) high and the second bar covers its upper heightOf(2).
        const columnHeight = isEmpty ? leastHeight : heightOf(Math.max(volume, given));
        return (
          <CvnPressable
            // biome-ignore lint/suspicious/noArrayIndexKey: a column is its place
            key={index}
            aria-label={describe?.(index)}
            tabIndex={index === selectedIndex ? 0 : -1}
            hitSlop={SLOP}
            onPress={() => onBarPress?.(index)}
            style={styles.column}
          >
            <View style={{ width: barWidth, height: columnHeight }}>
              {volume > 0 && (
                <Rectangle {...bar} height={heightOf(volume)} color={color ?? primaryGradient} />
              )}
              {given > 0 && (
                <Rectangle
                  {...bar}
                  height={heightOf(given)}
                  color={color2 ?? primaryGradient}
                  // It rises with the column, not by itself.
                  style={[styles.over, { transformOrigin: `50% ${columnHeight}px` }]}
                />
              )}
              {isEmpty && <View style={[styles.stub, { backgroundColor: grayDarker }]} />}
            </View>
          </CvnPressable>
        );
      })}
    </View>
  );
};

interface ShimmerProps {
  chartWidth: number;
  heightList: readonly number[];
  borderRadius?: number;
  chartShimmerDuration?: number;
  spaceBetweenBars?: number;
}

/** The bars of a chart that is still to come, for the caller to lay out in a row. */
export const ShimmerBarSet = ({
  chartWidth,
  heightList,
  borderRadius,
  chartShimmerDuration = 1500,
  spaceBetweenBars = 2.5,
}: ShimmerProps) => {
  // Takes the gaps between the bars off first: 5 bars in a width of 100 leave 100 - 4 * 2.5 = 90,
  // so each is 18 wide. An empty list divides by zero, but then no bar uses the result.
  const width = (chartWidth - (heightList.length - 1) * spaceBetweenBars) / heightList.length;
  return heightList.map((height, index) => (
    <ShimmerBar
      // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
      key={index}
      shimmerDuration={chartShimmerDuration}
      style={[styles.waiting, { width, height, borderRadius, marginRight: spaceBetweenBars }]}
    />
  ));
};

const styles = StyleSheet.create({
  chart: { flexDirection: 'row', justifyContent: 'space-between' },
  column: { justifyContent: 'flex-end' },
  over: { position: 'absolute', top: 0 },
  stub: { flex: 1, borderRadius: 8 },
  waiting: { alignSelf: 'flex-end' },
});
