/*
 * Checks the colour bands on getColor alone, and the rest by drawing ScoreComponent and reading
 * its text or the needle's transform. The gauge test runs on a fake clock, so each of its
 * expectations depends on the time passed before it.
 */
import { act, render, screen } from '@testing-library/react';
import { ThemeOption } from '@/base/enums';
import { type ColorName, THEMES } from '@/ui/theme/themes';
import { getColor, ScoreComponent, type ScoreProps, ScoreType } from './ScoreComponent';

const theme = THEMES[ThemeOption.LIGHT];

// The upper end of a band belongs to it: 2 of 10 is still red, 2.01 is orange. NaN fails each
// comparison and so ends up blue.
test.each<[value: number, maxScore: number, ColorName]>([
  [-1, 10, 'red'],
  [2, 10, 'red'],
  [2.01, 10, 'orange'],
  [4, 10, 'orange'],
  [6, 10, 'yellow'],
  [8, 10, 'green'],
  [8.01, 10, 'blue'],
  [12, 10, 'blue'],
  [Number.NaN, 10, 'blue'],
  [80, 100, 'green'],
])('%s of %s is %3$s', (value, maxScore, color) => {
  expect(getColor(theme, value, maxScore)).toBe(theme.colors[color]);
});

const read = (props: ScoreProps) => render(<ScoreComponent {...props} />).container;

// 4.99 of 10 is 49.9 percent, which the dial rounds down to 45: (45 - 50) * 1.6 = -8. The number
// beside it rounds to 5.0. 10.4 still falls in the step of 100, but 10.5 reaches 105 and nothing
// is drawn.
test.each<[score: number, needle: number | undefined, text: string]>([
  [0, -80, '0.0'],
  [4.99, -8, '5.0'],
  [10.4, 80, '10.4'],
  [10.5, undefined, ''],
  [-1, undefined, ''],
])('the dial for %s of 10 turns its needle by %s and says %s', (score, needle, text) => {
  const container = read({ score, maxScore: 10, scoreType: ScoreType.SVG });
  const turned = container.querySelector('path[transform]')?.getAttribute('transform');
  expect(turned).toBe(needle === undefined ? undefined : `rotate(${needle} 12.9 12.9)`);
  expect(container.textContent).toBe(text);
});

test('numbers have one decimal, those in the pill that of the locale', () => {
  expect(read({ score: 1234.5, maxScore: 10000, scoreType: ScoreType.NUMBER_ONLY }).textContent).toBe(
    '1234.5',
  );
  const pill = read({ score: 7.24, maxScore: 10, scoreType: ScoreType.LABEL_AND_PILL, label: 'Score' });
  expect(pill.textContent).toBe('Score: 7.2');
});

test('the gauge runs to its score, slowly at first, and from there to the next one', () => {
  vi.useFakeTimers();
  const { rerender } = render(<ScoreComponent score={8} maxScore={10} />);
  const shown = () => Number(screen.getByText(/^\d/).textContent);
  const pass = (time: number) => act(() => vi.advanceTimersByTime(time));
  expect(shown()).toBe(0);
  // About half the run is over, and half squared is a quarter: 0.25 * 8 = 2.
  pass(516);
  expect(shown()).toBeCloseTo(2, 0);
  pass(600);
  expect(shown()).toBe(8);
  rerender(<ScoreComponent score={4} maxScore={10} />);
  pass(32);
  // Had the new run set out from zero, it would still be near 0 here.
  expect(shown()).toBeGreaterThan(7.5);
  pass(1100);
  expect(shown()).toBe(4);
  vi.useRealTimers();
});
