/*
 * Reads users, groups and machines out of the store, by plain id or by isrl. Isrls are parsed once
 * through a bounded cache and then sorted by class, so that one mixed list can serve the finder of
 * each class. Much of the code is there to return the same object for the same content, because a
 * new array would look like a change to whoever compares by reference. Slices that are absent from
 * the state are read as shared empty ones.
 */
import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import { ClassId } from '@/base/enums';
import { Agent, type AgentNameType } from '@/models/agent';
import type { Group, GroupMembership } from '@/models/group';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Machine } from '@/models/machine';
import { User } from '@/models/user';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import { type GroupData, type GroupsState, INITIAL_GROUPS_STATE } from './groupsSlice';
import { INITIAL_MACHINES_STATE, type MachinesState } from './machinesSlice';
import { INITIAL_USERS_STATE, type UsersState } from './usersSlice';

type AgentState = Pick<AppState, 'USERS' | 'GROUPS' | 'MACHINE'>;
type Id = number | string | null | undefined;
type Ids = readonly Id[] | null;

/**
 * The fallback is a constant for a reason: a new {} on each call would defeat the memoized
 * selectors that take this as input.
 */
export const getUsersState = (state: AgentState): UsersState => state.USERS ?? INITIAL_USERS_STATE;
export const allUsers = getUsersState;
export const allGroups = (state: AgentState): GroupsState => state.GROUPS ?? INITIAL_GROUPS_STATE;
export const getMachineState = (state: AgentState): MachinesState => state.MACHINE ?? INITIAL_MACHINES_STATE;

/** The three directories alone: another object only when one of them changed. */
export const getAgentState = createSelector(
  [getUsersState, allGroups, getMachineState],
  (USERS, GROUPS, MACHINE): Required<AgentState> => ({ USERS, GROUPS, MACHINE }),
);

// Identifiers often come as text, out of messages and keys, and each row asks for its own after every action.
const readIsrl = weakMapMemoize((isrl: AnyIsrl) => isrlUtils.fromAny(isrl), { maxSize: 5_000 });

/**
 * An isrl that can't be read yields no class and is skipped, as is one of another class.
 */
const idsIn = (isrls: readonly AnyIsrl[] | null | undefined, wanted: ClassId): Ids =>
  (isrls ?? []).flatMap((isrl) => {
    const { classId, objectId } = readIsrl(isrl) ?? {};
    return classId === wanted ? [objectId] : [];
  });

/** Finds the records of a list of ids. Lists are told apart by what they name, not by which list they are. */
const findIn = <Entry, Found>(
  records: (state: AgentState) => Record<string, Entry>,
  idsOf: (of: never) => Ids,
  read: (entry: Entry) => Found | null | undefined,
) =>
  createSelector(
    [records, (_state: AgentState, of: object) => idsOf(of as never)?.join() ?? ''],
    (stored, ids): Found[] =>
      keepList(
        ids.split(',').flatMap((id) => {
          // The ids arrive as one text, so a new array [54, 50] gives the same '54,50' and reuses
          // the last result. Unknown ids add nothing: with only 54 stored, the result has one
          // element. An empty list becomes '', which splits into a single empty id and finds no
          // record.
          const entry = stored[id];
          return (entry && read(entry)) ?? [];
        }),
      ),
  );

/**
 * A caller names agents by isrls or by ids of one class. When both are given the ids win, even an
 * empty list, since only null and undefined fall through to the isrls.
 */
interface OfIsrls {
  isrls?: readonly AnyIsrl[] | null;
}
interface OfUsers extends OfIsrls {
  userIds?: Ids;
}
interface OfGroups extends OfIsrls {
  groupIds?: Ids;
}
interface OfMachines extends OfIsrls {
  machineIds?: Ids;
}

export const usersForIds: (state: AgentState, of: OfUsers) => User[] = findIn(
  getUsersState,
  ({ userIds, isrls }: OfUsers) => userIds ?? idsIn(isrls, ClassId.USER),
  (user) => user,
);
/**
 * A group's entry may exist with its members alone. Such an entry has no group to return yet and
 * is left out.
 */
