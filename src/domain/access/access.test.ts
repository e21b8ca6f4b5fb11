/*
 * Checks what the store keeps of a case's memberships and setting, and what the selectors conclude
 * from it about roles, editing, reviews and members. States are built by the real reducers and
 * models, so reducers and selectors are tested together. The first group sends actions through
 * authorizationReducer; the later ones put memberships straight into a state and ask the
 * selectors, naming the case by an id or by a reference.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { userActions } from '@/domain/agents/actions';
import { usersReducer } from '@/domain/agents/usersSlice';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserReducer } from '@/domain/myUser/slice';
import { AuthData } from '@/models/authData';
import { Item } from '@/models/item';
import { ItemSetting } from '@/models/itemSetting';
import { ItemMembership } from '@/models/membership';
import { User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { itemMembershipActions as actions } from './actions';
import { itemSelectors, itemSettingSelectors as select } from './selectors';
import { authorizationReducer } from './slice';

const CASE = 'c1';
const of = { topLevelItemId: CASE };
const ME = 7;

type Fields = Parameters<typeof ItemMembership.fromJS>[0];

/**
 * `fields` comes last and so overrides any default. Without an `id` the membership counts as one
 * that the service has not stored, which the tests on invitations rely on.
 */
const own = (role: string, fields: Fields = {}) =>
  ItemMembership.fromJS({ classId: 0, memberId: ME, role, status: 'A', ...fields });
/**
 * The member here is the group, not the user: memberId differs from ME, and isMember is what ties
 * the user to it.
 */
const viaGroup = (role: string) => own(role, { classId: 47, memberId: 30, isMember: true });

/**
 * Holds just the two slices that the questions about the user's own part need; tests that show
 * names add USERS.
 */
const state = (itemMemberships: ItemMembership[], setting: Partial<ItemSetting> = {}): AppState => ({
  MY_USER: myUserReducer(undefined, myUserActions.getUserSuccess(User.fromJS({ id: ME }))),
  AUTHORIZATION: {
    [CASE]: AuthData.fromJS({ itemMemberships, itemSetting: ItemSetting.fromJS(setting) }),
  },
});

describe('what the state keeps of a case', () => {
  // An action of an unknown type makes the reducer return its initial state, and the given actions
  // are then applied in order.
  const stateAfter = (...given: UnknownAction[]) =>
    given.reduce(authorizationReducer, authorizationReducer(undefined, { type: 'START' }));
  const put = (...itemMemberships: ItemMembership[]) =>
    actions.putItemMembershipsSuccess({ itemObjectId: CASE, itemMemberships });
  // Undefined for a case without an entry, which differs from an empty list.
  const idsIn = (from: ReturnType<typeof stateAfter>) => from[CASE]?.itemMemberships.map(({ id }) => id);

  test('a changed membership replaces its older version, an invitation itself', () => {
    const list = [5, 7, 9].map((id) => own('V', { id }));
    const merged = stateAfter(put(...list), put(own('COL', { id: 7 })));
    // The changed membership moves to the end: 7 is taken out of [5, 7, 9] and its new version is
    // appended.
    expect(idsIn(merged)).toEqual([5, 9, 7]);
    expect(merged[CASE]?.itemMemberships[2]?.role).toBe('COL');

    // Neither version has an id, so they can't be matched by one; still the second must replace
    // the first and not stand beside it.
    const invitation = own('V', { classId: 0 });
    expect(idsIn(stateAfter(put(invitation), put({ ...invitation, role: 'M' })))).toEqual([undefined]);
  });

  test('taking back one invitation takes back all; members go by who they are', () => {
    // One stored membership and two without an id. Removing [{}] matches on the missing id, so
    // both invitations go and 5 stays.
    const full = stateAfter(put(own('V', { id: 5 }), own('V', { memberId: 8 }), own('V', { memberId: 9 })));
    expect(idsIn(authorizationReducer(full, actions.removeMemberships(CASE, [{}])))).toEqual([5]);
    const left = authorizationReducer(
      full,
      actions.removeMembershipsForAgents(CASE, [User.fromJS({ id: 8 })]),
    );
    // Here the member decides: 8 goes, while 9 stays although it has no id either.
    expect(left[CASE]?.itemMemberships.map(({ memberId }) => memberId)).toEqual([ME, 9]);
  });

  test('publishing marks a known setting, and nothing else', () => {
    const published = actions.publishedItem(ItemSetting.fromJS({ itemObjectId: CASE, tagUuids: ['t'] }));
    const unknown = stateAfter(put());
    // toBe and not toEqual: the reducer must return the very same state when the case has no
    // setting yet, so that nothing depending on it is computed again.
    expect(authorizationReducer(unknown, published)).toBe(unknown);

    // Publishing merges into the setting: the status stays, the tags are added and a time of
    // publishing is set. Taking it back clears the time but keeps the tags, and deleteAuthData
    // then removes the case's whole entry.
    const setting = ItemSetting.fromJS({ status: 'APPR' });
    const known = stateAfter(actions.getItemSettingSuccess(setting, CASE), published);
    expect(known[CASE]?.itemSetting).toMatchObject({ status: 'APPR', tagUuids: ['t'] });
    expect(known[CASE]?.itemSetting?.publishedAt).toBeDefined();
    const taken = authorizationReducer(known, actions.unpublishedItem(CASE));
    expect(taken[CASE]?.itemSetting).toMatchObject({ publishedAt: undefined, tagUuids: ['t'] });
    expect(authorizationReducer(taken, actions.deleteAuthData(CASE))).toEqual({});
  });
});

