import { box, circle, type Drawings } from './drawing';

/** Browsers and social sites, in the same hand as the rest. */
export const outsideDrawings = {
  SAFARI: { lines: `${circle(12, 12, 9.5)}M16.5 7.5l-2.5 6.5-6.5 2.5 2.5-6.5z` },
  CHROME: {
    lines: `${circle(12, 12, 9.5)}${circle(12, 12, 4)}M12 8h8.5M8.5 14L4.3 6.6M15.5 14l-4.3 7.4`,
  },
  FACEBOOK: { lines: `${box(3, 3, 18, 18, 4.5)}M16.5 7.5h-1a2.5 2.5 0 0 0-2.5 2.5v11M10 13h5.5` },
  TWITTER: {
    lines:
      'M3 18.5c2 .2 3.9-.3 5.3-1.4C5 16 3 12 4 6.5c2.2 2.3 4.8 3.5 8 3.6C11.5 6.8 13.7 4.5 16.3 4.5c1.3 0 2.4.5 3.2 1.3L22 5.5l-1.5 3c0 7-4.8 11.5-10.5 11.5-2.6 0-5-.5-7-1.5z',
  },
} satisfies Drawings;
