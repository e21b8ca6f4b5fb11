/*
 * Draws one wing at four line widths, and a smaller one on a ring or cut out of a disc.
 */
import { circle, type Drawings } from './drawing';

/** A raven's wing: three feathers from one shoulder. */
const WING = 'M4 20.5C4 9.5 10 3.5 20.5 3.5M4 20.5c2-7 7-10.5 14.5-10.5M4 20.5c4-3 7.5-4 12-4';
/**
 * It comes out 1.5 wide both ways: as thin lines, 2 × 0.75, and as gaps at the disc's own width.
 */
const SMALL_WING =
  'M7.4 17.0C7.4 10.7 10.9 7.2 17 7.2M7.4 17.0c1.2 -4.1 4.1 -6.1 8.4 -6.1M7.4 17.0c2.3 -1.7 4.3 -2.3 7 -2.3';

export const symbolDrawings = {
  CVN_SYMBOL: { lines: WING, strokeWidth: 2 },
  CVN_SYMBOL_MEDIUM: { lines: WING, strokeWidth: 2.5 },
  CVN_SYMBOL_DEMIBOLD: { lines: WING, strokeWidth: 3 },
  CVN_SYMBOL_BOLD: { lines: WING, strokeWidth: 3.5 },
  IMPACT_WITH_CIRCLE: { lines: circle(12, 12, 10), thinLines: SMALL_WING },
  IMPACT_WITH_CIRCLE_FILLED: { body: circle(12, 12, 10.25), gaps: SMALL_WING, strokeWidth: 1.5 },
} satisfies Drawings;
