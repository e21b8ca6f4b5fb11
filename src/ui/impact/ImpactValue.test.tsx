/*
 * Checks how an amount of Impact is laid out, coloured and validated. The layout cases render the
 * component and reduce its row to a string, so they pin the order of sign, symbol and number as
 * well as the wording. The helpers for symbol weight, height and valid input are called directly.
 */
import { render } from '@testing-library/react';
import { ThemeOption } from '@/base/enums';
import { THEMES } from '@/ui/theme/themes';
import {
  getImpactSymbolHeightForTextClass,
  getImpactSymbolIconTypeForTextClass,
  ImpactValue,
  type ImpactValueProps,
  isImpactInputAmountValid,
} from './ImpactValue';

const { colors } = THEMES[ThemeOption.LIGHT];

/** The row from left to right, with a diamond for the symbol. */
const read = (props: ImpactValueProps) => {
  const { container } = render(<ImpactValue {...props} />);
  // Reads the direct children of the row, so an extra wrapper around them would change every
  // result.
  return Array.from(container.firstElementChild?.children ?? [], (part) =>
    part.querySelector('svg') ? '◆' : part.textContent,
  ).join(' ');
};

// The edge cases: the sign follows the unrounded amount, so -0.001 keeps its minus beside 0.00,
// while -0 has none. Null counts as zero; a missing value leaves the symbol alone, and the
// trailing space comes from joining an empty text.
test.each<[ImpactValueProps, string]>([
  [{ val: 5 }, '◆ 5'],
  [{ val: 2.5 }, '◆ 2.50'],
  [{ val: 2.999 }, '◆ 3.00'],
  [{ val: 1234 }, '◆ 1,234'],
  [{ val: -3 }, '- ◆ 3'],
  [{ val: -1234.5, negativeType: 'brackets' }, '( ◆ 1,234.50 )'],
  [{ val: -0.001 }, '- ◆ 0.00'],
  [{ val: -0 }, '◆ 0'],
  [{ val: null }, '◆ 0'],
  [{}, '◆ '],
])('%o reads %s', (props, text) => {
  expect(read(props)).toBe(text);
});

test('the symbol starts a gradient, signs beside one are red', () => {
  const { container } = render(<ImpactValue val={-3} textColor={['#112233', '#445566']} />);
  expect(container.querySelector('svg')?.getAttribute('stroke')).toBe('#112233');
  const sign = container.firstElementChild?.firstElementChild as Element;
  // The computed style gives the colour in decimal: F4, 0D and 44 are 244, 13 and 68. The next
  // line ties that to the theme.
  expect(getComputedStyle(sign).color).toBe('rgb(244, 13, 68)');
  expect(colors.red).toBe('#F40D44');
});

test('the symbol is heavier than the text', () => {
  const symbol = getImpactSymbolIconTypeForTextClass;
  // The last case shows that an explicit boldness outweighs isBold.
  expect([
    symbol({}),
    symbol({ boldness: 500 }),
    symbol({ isBold: true }),
    symbol({ isBold: true, boldness: 400 }),
  ]).toEqual(['CVN_SYMBOL', 'CVN_SYMBOL_DEMIBOLD', 'CVN_SYMBOL_BOLD', 'CVN_SYMBOL']);
  const height = getImpactSymbolHeightForTextClass({ theme: THEMES[ThemeOption.LIGHT], textClass: 'p3' });
  // 16 / 1.52 is 10.526, with the divisor used outside iOS.
  expect(height).toBeCloseTo(10.526, 3);
});

// The minimum itself is accepted, and is 1 when left out. NaN, null and undefined fail even
// against 0.
test.each<[amount: number | null | undefined, minValue: number | undefined, boolean]>([
  [1, undefined, true],
  [0.5, undefined, false],
  [0, 0, true],
  [1.99, 2, false],
  [2, 2, true],
  [Number.NaN, 0, false],
  [null, 0, false],
  [undefined, 0, false],
])('an amount of %s with a minimum of %s may be submitted: %s', (amount, minValue, isValid) => {
  expect(isImpactInputAmountValid({ amount, minValue })).toBe(isValid);
});