describe('the part of the user in a case', () => {
  // The user's own membership wins even over a higher one of his group: 'V' beats the group's 'M'.
  // Among his own the highest counts. Where no membership counts, isManagerOrHigher is undefined
  // and not false, so "not known" can be told from "no".
  test.each([
    ['his own before a higher one of his group', [viaGroup('M'), own('V')], 'V', true, false],
    ["his group's", [viaGroup('M')], 'M', false, true],
    ['the highest of his own', [own('COM'), own('A')], 'A', true, true],
    ['none that is blocked', [own('A', { status: 'B' })], undefined, false, undefined],
    ["nobody else's", [own('CR', { memberId: 8 })], undefined, false, undefined],
  ])('%s', (_which, memberships, role, isIndividual, isManagerOrHigher) => {
    const known = state(memberships);
    expect(select.myItemMembershipRole(known, of)).toBe(role);
    expect(select.hasMembership(known, of)).toBe(role !== undefined);
    expect(select.isIndividual(known, of)).toBe(isIndividual);
    expect(select.isManagerOrHigher(known, of)).toBe(isManagerOrHigher);
  });

  // The last two columns answer different questions: a group's 'M' may edit a 'PC' in 'DR', but
  // not where a membership of the user himself is required. Type, status and role decide together,
  // as 'COL' passes for a 'PC' in 'O' and 'COM' does not. Without a membership that counts, both
  // answers are undefined.
  test.each([
    ['TC', 'DISP', own('COL'), true, true],
    ['TC', 'O', own('CR'), false, false],
    ['PC', 'O', own('COL'), true, true],
    ['PC', 'O', own('COM'), false, false],
    ['PC', 'CL', own('CR'), false, false],
    ['PC', 'DR', viaGroup('M'), true, false],
    ['PC', 'DR', own('A', { status: 'IA' }), undefined, undefined],
  ])('editing a %s in status %s', (itemType, status, membership, may, mayAsUser) => {
    const known = state([membership], { itemType, status });
    expect(select.allowEditing(known, of)).toBe(may);
    expect(select.allowEditingRequireUserMembership(known, of)).toBe(mayAsUser);
  });

  // In 'SUB' the user's role 'COL' is asked, in 'IR' the reviewer who comes through a group; the
  // same role 'R' held directly is not. In 'APPR' the group's reviewer is no longer asked.
  test.each([
    ['SUB', own('COL'), true],
    ['SUB', own('A'), false],
    ['IR', viaGroup('R'), true],
    ['IR', own('R'), false],
    ['APPR', viaGroup('R'), false],
  ])('being asked for a review in status %s', (status, membership, isAsked) => {
    expect(select.promptReviewerToReviewItem(state([membership], { status }), of)).toBe(isAsked);
  });
});

