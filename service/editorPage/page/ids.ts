import { Plugin } from 'prosemirror-state';
import { finding } from './schema';
import { createUuid, findAll } from './value';

export const newFindingId = (noteUuid: string) => `${noteUuid}:${createUuid()}`;

/**
 * Answers and chat items point at findings by id. Splitting and pasting copy ids: the finding that had one
 * keeps it, and whichever else carries it, or none, or one of another note, gets a new one.
 */
export const keepIds = (noteUuid: string) =>
  new Plugin({
    appendTransaction: (changes, before, { doc, tr }) => {
      if (!changes.some(({ docChanged }) => docChanged)) return null;
      const isFinding = ({ type }: typeof doc) => type === finding;
      const owners = new Map<string, number>();
      for (const { node, at } of findAll(before.doc, isFinding)) {
        const now = changes.reduce((position, { mapping }) => mapping.map(position), at);
        if (doc.nodeAt(now)?.attrs.id === node.attrs.id) owners.set(node.attrs.id, now);
      }
      for (const { node, at } of findAll(doc, isFinding)) {
        const id = String(node.attrs.id);
        if (id.startsWith(`${noteUuid}:`) && (owners.get(id) ?? at) === at) owners.set(id, at);
        else tr.setNodeAttribute(at, 'id', newFindingId(noteUuid));
      }
      return tr.docChanged ? tr : null;
    },
  });
