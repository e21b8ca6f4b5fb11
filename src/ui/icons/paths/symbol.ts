import { circle, type Drawings } from './drawing';

/** Placeholder */
const SYMBOL = 'M18.5 5.8A9 9 0 1 0 21 12c-6.5 0-9 2.5-9 9';
const SMALL_SYMBOL = 'M15.5 8.6A5 5 0 1 0 17 12c-3.5 0-5 1.5-5 5';

export const symbolDrawings = {
  CVN_SYMBOL: { lines: SYMBOL, strokeWidth: 2 },
  CVN_SYMBOL_MEDIUM: { lines: SYMBOL, strokeWidth: 2.5 },
  CVN_SYMBOL_DEMIBOLD: { lines: SYMBOL, strokeWidth: 3 },
  CVN_SYMBOL_BOLD: { lines: SYMBOL, strokeWidth: 3.5 },
  IMPACT_WITH_CIRCLE: { lines: circle(12, 12, 10) + SMALL_SYMBOL },
  IMPACT_WITH_CIRCLE_FILLED: { body: circle(12, 12, 10), gaps: SMALL_SYMBOL },
} satisfies Drawings;
