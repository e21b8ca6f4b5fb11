import { scanMarkup } from '@/models/markup/scan';
import {
  type CvnMarkup,
  endOf,
  METADATA_SORT_FUNCTION,
  MessageXmlTag,
  UNSPLITTABLE_XML_TAG_SET,
} from '@/models/markup/tags';
import { type LinkKind, splitAtLinks } from './links';

/** A run of text that is drawn in one way. */
export interface Segment {
  text: string;
  /** Of b, i, s and u, each once, in this order. */
  styleTags: string;
  link?: LinkKind;
  /** A mention, an Impact amount or a score, which stands in place of its text. */
  element?: CvnMarkup;
}

const STYLE_TAGS = [MessageXmlTag.B, MessageXmlTag.I, MessageXmlTag.S, MessageXmlTag.U];

const styleTagsOf = (markups: CvnMarkup[]) =>
  markups.length === 0 ? '' : STYLE_TAGS.filter((name) => markups.some(({ tag }) => tag === name)).join('');

/** Cuts a text at the ends of its markups; what lies in none of them is left to `readPlain`. */
const segment = (text: string, markups: CvnMarkup[], readPlain: (plain: string) => Segment[]): Segment[] => {
  const segments: Segment[] = [];
  let cursor = 0;
  let open: CvnMarkup[] = [];

  const advanceTo = (position: number) => {
    while (cursor < position) {
      open = open.filter((markup) => endOf(markup) > cursor);
      const end = open.reduce((nearest, markup) => Math.min(nearest, endOf(markup)), position);
      const run = text.slice(cursor, end);
      segments.push(...(open.length > 0 ? [{ text: run, styleTags: styleTagsOf(open) }] : readPlain(run)));
      cursor = end;
    }
  };

  for (const markup of markups) {
    // What a mention or an amount holds is not drawn apart from it.
    if (markup.length <= 0 || markup.startPos < cursor) continue;
    advanceTo(markup.startPos);
    if (!UNSPLITTABLE_XML_TAG_SET.has(markup.tag)) {
      // Of each tag only the one that reaches farthest counts, however deeply they are nested.
      const isCovered = open.some((outer) => outer.tag === markup.tag && endOf(outer) >= endOf(markup));
      if (!isCovered) open = [...open.filter(({ tag }) => tag !== markup.tag), markup];
      continue;
    }
    open = open.filter((outer) => endOf(outer) > cursor);
    cursor = endOf(markup);
    segments.push({
      text: text.slice(markup.startPos, cursor),
      styleTags: styleTagsOf(open),
      element: markup,
    });
  }
  advanceTo(text.length);
  return segments;
};

/** A plaintext with its markups; only what lies inside one of them is drawn. */
export const segmentsOfMarkups = (text: string, markups: CvnMarkup[]): Segment[] =>
  segment(text, [...markups].sort(METADATA_SORT_FUNCTION), () => []);

const drawnTags = new Set<string>([...UNSPLITTABLE_XML_TAG_SET, ...STYLE_TAGS]);
const roleOf = (name: string) => (drawnTags.has(name.toLowerCase()) ? 'element' : 'text');

/** Finds the tags and addresses in a message. */
export const parseMessage = (message: string): Segment[] => {
  const { plaintext, elements } = scanMarkup(message, roleOf);
  return segment(plaintext, elements, (plain) =>
    splitAtLinks(plain).map((piece) => ({ ...piece, styleTags: '' })),
  );
};

const MAX_PARSED = 1000;
const parsed = new Map<string, Segment[]>();

/** The same once per text: lists draw the same messages again and again. */
export const segmentsOfMessage = (message: string): Segment[] => {
  const known = parsed.get(message);
  if (known) return known;
  const segments = parseMessage(message);
  const oldest = parsed.size >= MAX_PARSED ? parsed.keys().next().value : undefined;
  if (oldest !== undefined) parsed.delete(oldest);
  parsed.set(message, segments);
  return segments;
};
