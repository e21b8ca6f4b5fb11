import type { ColorName, Theme } from '@/ui/theme/themes';

/** Up to which part of the maximum each colour goes, the end included. */
const bands: [limit: number, color: ColorName][] = [
  [0.2, 'red'],
  [0.4, 'orange'],
  [0.6, 'yellow'],
  [0.8, 'green'],
];

export const getColor = (theme: Theme, value: number, maxScore: number): string => {
  const [, color] = bands.find(([limit]) => value <= limit * maxScore) ?? [];
  return theme.colors[color ?? 'blue'];
};
