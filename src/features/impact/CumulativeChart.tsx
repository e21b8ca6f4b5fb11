/*
 * Draws cumulative weekly values as smooth areas with a line on each, over a grid with labelled
 * ticks. Each value is turned into a height in pixels, all heights glide together in one flat list
 * from their old places to the new ones, and the paths read them back by row and week. The layers
 * therefore have to be equally long. Two things outlast a render: the way of the glide and the
 * room for the labels.
 */
import { area, curveBasis, line } from 'd3-shape';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { arraysAreEqual } from '@/base/arrays';
import { truncateIntoRange } from '@/base/numbers';
import { fill, t } from '@/base/strings';
import { formatAmount } from '@/base/text';
import { useCountUp } from '@/ui/motion/useCountUp';
import { Path, Svg } from '@/ui/svg';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { _formatYAxisTickValue, _getChartLeftPadding, type Domain, ticksIn } from './chartGeometry';

const PADDING = 5;
const TICK_LENGTH = 5;
const LABEL_HEIGHT = 16;
const WEEKS_PER_GRID_LINE = 13;
const GLIDING_TIME = 500;

/**
 * Matched to the layers by position, the lowest first. There are as many layers drawn as there are
 * entries here, at most.
 */
const LAYER_COLORS = [
  { area: 'greenLighter', line: 'green' },
  { area: 'blueLighter', line: 'blue' },
] as const;

/** Numbers on their way from where they stood to their newest values. */
const useGlide = (target: number[]) => {
  const [{ from, to, count }, setWay] = useState({ from: target, to: target, count: 0 });
  // Set during the render, so that React starts over before anything is drawn. The comparison goes
  // by content because the caller builds a new array each time; by identity this would never
  // settle.
  if (!arraysAreEqual(to, target)) setWay({ from: to, to: target, count: count + 1 });
  // The share of the way still to go, falling from 1 to 0 while the counter catches up with count.
  // When targets follow quickly the counter can be more than one behind, and without the cap the
  // values would start beyond their old places.
  const left = Math.min(count - useCountUp(count, { duration: GLIDING_TIME }), 1);
  // From 10 to 30 with 0.25 left gives 30 - 20 * 0.25 = 25. A point that had no earlier place
  // stands at its target at once.
  return to.map((value, index) => value + ((from[index] ?? value) - value) * left);
};

/** The room for the labels only grows, so that the chart does not jump from side to side. */
const useLeftPadding = (ticks: number[]) => {
  // The closing 0 is the answer when there are no ticks, where Math.max alone would give
  // -Infinity.
  const needed = Math.max(...ticks.map((maxTickVal) => _getChartLeftPadding({ maxTickVal })), 0);
  const [padding, setPadding] = useState(needed);
  if (needed > padding) setPadding(needed);
  return padding;
};

interface Props {
  /** The upper edge of each area, the lowest first. */
  layers: number[][];
  domain: Domain;
  width: number;
  height: number;
}

/** Smooth areas, one upon the other. */
export const CumulativeChart = ({ layers, domain, width, height }: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { colors } = theme;
  const [low, high] = domain;
  const ticks = ticksIn(domain);
  const left = useLeftPadding(ticks);
  const bottom = height - PADDING;
  // The layers are upper edges, so the last one holds the totals; the summary reads its first and
  // last week.
  const top = layers.at(-1) ?? [];
  const weeks = top.length;
  // With left 40, width 340 and 4 weeks, week 1 lies at 40 + 300 / 3 = 140. A single week stands
  // at the left edge instead of dividing by zero.
  const x = (week: number) => left + ((width - left) * week) / Math.max(weeks - 1, 1);
  // Heights count downwards in SVG, so low lies at the bottom and high at PADDING. For a height of
  // 105 and a domain of 0 to 200, 50 lies at 100 - 95 * 0.25 = 76.25. Values outside the domain
  // stop at its edge, and a domain without extent divides by 1.
  const y = (value: number) =>
    bottom - (bottom - PADDING) * truncateIntoRange((value - low) / (high - low || 1), 0, 1);

  // Row 0 is the ground on which the lowest area stands.
  const heights = useGlide([top.map(() => 0), ...layers].flat().map(y));
  // Finds a point in the flat list: with 10 weeks, week 3 of row 1 is at index 13.
  const edge = (row: number) => (_: number, week: number) => heights[row * weeks + week] ?? bottom;
  const weekX = (_: number, week: number) => x(week);

  const grid = [
    ...ticks.map((tick) => `M${left} ${y(tick)}H${width}`),
    ...top.map((_, week) =>
      (week + 1) % WEEKS_PER_GRID_LINE === 0 ? `M${x(week)} ${PADDING}V${bottom}` : '',
    ),
    `M${left} ${PADDING}V${bottom}H${width}`,
  ];
  const summary = fill(t('impact_chart_cumulative'), {
    '%n': weeks,
    '%s': formatAmount(top[0]),
    '%d': formatAmount(top.at(-1)),
  });

  return (
    <View accessible role="img" aria-label={summary}>
      <Svg aria-hidden width={width} height={height}>
        <Path d={grid.join('')} stroke={colors.divider} fill="none" />
        <Path d={ticks.map((tick) => `M${left} ${y(tick)}h${-TICK_LENGTH}`).join('')} stroke={colors.gray} />
        {LAYER_COLORS.slice(0, layers.length).map((paint, row) => (
          <Path
            key={paint.area}
            d={area<number>(weekX, edge(row), edge(row + 1)).curve(curveBasis)(top) ?? ''}
            fill={colors[paint.area]}
            fillOpacity={isDark ? 0.85 : 0.7}
          />
        ))}
        {LAYER_COLORS.slice(0, layers.length).map((paint, row) => (
          <Path
            key={paint.line}
            d={line<number>(weekX, edge(row + 1)).curve(curveBasis)(top) ?? ''}
            stroke={colors[paint.line]}
            strokeWidth={2}
            fill="none"
          />
        ))}
      </Svg>
      {ticks.map((tick) => (
        <Text
          key={tick}
          type={TextClass.p5}
          style={[
            styles.label,
            { top: y(tick) - LABEL_HEIGHT / 2, right: width - left + TICK_LENGTH + 3 },
            { color: isDark ? colors.gray : colors.grayDarkest },
          ]}
        >
          {_formatYAxisTickValue({ val: tick })}
        </Text>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({ label: { position: 'absolute', lineHeight: LABEL_HEIGHT } });
