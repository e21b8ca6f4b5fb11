/*
 * Checks the menu from capabilities to sheet, with only the action sheet itself replaced by a
 * mock. Each case builds an item and the user's facts, opens the menu, and reads back the options
 * and the callback that the sheet was given.
 */
import { ClassId } from '@/base/enums';
import { createAgentIsrl } from '@/models/agent';
import type { ChatItem } from '@/models/chatItem';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import type { Flags } from '../contentProps';
import type { ItemFacts } from '../useItemFacts';
import { capabilitiesOf } from './capabilities';
import { showItemMenu } from './showItemMenu';

// Vitest lifts this call above the imports, so showItemMenu already gets the mock when it loads.
vi.mock('@/ui/overlay/ActionSheet', () => ({ showActionSheet: vi.fn() }));

/**
 * By default the item is a sent message by user 12, who is somebody else unless the facts say
 * isMine. Fields given by a case come last and override these.
 */
const open = (fields: object, facts: Partial<ItemFacts> = {}) => {
  const author = createAgentIsrl(ClassId.USER, 12);
  const item = { id: 1, contentType: 'MESSAGE', createdByIsrl: author, ...fields } as ChatItem;
  const report = vi.fn();
  // The mock is shared by all cases. Without clearing it, a menu that never opened would show the
  // last call of an earlier case.
  vi.mocked(showActionSheet).mockClear();
  // Only the report flag is on, so the entries that convert an item stay out of every expected
  // list.
  showItemMenu(capabilitiesOf(item, facts as ItemFacts, { CHAT_ITEM_REPORT: true } as Flags), {
    item,
    report,
  });
  // With no call there is nothing to take apart, and both sheet and choose come out undefined.
  const [sheet, choose] = vi.mocked(showActionSheet).mock.lastCall ?? [];
  return { sheet, choose, report };
};

const MINE = { isMine: true };
const MANAGER = { isManager: true, isCollaborator: true };
/**
 * The single instruction matters: it takes "Copy text" away from an insight, while the finding
 * below keeps it.
 */
const insight = { contentType: 'INSIGHT', instructionMessages: [{}] };
const finding = { contentType: 'FINDING', instructionMessages: [{}] };
const inThread = { parent: { chatItemType: 'T' } };

test.each([
  ['one’s own message', {}, MINE, 'Archive, Copy text, Edit, Reply, Share, Delete'],
  ['somebody else’s', {}, {}, 'Copy text, Reply, Share'],
  ['one’s own in a closed case', {}, { ...MINE, ...MANAGER, isClosed: true }, 'Copy text, Share'],
  ['one not yet sent', { id: undefined }, MINE, 'Copy text, Delete'],
  [
    'one that a closed case will never take',
    { id: undefined },
    { ...MINE, isClosed: true },
    'Copy text, Delete',
  ],
  [
    'one’s own whose edit a closed case will never take',
    { status: 'FAILED' },
    { ...MINE, isClosed: true },
    'Copy text, Revert to original message, Share',
  ],
  [
    'a thread’s first, for a manager',
    { ...inThread, isFirstThreadSibling: true },
    MANAGER,
    'Archive, Archive thread, Copy text, Reply, Share, Delete',
  ],
  ['a thread’s second, for a manager', inThread, MANAGER, 'Archive, Copy text, Reply, Share, Delete'],
  ['a finding, for a collaborator', finding, { isCollaborator: true }, 'Copy text, Edit, Reply, Share'],
  ['a finding, for a commenter', finding, {}, 'Copy text, Reply, Share'],
  ['somebody else’s insight, even for a manager', insight, MANAGER, 'Gift, Reply, Share, Report'],
  ['an anonymous insight', { ...insight, isAnonymous: true }, {}, 'Reply, Share, Report'],
  [
    'a machine’s insight',
    { ...insight, createdByIsrl: createAgentIsrl(ClassId.MACHINE, 3) },
    {},
    'Reply, Share, Report',
  ],
  ['one’s own insight', insight, MINE, 'Reply, Share'],
])('the menu of %s', (_case, item, facts, entries) => {
  // Comparing the joined text checks the order of the entries too, and that Cancel comes last.
  expect(open(item, facts).sheet?.options.join(', ')).toBe(`${entries}, Cancel`);
});

// A manager could otherwise archive and delete, so the missing sheet comes from the item and not
// from a lack of rights.
test.each([{ deletedAt: {} }, { chatItemType: 'B' }])('an item with %o has no menu', (item) => {
  expect(open(item, MANAGER).sheet).toBeUndefined();
});

test('the entry that is marked as dangerous is the one that reports, and leaving does nothing', () => {
  // The entries are Gift, Reply, Share and Report, so cancel is index 4 and the dangerous one is
  // 3. Choosing 4 or undefined reports nothing, which leaves exactly one call.
  const { sheet, choose, report } = open(insight);
  choose?.(sheet?.cancelButtonIndex);
  choose?.(undefined);
  choose?.(sheet?.destructiveButtonIndex as number);
  expect(report.mock.calls).toEqual([['REPORT']]);
});
