/*
 * Builds tiny JPEG, PNG, WebP, HEIC and film files byte by byte and checks that removeTraces gives
 * back exactly the expected bytes. Texts, numbers and nested lists are the raw material; a helper
 * for each container wraps them with the right header and length, so a case reads as a list of
 * parts. The given and the expected file of a case come from the same helpers, which means that
 * lengths need no counting by hand except in the RIFF header. The word "Secret" marks what has to
 * be gone afterwards.
 */
import { removeTraces } from './removeTraces';

type Part = number | string | Part[];

/** Letters stand for their bytes. */
const bytes = (...parts: Part[]): number[] =>
  parts.flatMap((part) => {
    // flatMap opens one level of lists, and the recursion below opens the deeper ones. Numbers and
    // letters have to stay within 0 to 255, because Uint8Array.from would later cut off anything
    // above.
    if (typeof part === 'number') return part;
    return typeof part === 'string' ? Array.from(part, (letter) => letter.charCodeAt(0)) : bytes(...part);
  });

/**
 * Highest byte first: number(0x0112, 2) divides 274 by 256 and then by 1, and "& 255" drops both
 * the fraction and the higher bits, which leaves [1, 0x12].
 */
const number = (value: number, size = 4) =>
  Array.from({ length: size }, (_, index) => (value / 256 ** (size - 1 - index)) & 255);

/**
 * The length of a JPEG segment counts its own two bytes but not the marker, hence the + 2: 'table'
 * has 5 letters and is written with length 7.
 */
const segment = (mark: number, ...parts: Part[]) => {
  const content = bytes(...parts);
  return [0xff, mark, ...number(content.length + 2, 2), ...content];
};
/**
 * A PNG length counts the data alone, without type and checksum. 'sum.' merely fills the four
 * bytes of the checksum, so the cases rely on chunks being copied without checking it.
 */
const chunk = (type: string, text: string) => bytes(number(text.length), type, text, 'sum.');
/**
 * RIFF writes its sizes lowest byte first and pads odd content with a zero that the size leaves
 * out: 'picture' has size 7 but takes 8 + 7 + 1 = 16 bytes.
 */
const littleChunk = (type: string, ...parts: Part[]) => {
  const content = bytes(...parts);
  return bytes(type, number(content.length).reverse(), content, content.length % 2 ? [0] : []);
};
/**
 * The size of a box includes the 8 bytes of size and type, so an empty box would say 8.
 */
const box = (type: string, ...parts: Part[]) => {
  const content = bytes(...parts);
  return bytes(number(content.length + 8), type, content);
};

/**
 * An Exif block, highest byte first, whose directory has a single entry: the orientation (0x0112)
 * with value 6. Called without `rest`, it is also what the cleaned photo is expected to hold.
 */
const turned = (...rest: Part[]) => [
  ...['Exif\0\0MM\0*', number(8), number(1, 2), number(0x0112, 2), number(3, 2), number(1)],
  ...[number(6, 2), number(0, 2), number(0), ...rest],
];
/**
 * The same orientation, lowest byte first. Its case expects the block of `turned()`, so the notes
 * have to be written anew and not just cut short.
 */
const littleTurned = ['Exif\0\0II*\0', 8, 0, 0, 0, 1, 0, 0x12, 1, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0, 'Secret'];
const colours = [segment(0xe0, 'JFIF\0'), segment(0xe2, 'ICC_PROFILE\0'), segment(0xee, 'Adobe')];
/**
 * Inside the scan, 0xff 0 is an escaped data byte and 0xff 0xd3 a restart marker. Neither ends the
 * picture; that is left to 0xff 0xd9.
 */
const picture = [
  segment(0xdb, 'table'),
  segment(0xda, 'scan'),
  'data',
  0xff,
  0,
  0xff,
  0xd3,
  'more',
  0xff,
  0xd9,
];
const start = [0xff, 0xd8];

/** An iPhone's photo: the list of its items, and the file with the items' data behind it. */
const heic = (exif: Part[], xmp: string) => {
  const [first, second] = [bytes(...exif), bytes(xmp)];
  const entry = (id: number, type: string) => box('infe', 2, 0, 0, 0, number(id, 2), 0, 0, type, 0);
  // One entry of the item list: id, data reference, a single extent, then offset and length in
  // four bytes each, as the 0x44 in the box around it announces.
  const item = (id: number, at: number, length: number) =>
    bytes(number(id, 2), number(0, 2), number(1, 2), number(at), number(length));
  const head = (at: number) => [
    box('ftyp', 'heic'),
    box(
      ...([
        'meta',
        number(0),
        box('iinf', number(0), 0, 3, entry(1, 'hvc1'), entry(2, 'Exif'), entry(3, 'mime')),
      ] as const),
      box(
        ...(['iloc', number(0), 0x44, 0, 0, 3, item(1, at, 7)] as const),
        ...[item(2, at + 7, first.length), item(3, at + 7 + first.length, second.length)],
      ),
    ),
  ];
  // The offsets count from the start of the file, so the head's length must be known first. They
  // take four bytes whatever their value, so head(0) is as long as the final one; the 8 skips the
  // header of 'mdat'.
  return [...head(bytes(...head(0)).length + 8), box('mdat', 'picture', first, second)];
};

