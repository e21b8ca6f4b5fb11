import { decodeHTML } from 'entities/decode';
import { stripXml } from '@/models/markup/parse';

/**
 * Skips to the first place where the pattern fits, and never comes back to try a later one: what fails behind
 * the first fails behind all. Plain lazy patterns would take hours over a page that is made to mislead them.
 */
const upTo = (pattern: string, name: string) => `(?=(?<${name}>.*?${pattern}))\\k<${name}>`;
const quoted = (name: string) => `(?<${name}>[^"'\\n\\r]*)["']`;

export const REGEX_IMAGE_CONTENT_TYPE = /image/;
export const REGEX_TITLE = new RegExp(`<title${upTo('>', 'tag')}(?<title>.*?)</title>`);
export const REGEX_META = new RegExp(
  `<meta${upTo(`(?:property|name)=["']`, 'a')}${quoted('name')}${upTo(`content=["']`, 'b')}${quoted('content')}.*?>`,
  'g',
);
export const REGEX_IMAGE_TAG = new RegExp(`<img[\\r\\n]*${upTo(` src=["']`, 'a')}${quoted('source')}`, 'g');

const LINE_END = /[\n\r\u2028\u2029]/g;

/** The pattern's matches, each from an `opening` on. Where one fails, the rest of its line would too. */
function* matchesOf(text: string, opening: string, pattern: RegExp) {
  const anchored = new RegExp(pattern.source, 'y');
  for (let at = text.indexOf(opening); at >= 0; ) {
    anchored.lastIndex = at;
    const groups = anchored.exec(text)?.groups;
    if (groups) yield groups;
    LINE_END.lastIndex = at;
    const next = groups ? anchored.lastIndex : (LINE_END.exec(text)?.index ?? text.length);
    at = text.indexOf(opening, next);
  }
}

export const getHtmlEntitiesDecodedText = (text?: string): string | undefined =>
  text?.trim() ? decodeHTML(text.trim()) : undefined;

/** The other one of the two, if one of them is the key. */
export const getContent = (left: string, right: string, key: string): string | undefined => {
  if (right.trim() === key) return left.trim();
  return left.trim() === key ? right.trim() : undefined;
};

export const oneOf =
  <Args extends unknown[], Result>(fn: ((...args: Args) => Result) | undefined, fallback: Result) =>
  (...args: Args) =>
    fn ? fn(...args) : fallback;

export const readHead = (html: string) => {
  const head = html.slice(0, Math.max(html.indexOf('<body'), 0));
  const [element] = matchesOf(head, '<title', REGEX_TITLE);
  const pairs = [...matchesOf(head, '<meta', REGEX_META)];
  return {
    title: stripXml({ xmlString: getHtmlEntitiesDecodedText(element?.title) ?? '' }) || undefined,
    /** The contents of the meta tags with one of these names, in the order of the page. */
    metas: (...keys: string[]) =>
      pairs.flatMap(({ name = '', content = '' }) =>
        keys.flatMap((key) => (name && content && getContent(name, content, key)) || []),
      ),
  };
};

export const readImageSources = (html: string, count: number): string[] => {
  const sources: string[] = [];
  for (const { source = '' } of matchesOf(html, '<img', REGEX_IMAGE_TAG)) {
    if (!source.startsWith('data')) sources.push(source);
    if (sources.length === count) break;
  }
  return sources;
};
