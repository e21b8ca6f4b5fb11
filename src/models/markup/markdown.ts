import { micromark } from 'micromark';
import { unescape as decodeReferences } from '@/base/text';
import { TAG_PATTERN } from './scan';
import { MessageXmlTag } from './tags';

export const HTML_TO_XML_TAG: Readonly<Record<string, string | undefined>> = {
  strong: MessageXmlTag.B,
  em: MessageXmlTag.I,
};

const options = {
  // The message's own tags must come through as they are; what is drawn later is never taken as HTML.
  allowDangerousHtml: true,
  // Dashes and numbers at the start of a line are shown as the author typed them.
  extensions: [{ disable: { null: ['list'] } }],
};

/** The reader compares each mark with the others of its paragraph, and each level of quotation with those above. */
const MARKS = /[*_`[\]<>]/g;
const MAX_MARKS_IN_PARAGRAPH = 400;
const MAX_MARKS = 3000;

const countMarks = (text: string) => text.match(MARKS)?.length ?? 0;

const isTooIntricate = (markdown: string) =>
  countMarks(markdown) > MAX_MARKS ||
  markdown.split('\n\n').some((paragraph) => countMarks(paragraph) > MAX_MARKS_IN_PARAGRAPH);

/** A text that would freeze its reader stays as it was written. */
export const getHtmlFromMarkdown = ({ markdown }: { markdown: string }): string =>
  isTooIntricate(markdown)
    ? markdown
    : decodeReferences(micromark(markdown, options).replaceAll('<br />', ''));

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
