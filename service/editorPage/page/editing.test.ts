/*
 * Tests the key commands, pasting, ids and the app's own changes on real editor states, without a
 * view. A document is written as one string, such as "T / a one| / -b two": open makes a state of
 * it, run applies a command, and read turns the result back into the same form, so a case compares
 * text with text.
 */
import { history, undo } from 'prosemirror-history';
import { type Command, EditorState, TextSelection } from 'prosemirror-state';
import { addFinding, deleteFinding, editFinding } from './changes';
import { insertFindings, insertLines, KEYS, sameCaret } from './commands';
import { keepIds } from './ids';
import { stayBelowTitle } from './spotlight';
import { type Finding, findAll, findById, toDocument, toValue } from './value';

/** Lines as "id text", indented by a dash for each level; the first is the title. "|" marks the selection's ends. */
const open = ([title = '', ...lines]: string[]) => {
  // The list at index n takes the lines with n dashes. After "a one" and "-b two", index 1 holds
  // the nodes of a and index 2 those of b, so a "-c" that follows lands beside b.
  const levels: Finding[][] = [[]];
  for (const line of lines) {
    const [, dashes = '', id, text = ''] = /^(-*)(\w) ?(.*)$/s.exec(line) ?? [];
    const finding = { id: `note:${id}`, text, media: [], nodes: [] };
    levels[dashes.length]?.push(finding);
    levels[dashes.length + 1] = finding.nodes;
  }
  const { tr } = EditorState.create({
    doc: toDocument({ title, findings: levels[0] ?? [] }, () => 'note:z'),
  });
  // Each position is lowered by the marks that are deleted before it. In "T|x / a one / b t|wo"
  // they stand at 2 and 16, and the second is at 15 once the first is gone, so the selection runs
  // from 2 to 15.
  const marks = findAll(tr.doc, (node) => node.isTextblock)
    .flatMap(({ node, at }) => [...node.textContent.matchAll(/\|/g)].map(({ index }) => at + 1 + index))
    .map((at, earlier) => at - earlier);
  for (const at of marks) tr.delete(at, at + 1);
  const selection = TextSelection.create(tr.doc, marks[0] ?? 1, marks.at(-1));
  // A new state has an empty history, so undo cannot reach back to the deleting of the marks.
  return EditorState.create({ doc: tr.doc, selection, plugins: [history(), keepIds('note')] });
};

/**
 * A command that dispatches nothing leaves the state as it was. Applying also runs the plugins, so
 * copied ids are already replaced when the document is checked against the schema.
 */
const run = (state: EditorState, command?: Command) => {
  let next = state;
  command?.(state, (tr) => {
    next = state.apply(tr);
  });
  next.doc.check();
  return next;
};

/** In the same form, with "*" for an id that is new. */
const read = (state: EditorState) => {
  const lines = (findings: Finding[], dashes = ''): string[] =>
    findings.flatMap(({ id, text, nodes }) => [
      `${dashes}${/^note:[\da-f-]{36}$/.test(id) ? '*' : id.slice(5)} ${text}`.trim(),
      ...lines(nodes, `${dashes}-`),
    ]);
  // The mark replaces whatever is selected, so a range would be missing from the result. The
  // transaction is never applied, and the state stays as it is.
  const { title, findings } = toValue(state.tr.insertText('|').doc);
  return [title, ...lines(findings)].join(' / ');
};

const commands: Record<string, Command | undefined> = { ...KEYS, Paste: insertLines(['x', 'y', 'z']) };

