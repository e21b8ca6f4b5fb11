import { textAt, viewOf } from './bytes';

interface Box {
  type: string;
  start: number;
  content: number;
  end: number;
}

const boxesIn = (bytes: Uint8Array, from: number, to: number) => {
  const view = viewOf(bytes);
  const boxes: Box[] = [];
  for (let start = from; start + 8 <= to; ) {
    const length = view.getUint32(start);
    const isLong = length === 1;
    const whole = isLong ? Number(view.getBigUint64(start + 8)) : length || to - start;
    const content = start + (isLong ? 16 : 8);
    const end = Math.min(to, Math.max(content, start + whole));
    boxes.push({ type: textAt(bytes, start + 4), start, content, end });
    start = end;
  }
  return boxes;
};

/** Reads numbers of different sizes, one after the other. */
const readerOf = (bytes: Uint8Array, start: number) => {
  let at = start;
  return (size: number) => {
    let value = 0;
    for (const end = at + size; at < end; at++) value = value * 256 + (bytes[at] ?? 0);
    return value;
  };
};

/** What the camera and later programs have noted, by the numbers of the items. */
const notesIn = (bytes: Uint8Array, { content, end }: Box) =>
  new Map(
    boxesIn(bytes, content + (bytes[content] === 0 ? 6 : 8), end)
      .map((entry) => {
        const idSize = bytes[entry.content] === 3 ? 4 : 2;
        const id = readerOf(bytes, entry.content + 4)(idSize);
        return [id, textAt(bytes, entry.content + 6 + idSize)] as const;
      })
      .filter(([, type]) => type === 'Exif' || type === 'mime'),
  );

/** Where in the file the items lie; some lie in a box of the list itself. */
const placesIn = (bytes: Uint8Array, { content }: Box, ownBox = 0) => {
  const version = bytes[content] ?? 0;
  const read = readerOf(bytes, content + 4);
  const [offsetAndLength, baseAndIndex] = [read(1), read(1)];
  const places: { id: number; start: number; end: number }[] = [];
  for (let items = read(version < 2 ? 2 : 4); items > 0; items--) {
    const id = read(version < 2 ? 2 : 4);
    const isInOwnBox = version > 0 && read(2) === 1;
    read(2);
    const base = read(baseAndIndex >> 4) + (isInOwnBox ? ownBox : 0);
    for (let extents = read(2); extents > 0; extents--) {
      if (version > 0) read(baseAndIndex & 15);
      const start = base + read(offsetAndLength >> 4);
      places.push({ id, start, end: start + read(offsetAndLength & 15) });
    }
  }
  return places;
};

const cleanPhoto = (bytes: Uint8Array, { content, end }: Box) => {
  const boxes = boxesIn(bytes, content + 4, end);
  const box = (name: string) => boxes.find(({ type }) => type === name);
  const [list, locations] = [box('iinf'), box('iloc')];
  if (!list || !locations) return;
  const notes = notesIn(bytes, list);
  for (const place of placesIn(bytes, locations, box('idat')?.content)) {
    const type = notes.get(place.id);
    // Some programs fail at notes without a head. Followed by zeros, it says that there are none.
    const head = type === 'Exif' ? 12 + viewOf(bytes).getUint32(place.start) : 0;
    if (type) bytes.fill(0, place.start + head, place.end);
  }
};

const cleanFilm = (bytes: Uint8Array, boxes: Box[]) => {
  for (const { type, start, content, end } of boxes) {
    if (type === 'moov' || type === 'trak' || type === 'mdia') cleanFilm(bytes, boxesIn(bytes, content, end));
    // When it was made and changed.
    if (type === 'mvhd' || type === 'tkhd' || type === 'mdhd')
      bytes.fill(0, content + 4, content + (bytes[content] === 1 ? 20 : 12));
    if (type === 'udta' || type === 'meta' || type === 'uuid') {
      bytes.fill(0, content, end);
      bytes.set(
        Array.from('free', (letter) => letter.charCodeAt(0)),
        start + 4,
      );
    }
  }
};

/** The photos of iPhones, and films. Their parts know each other's places, so notes are overwritten. */
export const cleanBoxes = (bytes: Uint8Array<ArrayBuffer>) => {
  for (const box of boxesIn(bytes, 0, bytes.length)) {
    if (box.type === 'meta') cleanPhoto(bytes, box);
    else cleanFilm(bytes, [box]);
  }
  return bytes;
};
