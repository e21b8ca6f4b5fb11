import {
  AllSelection,
  type Command,
  NodeSelection,
  Plugin,
  Selection,
  TextSelection,
} from 'prosemirror-state';
import { findingAt } from './commands';
import { list } from './schema';
import { findById, listOf, toNode } from './value';

/** The finding that the app points at, and whether it is all that the page shows. */
export const spotlight: { id?: unknown; isAlone: boolean } = { isAlone: false };

/** Marks a change that the app has asked for. */
export const BY_APP = 'byApp';

/** Nothing that is out of sight can be changed by typing. */
export const stayInSpotlight = new Plugin({
  filterTransaction: (tr, { doc }) => {
    if (!spotlight.isAlone || !tr.docChanged || tr.getMeta(BY_APP)) return true;
    const [before, after] = [findById(doc, spotlight.id), findById(tr.doc, spotlight.id)];
    if (!before || !after) return false;
    const around = (whole: typeof doc, { node, at }: typeof before) => [
      whole.cut(0, at),
      whole.cut(at + node.nodeSize),
    ];
    const [now = [], then = []] = [around(tr.doc, after), around(doc, before)];
    return now.every((part, index) => part.eq(then[index] ?? doc));
  },
});

/** Where the app has a field of its own for the title, the page's is hidden, and no selection reaches into it. */
export const stayBelowTitle = new Plugin({
  appendTransaction: (_changes, _before, { doc, selection, tr }) => {
    const firstLine = doc.resolve(doc.child(0).nodeSize);
    if (selection.from >= firstLine.pos) return null;
    // A selection of text would leave out the last finding's files, and the levels above it.
    if (selection instanceof AllSelection) return tr.setSelection(NodeSelection.create(doc, firstLine.pos));
    const within = ($end: typeof firstLine) =>
      $end.pos < firstLine.pos ? Selection.near(firstLine).$from : $end;
    return tr.setSelection(TextSelection.between(within(selection.$anchor), within(selection.$head)));
  },
});

/** A finding beside the only one shown could not be seen, so Enter begins one under it. */
export const addDetail: Command = ({ selection, tr }, run) => {
  const here = findingAt(selection.$from);
  if (!spotlight.isAlone || !here || here.node.attrs.id !== spotlight.id) return false;
  const end = here.at + here.node.nodeSize - 1;
  const details = listOf(here.node);
  const at = details ? end - details.nodeSize + 1 : end;
  tr.insert(at, details ? toNode({}) : list.create(null, toNode({})));
  run?.(tr.setSelection(Selection.near(tr.doc.resolve(at))));
  return true;
};
