import { type RichText, sliceRichText } from './richText';

/** The first line of a finding is its title. Formatting that runs over the line break holds in both parts. */
export const splitFinding = (whole: RichText): { title: RichText; body: RichText } => {
  const lineBreak = whole.plaintext.indexOf('\n');
  const end = lineBreak < 0 ? whole.plaintext.length : lineBreak;
  return { title: sliceRichText(whole, 0, end), body: sliceRichText(whole, end + 1) };
};

/** Of two markup texts. */
export const joinFinding = (title = '', body = ''): string => {
  const firstLine = /[\r\n]$/.test(title) ? title.trim() : title;
  return body ? `${firstLine}\n${body}` : firstLine;
};