it.each([
  ['Enter', 'T| / a one', 'T / a |one'],
  ['Enter', 'T / a one| / -b two', 'T / a one / -b two / * |'],
  ['Enter', 'T / a |one', 'T / * / a |one'],
  ['Enter', 'T / a on|e / -b two', 'T / a on / -b two / * |e'],
  ['Enter', 'T / a one / -b |', 'T / a one / b |'],
  ['Paste', 'T / a on|e', 'T / a onx / * y / * z|e'],
  ['Paste', 'T / a |one', 'T / * x / * y / a z|one'],
  ['Paste', 'T| / a one', 'Tx / * y / * z| / a one'],
  ['Backspace', 'T / a |one', 'T| / a one'],
  ['Backspace', 'T / a / b |two', 'T / b |two'],
  ['Backspace', 'T / a one / b |', 'T / a one|'],
  ['Backspace', 'T / a one / b |two / -c three', 'T / a one|two / -c three'],
  ['Backspace', 'T / a one / -b |two / --c three / -d four', 'T / a one|two / -c three / -d four'],
  ['Backspace', 'T / a one / -b two / c |three', 'T / a one / -b two|three'],
  ['Backspace', 'T|x / a one / b t|wo', 'T| / b wo'],
  ['Delete', 'T| / a one', 'T| / a one'],
  ['Delete', 'T / a | / b two', 'T / b |two'],
  ['Tab', 'T / a one / b two|', 'T / a one / -b two|'],
  ['Shift-Tab', 'T / a one / -b two|', 'T / a one / b two|'],
  ['Shift-Tab', 'T / a one|', 'T / a one|'],
])('%s makes of "%s": "%s"', (key, before, after) => {
  const state = open(before.split(' / '));
  const changed = run(state, commands[key]);
  expect(read(changed)).toBe(after);
  // Ids are compared too, so undo has to take back those that keepIds gave along with the edit.
  // Where the key did nothing, there is nothing to undo.
  expect(toValue(run(changed, undo).doc)).toEqual(toValue(state.doc));
});

it.each([
  ['T / a one| / b two', 'T / b two and more / a one', 'T / b two and more / a one|'],
  ['T / a one / -b two|', 'T / a ones / -b t / c new', 'T / a ones / -b t| / c new'],
  ['Ti|tle / a one', 'Title / a one / b two', 'Ti|tle / a one / b two'],
  ['T / a one| / b two', 'T / b two', 'T / b two|'],
])('the cursor in "%s" stays in its finding when others make of it: "%s"', (before, after, wanted) => {
  // Both documents share their ids, so a is found at its new place. Where "two" has shrunk to "t",
  // the offset 3 no longer exists and the caret ends after the one letter.
  const [state, { doc }] = [open(before.split(' / ')), open(after.split(' / '))];
  expect(read(EditorState.create({ doc, selection: sameCaret(state, doc) }))).toBe(wanted);
});

it('leaves an id with the finding that had it when a copy is put before that', () => {
  const state = open(['T', 'a one|']);
  const { node, at } = findById(state.doc, 'note:a') ?? { node: state.doc, at: 0 };
  // The owner is found by mapping its old position, not by the order in the document: the copy
  // takes 7 positions, which moves a from 4 to 11, and what now stands at 4 gets a new id.
  expect(read(state.apply(state.tr.insert(at, node)))).toBe('T / * one / a one|');
});

it('takes all levels with all of a note, and leaves a title that is hidden', () => {
  const plain = open(['T', 'a one', '-b two', '--c three|']);
  const state = run(plain.reconfigure({ plugins: [...plain.plugins, stayBelowTitle] }), KEYS['Mod-a']);
  expect(read(run(state, KEYS.Backspace))).toBe('T / * |');
  expect(read(run(state, commands.Paste))).toBe('T / * x / * y / * z|');
  // Child 1 is the list, after the title. Its ids left the document with Backspace, so the pasted
  // findings can have them back.
  const pastedBack = run(run(state, KEYS.Backspace), insertFindings(state.doc.child(1).content));
  expect(read(pastedBack)).toBe('T / a one / -b two / --c three|');
});

it('takes findings from the app, with their markup and their uploaded files', () => {
  const text = 'K <3.5, <b>ask <agent isrl="x" ovh="">@Ann</agent></b>\n<low>';
  // Only the original is kept of a file: urlOrigin falls away, and a file whose original is null
  // is dropped altogether.
  const media = { 1: { original: 'https://x/1.jpg', urlOrigin: 'blob:1' }, 2: { original: null } };
  let state = run(open(['T']), addFinding({ id: 'note:a', text: 'first' }));
  state = run(state, editFinding({ id: 'note:a', text, media }));
  expect(toValue(state.doc).findings).toEqual([
    { id: 'note:a', text, media: [{ original: 'https://x/1.jpg' }], nodes: [] },
  ]);
  // A list needs at least one finding, so an empty one with a new id takes the place of the last.
  expect(read(run(state, deleteFinding('note:a')))).toBe('|T / *');
});
