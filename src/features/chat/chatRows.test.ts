/*
 * Checks the order, depth, reuse and thread lines of a chat's rows, by feeding items to a tree and
 * building rows from it. Items go by their message, and most lists are compared as short strings,
 * the newest row first. One long test follows pseudo-random changes in a single tree and compares
 * it with a new tree after each.
 */
import { DateTime } from '@/base/dateTime';
import { BASE_FEATURE_FLAGS } from '@/domain/myUser/featureFlags';
import { ChatItem } from '@/models/chatItem';
import { buildRows } from './chatRows';
import { type ChatTree, createChatTree } from './chatTree';
import { maxDepthFor, threadLinesOf } from './threadLines';

const at = (minute: number) => new DateTime(minute * 60_000);
/**
 * A minute ahead of the clock, so an archive at this time is still pending.
 */
const FUTURE = new DateTime(Date.now() + 60_000);

const item = (id: number, message: string, minute: number, fields: ChatItem = {}) =>
  ChatItem.fromJS({ id, clientGeneratedId: message, createdAt: at(minute), ...fields });

/**
 * Takes the list up as whole, so what it lacks leaves the tree. Passing the same tree again lets
 * buildRows reuse its earlier arrangement.
 */
const rowsOf = (items: ChatItem[], flags = {}, tree = createChatTree()) => {
  tree.update(items, true);
  return buildRows(tree, { flags: { ...BASE_FEATURE_FLAGS, ...flags }, allowedToComment: true });
};

/**
 * Each angle bracket is one level of depth, and an underscore is a row that invites an answer.
 */
const outline = (rows: ChatItem[]) =>
  rows.map((row) => '>'.repeat(row.depth ?? 0) + (row.responseTo ? '_' : row.clientGeneratedId)).join(' ');

const reply = item(2, 'R', 10, { parentId: 1 });
const thread = [
  item(9, 'T', 2, { chatItemType: 'T' }),
  item(3, 'M1', 1, { parentId: 9 }),
  item(4, 'M2', 2, { parentId: 9 }),
];

// In the first case R at minute 10 lifts its parent A past B at 5. With the flag off, A keeps
// minute 0 and falls behind B.
test.each<[string, ChatItem[], string, object?]>([
  ['a conversation moves to its latest answer', [reply, item(1, 'A', 0), item(5, 'B', 5)], '>R A B'],
  [
    'or stays',
    [reply, item(1, 'A', 0), item(5, 'B', 5)],
    'B >R A',
    { CHAT_SORT_BY_SUBTREE_SORT_DATE: false },
  ],
  ['an edit moves it too', [item(1, 'A', 0, { editedAt: at(9) }), item(5, 'B', 5)], 'A B'],
  ['a thread keeps its order', [...thread, item(5, 'B', 5), item(6, 'Y', 20, { parentId: 3 })], 'M2 >Y M1 B'],
  ['what is deleted stays for its answers', [item(1, 'P', 0, { deletedAt: at(1) }), reply], '>R P'],
  ['and goes with them', [item(1, 'P', 0, { deletedAt: at(1) }), { ...reply, deletedAt: at(11) }], ''],
  ['an archive takes the answers along', [item(1, 'P', 0, { archivedAt: at(1) }), reply], ''],
  ['but not before its time', [item(1, 'P', 0, { archivedAt: FUTURE }), reply], '>R P'],
  ['answers can be hidden', [item(1, 'P', 0, { hideChildren: true }), reply], 'P'],
  [
    'only the end of a thread invites an answer',
    thread,
    '_ M2 M1',
    { CHAT_ITEM_RESPONSE_PLACEHOLDERS: true },
  ],
])('%s', (_, items, expected, flags) => expect(outline(rowsOf(items, flags))).toBe(expected));

test('a new message leaves the records of unaffected rows alone, and a reload removes nothing until it is whole', () => {
  const tree = createChatTree();
  const items = [item(1, 'A', 0), ...thread];
  const [m2, m1, a] = rowsOf(items, {}, tree);
  // M3 becomes the last of the thread, so M2 loses isLastThreadSibling and needs a new record.
  // Nothing that M1 or A shows has changed.
  const after = rowsOf([...items, item(7, 'M3', 3, { parentId: 9 })], {}, tree);
  expect([after[1] === m2, after[2] === m1, after[3] === a]).toEqual([false, true, true]);

  expect(tree.update(items.slice(0, 1), false)).toBe(false);
  expect(outline(rowsOf(items.slice(0, 1), {}, tree))).toBe('A');
});

test('rows that follow each change are those of a chat built anew, also when an archive falls due', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const options = { flags: BASE_FEATURE_FLAGS, allowedToComment: true };
  const rowsIn = (tree: ChatTree, items: ChatItem[]) => {
    tree.update(items, true);
    return buildRows(tree, options).map((row, index) => [
      tree.indexOf(tree.find(row)) === index,
      [row.id, row.depth, row.parent?.id, row.sortDate, row.message],
      [row.isFirstThreadSibling, row.isLastThreadSibling, row.numChildren, row.numChildrenHidden],
    ]);
  };
  let seed = 1;
  const below = (limit: number) => {
    // The fixed seed makes every run the same: the first step gives 48271, whose remainder by 12
    // is 7, so the first id is 8.
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % limit;
  };
  const followed = createChatTree();
  // Keeps the list from running empty, as update removes nothing for an empty list.
  let items = [item(99, 'stays', 0)];
  for (let minute = 1; minute < 1000; minute += 1) {
    vi.setSystemTime(at(minute).valueOf());
    const id = 1 + below(12);
    const kinds: ChatItem[] = [
      { message: `${minute}` },
      { chatItemType: 'T' },
      { deletedAt: at(minute) },
      { archivedAt: at(minute + 3) },
    ];
    // A parent's id is lower than the item's own, so no circle can arise; 0 becomes undefined, for
    // a root.
    const fields = { parentId: below(id) || undefined, ...kinds[below(kinds.length)] };
    items = items.filter((one) => one.id !== id);
    // One remainder in five leaves the item out, which removes it from the chat.
    if (below(5) > 0) items.push(item(id, `${id}`, minute, fields));
    expect(rowsIn(followed, items)).toEqual(rowsIn(createChatTree(), items));
  }
});

test('an answer whose parent is not loaded asks for it', () => {
  const tree = createChatTree();
  tree.update([reply], true);
  expect(tree.missingParentIds()).toEqual([1]);
});

test('lines tie a thread together and pass by the answers nested in it', () => {
  const rows = rowsOf([item(1, 'A', 0), ...thread, item(6, 'Y', 20, { parentId: 3 })]);
  // The rows are M2, Y, M1 and A: the line ends at M2, passes by Y and begins at M1, while A has
  // none.
  expect(rows.map((_, index) => threadLinesOf(rows, index, 3))).toEqual([
    [{ left: 15.5, top: 0, height: 18 }],
    [{ left: -24.5, top: 0 }],
    [{ left: 15.5, top: 36 }],
    [],
  ]);
  expect([231, 272, 390, 411, 768].map(maxDepthFor)).toEqual([0, 1, 3, 4, 13]);
});

test('a message that is deleted below its answers keeps its lines', () => {
  const linesOf = (fields: ChatItem) => {
    const last = item(7, 'M3', 3, { parentId: 9, ...fields });
    const rows = rowsOf([...thread, last, item(6, 'Y', 20, { parentId: 7 })]);
    return rows.map((_, index) => threadLinesOf(rows, index, 3));
  };
  // M3 still has Y below it, so it remains the last of its thread although deleted.
  expect(linesOf({ deletedAt: at(30) })).toEqual(linesOf({}));
});
