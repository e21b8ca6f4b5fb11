/*
 * Tests the records that settle who may do what in a case: memberships, settings, the two joined
 * in `AuthData`, and the tree of items that a case consists of. Memberships are checked from the
 * grants of a single role up to the choice among several. The last two tests build nested records,
 * once over a trip to storage and back, and once from a service's answer.
 */
import { AuthData } from './authData';
import { isrlUtils } from './isrl';
import { Item } from './item';
import { ItemSetting } from './itemSetting';
import { ItemMembership } from './membership';

const GROUP = 47;
/**
 * `more` is spread last, so a case can replace any of these values, as the group's memberships do
 * with `classId`.
 */
const member = (role: string, more: object = {}) =>
  ItemMembership.fromJS({ role, status: 'A', classId: 0, objectId: 7, isMember: true, ...more });

describe('memberships', () => {
  it('identifies the member by whichever id came', () => {
    const text = isrlUtils.toString({ version: 1, serviceId: 0, classId: 0, objectId: 12 });
    expect(isrlUtils.toString(ItemMembership.fromJS({ classId: 0, objectId: 12 }).memberIsrl)).toBe(text);
    expect(isrlUtils.toString(ItemMembership.getMemberIsrl({ classId: 0, memberId: 0, objectId: 12 }))).toBe(
      text,
    );
  });

  // The role asked for matters as well: `X` is refused on every row, even to the member whose own
  // role is `X`.
  test.each([
    ['S', false],
    ['COM', false],
    ['COL', true],
    ['R', true],
    ['CR', true],
    ['X', false],
  ])('the role %s grants what collaborators may: %s', (role, isGranted) => {
    expect(ItemMembership.isCollaborator(member(role))).toBe(isGranted);
    expect(ItemMembership.hasRolePermission(member(role), 'COL')).toBe(isGranted);
    expect(ItemMembership.hasRolePermission(member(role), 'X')).toBe(false);
  });

  // Each row puts the expected membership last, so merely taking the first of the list would fail.
  // In the third, `CR` with status `AL` is passed over, while `V` with status `I` still counts.
  test.each([
    ['one’s own before the group’s', [member('A', { classId: GROUP }), member('COM')], 'COM'],
    [
      'the group’s without one’s own',
      [member('V', { classId: GROUP }), member('A', { classId: GROUP })],
      'A',
    ],
    ['none that has ended', [member('CR', { status: 'AL' }), member('V', { status: 'I' })], 'V'],
  ])('counts %s', (_case, memberships, role) => {
    const own = ItemMembership.getAgentMembership({ memberships, isAgentLoggedInUser: true });
    expect(own?.role).toBe(role);
  });

  it('finds those of another agent by identifier', () => {
    // The first two share object 7 and so one identifier; the third has object 8 and must be left
    // out. `COL` has to come before `V` although it was given second.
    const memberships = [member('V'), member('COL'), member('A', { objectId: 8 })];
    const agentIsrl = memberships[0]?.memberIsrl;
    const roles = ItemMembership.getSortedAgentMemberships({ memberships, agentIsrl })?.map((m) => m.role);
    expect(roles).toEqual(['COL', 'V']);
    // With neither an agent nor the logged-in flag the answer is undefined, which callers must
    // tell from an empty list.
    expect(ItemMembership.getSortedAgentMemberships({ memberships })).toBeUndefined();
  });
});

describe('settings', () => {
  it('says what kind of case it is, and how far', () => {
    const training = ItemSetting.fromApiData({ item_type: 'MR', status: 'DISP', tags: [{ name: 'CME' }] });
    expect(ItemSetting.getItemTypeTagName(training)).toBe('Training case');
    expect(ItemSetting.getStatusString(training)).toBe('Changes requested');
    expect(ItemSetting.showScore(training)).toBe(true);
    expect(ItemSetting.revealAllFindingsInitially(training)).toBe(false);
    expect(training.tags[0]?.text).toBe('CME');

    expect(ItemSetting.revealAllFindingsInitially({ itemType: 'PC' })).toBe(true);
    expect(ItemSetting.getItemTypeTagName({})).toBe('Case');
    expect(ItemSetting.itemIsrl({ itemObjectId: '' })).toBeUndefined();
  });

  it('answers no to everything without settings', () => {
    // The functions are called apart from `ItemSetting`, so they have to work without `this`.
    const { revealAllFindingsInitially, isDraft, isInsightCase, isCmeCase, isAnonymous } = ItemSetting;
    for (const ask of [revealAllFindingsInitially, isDraft, isInsightCase, isCmeCase, isAnonymous]) {
      expect(ask(undefined)).toBe(false);
    }
  });
});

it('keeps who may do what over a restart', () => {
  const access = AuthData.fromJS({
    itemSetting: ItemSetting.fromJS({ itemType: 'PC', publishedAt: '2024-05-06T10:20:00+00:00' }),
    itemMemberships: [member('CR')],
  });
  // The trip through JSON keeps plain values only, so dates and identifiers must be rebuilt from
  // their texts.
  const stored = JSON.parse(JSON.stringify(AuthData.toJS(access, false)));
  const restored = AuthData.fromJS(stored);
  expect(restored.itemMemberships[0]).toEqual(access.itemMemberships[0]);
  expect(restored.itemSetting).toEqual(access.itemSetting);
});

it('reads a case’s structure to any depth', () => {
  const item = Item.fromApiData({
    class_id: 128,
    object_id: '0a1b',
    item_setting: { item_type: 'PC' },
    children: [{ class_id: 48, object_id: 'n1', children: [{ class_id: 44, object_id: 'c1' }] }],
  });
  expect(isrlUtils.toString(Item.isrl(item))).toBe('CAEQAxiAASoEMGExYg==');
  // `primary` wasn't sent, so building has to set it, here on an item two levels down.
  expect(item.children[0]?.children[0]).toMatchObject({ objectId: 'c1', modelName: 'Item', primary: true });
  expect(Item.isrlFromTopLevelItemId('')).toBeUndefined();
});