describe('the members of a case', () => {
  // Takes a single digit, as the zero before it is fixed.
  const at = (day: number) => `2024-05-0${day}T10:00:00Z`;
  // Member 11 occurs twice, and 99 is missing from the directory below. So five memberships give
  // four distinct references but three members with a name to show. Of the two anonymous ones, 12
  // has a name for this case and 13 falls back to 'Anonymous', although the directory knows both.
  const members = [
    own('V', { id: 1, memberId: 11, createdAt: at(3) }),
    own('COL', { id: 2, memberId: 12, createdAt: at(2), isAnonymous: true, memberName: 'Blue Heron' }),
    own('M', { id: 3, memberId: 13, createdAt: at(2), isAnonymous: true }),
    own('S', { id: 4, memberId: 11, createdAt: at(1) }),
    own('S', { id: 5, memberId: 99, createdAt: at(1) }),
  ];
  const named = [11, 12, 13].map((id) => User.fromJS({ id, fullName: `User ${id}` }));
  const USERS = usersReducer(undefined, userActions.updateUsers(named));
  const known: AppState = { ...state(members), USERS };
  const names = (list: { fullName: string }[]) => list.map(({ fullName }) => fullName);

  test('nobody who is anonymous shows a name of the directory', () => {
    expect(names(select.itemMembers(known, of))).toEqual(['User 11', 'Blue Heron', 'Anonymous']);
    expect(names(select.itemMembersSorted(known, of))).toEqual(['User 11', 'Blue Heron', 'Anonymous']);
    expect(select.itemMemberIsrls(known, of)).toHaveLength(4);
  });

  test('by role, and by a filter that each caller makes anew', () => {
    const ids = (minRole: string) => select.itemMemberships(known, { ...of, minRole })?.map(({ id }) => id);
    // minRole lets through that role and higher ones: 'COL' finds 2 and 3, 'V' adds 1, and the two
    // with 'S' rank below it. An unknown role finds nobody, not everybody.
    expect([ids('COL'), ids('V'), ids('nonsense')]).toEqual([[2, 3], [1, 2, 3], []]);
    // Each call makes a new function, so a cache that compares filters by identity would never
    // hit. `after` must still be the very list of `before`, even with another filter asked in
    // between.
    const first = () => select.itemMemberships(known, { ...of, customMemberFilter: ({ id }) => id === 1 });
    const others = () => select.itemMemberships(known, { ...of, customMemberFilter: ({ id }) => id !== 1 });
    const [before, between, after] = [first(), others(), first()];
    expect([before?.length, between?.length]).toEqual([1, 4]);
    expect(after).toBe(before);
  });

  test('stay the same lists while others change', () => {
    // Two changes that must not lead to new lists: a user who is no member is updated, and the
    // same memberships arrive again as new objects. A new list with equal content would make
    // everything that compares by identity update for nothing.
    const changed = { ...known, USERS: usersReducer(USERS, userActions.updateUser(User.fromJS({ id: 50 }))) };
    const refetched = { ...state(members.map((member) => ({ ...member }))), USERS };
    expect(select.itemMembers(changed, { ...of })).toBe(select.itemMembers(known, of));
    expect(select.itemMemberIsrls(refetched, of)).toBe(select.itemMemberIsrls(known, of));
  });
});

test('nothing is claimed of a case that is not known', () => {
  // Once without any slice at all, once with another case loaded. Neither may throw, and questions
  // about rights must not come out as true.
  for (const unknown of [{}, state([])]) {
    const other = { itemIsrl: { objectUuid: 'other' } };
    expect(select.itemSetting(unknown, other)).toBeUndefined();
    expect(select.revealAllFindingsInitially(unknown, other)).toBe(false);
    expect(select.getStatusString(unknown, other)).toBe('');
    expect(select.itemMemberships(unknown, other)).toBeUndefined();
    expect(select.itemMemberIsrls(unknown, other)).toEqual([]);
    expect(select.creatorIsrl(unknown, other)).toBeUndefined();
    expect(select.allowEditing(unknown, other)).toBeUndefined();
    expect(itemSelectors.itemType(unknown, other)).toBe('UNKNOWN');
    expect(itemSelectors.allowedToComment(unknown, other)).toBe(false);
  }
});

test('the structure of a case names its chats and notes', () => {
  // The expected results show how children are told apart: class 48 are notes and 44 are chats. A
  // note without `primary` counts as primary, so n1 is found and only the explicit false excludes
  // n2.
  const ITEM = {
    [CASE]: Item.fromJS({
      objectId: CASE,
      allowedActions: ['A_C'],
      itemSetting: { itemType: 'PC' },
      children: [
        { classId: 48, objectId: 'n1' },
        { classId: 44, objectId: 'c' },
        { classId: 48, objectId: 'n2', primary: false },
      ],
    }),
  };
  const by = { contextIsrl: { objectUuid: CASE } };
  expect(itemSelectors.noteUuidsForItem({ ITEM }, by)).toEqual(['n1', 'n2']);
  expect(itemSelectors.chatUuidsForItem({ ITEM }, by)).toEqual(['c']);
  expect(itemSelectors.primaryNoteIsrlsForItem({ ITEM }, by)).toEqual([
    expect.objectContaining({ serviceId: 2, classId: 48, objectUuid: 'n1' }),
  ]);
  expect(itemSelectors.allowedToComment({ ITEM }, by)).toBe(true);
  expect(itemSelectors.itemType({ ITEM }, by)).toBe('INSIGHT_CASE');
});
