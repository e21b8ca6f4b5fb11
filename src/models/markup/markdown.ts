import { micromark } from 'micromark';
import { unescape as decodeReferences } from '@/base/text';
import { TAG_PATTERN } from './scan';
import { MessageXmlTag } from './tags';

export const HTML_TO_XML_TAG: Readonly<Record<string, string | undefined>> = {
  strong: MessageXmlTag.B,
  em: MessageXmlTag.I,
};

/** Only bold and italic text is drawn. All else stays as it was typed: "# NOF", "> 65 years", "- fever", "[1]: …". */
const NOT_DRAWN = [
  ...['list', 'headingAtx', 'setextUnderline', 'thematicBreak', 'blockQuote'],
  ...['codeIndented', 'codeFenced', 'codeText', 'htmlFlow'],
  ...['definition', 'labelStartLink', 'labelStartImage', 'labelEnd', 'autolink'],
];

const options = {
  // The message's own tags must come through as they are; what is drawn later is never taken as HTML.
  allowDangerousHtml: true,
  extensions: [{ disable: { null: NOT_DRAWN } }],
};

/** The reader compares each mark with the others of its paragraph. */
const MAX_MARKS_IN_PARAGRAPH = 400;

const isTooIntricate = (markdown: string) =>
  markdown
    .split('\n\n')
    .some((paragraph) => (paragraph.match(/[*_]/g)?.length ?? 0) > MAX_MARKS_IN_PARAGRAPH);

/** "3*4*5 cm" is a size, "12*10^9/L, then 15*10^9/L" are counts, and "500mg*BD, 250mg*TDS" doses. */
const withLiteralStars = (markdown: string) =>
  markdown.replace(/(?<=\w)(?:\*+(?=\d)|\*(?=[a-z]))/gi, (stars) => stars.replaceAll('*', '\\*'));

/** A text that would freeze its reader stays as it was written. */
export const getHtmlFromMarkdown = ({ markdown }: { markdown: string }): string =>
  isTooIntricate(markdown)
    ? markdown
    : decodeReferences(micromark(withLiteralStars(markdown), options).replaceAll('<br />', ''));

/** Paragraphs become lines; an empty line stays between two of them. */
const extractParagraphContent = (html: string) =>
  html.replaceAll('<p>', '').replaceAll('</p>', '\n').trimEnd();

export const replaceSupportedHtmlWithXml = (args: {
  htmlString: string;
  handleParagraphElements?: boolean;
}): string => {
  const html =
    args.handleParagraphElements === false ? args.htmlString : extractParagraphContent(args.htmlString);
  return html.replace(TAG_PATTERN, (tag, _slash, name: string) => {
    const xmlTag = Object.hasOwn(HTML_TO_XML_TAG, name) && HTML_TO_XML_TAG[name];
    return xmlTag ? tag.replace(name, xmlTag) : tag;
  });
};
