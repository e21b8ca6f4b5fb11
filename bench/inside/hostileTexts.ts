// Messages that are written to keep whoever reads them busy.
import { getAllUrlParams } from '@/base/urls';
import { getHtmlFromMarkdown } from '@/models/markup/markdown';
import { segmentsOfMessage } from '@/ui/text/segments';

const fill = (unit: string, length: number) => unit.repeat(length / unit.length);

/** Each reads a text of about that length. */
export const hostileTexts: Record<string, (length: number) => unknown> = {
  'labels that make no host': (length) => segmentsOfMessage(`${fill('a.a-', length)} ab.cd`),
  'percent escapes': (length) => segmentsOfMessage(`${fill('%41', length)} ab.cd`),
  'tags within tags': (length) => segmentsOfMessage(fill('<b>x', length / 2) + fill('</b>', length / 2)),
  'quotations within quotations': (length) => getHtmlFromMarkdown({ markdown: fill('>', length) }),
  'equal names in a query': (length) => getAllUrlParams(`https://a.example/?${fill('a&', length)}`),
};
