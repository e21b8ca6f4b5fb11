/**
 * Defines the tags of a message and the arithmetic of elements as ranges over its plaintext. The
 * lists decide which names are read as elements and which elements must stay whole; the sets
 * beside them serve quick lookups. Reading, editing and selecting share the range helpers, so all
 * of them agree on where an element ends and what counts as nested.
 */
export const MessageXmlTag = {
  AGENT: 'agent',
  IMPACT: 'impact',
  SYNTHESIS: 'syn',
  B: 'b',
  I: 'i',
  S: 's',
  U: 'u',
  LIC: 'lic',
  LIO: 'lio',
  LIU: 'liu',
  /** The whole text; never written into a message. */
  XML: 'xml',
} as const;
export type MessageXmlTag = (typeof MessageXmlTag)[keyof typeof MessageXmlTag];

export const MessageXmlTagAttrs = {
  ISRL: 'isrl',
  OVH: 'ovh',
  IMPACT_AMOUNT: 'amount',
  IMPACT_NO_GRADIENT: 'no-gradient',
  DEPTH: 'depth',
  TOGGLED: 'toggled',
  SCORE: 'score',
} as const;

export const XML_PARSER_ROOT_TAG = MessageXmlTag.XML;

export const LIST_XML_TAGS: readonly string[] = [MessageXmlTag.LIC, MessageXmlTag.LIO, MessageXmlTag.LIU];
export const LIST_XML_TAG_SET: ReadonlySet<string> = new Set(LIST_XML_TAGS);

/** Typing never makes these longer, and an edit inside them takes them away. */
export const UNSPLITTABLE_XML_TAGS: readonly string[] = [
  MessageXmlTag.AGENT,
  MessageXmlTag.IMPACT,
  MessageXmlTag.SYNTHESIS,
];
export const UNSPLITTABLE_XML_TAG_SET: ReadonlySet<string> = new Set(UNSPLITTABLE_XML_TAGS);

/**
 * The order counts: `processMessageXml` replaces elements tag by tag in this sequence. The root is
 * absent, so a typed `<xml>` never becomes an element.
 */
export const SUPPORTED_PARSING_XML_TAGS: readonly string[] = [
  ...UNSPLITTABLE_XML_TAGS,
  MessageXmlTag.B,
  MessageXmlTag.I,
  MessageXmlTag.S,
  MessageXmlTag.U,
  ...LIST_XML_TAGS,
];

export const SYNTHESIS_TAG_MAX_SCORE = 100;
export const SYNTHESIS_TAG_MAX_NORMALIZED_SCORE = 10;

export type TagAttributes = Record<string, string | number | boolean>;

/** One element of a message. Positions and lengths count UTF-16 units of the plaintext. */
export interface CvnMarkup {
  startPos: number;
  length: number;
  tag: string;
  attributes?: TagAttributes;
}

/**
 * The end is exclusive: start 5 and length 3 give 8, the first unit behind the element.
 */
export const endOf = ({ startPos, length }: CvnMarkup): number => startPos + length;

/** Puts every element before the ones inside it. */
export const METADATA_SORT_FUNCTION = (a: CvnMarkup, b: CvnMarkup): number =>
  a.startPos - b.startPos ||
  b.length - a.length ||
  Number(b.tag === XML_PARSER_ROOT_TAG) - Number(a.tag === XML_PARSER_ROOT_TAG);

export const getPartialValueForCvnMarkup = ({ cvnMarkup, text }: { cvnMarkup: CvnMarkup; text: string }) =>
  text.slice(cvnMarkup.startPos, endOf(cvnMarkup));

/**
 * Shared edges count as inside, so two elements over the same range lie within each other.
 */
export const liesWithin = (inner: CvnMarkup, outer: CvnMarkup): boolean =>
  inner.startPos >= outer.startPos && endOf(inner) <= endOf(outer);

/**
 * The element itself is in the result too if the list holds it, as is any other over the same
 * range.
 */
export const getChildrenCvnMarkups = (args: { cvnMarkup: CvnMarkup; markupMetadata: CvnMarkup[] }) =>
  args.markupMetadata.filter((markup) => liesWithin(markup, args.cvnMarkup));
