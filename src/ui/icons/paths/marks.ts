/*
 * Holds the path data of marks for choices, states and hints, which PathDrawing turns into icons.
 * Filled variants reuse the outline of the plain one as a body and keep open strokes as lines.
 * Gaps cut through lines as well as bodies, so the gap in NOTIFS_OFF runs beside its slash: the
 * two centre lines are about 2.1 apart, and at a width of 2 the slash stays whole.
 */
import { box, circle, type Drawings } from './drawing';

/**
 * Mirrored about x = 12, with the side points at 2.9 and 21.1. A change to one half needs its
 * counterpart in the other.
 */
const STAR = 'M12 3l2.7 5.9 6.4.7-4.7 4.4 1.2 6.4-5.6-3.2-5.6 3.2 1.2-6.4L2.9 9.6l6.4-.7z';
/**
 * Four points 8 away from the centre (10, 13), joined by curves that bend inwards. It is closed,
 * so STARS_FILLED can fill it.
 */
const SPARK = 'M10 5c.9 5.3 2.7 7.1 8 8-5.3.9-7.1 2.7-8 8-.9-5.3-2.7-7.1-8-8 5.3-.9 7.1-2.7 8-8z';
/**
 * Two crossed strokes around (19, 5). They enclose no area, so they stay among the lines even in
 * STARS_FILLED.
 */
const SMALL_SPARK = 'M19 2.5v5M16.5 5h5';
/**
 * The dome is a half circle from (6, 10) to (18, 10); the sides then flare to a rim from 3.5 to
 * 20.5 at y = 17.
 */
const BELL = 'M6 10a6 6 0 0 1 12 0c0 4 1.2 5.7 2.5 7h-17C4.8 15.7 6 14 6 10z';
/**
 * An open curve 3.5 below the rim, which leaves a clear space between the two strokes.
 */
const CLAPPER = 'M10 20.5c1 1 3 1 4 0';

/** Choices, states and hints. */
export const markDrawings = {
  CHECK: { lines: 'M4.5 12.5l5 5 10-11' },
  CHECKBOX: { box: { from: 3.5, edge: 17, radius: 4 } },
  CHECKBOX_FILLED: {
    box: { from: 3.5, edge: 17, radius: 4, isFilled: true },
    gaps: 'M7.8 12.3l2.9 2.9 5.5-6.2',
  },
  CIRCLE: { lines: circle(12, 12, 9), takesFill: true },
  DOTTED_CIRCLE: {
    lines:
      'M21 12h.01M19.8 16.5h.01M16.5 19.8h.01M12 21h.01M7.5 19.8h.01M4.2 16.5h.01M3 12h.01M4.2 7.5h.01M7.5 4.2h.01M12 3h.01M16.5 4.2h.01M19.8 7.5h.01',
  },
  // Centred on a smaller canvas, so that callers can give it a margin.
  PLUS: { lines: 'M11 3.5v15M3.5 11h15', canvas: '0 0 22 22' },
  MINUS: { lines: 'M4.5 12h15' },
  MULTISELECT: {
    lines: `${box(2.5, 8, 13.5, 13.5, 3)}M8 4c.5-.9 1.4-1.5 2.5-1.5h8a3 3 0 0 1 3 3v8c0 1.1-.6 2-1.5 2.5M6 14.8l2.4 2.4 4.1-4.7`,
  },
  INFO: { lines: `${circle(12, 12, 9.5)}M12 11.3v5.2`, dots: circle(12, 7.8, 1.25) },
  more_information: {
    lines: circle(12, 12, 9.5),
    dots: circle(7.6, 12, 1.25) + circle(12, 12, 1.25) + circle(16.4, 12, 1.25),
  },
  star: { lines: STAR },
  STARS: { lines: SPARK + SMALL_SPARK },
  STARS_FILLED: { body: SPARK, lines: SMALL_SPARK },
  FLAG: { lines: 'M5 21.5V3.8M5 4.5c4.7-2.3 9.3 2.3 14 0v9.5c-4.7 2.3-9.3-2.3-14 0' },
  NOTIFS_ON: { lines: BELL + CLAPPER },
  NOTIFS_OFF: { lines: `${BELL + CLAPPER}M3.5 3l17 18`, gaps: 'M5.5 2l17 18' },
  LOCK_FILLED: { body: box(5, 11, 14, 9.5, 2), lines: 'M8 11V7.5a4 4 0 0 1 8 0V11', gaps: 'M12 15v1.5' },
  TARGET: { lines: circle(12, 12, 9.5) + circle(12, 12, 5), dots: circle(12, 12, 1.5) },
  RINGS: { lines: circle(12, 8.5, 5.5) + circle(8, 15, 5.5) + circle(16, 15, 5.5) },
  INSIGHT: {
    lines:
      'M7 16.5a5 5 0 0 1 10 0M2.5 20.5h19M12 4v3.5M4.6 7.6l2.3 2.3M19.4 7.6l-2.3 2.3M2 15.5h1.5M20.5 15.5H22',
  },
  LIGHT_BULB: {
    lines: 'M9 17.5c0-2-3.5-3.7-3.5-8a6.5 6.5 0 0 1 13 0c0 4.3-3.5 6-3.5 8zM10 21.5h4',
  },
  TAG: {
    lines:
      'M3 4.5V11.6a2 2 0 0 0 .6 1.4l7.4 7.4a2 2 0 0 0 2.8 0l6.6-6.6a2 2 0 0 0 0-2.8L13 3.6a2 2 0 0 0-1.4-.6H4.5A1.5 1.5 0 0 0 3 4.5z',
    dots: circle(8, 8, 1.5),
  },
} satisfies Drawings;
