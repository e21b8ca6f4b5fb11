import { join, textAt, viewOf } from './bytes';

const ORIENTATION = 0x0112;

/** How a viewer has to turn the picture, as the camera noted it; 1 for not at all. */
const orientationIn = (exif: Uint8Array) => {
  const view = viewOf(exif);
  const isLittle = textAt(exif, 0, 2) === 'II';
  try {
    const entries = view.getUint32(4, isLittle) + 2;
    const end = entries + 12 * view.getUint16(entries - 2, isLittle);
    for (let at = entries; at < end; at += 12) {
      if (view.getUint16(at, isLittle) === ORIENTATION) return view.getUint16(at + 8, isLittle);
    }
  } catch {
    // Damaged notes turn nothing.
  }
  return 1;
};

/** The camera's notes with nothing in them but the orientation. */
const noteOf = (orientation: number) => {
  const note = new Uint8Array(36);
  note.set([0xff, 0xe1, 0, 34]);
  note.set(
    Array.from('Exif\0\0MM\0*', (letter) => letter.charCodeAt(0)),
    4,
  );
  // One entry, which begins 8 bytes behind the "MM": a single short number.
  note.set([0, 0, 0, 8, 0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation], 14);
  return note;
};

/** Of the segments for notes, those that say how the picture's colours are meant. */
const COLOURS: Record<number, string> = { 224: 'JFIF', 226: 'ICC_PROFILE', 238: 'Adobe' };

const END = 0xd9;
const SCAN = 0xda;
const COMMENT = 0xfe;

/** Inside the picture's data, 0xff is followed by 0 or by a restart mark. */
const endOfScan = (bytes: Uint8Array, from: number) => {
  let at = bytes.indexOf(0xff, from);
  while (at >= 0) {
    const next = bytes[at + 1] ?? 0;
    if (next !== 0 && next !== 0xff && (next & 0xf8) !== 0xd0) return at;
    at = bytes.indexOf(0xff, at + 1);
  }
  return bytes.length;
};

/** Ends behind the first picture: phones append further ones, and films, with notes of their own. */
export const cleanJpeg = (bytes: Uint8Array) => {
  const view = viewOf(bytes);
  const parts = [bytes.subarray(0, 2)];
  let at = 2;
  while (at + 4 <= bytes.length) {
    const mark = bytes[at + 1] ?? 0;
    if (mark === END && bytes[at] === 0xff) break;
    if (bytes[at] !== 0xff || mark === 0xff) {
      at++;
      continue;
    }
    const content = at + 4;
    const end = at + 2 + view.getUint16(at + 2);
    const next = mark === SCAN ? endOfScan(bytes, end) : end;
    const isNote = (mark & 0xf0) === 0xe0 || mark === COMMENT;
    const colours = COLOURS[mark];
    if (!isNote || (colours && textAt(bytes, content, colours.length) === colours)) {
      parts.push(bytes.subarray(at, next));
    } else if (textAt(bytes, content) === 'Exif') {
      const orientation = orientationIn(bytes.subarray(content + 6, end));
      if (orientation > 1 && orientation <= 8) parts.push(noteOf(orientation));
    }
    at = next;
  }
  return join([...parts, Uint8Array.of(0xff, END)]);
};
