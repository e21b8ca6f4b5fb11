import { combineReducers, type UnknownAction } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import { rootUrl } from '@/base/settings';
import { myUserActions } from '@/domain/myUser/actions';
import { createAgentIsrl } from '@/models/agent';
import { Group, GroupMembership } from '@/models/group';
import { isrlUtils } from '@/models/isrl';
import { Machine } from '@/models/machine';
import { User } from '@/models/user';
import { startWatcher } from '@/runtime/watchers';
import { agentActions, groupActions, setMachines, userActions } from './actions';
import { groupsReducer } from './groupsSlice';
import { machinesReducer } from './machinesSlice';
import {
  agent,
  agentPreferredNameForIsrl,
  agents,
  groupById,
  groupMembers,
  groupMemberships,
  myGroups,
  userForId,
  usersForIds,
} from './selectors';
import { usersReducer } from './usersSlice';
import { agentWorkflows } from './workflow';

const reducer = combineReducers({ USERS: usersReducer, GROUPS: groupsReducer, MACHINE: machinesReducer });
type Directory = ReturnType<typeof reducer>;

const after = (...actions: UnknownAction[]) =>
  actions.reduce<Directory | undefined>(reducer, undefined) as Directory;

const isrlOf = { user: 0, group: 47, contact: 57, machine: 212 };
const isrl = (kind: keyof typeof isrlOf, id: number) => createAgentIsrl(isrlOf[kind], id);
const text = (kind: keyof typeof isrlOf, id: number) => isrlUtils.toString(isrl(kind, id));

const user = (id: number, fullName = `User ${id}`) => User.fromJS({ id, fullName });
const group = (id: number, updatedAt?: string) => Group.fromJS({ id, name: `Group ${id}`, updatedAt });
const machine = Machine.fromJS({ id: 3, name: 'Ori' });

const some = after(
  userActions.updateUsers([user(1), user(2), User.fromJS({ fullName: 'No id' })]),
  groupActions.updateGroups([group(10), group(9)], true),
  setMachines({ machines: [machine] }),
);

describe('looking agents up', () => {
  test('by identifiers of all kinds, as records or text', () => {
    const found = agents(some, { isrls: [isrl('machine', 3), text('user', 1), isrl('group', 9), null] });
    expect(found.map(({ fullName }) => fullName)).toEqual(['User 1', 'Group 9', 'Ori']);
    expect(agent(some, { isrl: text('group', 9) })).toBe(groupById(some, { groupId: 9 }));
    expect(agents(some, {})).toEqual([]);
  });

  test.each([
    ['nobody', null, null, undefined],
    ['a contact', isrl('contact', 1), undefined, undefined],
    ['a stranger', isrl('user', 77), undefined, undefined],
    ['the user', isrl('user', 2), expect.objectContaining({ id: 2 }), 'User 2 (me)'],
    ['a machine', isrl('machine', 3), expect.objectContaining({ id: 3 }), 'Ori'],
  ])('%s', (_who, who, record, name) => {
    expect(agent(some, { isrl: who })).toEqual(record);
    expect(agentPreferredNameForIsrl(some, { isrl: who, isMe: true })).toBe(name);
  });

  test('a change of one user gives the rows of all others what they had', () => {
    const ids = Array.from({ length: 512 }, (_, id) => id + 1);
    const before = after(userActions.updateUsers(ids.map((id) => user(id))));
    const pairs = ids.slice(0, 200).map((id) => [id, id + 1]);
    const rows = (state: Directory) => pairs.map((userIds) => usersForIds(state, { userIds: [...userIds] }));

    const earlier = rows(before);
    const later = rows(reducer(before, userActions.updateUser(user(7, 'New name'))));
    const redrawn = pairs.filter((_, row) => earlier[row] !== later[row]);
    expect(redrawn).toEqual([
      [6, 7],
      [7, 8],
    ]);
  });
});

