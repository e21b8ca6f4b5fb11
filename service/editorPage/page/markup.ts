/*
 * Translates between message markup and the text runs of a line. Reading turns elements into marks
 * on runs, and writing opens and closes tags as the marks change from run to run.
 */
import type { Mark, Node } from 'prosemirror-model';
import { scanMarkup } from '../../../src/models/markup/scan';
import { endOf, SUPPORTED_PARSING_XML_TAGS, type TagAttributes } from '../../../src/models/markup/tags';
import { schema } from './schema';

const written = (attributes: TagAttributes = {}) =>
  Object.entries(attributes)
    .map(([name, value]) => ` ${name}="${value}"`)
    .join('');

/** The runs of a text in message markup. */
export const readText = (message: string): Node[] => {
  const { plaintext, elements } = scanMarkup(message, (name) =>
    SUPPORTED_PARSING_XML_TAGS.includes(name) ? 'element' : 'text',
  );
  // The set merges equal places, so no run is empty, which schema.text would refuse; an empty
  // message gives no runs.
  const cuts = new Set([
    0,
    plaintext.length,
    ...elements.flatMap((element) => [element.startPos, endOf(element)]),
  ]);
  const sorted = [...cuts].sort((a, b) => a - b);
  return sorted.slice(0, -1).map((start, index) =>
    schema.text(
      plaintext.slice(start, sorted[index + 1]),
      elements
        .filter((element) => element.startPos <= start && start < endOf(element))
        .map(({ tag, attributes }) => schema.mark('element', { tag, attributes: written(attributes) })),
    ),
  );
};

export const writeText = (block: Node): string => {
  let text = '';
  const open: Mark[] = [];
  const changeTo = (marks: readonly Mark[]) => {
    // Tags close from the innermost outwards, even one that goes on. With b and i open and only i
    // in the next run, both close and i opens again.
    while (open.some((mark) => !mark.isInSet(marks))) text += `</${open.pop()?.attrs.tag}>`;
    for (const mark of marks.filter((other) => !other.isInSet(open))) {
      text += `<${mark.attrs.tag}${mark.attrs.attributes}>`;
      open.push(mark);
    }
  };
  for (const run of block.children) {
    changeTo(run.marks);
    text += run.text;
  }
  changeTo([]);
  return text;
};
