/*
 * Builds the editor commands that the app asks for: adding, replacing and removing findings and
 * tiles, and moving the cursor. Each passes a function to `change`, which prepares the
 * transaction, marks it with `BY_APP` and dispatches what comes back. A target that isn't found
 * makes the command return false and leaves the document alone.
 */
import { closeHistory } from 'prosemirror-history';
import { type Command, type EditorState, Selection, type Transaction } from 'prosemirror-state';
import type { Payload } from '../../../src/features/notes/editor/protocol';
import { endOfTiles, findingAt, removeFinding } from './commands';
import { finding, tile } from './schema';
import { BY_APP } from './spotlight';
import { findAll, findById, listOf, type Media, toNode, toStoredMedia } from './value';

/** A change that the app asks for, which is undone by itself; `make` gives nothing where there is none to make. */
const change =
  (make: (tr: Transaction, state: EditorState) => Transaction | undefined): Command =>
  (state, run) => {
    const tr = make(closeHistory(state.tr.setMeta(BY_APP, true)), state);
    // ProseMirror commands may be called without a dispatch function, just to learn whether they
    // apply; the answer is then the same.
    if (tr) run?.(tr);
    return Boolean(tr);
  };

/**
 * Media without an `original` are left out. The rest are sorted by `pos` as numbers, since an
 * object's own order says nothing about their places.
 */
const findingFrom = ({ id, text, media }: Payload) =>
  toNode({
    id: String(id),
    text: typeof text === 'string' ? text : '',
    media: Object.values((media ?? {}) as Record<string, Media>)
      .filter(({ original }) => original)
      .sort((a, b) => Number(a.pos) - Number(b.pos))
      .map(toStoredMedia),
  });

export const addFinding = (payload: Payload) =>
  change((tr) => {
    // The list of findings closes the document, and its end takes one position; one step back is
    // therefore just inside the list.
    const end = tr.doc.content.size - 1;
    const findings = tr.doc.child(1);
    // A note without findings still holds one blank finding. Its size gives it away, as a text or
    // a tile would make it larger.
    const isEmpty = findings.childCount === 1 && findings.child(0).nodeSize === toNode({}).nodeSize;
    // A lone blank finding is replaced, by starting where the list's content starts. Otherwise
    // start and end are the same, and this only inserts.
    return tr.replaceWith(isEmpty ? end - findings.content.size : end, end, findingFrom(payload));
  });

/** The findings under it stay. */
export const editFinding = (payload: Payload) =>
  change((tr) => {
    const old = findById(tr.doc, payload.id);
    if (!old) return undefined;
    const children = listOf(old.node);
    const content = [...findingFrom(payload).children, ...(children ? [children] : [])];
    // The old attributes are kept, so the id stays whatever the payload says. The nested list goes
    // back in last, behind the text and the tiles.
    return tr.replaceWith(old.at, old.at + old.node.nodeSize, finding.create(old.node.attrs, content));
  });

export const deleteFinding = (id: unknown) =>
  change((tr) => {
    const found = findById(tr.doc, id);
    return found && removeFinding(tr, found);
  });

/** To the finding with the cursor; from the title, to the last one. */
export const addTile = (key: string) =>
  change((tr) => {
    const target = findingAt(tr.selection.$from) ?? findingAt(Selection.atEnd(tr.doc).$from);
    // Tiles stand before the nested list, so the end of the finding would be the wrong place if it
    // has children.
    return target && tr.insert(endOfTiles(target), tile.create({ key }));
  });

export const removeTile = (key: unknown, canBeUndone: boolean) =>
  change((tr) => {
    // Nodes without a `key` attribute would match a missing key, hence the check for `undefined`.
    const [found] = findAll(tr.doc, ({ attrs }) => key !== undefined && attrs.key === key);
    // With `canBeUndone` false, the history passes over the removal, and undo doesn't bring the
    // tile back.
    return found && tr.delete(found.at, found.at + 1).setMeta('addToHistory', canBeUndone);
  });

export const goToFinding = (id: unknown) =>
  change((tr) => {
    const found = findById(tr.doc, id);
    // This is the end of the finding's own line. With the finding at 10 and the text `ab`, the
    // line is 4 wide and starts at 11, so 14 lies right behind the `b`.
    return found && tr.setSelection(Selection.near(tr.doc.resolve(found.at + found.node.child(0).nodeSize)));
  });
