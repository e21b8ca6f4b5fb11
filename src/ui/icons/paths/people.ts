import { circle, type Drawings } from './drawing';

/** Who: people, their profiles and how they are seen. */
export const peopleDrawings = {
  user_outline: {
    lines: `${circle(12, 7.5, 4.5)}M3.5 20.5v-.5c0-3.3 2.7-5 5.5-5h6c2.8 0 5.5 1.7 5.5 5v.5z`,
  },
  GROUP: {
    lines: `${circle(9, 8, 4)}M2 20c.5-3.7 3.2-5.5 7-5.5s6.5 1.8 7 5.5M15.5 4.2a4 4 0 0 1 0 7.6M18.5 14.9c2 .8 3.2 2.5 3.5 5.1`,
  },
  INVITE: {
    lines: `${circle(9.5, 8, 4)}M2.5 20c.5-3.7 3.2-5.5 7-5.5 1.7 0 3.2.4 4.3 1.1M18.5 14.5v6M15.5 17.5h6`,
  },
  TARGET_AGENT: {
    lines: `${circle(12, 12, 8)}${circle(12, 10, 2.25)}M8 16.2c.7-1.3 2.1-1.9 4-1.9s3.3.6 4 1.9M12 1.5V4M12 20v2.5M1.5 12H4M20 12h2.5`,
  },
  ANONYMOUS_TRUE: {
    lines: `M2.5 11h19M6 11l1.4-5.6a1.5 1.5 0 0 1 2-1L12 5.3l2.6-.9a1.5 1.5 0 0 1 2 1L18 11${circle(7, 17, 3)}${circle(17, 17, 3)}M10 16.5c1.2-.8 2.8-.8 4 0`,
  },
  ANONYMOUS_FALSE: {
    lines: `M2 12c2.5-4.3 5.8-6.5 10-6.5s7.5 2.2 10 6.5c-2.5 4.3-5.8 6.5-10 6.5S4.5 16.3 2 12z${circle(12, 12, 3)}`,
  },
  heart: {
    lines: 'M12 20.3C6 16.5 3 13 3 9.2a4.8 4.8 0 0 1 9-2.3 4.8 4.8 0 0 1 9 2.3c0 3.8-3 7.3-9 11.1z',
  },
  briefcase: {
    lines:
      'M5 7.5h14a2 2 0 0 1 2 2v8.5a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V9.5a2 2 0 0 1 2-2zM8.5 7.5V5.5a1.5 1.5 0 0 1 1.5-1.5h4a1.5 1.5 0 0 1 1.5 1.5v2M3 12.5c6 2.7 12 2.7 18 0',
  },
  calendar: {
    lines:
      'M5.5 5h13a2 2 0 0 1 2 2v11.5a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2zM3.5 10h17M8 2.8V6M16 2.8V6',
    dots: circle(8.5, 15, 1.25),
  },
  institution: {
    lines: 'M3 9.5L12 4l9 5.5zM6 12.5v5M12 12.5v5M18 12.5v5M3 20.5h18',
  },
  stethoscope: {
    lines: `M6.5 3.5H4v5.5a5 5 0 0 0 10 0V3.5h-2.5M9 14v2a5 5 0 0 0 10 0v-2${circle(19, 11.5, 2.5)}`,
  },
  CERTIFICATE: {
    lines: `${circle(12, 9, 6)}M8.3 13.8L7 21.5l5-2.7 5 2.7-1.3-7.7`,
    dots: circle(12, 9, 2),
  },
} satisfies Drawings;
