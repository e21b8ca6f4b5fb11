import { calcDiffAndUpdateMarkupMetadata } from './edit';
import { endOf, MessageXmlTag, SUPPORTED_PARSING_XML_TAGS } from './tags';

/** An element that a plain text stands for, with all that is needed to put it back. */
interface RawMarkup {
  startPos: number;
  endPos: number;
  length: number;
  tag: string;
  /** What stands in the text. */
  value: string;
  /** The element as it was written. */
  rawValue: string;
}

/** Finds one element of a tag; its content is the first group. */
export const getRegexForXmlTag = (tag: string): RegExp =>
  new RegExp(`<${tag}(?:\\s[^>]*)?>([\\s\\S]*?)</${tag}>`, 'i');

const plainValueOf = (tag: string, content: string) =>
  tag === MessageXmlTag.IMPACT ? `${content} Impact` : content;

/** Puts plain values in place of the elements; each place counts in the text of that moment. */
const replaceMarkedUpXmlText = (args: { tags: readonly string[]; xmlString: string }) => {
  const markupMetadata: RawMarkup[] = [];
  let text = args.xmlString;
  for (const tag of args.tags) {
    const pattern = getRegexForXmlTag(tag);
    for (let match = pattern.exec(text); match; match = pattern.exec(text)) {
      const [rawValue, content = ''] = match;
      const value = plainValueOf(tag, content);
      const startPos = match.index;
      const endPos = startPos + value.length;
      markupMetadata.push({ startPos, endPos, value, rawValue, tag, length: value.length });
      text = text.slice(0, startPos) + value + text.slice(startPos + rawValue.length);
    }
  }
  return { markupMetadata, replacedString: text };
};

/** Takes a message as it was changed, and keeps the elements that the change left alone. */
export const processMessageXml = (args: {
  newMessageXml: string;
  curMessage: string;
  curMarkupMetadata: RawMarkup[];
}): { newMarkupMetadata: RawMarkup[]; newMessage: string } => {
  const { markupMetadata, replacedString } = replaceMarkedUpXmlText({
    tags: SUPPORTED_PARSING_XML_TAGS,
    xmlString: args.newMessageXml,
  });
  if (!replacedString.trim()) return { newMarkupMetadata: [], newMessage: replacedString };

  // Like mentions, they move with the text around them and end when they are changed themselves.
  const { updatedMarkups } = calcDiffAndUpdateMarkupMetadata({
    oldPlaintext: args.curMessage,
    newPlaintext: replacedString,
    markupMetadata: args.curMarkupMetadata.map(({ startPos, length }, index) => ({
      startPos,
      length,
      tag: MessageXmlTag.AGENT,
      attributes: { index },
    })),
    activeTags: [],
  });
  const kept = updatedMarkups.flatMap((moved) => {
    const markup = args.curMarkupMetadata[Number(moved.attributes?.index)];
    const isReplaced = markupMetadata.some(
      ({ startPos, endPos }) => startPos === moved.startPos && endPos === endOf(moved),
    );
    return markup && !isReplaced ? [{ ...markup, startPos: moved.startPos, endPos: endOf(moved) }] : [];
  });
  return { newMarkupMetadata: [...kept, ...markupMetadata], newMessage: replacedString };
};

export const getRawXmlString = (args: { markupMetadata: RawMarkup[]; inputString: string }): string => {
  let written = '';
  let cursor = 0;
  const inOrder = [...args.markupMetadata].sort((a, b) => a.startPos - b.startPos);
  for (const { startPos, endPos, rawValue } of inOrder) {
    written += args.inputString.slice(cursor, startPos) + rawValue;
    cursor = endPos;
  }
  return written + args.inputString.slice(cursor);
};
