import { chainCommands, deleteSelection, selectAll } from 'prosemirror-commands';
import { redo, undo } from 'prosemirror-history';
import type { Fragment, Node, ResolvedPos } from 'prosemirror-model';
import { liftListItem, sinkListItem } from 'prosemirror-schema-list';
import {
  type Command,
  type EditorState,
  NodeSelection,
  Selection,
  type TextSelection,
  type Transaction,
} from 'prosemirror-state';
import { finding, line, schema, tile, title } from './schema';
import { type Found, findAll, findById, listOf, tilesOf, toNode } from './value';

/** The depth of a position in the line of a finding that stands under no other. */
const TOP_LINE = 3;

const isBlank = (node: Node) => node.childCount === 1 && node.child(0).content.size === 0;

const caretNear = (tr: Transaction, position: number, direction = 1) =>
  tr
    .setSelection(Selection.near(tr.doc.resolve(Math.min(position, tr.doc.content.size)), direction))
    .scrollIntoView();

/** The innermost finding around a position. */
export const findingAt = ($at: ResolvedPos): Found | undefined => {
  for (let depth = $at.depth; depth > 0; depth -= 1) {
    if ($at.node(depth).type === finding) return { node: $at.node(depth), at: $at.before(depth) };
  }
  return undefined;
};

/** For a note that others have changed: whoever writes goes on in the same finding, not in that of somebody else. */
export const sameCaret = ({ selection: { $from } }: EditorState, document: Node): Selection => {
  const before = findingAt($from);
  const after = before ? findById(document, before.node.attrs.id) : { node: document, at: -1 };
  if (!after) return Selection.atEnd(document);
  const offset = Math.min($from.parentOffset, after.node.child(0).content.size);
  return Selection.near(document.resolve(after.at + 2 + offset));
};

/** Where the next tile of a finding goes. */
export const endOfTiles = ({ node, at }: Found) => at + node.nodeSize - 1 - (listOf(node)?.nodeSize ?? 0);

/** The last one of a list takes its list along; that of the whole note leaves an empty one. */
export const removeFinding = (tr: Transaction, { node, at }: Found) => {
  const $at = tr.doc.resolve(at);
  if ($at.parent.childCount > 1) return tr.delete(at, at + node.nodeSize);
  return $at.depth > 1
    ? tr.delete($at.before(), $at.after())
    : tr.replaceWith(at, at + node.nodeSize, toNode({}));
};

export const indent = sinkListItem(finding);
export const outdent: Command = (state, run) =>
  Math.min(state.selection.$from.depth, state.selection.$to.depth) > TOP_LINE &&
  liftListItem(finding)(state, run);

/**
 * Puts texts at the cursor with a break between each two. The finding there keeps its id, files and children:
 * the new ones stand behind it, or before it when the cursor is before its first letter.
 */
export const insertLines =
  (texts: string[]): Command =>
  ({ tr }, run) => {
    if ((tr.selection as NodeSelection).node?.type !== tile) tr.deleteSelection();
    const { $from } = tr.selection;
    const here = findingAt($from);
    const plain = (text: string) => (text ? [schema.text(text)] : []);
    const findings = (lines: string[]) =>
      lines.map((text) => finding.create(null, line.create(null, plain(text))));
    const [first = '', ...others] = texts;
    const last = others.at(-1) ?? '';

    if (!$from.parent.isTextblock) {
      if (!here) return false;
      const added = findings(first ? texts : others);
      const at = here.at + here.node.nodeSize;
      caretNear(
        tr.insert(at, added),
        added.reduce((end, { nodeSize }) => end + nodeSize, at),
        -1,
      );
    } else if (others.length === 0) {
      tr.insertText(first).scrollIntoView();
    } else if (here && $from.parentOffset === 0 && $from.parent.content.size > 0) {
      tr.insert($from.pos, plain(last)).insert(here.at, findings(texts.slice(0, -1)));
    } else {
      const behind = $from.parent.content.cut($from.parentOffset);
      const added = [
        ...findings(others.slice(0, -1)),
        finding.create(null, line.create(null, [...plain(last), ...behind.content])),
      ];
      const at = here ? here.at + here.node.nodeSize : $from.after() + 1;
      tr.insert(at, added).replaceWith($from.pos, $from.end(), plain(first));
      const end = added.reduce(
        (position, { nodeSize }) => position + nodeSize,
        at + first.length - behind.size,
      );
      caretNear(tr, end - 2 - behind.size);
    }
    run?.(tr);
    return true;
  };