describe('what the directory keeps', () => {
  test('the signed-in user is in it, and a list without users changes nothing', () => {
    const state = reducer(some, myUserActions.getUserSuccess(user(5)));
    expect(userForId(state, { userId: 5 })?.fullName).toBe('User 5');
    expect(reducer(state, userActions.updateUsers([]))).toBe(state);
  });

  test('one group gives way only to a newer one; a list always does, and keeps whose groups they are', () => {
    const day = '2024-05-01T10:00:00Z';
    const state = after(groupActions.updateGroup(group(1, day), true));
    expect(reducer(state, groupActions.updateGroup(group(1, day)))).toBe(state);
    const later = reducer(state, groupActions.updateGroups([{ ...group(1, day), description: 'New' }]));
    expect(myGroups(later).map(({ description }) => description)).toEqual(['New']);
  });

  test('members of a group may be known before the group', () => {
    const members = [
      GroupMembership.fromJS({ classId: 0, objectId: 2 }),
      GroupMembership.fromJS({ classId: 0, objectId: 77 }),
      GroupMembership.fromJS({ classId: 47, objectId: 9 }),
    ];
    const state = reducer(some, groupActions.setMemberships(20, members));
    expect(groupMemberships(state, { groupId: 20 })).toBe(members);
    expect(groupMembers(state, { groupId: 20 }).map((member) => member?.fullName)).toEqual([
      'User 2',
      undefined,
      'Group 9',
    ]);
    expect(groupById(state, { groupId: 20 })).toBeNull();
    expect(myGroups(state).map(({ id }) => id)).toEqual([9, 10]);
  });
});

describe('asking the service', () => {
  let state: Directory;

  const start = () => {
    state = after({ type: 'START' });
    const channel = stdChannel();
    const dispatch = (action: UnknownAction) => {
      state = reducer(state, action);
      channel.put(action);
      return action;
    };
    runSaga({ channel, dispatch, getState: () => state }, function* () {
      for (const watcher of agentWorkflows) yield* startWatcher(watcher);
    });
    return dispatch;
  };

  const answerWith = (answer: unknown) =>
    vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(answer)));

  afterEach(() => {
    vi.restoreAllMocks();
  });

  test('agents can be read when the caller hears of them; one of no known kind is handed over only', async () => {
    const fetched = answerWith({
      result: [
        { isrl: text('contact', 4), full_name: 'Contact' },
        { id: 1, class_id: 0, full_name: 'Ada', isrl: text('user', 1) },
        { id: 3, name: 'Ori', isrl: text('machine', 3) },
      ],
    });
    const heard = await new Promise<unknown[]>((resolve) => {
      start()(
        agentActions.getAgents({
          agentIsrls: [isrl('user', 1), text('machine', 3)],
          successCallback: ({ agents: found }) =>
            resolve([found.map(({ fullName }) => fullName), agent(state, { isrl: isrl('machine', 3) })?.id]),
        }),
      );
    });
    expect(heard).toEqual([['Contact', 'Ada', 'Ori'], 3]);
    expect(Object.keys(state.USERS)).toEqual(['1']);
    const url = new URL(String(fetched.mock.calls[0]?.[0]));
    expect(url.href.startsWith(`${rootUrl}/apps/user/api/v2/agents?`)).toBe(true);
    expect(url.searchParams.getAll('agent_isrls[]')).toEqual([text('user', 1), text('machine', 3)]);
  });

  test('the members of cases come by case, and a refusal is heard', async () => {
    const ask = () =>
      new Promise((resolve) => {
        const heard: unknown[] = [];
        start()(
          agentActions.getMemberDictsForItemIsrl({
            itemIsrls: ['CASE'],
            successCallback: ({ result }) => heard.push(result.CASE?.map(({ fullName }) => fullName)),
            failureCallback: ({ errors }) => heard.push(errors?.[0]?.title),
            alwaysCallback: () => resolve(heard),
          }),
        );
      });
    answerWith({ result: { CASE: [{ id: 1, isrl: text('user', 1), full_name: 'Ada' }] } });
    expect(await ask()).toEqual([['Ada']]);
    answerWith({ errors: [{ title: 'Not today' }] });
    expect(await ask()).toEqual(['Not today']);
    expect(state.USERS).toEqual({});
  });
});
