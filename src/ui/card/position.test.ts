/*
 * Checks the height and resting-place rules of position.ts against tables of cases, on a screen
 * 800 points high.
 */
import {
  CardPosition,
  getCardHeights,
  getCardPositionAfterFling,
  getCardPositionForHeight,
} from './position';

const { Auto, Middle, Bottom } = CardPosition;
const screen = { screenFull: 800, bottomInset: 20, keyboardHeight: 0, cardMaxHeightMarginTop: 0 };

// The least height is 0.17 * 800 = 136. A keyboard of 700 leaves only 100 free, so the greatest
// height is raised to that same 136.
test.each([
  ['alone', {}, { min: 136, half: 400, max: 780 }],
  ['above the keyboard, which covers the inset', { keyboardHeight: 300 }, { min: 136, half: 400, max: 500 }],
  ['that may vanish', { hideOnCardPositionBottom: true }, { min: 0, half: 400, max: 780 }],
  ['with no room left', { keyboardHeight: 700 }, { min: 136, half: 400, max: 136 }],
])('the heights of a card %s', (_name, changes, heights) => {
  expect(getCardHeights({ ...screen, ...changes })).toMatchObject(heights);
});

// Both sides of each threshold: 200, a quarter of 800, still counts as Bottom, and 600, three
// quarters, already as Auto.
test.each([
  [200, Bottom, Bottom],
  [201, Middle, Auto],
  [599, Middle, Auto],
  [600, Auto, Auto],
])('a card let go at %d points rests accordingly', (height, withMiddle, withoutMiddle) => {
  const rest = (canSnapToMiddlePos: boolean) =>
    getCardPositionForHeight(height, { screenFull: 800, canSnapToMiddlePos });
  expect([rest(true), rest(false)]).toEqual([withMiddle, withoutMiddle]);
});

test.each([
  ['up', false, Bottom, Middle],
  ['up', false, Middle, Auto],
  ['down', false, Auto, Middle],
  ['down', false, Middle, Bottom],
  ['down', true, Auto, Middle],
  ['down', true, Middle, Middle],
  ['down', true, Bottom, Bottom],
] as const)('a fling %s (closing the keyboard: %s) from %d', (direction, hideKeyboardOnSwipe, from, to) => {
  const fling = { from, direction, hideKeyboardOnSwipe };
  expect(getCardPositionAfterFling({ ...fling, canSnapToMiddlePos: true })).toBe(to);
  // Without a middle stop, a move to Middle ends at Auto instead, but a card that stays at Middle
  // keeps its place.
  expect(getCardPositionAfterFling({ ...fling, canSnapToMiddlePos: false })).toBe(
    to === Middle && from !== Middle ? Auto : to,
  );
});
