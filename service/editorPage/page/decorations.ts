import type { EditorState } from 'prosemirror-state';
import { Decoration, DecorationSet } from 'prosemirror-view';
import { spotlight } from './spotlight';
import { type Found, findAll, findById } from './value';

const withClass = (name: string) => (found: Found) =>
  Decoration.node(found.at, found.at + found.node.nodeSize, { class: name });

/** Marks the empty lines, which show a hint, and the finding in the spotlight. */
export const decorate = ({ doc }: EditorState) => {
  const empty = findAll(doc, (node) => node.isTextblock && node.content.size === 0);
  const pointedAt = findById(doc, spotlight.id);
  return DecorationSet.create(doc, [
    ...empty.map(withClass('empty')),
    ...(pointedAt ? [withClass('spotlight')(pointedAt)] : []),
  ]);
};
