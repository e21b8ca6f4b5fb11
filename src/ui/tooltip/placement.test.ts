/*
 * Pins down the arithmetic of bubble placement: which side is chosen, where the bubble's corner
 * lands, how far the arrow moves and which positions throw. The expected numbers depend on the
 * spacing scale, with a margin of 24 to the window's sides and a gap of 4 when there is no arrow.
 */
import {
  assertPosition,
  computeArrowOffset,
  computeBubbleOffset,
  computePosition,
  TooltipAlignment,
  TooltipPosition,
} from './placement';

const { TOP, BOTTOM, LEFT, RIGHT } = TooltipPosition;
const windowSize = { width: 390, height: 320 };

test.each([
  ['400 of 800', 400, {}, BOTTOM],
  ['401 of 800', 401, {}, TOP],
  ['200 of 400 beside keyboard and header', 200, { keyboardHeight: 300, headerHeight: 100 }, BOTTOM],
  ['201 of 400 beside keyboard and header', 201, { keyboardHeight: 300, headerHeight: 100 }, TOP],
])('an anchor that ends at %s', (_, bottom, taken, position) => {
  // The anchor ends exactly at `bottom`. In a window of 800, 400 leaves 400 below, which is not
  // less than half, so it stays below; 401 leaves 399 and goes above.
  const anchor = { x: 0, y: bottom - 20, width: 10, height: 20 };
  const surroundings = { windowHeight: 800, keyboardHeight: 0, headerHeight: 0, ...taken };
  expect(computePosition({ position: TOP | BOTTOM, anchor, ...surroundings })).toBe(position);
  expect(computePosition({ position: TOP, anchor, ...surroundings })).toBe(TOP);
});

test.each([
  ['CENTER', 10, 200, 24, -80.69],
  ['CENTER', 360, 200, 166, 80.69],
  ['CENTER', 185, 200, 95, 0],
  ['START', 40, 200, 40, -80.69],
  ['END', 300, 200, 120, 80.69],
  ['CENTER', 10, 360, 6, -160.69],
] as const)('%s at x %i, bubble %i wide', (alignment, x, width, left, arrowLeft) => {
  // First row: centring gives 10 + 10 - 100 = -80, which the margin lifts to 24. The arrow wants
  // 20 - 124 = -104, but its reach is 100 - 11.31 - 8 = 80.69, so it stops there.
  const anchor = { x, y: 100, width: 20, height: 30 };
  const place = { anchor, bubble: { width, height: 50 }, alignment, windowSize };
  expect(computeBubbleOffset({ ...place, position: BOTTOM, hasArrow: true })).toEqual({ top: 130, left });
  expect(computeBubbleOffset({ ...place, position: TOP, hasArrow: false })).toEqual({ top: 46, left });
  const arrow = computeArrowOffset({
    anchor,
    bubbleWidth: width,
    bubbleLeft: left,
    arrowSize: 16 * Math.SQRT2,
    borderRadius: 8,
  });
  expect(arrow.left).toBeCloseTo(arrowLeft, 2);
});

test.each([
  ['above', TOP, 200, { top: 0, left: 100 }],
  ['below', BOTTOM, 50, { top: 120, left: 70 }],
])('a bubble that has no room %s its anchor stands beside it, in the window', (_, position, x, place) => {
  // Above, 150 - 200 = -50 is moved to 0 and the left side fits at 200 - 100 = 100. Below, 170 is
  // moved to 120; the left side would be -50, so the right side at 70 is taken.
  const anchor = { x, y: 150, width: 20, height: 20 };
  const bubble = { width: 100, height: 200 };
  const alignment = TooltipAlignment.CENTER;
  expect(computeBubbleOffset({ anchor, bubble, alignment, windowSize, position, hasArrow: true })).toEqual(
    place,
  );
});

test('positions beside the anchor are refused', () => {
  expect(() => assertPosition(LEFT | RIGHT)).toThrow(
    'Tooltip pos 12 not yet implemented - only top|bottom, top',
  );
  // A single side passes this check because it has an arrow side; computing an offset for it is
  // what throws.
  expect(() => assertPosition(LEFT)).not.toThrow();
  const anchor = { x: 0, y: 0, width: 1, height: 1 };
  const place = { anchor, bubble: anchor, position: LEFT, alignment: TooltipAlignment.START, windowSize };
  expect(() => computeBubbleOffset({ ...place, hasArrow: true })).toThrow(
    'Tooltip pos 4 not yet implemented',
  );
});