export const groupsForIds: (state: AgentState, of: OfGroups) => Group[] = findIn(
  allGroups,
  ({ groupIds, isrls }: OfGroups) => groupIds ?? idsIn(isrls, ClassId.GROUP),
  ({ group }) => group,
);
export const machinesForIds: (state: AgentState, of: OfMachines) => Machine[] = findIn(
  getMachineState,
  ({ machineIds, isrls }: OfMachines) => machineIds ?? idsIn(isrls, ClassId.MACHINE),
  (machine) => machine,
);

/** Users first, then groups, then machines, whatever the order of the identifiers. */
export const agents = (state: AgentState, of: OfUsers & OfGroups & OfMachines): Agent[] =>
  keepList<Agent>([...usersForIds(state, of), ...groupsForIds(state, of), ...machinesForIds(state, of)]);

/**
 * Gives null when no id is asked for, 0 and '' included, and undefined when the id is not in the
 * directory.
 */
export const userForId = (state: AgentState, { userId }: { userId?: Id }): User | null | undefined =>
  userId ? getUsersState(state)[userId] : null;

export const groupData = (state: AgentState, { groupId }: { groupId?: Id }): GroupData | null | undefined =>
  groupId ? allGroups(state)[groupId] : null;
export const groupById = (state: AgentState, of: { groupId?: Id }): Group | null =>
  groupData(state, of)?.group ?? null;

/**
 * Shared by all groups without known members, so that repeated reads return the same array.
 */
const NO_MEMBERSHIPS: GroupMembership[] = [];

export const groupMemberships = (state: AgentState, of: { groupId?: Id }): GroupMembership[] =>
  groupData(state, of)?.membership ?? NO_MEMBERSHIPS;

export const myGroups = createSelector([allGroups], (groups): Group[] =>
  // Numeric keys come in ascending order.
  keepList(Object.values(groups).flatMap(({ group, isMember }) => (isMember && group) || [])),
);

/**
 * Maps a class to its lookup, so callers need no branches of their own. Another kind of agent has
 * to be added here before `agent` can find it.
 */
const FIND_BY_CLASS = new Map<number, (state: AgentState, id: Id) => Agent | null | undefined>([
  [ClassId.USER, (state, userId) => userForId(state, { userId })],
  [ClassId.GROUP, (state, groupId) => groupById(state, { groupId })],
  [ClassId.MACHINE, (state, machineId) => getMachineState(state)[machineId ?? '']],
]);

/**
 * A class without a lookup and a lookup that gives null both end as undefined, so callers have one
 * value to test for an unknown agent.
 */
const find = (state: AgentState, classId?: number | null, id?: Id) =>
  FIND_BY_CLASS.get(classId ?? -1)?.(state, id) ?? undefined;

/** One element for each membership; an empty one where the member isn't known. */
export const groupMembers = (state: AgentState, of: { groupId?: Id }): (Agent | undefined)[] =>
  keepList(
    groupMemberships(state, of).map(({ classId, objectId }) =>
      classId === ClassId.MACHINE ? undefined : find(state, classId, objectId),
    ),
  );

interface OfAgent {
  isrl?: AnyIsrl;
}

/**
 * Null means that no isrl was given; undefined means that it could not be read or that its agent
 * isn't stored.
 */
export const agent = (state: AgentState, { isrl }: OfAgent): Agent | null | undefined => {
  if (!isrl) return null;
  const { classId, objectId } = readIsrl(isrl) ?? {};
  return find(state, classId, objectId);
};

/** Nothing, rather than a name for nobody, when the agent isn't known. */
export const agentPreferredNameForIsrl = (
  state: AgentState,
  { isrl, type, isMe }: OfAgent & { type?: AgentNameType; isMe?: boolean },
): string | undefined => {
  const found = agent(state, { isrl });
  if (!found) return undefined;
  // The class is taken from the found record rather than from the isrl asked for. Only users have
  // a naming rule that takes isMe into account.
  return found.isrl?.classId === ClassId.USER
    ? User.getPreferredName({ user: found as User, type, isMe })
    : Agent.getPreferredName({ agent: found, type });
};
