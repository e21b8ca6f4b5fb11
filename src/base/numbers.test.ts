/*
 * Pins down the edge cases of the number helpers, mostly as tables of input and expected output.
 */
import { getNumberWithEqualDigits, getRandom, numDigits, precisionRound, truncateIntoRange } from './numbers';

// 1.005 is stored as slightly less and so rounds down to 1, whereas -0.125 is exact and its tie
// goes away from zero.
it.each([
  [2.345678, undefined, 2.35],
  [2.345678, 0, 2],
  [2.5, undefined, 2.5],
  [-0.125, undefined, -0.13],
  [1.005, undefined, 1],
])('rounds %d', (number, precision, expected) => {
  expect(precisionRound({ number, precision })).toBe(expected);
});

// With crossed bounds the low one wins: min(5, 2) is 2, then max(2, 8) is 8.
it('keeps a value in its range', () => {
  expect([truncateIntoRange(15, 0, 10), truncateIntoRange(-3, 0, 10), truncateIntoRange(5, 8, 2)]).toEqual([
    10, 0, 8,
  ]);
});

// In 909 the leading 9 becomes 1, as a 0 there would shorten the number; 0 becomes 9 and the last
// 9 becomes 0.
it.each([
  [0, 9],
  [9, 1],
  [99, 10],
  [909, 190],
  [1000, 9999],
  [1e21, 1e22 - 1],
  [12.5, undefined],
  [-3, undefined],
  [Number.POSITIVE_INFINITY, undefined],
])('changes every digit of %d', (number, expected) => {
  expect(getNumberWithEqualDigits(number)).toBe(expected);
});

it.each([
  [0, 0],
  [0.5, 1],
  [10, 2],
  [1000, 4],
  [-999, 3],
  [Number.NEGATIVE_INFINITY, 0],
  [Number.NaN, 0],
])('counts the digits of %d', (num, digits) => {
  expect(numDigits({ num })).toBe(digits);
});

it('draws from a range with both its ends', () => {
  const drawn = new Set(Array.from({ length: 200 }, () => getRandom(0.2, 2.7)));
  expect([...drawn].sort()).toEqual([1, 2]);
});
