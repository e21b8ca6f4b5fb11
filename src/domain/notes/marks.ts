import { unescape as decodeReferences } from '@/base/text';
import type { SlateNode } from '@/models/note';
import type { NewFinding } from './actions';

const picturesOf = ({ media = [] }: NewFinding) => media.map(({ id, original }) => original || id);

/** In a chat, a finding with details has them behind bullets. Whoever is mentioned may have hidden their name since. */
const linesOf = ({ text, title }: NewFinding) =>
  decodeReferences(text || title)
    .replace(/<agent .*?<\/agent>/g, '')
    .split('\n')
    .map((line) => line.replace(/^• /, '').trim())
    .filter(Boolean);

const marksIn = (node: SlateNode): unknown[] => [
  ...picturesOf(node),
  ...linesOf(node),
  ...node.nodes.flatMap(marksIn),
];

/** Those that a note lacks. Its own are known by their pictures, as words may have been put to them since. */
export const lackedBy = (held: readonly SlateNode[] = [], findings: readonly NewFinding[]) => {
  const marks = new Set(held.flatMap(marksIn));
  return findings.filter(
    (finding) => !(finding.media?.length ? picturesOf : linesOf)(finding).every((mark) => marks.has(mark)),
  );
};
