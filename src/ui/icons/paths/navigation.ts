/*
 * Holds the path data for arrows, the header and the tab bar, in plain and filled pairs. A filled
 * form takes the closed outline as its body and turns inner lines into gaps, or has an outline of
 * its own where the plain one can't be filled. The globe borrows its disc from the illustrations,
 * and therefore names their canvas of 22 by 22.
 */
import { GLOBE_DISC } from '@/ui/illustrations/paths';
import { box, circle, type Drawings } from './drawing';

/**
 * Closed along the floor at y = 20.5, where both ends of DOOR meet it.
 */
const HOUSE = 'M4 10.7l8-7 8 7V18.5a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2z';
const DOOR = 'M9.5 20.5v-5a1 1 0 0 1 1-1h3a1 1 0 0 1 1 1v5';
/**
 * The doorway is part of the outline, so the fill leaves it open. It is 6.5 wide, from 8.75 to
 * 15.25, because the body's stroke of 2 takes 1 from either side and leaves 4.5 to see.
 */
const HOUSE_WITH_OPEN_DOOR =
  'M4 10.7l8-7 8 7V18.5a2 2 0 0 1-2 2h-2.75v-5a2 2 0 0 0-2-2h-2.5a2 2 0 0 0-2 2v5H6a2 2 0 0 1-2-2z';
/** Ends before the rim, which holds the filled globe together. */
const GLOBE_GRID =
  'M9.4 3.2C8.1 5.4 7.5 8 7.5 11s.6 5.6 1.9 7.8M12.6 3.2c1.3 2.2 1.9 4.8 1.9 7.8s-.6 5.6-1.9 7.8M3.7 8h14.6M3.7 14h14.6';
/**
 * The side walls bend at (2.5, 13) and (21.5, 13), the very points where TRAY_LIP starts and ends;
 * move them together.
 */
const TRAY =
  'M6.7 4.5h10.6a1.5 1.5 0 0 1 1.4 1L21.5 13v5a2 2 0 0 1-2 2h-15a2 2 0 0 1-2-2v-5l2.8-7.5a1.5 1.5 0 0 1 1.4-1z';
const TRAY_LIP = 'M2.5 13H8l1.5 2.7h5L16 13h5.5';
/**
 * A closed diamond, used as a line in TRAINING and as part of the body in TRAINING_FILLED.
 */
const CAP = 'M12 4.5L22 9.5 12 14.5 2 9.5z';
/**
 * Open at the top, starting just below the cap's edge, which is at y = 11.5 where x is 6.
 */
const CAP_BAND = 'M6 12v4.2c0 1.7 2.7 3.1 6 3.1s6-1.4 6-3.1V12';
const HEAD = circle(12, 8, 4.25);
/**
 * Left open for PROFILE. PROFILE_FILLED appends a z, which closes the latest subpath, so the
 * shoulders must come after HEAD.
 */
const SHOULDERS = 'M4 20.5c.6-4 3.7-6 8-6s7.4 2 8 6';

/** Moving through the app: arrows, the header and the tab bar. */
export const navigationDrawings = {
  ARROW_DOWN: { lines: 'M12 4.5v15M5.5 13l6.5 6.5L18.5 13' },
  ARROW_LEFT: { lines: 'M19.5 12h-15M11 5.5L4.5 12l6.5 6.5' },
  ARROW_RIGHT: { lines: 'M4.5 12h15M13 5.5l6.5 6.5-6.5 6.5' },
  ARROW_UP: { lines: 'M12 19.5v-15M5.5 11L12 4.5l6.5 6.5' },
  CHEVRON_DOWN: { lines: 'M5 8.5l7 7 7-7' },
  CHEVRON_LEFT: { lines: 'M15.5 5l-7 7 7 7' },
  CHEVRON_RIGHT: { lines: 'M8.5 5l7 7-7 7' },
  CHEVRON_UP: { lines: 'M5 15.5l7-7 7 7' },
  CLOSE: { lines: 'M5.5 5.5l13 13M18.5 5.5l-13 13' },
  MENU: { lines: 'M4 6h16M4 12h16M4 18h9' },
  MENU_HAMBURGER: { lines: 'M4 6h16M4 12h16M4 18h16' },
  MORE: { dots: circle(5, 12, 1.75) + circle(12, 12, 1.75) + circle(19, 12, 1.75) },
  SEARCH: { lines: `${circle(10.5, 10.5, 7)}M15.5 15.5l5.5 5.5` },
  FILTER: { lines: 'M3.5 5h17l-6.5 7.8V19.5l-4-2.2v-4.5z' },
  NEW: { lines: `${box(3.5, 3.5, 17, 17, 4)}M12 8v8M8 12h8` },

  HOME: { lines: HOUSE + DOOR },
  HOME_FILLED: { body: HOUSE_WITH_OPEN_DOOR },
  GLOBE_FILLED: { body: GLOBE_DISC, gaps: GLOBE_GRID, strokeWidth: 1.2, canvas: '0 0 22 22' },
  TRAINING: { lines: `${CAP + CAP_BAND}M22 9.5v6` },
  TRAINING_FILLED: {
    body: `${CAP}M6 11.5l6 3 6-3v4.7c0 1.7-2.7 3.1-6 3.1s-6-1.4-6-3.1z`,
    lines: 'M22 9.5v6',
    gaps: 'M4.5 13l7.5 3.7 7.5-3.7',
  },
  PROFILE: { lines: HEAD + SHOULDERS },
  PROFILE_FILLED: { body: `${HEAD + SHOULDERS}z` },
  INBOX: { lines: TRAY + TRAY_LIP },
  INBOX_FILLED: { body: TRAY, gaps: TRAY_LIP },
} satisfies Drawings;
