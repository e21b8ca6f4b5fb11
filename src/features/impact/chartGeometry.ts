import { numDigits, truncateIntoRange } from '@/base/numbers';

export const BAR_SPACING_CONSTANT = 2;

interface Bars {
  data: readonly number[];
  data2?: readonly number[];
  width?: number;
  height?: number;
}

/** The bars have whole widths, and what is left over goes into the gaps. */
export const barGeometry = ({ data, data2 = [], width = 0, height = 0 }: Bars) => {
  const count = data.length;
  const most = Math.max(...data, ...data2);
  const range = most - Math.min(...data, ...data2, 0);
  const leastHeight = truncateIntoRange(Math.ceil(200 / most), 1, 4);
  const barWidth = Math.max(Math.floor((width - (count - 1) * BAR_SPACING_CONSTANT) / count) || 0, 0);
  return {
    barWidth,
    leastHeight,
    heightOf: (value: number) => ((height - leastHeight) / range) * value + leastHeight,
    centreOf: (index: number) => (count > 1 ? (index * (width - barWidth)) / (count - 1) : 0) + barWidth / 2,
  };
};

const UNITS: [digits: number, size: number, suffix: string][] = [
  [15, 1e15, 'Q'],
  [12, 1e12, 'T'],
  [9, 1e9, 'B'],
  [6, 1e6, 'M'],
  [3, 1e3, 'K'],
];

export const _formatYAxisTickValue = ({ val }: { val: number }): string => {
  const [, size = 1, suffix = ''] = UNITS.find(([digits]) => numDigits({ num: val }) >= digits) ?? [];
  return `${val / size}${suffix}`;
};

export const _getChartLeftPadding = ({ maxTickVal }: { maxTickVal?: number | null }) =>
  maxTickVal === undefined || maxTickVal === null
    ? 0
    : _formatYAxisTickValue({ val: maxTickVal }).length * 7 + 16;

export type Domain = [low: number, high: number];

/** Round ends, by half of the highest value's order of size. */
const yDomain = (low: number, high: number): Domain => {
  const step = Math.max(10 ** (numDigits({ num: high }) - 1) / 2, 1);
  return [Math.floor(low / step) * step, Math.max(Math.ceil(high / step) * step, 10)];
};

const MOST_TICKS = 5;

/** The multiples of 1, 2 or 5 times a power of ten that lie in the domain. */
export const ticksIn = ([low, high]: Domain): number[] => {
  const rough = Math.max((high - low) / MOST_TICKS, 1);
  const power = 10 ** Math.floor(Math.log10(rough));
  const step = power * ([1, 2, 5].find((factor) => factor * power >= rough) ?? 10);
  const first = Math.ceil(low / step);
  return Array.from({ length: Math.floor(high / step) - first + 1 }, (_, index) => (first + index) * step);
};

interface Series {
  earned: readonly number[];
  spent: readonly number[];
  /** Gained and given of all time together. */
  sum: number;
}

/** The upper edge of each area, the lowest first: given on top of gained, or else the balance alone. */
export const cumulativeLayers = ({ earned, spent, sum }: Series, isCombined: boolean) => {
  const gained = spent.map((_, week) => earned[week] ?? 0);
  const withGiven = (sign: number) => spent.map((given, week) => (gained[week] ?? 0) + sign * given);
  if (!isCombined) {
    const net = withGiven(-1);
    return { layers: [net], domain: yDomain(Math.min(0, ...net), Math.max(0, ...net)) };
  }
  const combined = withGiven(1);
  return { layers: [gained, combined], domain: yDomain(combined[0] ?? 0, sum) };
};