// Each row has a name, the given parts and the expected ones. In the WebP case the size falls from
// 62 to 34, as two chunks of 14 bytes go, and the flags lose the bits for them. HEIC and film keep
// their length: notes become zeros and unwanted boxes turn into 'free', because offsets elsewhere
// in such a file would otherwise point to the wrong place.
test.each<[string, Part[], Part[]]>([
  [
    'a photo keeps its colours and its way up, and loses all notes and what a phone has put behind it',
    [
      ...[start, segment(0xe1, ...turned('Secret')), segment(0xe1, 'http://ns.adobe.com/xap/ Secret')],
      ...[...colours, segment(0xe2, 'MPF Secret'), segment(0xed, 'Secret'), segment(0xfe, 'Secret'), 0xff],
      ...[...picture, start, segment(0xe1, 'Secret')],
    ],
    [start, segment(0xe1, ...turned()), ...colours, ...picture],
  ],
  [
    'a photo of another camera is turned as well',
    [start, segment(0xe1, ...littleTurned), ...picture],
    [start, segment(0xe1, ...turned()), ...picture],
  ],
  ['damaged notes turn nothing', [start, segment(0xe1, 'Exif\0\0MM'), ...picture], [start, ...picture]],
  [
    'a drawing',
    [
      ...['\x89PNG\r\n\x1a\n', chunk('IHDR', 'size'), chunk('tRNS', 'clear'), chunk('tEXt', 'Secret')],
      ...[chunk('eXIf', 'Secret'), chunk('IDAT', 'picture'), chunk('IEND', ''), 'Secret'],
    ],
    [
      '\x89PNG\r\n\x1a\n',
      chunk('IHDR', 'size'),
      chunk('tRNS', 'clear'),
      chunk('IDAT', 'picture'),
      chunk('IEND', ''),
    ],
  ],
  [
    'a picture from a page',
    [
      ...['RIFF', 62, 0, 0, 0, 'WEBP', littleChunk('VP8X', 0b11100, 'size'), littleChunk('VP8 ', 'picture')],
      ...[littleChunk('EXIF', 'Secret'), littleChunk('XMP ', 'Secret')],
    ],
    ['RIFF', 34, 0, 0, 0, 'WEBP', littleChunk('VP8X', 0b10000, 'size'), littleChunk('VP8 ', 'picture')],
  ],
  [
    "an iPhone's photo, whose notes are overwritten where they lie",
    heic([number(6), 'Exif\0\0MM\0*', number(8), 'Secret'], '<x>Secret</x>'),
    heic([number(6), 'Exif\0\0MM\0*', number(8), '\0'.repeat(6)], '\0'.repeat(13)),
  ],
  [
    'a film',
    [
      ...[box('ftyp', 'qt  '), box('uuid', 'Secret'), box('mdat', 'film')],
      box(
        ...(['moov', box('mvhd', number(0), 'madethen', 'rate'), box('meta', 'Secret')] as const),
        box('uuid', 'Secret'),
        box('trak', box('mdia', box('mdhd', 1, 0, 0, 0, 'made.then.by.me.', 'rate')), box('udta', 'Secret')),
      ),
    ],
    [
      ...[box('ftyp', 'qt  '), box('free', '\0'.repeat(6)), box('mdat', 'film')],
      box(
        ...(['moov', box('mvhd', number(0), '\0'.repeat(8), 'rate'), box('free', '\0'.repeat(6))] as const),
        box('free', '\0'.repeat(6)),
        box(
          'trak',
          box('mdia', box('mdhd', 1, 0, 0, 0, '\0'.repeat(16), 'rate')),
          box('free', '\0'.repeat(6)),
        ),
      ),
    ],
  ],
])('%s', (_what, given, expected) => {
  // The array is made for this call alone, since removeTraces may overwrite what it is given. As
  // texts with one letter per byte, the two sides can be compared by toBe, and an undefined result
  // fails there too.
  const clean = removeTraces(Uint8Array.from(bytes(...given)));
  expect(clean && String.fromCharCode(...clean)).toBe(String.fromCharCode(...bytes(...expected)));
});

test('other files are left alone', () => {
  expect(removeTraces(Uint8Array.from(bytes('%PDF-1.7')))).toBeUndefined();
});