/** Whole findings go behind the one with the cursor, or take its place if it is empty; never under it. */
export const insertFindings =
  (findings: Fragment): Command =>
  ({ tr }, run) => {
    const here = findingAt(tr.selection.$from);
    if (!here) return false;
    const end = here.at + here.node.nodeSize;
    const start = isBlank(here.node) ? here.at : end;
    run?.(caretNear(tr.replaceWith(start, end, findings), start + findings.size, -1));
    return true;
  };

const leaveTitle: Command = ({ selection, tr }, run) => {
  if (selection.$from.parent.type !== title) return false;
  run?.(caretNear(tr, selection.$from.after()));
  return true;
};

const leaveEmptyDetail: Command = (state, run) =>
  state.selection.$from.parent.content.size === 0 && outdent(state, run);

const breakLine: Command = (state, run) => {
  if (state.selection.$from.parent.type !== line) return leaveTitle(state, run);
  run?.(state.tr.insertText('\n').scrollIntoView());
  return true;
};

/** Takes away the break between two findings. An empty one gives way, so that the one with words keeps its id. */
const join = (tr: Transaction, upper: Found, lower: Found): Transaction => {
  const endOfLine = upper.at + upper.node.child(0).nodeSize;
  if (isBlank(lower.node)) return caretNear(removeFinding(tr, lower), endOfLine);
  if (isBlank(upper.node)) return removeFinding(caretNear(tr, lower.at + 2), upper);
  const children = listOf(lower.node);
  const ownChildren = listOf(upper.node);
  // From the end to the start, so that no step moves the place of the next.
  if (children && ownChildren) tr.replaceWith(lower.at, lower.at + lower.node.nodeSize, children.content);
  else removeFinding(tr, lower);
  tr.insert(endOfTiles(upper), [...tilesOf(lower.node), ...(children && !ownChildren ? [children] : [])]);
  return caretNear(tr.insert(endOfLine, lower.node.child(0).content), endOfLine);
};

/** At the edge of a line: the title and the findings never run into each other. */
const joinAcross =
  (direction: -1 | 1): Command =>
  (state, run) => {
    const { $cursor } = state.selection as TextSelection;
    if (!$cursor || $cursor.parentOffset !== (direction < 0 ? 0 : $cursor.parent.content.size)) return false;
    const here = findingAt($cursor);
    if (!here) return true;
    const all = findAll(state.doc, ({ type }) => type === finding);
    const other = all[all.findIndex(({ at }) => at === here.at) + direction];
    const [upper, lower] = direction < 0 ? [other, here] : [here, other];
    const { tr } = state;

    if (direction > 0 && here.node.maybeChild(1)?.type === tile) {
      run?.(tr.setSelection(NodeSelection.create(tr.doc, $cursor.after())));
    } else if (upper && lower) {
      run?.(join(tr, upper, lower));
    } else if (direction < 0) {
      if (isBlank(here.node) && all.length > 1) removeFinding(tr, here);
      run?.(caretNear(tr, tr.doc.child(0).nodeSize, -1));
    }
    return true;
  };

/** The browser would take the first finding's words into the title. */
const deleteFromTitleOn: Command = (state, run) => {
  const { $from, $to } = state.selection;
  if ($from.parent.type !== title || $to.parent.type !== line) return false;
  const { tr } = state;
  tr.delete($to.start(), $to.pos);
  const passed = findAll(tr.doc, ({ type }) => type === finding).filter(
    ({ node, at }) => at + node.nodeSize <= $to.start(),
  );
  for (const { at } of passed.reverse()) {
    const node = tr.doc.nodeAt(at);
    if (node) removeFinding(tr, { node, at });
  }
  run?.(caretNear(tr.delete($from.pos, $from.end()), $from.pos));
  return true;
};

const deleteRange = chainCommands(deleteFromTitleOn, deleteSelection);

export const KEYS: Record<string, Command> = {
  Enter: chainCommands(leaveTitle, leaveEmptyDetail, insertLines(['', ''])),
  'Shift-Enter': breakLine,
  Backspace: chainCommands(deleteRange, joinAcross(-1)),
  Delete: chainCommands(deleteRange, joinAcross(1)),
  'Mod-Backspace': chainCommands(deleteRange, joinAcross(-1)),
  'Mod-Delete': chainCommands(deleteRange, joinAcross(1)),
  Tab: indent,
  'Shift-Tab': outdent,
  'Mod-a': selectAll,
  'Mod-z': undo,
  'Mod-y': redo,
  'Shift-Mod-z': redo,
};
