import { captureException } from '@/base/reports';
import { scanMarkup, TAG_PATTERN } from './scan';
import { type CvnMarkup, LIST_XML_TAG_SET, SUPPORTED_PARSING_XML_TAGS, XML_PARSER_ROOT_TAG } from './tags';

const supported = new Set(SUPPORTED_PARSING_XML_TAGS);

/** Only the known tags are markup: "pulse <low> today" keeps its word, as it does when it is drawn. */
const roleOf = (name: string) => {
  if (supported.has(name)) return 'element';
  return name === XML_PARSER_ROOT_TAG ? 'dropped' : 'text';
};

/**
 * Reads a message into its plaintext and the elements over it, the root over the whole text first.
 * Elements that cross each other have no sound reading: the text then stands alone.
 */
export const getPlaintextAndMetadataFromXmlString = (args: {
  xmlString: string;
  includeRootTag?: boolean;
}): { plaintext: string; metadata: CvnMarkup[] } => {
  const { plaintext, elements, isCrossed } = scanMarkup(args.xmlString, roleOf);
  if (isCrossed) {
    captureException(new Error('A message has elements that cross each other.'));
    return { plaintext, metadata: [] };
  }
  if (args.includeRootTag === false) return { plaintext, metadata: elements };
  const root: CvnMarkup = { startPos: 0, length: plaintext.length, tag: XML_PARSER_ROOT_TAG };
  return { plaintext, metadata: [root, ...elements] };
};

export const stripXml = ({ xmlString }: { xmlString: string }): string =>
  scanMarkup(xmlString, roleOf).plaintext;

/** Whether a reader would see nothing of it. */
export const isBlank = (message?: string | null): boolean => !stripXml({ xmlString: message ?? '' }).trim();

export const stripUnsupportedXmlTags = ({ xmlString }: { xmlString: string }): string =>
  xmlString.replace(TAG_PATTERN, (tag, _slash, name: string) => (supported.has(name) ? tag : ''));

/** The bullets stand in the text itself: whoever reads a list needs no tags around its lines. */
export const withoutListTags = (message: string): string =>
  message.replace(TAG_PATTERN, (tag, _slash, name: string) => (LIST_XML_TAG_SET.has(name) ? '' : tag));
