/*
 * Holds the path data of the action pictograms, keyed by icon type, for PathDrawing to render.
 * Outlines shared by two pictograms, or built with box and circle, are constants joined as
 * strings; this works because each piece begins with an absolute M and so doesn't depend on where
 * the last one ended. The satisfies clause checks the keys against IconType while keeping the
 * exact set of keys in the type.
 */
import { box, circle, type Drawings } from './drawing';

/**
 * Closed with z, so that the same outline serves as a line in EDIT and as a filled body in
 * PENCIL_FILLED.
 */
const PENCIL = 'M3.5 20.5l1-5L15.8 4.2a2.4 2.4 0 0 1 3.4 0l.6.6a2.4 2.4 0 0 1 0 3.4L8.5 19.5z';
/**
 * Runs from (13.5, 6.5) to (17.5, 10.5), across the shaft. EDIT draws it; PENCIL_FILLED cuts it
 * out, as a line in the body's own colour would vanish.
 */
const PENCIL_TOP = 'M13.5 6.5l4 4';
/**
 * Every step after the first point is relative, so changing that point moves the whole gear while
 * AXLE stays at (12, 12). The teeth reach from 2.6 to 21.4 both ways, which keeps the two centred
 * on each other.
 */
const GEAR =
  'M10.5 5.2l.2-2.6h2.6l.2 2.6 2.3.9 1.9-1.7 1.9 1.9-1.7 1.9.9 2.3 2.6.2v2.6l-2.6.2-.9 2.3 1.7 1.9-1.9 1.9-1.9-1.7-2.3.9-.2 2.6h-2.6l-.2-2.6-2.3-.9-1.9 1.7-1.9-1.9 1.7-1.9-.9-2.3-2.6-.2v-2.6l2.6-.2.9-2.3-1.7-1.9 1.9-1.9 1.9 1.7z';
/**
 * In SETTINGS_FILLED this lies in the same body path as the gear, and the even-odd rule turns the
 * overlap into a hole. As a separate path it would be painted over.
 */
const AXLE = circle(12, 12, 3);
/**
 * Spans 2.5 to 21.5 across and 5 to 19 down; the flap in INBOX_UNREAD is placed to fit inside
 * these edges.
 */
const ENVELOPE = box(2.5, 5, 19, 14, 2);

/** What people do with messages, cases and lists. */
export const actionDrawings = {
  CHAT: {
    lines:
      'M5 4h14a2.5 2.5 0 0 1 2.5 2.5v8a2.5 2.5 0 0 1-2.5 2.5h-7.5L6.5 21v-4H5a2.5 2.5 0 0 1-2.5-2.5v-8A2.5 2.5 0 0 1 5 4z',
  },
  COMMENT: {
    lines: 'M3 20.5l1.2-4.2A8.8 8.8 0 1 1 7.6 19.5zM8.5 10h7M8.5 14h4.5',
  },
  add_reaction: {
    lines: 'M14 3.3A9 9 0 1 0 20.7 10M8 14c.8 1.5 2.2 2.3 4 2.3s3.2-.8 4-2.3M19 2v6M16 5h6',
    dots: circle(9, 9.8, 1.25) + circle(15, 9.8, 1.25),
  },
  REPLY: { lines: 'M9.5 5L3.5 11l6 6M3.5 11h8.5c5 0 8 2.8 8.5 8.5' },
  REPLY_NESTED: { lines: 'M4.5 4v6.5a4 4 0 0 0 4 4h11.5M14.5 9l5.5 5.5-5.5 5.5' },
  SHARE: {
    lines: `${circle(17.5, 5.5, 3)}${circle(6, 12, 3)}${circle(17.5, 18.5, 3)}M8.6 10.5l6.3-3.5M8.6 13.5l6.3 3.5`,
  },
  LINK: {
    lines:
      'M9.5 14.5l5-5M11 6.5l2.5-2.5a4.6 4.6 0 0 1 6.5 6.5L17.5 13M13 17.5L10.5 20A4.6 4.6 0 0 1 4 13.5L6.5 11',
  },
  SEND: { lines: 'M21 3L3 9.5l7 4.5 4.5 7zM10 14L21 3' },
  EDIT: { lines: PENCIL + PENCIL_TOP },
  PENCIL_FILLED: { body: PENCIL, gaps: PENCIL_TOP },
  COPY: {
    lines: `${box(8.5, 8.5, 12, 12, 2)}M5 15.5a1.5 1.5 0 0 1-1.5-1.5V5.5a2 2 0 0 1 2-2H14a1.5 1.5 0 0 1 1.5 1.5`,
  },
  NOTE: {
    lines: 'M14 3H6.5a2 2 0 0 0-2 2v14a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2V8.5zM14 3v5.5h5.5M8.5 13h7M8.5 17h4',
  },
  TRASH: {
    lines:
      'M3.5 6.5h17M8.5 6.5V5a1.5 1.5 0 0 1 1.5-1.5h4A1.5 1.5 0 0 1 15.5 5v1.5M5.5 6.5l.9 12.6a1.5 1.5 0 0 0 1.5 1.4h8.2a1.5 1.5 0 0 0 1.5-1.4l.9-12.6M10 11v5M14 11v5',
  },
  ARCHIVE: { lines: `${box(2.5, 4, 19, 5, 1.5)}M4.5 9v9.5a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2V9M10 13h4` },
  DOWNLOAD: { lines: 'M12 3.5v12M6.5 10.5L12 16l5.5-5.5M4 20.5h16' },
  INBOX_UNREAD: { lines: `${ENVELOPE}M3.5 7l8.5 6 8.5-6` },
  INBOX_READ: { lines: 'M2.5 9.5L12 3.5l9.5 6V18.5a2 2 0 0 1-2 2h-15a2 2 0 0 1-2-2zM3 10l9 5.5 9-5.5' },
  REFRESH: { lines: 'M20.5 12a8.5 8.5 0 1 1-2.5-6l2.5 2.5M20.5 3.5v5h-5' },
  UNDO: { lines: 'M8 4L3.5 8.5 8 13M3.5 8.5H14.5a5.5 5.5 0 0 1 0 11H8' },
  REDO: { lines: 'M16 4l4.5 4.5L16 13M20.5 8.5H9.5a5.5 5.5 0 0 0 0 11H16' },
  CAMERA: {
    lines: `M4.5 7.5h3l1.6-2.6a1 1 0 0 1 .8-.4h4.2a1 1 0 0 1 .8.4L16.5 7.5h3a2 2 0 0 1 2 2v8.5a2 2 0 0 1-2 2h-15a2 2 0 0 1-2-2V9.5a2 2 0 0 1 2-2z${circle(12, 13.5, 3.5)}`,
  },
  MEDIA: { lines: `${box(3, 4, 18, 16, 2.5)}M3.5 17.5L9 12l4 4 2.5-2.5 5 5`, dots: circle(15.5, 8.7, 1.5) },
  SETTINGS: { lines: GEAR + AXLE },
  SETTINGS_FILLED: { body: GEAR + AXLE },
} satisfies Drawings;
