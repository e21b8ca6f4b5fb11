import type { CvnMarkup, TagAttributes } from './tags';

/**
 * What has the form of a tag. Clinicians write "K <3.5, Na >150": a "<" without a name right behind it,
 * or one whose attributes are not name="value", is text.
 */
export const TAG_PATTERN = /<(\/?)([a-z]\w*)((?:\s+[\w:-]+="[^"]*")*)\s*(\/?)>/gi;

const ATTRIBUTE_PATTERN = /([\w:-]+)="([^"]*)"/g;

/** What becomes of a tag: an element of the message, nothing, or the characters as they are written. */
type TagRole = 'element' | 'dropped' | 'text';

interface Tag {
  start: number;
  end: number;
  name: string;
  isClosing: boolean;
  attributes: string;
  role: TagRole;
  partner?: Tag;
  markup?: CvnMarkup;
}

interface ScannedMarkup {
  plaintext: string;
  /** In the order of their opening tags. */
  elements: CvnMarkup[];
  /** Whether an element ends inside another one that it did not begin in. */
  isCrossed: boolean;
}

const findTags = (text: string, roleOf: (name: string) => TagRole): Tag[] =>
  Array.from(text.matchAll(TAG_PATTERN), (match) => {
    const [whole, slash, name = '', attributes = '', selfClosing] = match;
    const role = roleOf(name);
    return {
      start: match.index,
      end: match.index + whole.length,
      name,
      isClosing: slash === '/',
      attributes,
      // Messages know no self-closing form, so there is nothing that such a tag could enclose.
      role: selfClosing && role === 'element' ? 'dropped' : role,
    };
  });

/** A closing tag belongs to the nearest open one of its name; whoever finds no partner stays text. */
const pairUp = (tags: Tag[]) => {
  const openByName = new Map<string, Tag[]>();
  for (const tag of tags) {
    if (tag.role !== 'element') continue;
    const name = tag.name.toLowerCase();
    const open = openByName.get(name) ?? [];
    openByName.set(name, open);
    if (!tag.isClosing) {
      open.push(tag);
      continue;
    }
    tag.partner = open.pop();
    if (tag.partner) tag.partner.partner = tag;
  }
};

const readAttributes = (written: string): TagAttributes | undefined =>
  written
    ? Object.fromEntries(Array.from(written.matchAll(ATTRIBUTE_PATTERN), ([, name, value]) => [name, value]))
    : undefined;

/** Takes the tags out of a text and tells what they enclosed, in time proportional to the text. */
export const scanMarkup = (text: string, roleOf: (name: string) => TagRole): ScannedMarkup => {
  const tags = text.includes('<') ? findTags(text, roleOf) : [];
  pairUp(tags);

  let plaintext = '';
  let cursor = 0;
  let isCrossed = false;
  const elements: CvnMarkup[] = [];
  const open: Tag[] = [];
  for (const tag of tags) {
    if (tag.role === 'text' || (tag.role === 'element' && !tag.partner)) continue;
    plaintext += text.slice(cursor, tag.start);
    cursor = tag.end;
    const opening = tag.isClosing ? tag.partner : tag;
    if (tag.role === 'dropped' || !opening) continue;
    if (opening === tag) {
      tag.markup = {
        startPos: plaintext.length,
        length: 0,
        tag: tag.name,
        attributes: readAttributes(tag.attributes),
      };
      elements.push(tag.markup);
      open.push(tag);
    } else {
      if (opening.markup) opening.markup.length = plaintext.length - opening.markup.startPos;
      isCrossed ||= open.pop() !== opening;
    }
  }
  return { plaintext: plaintext + text.slice(cursor), elements, isCrossed };
};
