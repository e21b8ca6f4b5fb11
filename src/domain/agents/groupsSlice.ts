import type { UnknownAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { BaseModel } from '@/models/baseModel';
import { Group, GroupMembership } from '@/models/group';
import { groupActions } from './actions';

/** What the client knows of one group. Its members may be known before the group itself. */
export interface GroupData {
  modelName?: string;
  group?: Group | null;
  membership: GroupMembership[];
  /** When this device last changed the record. */
  updatedAt?: DateTime | null;
  /** The signed-in user belongs to the group. */
  isMember?: boolean;
}

export const GroupData = BaseModel<GroupData>(
  { group: Group.fromJS, membership: GroupMembership.fromJSList, updatedAt: DateTime.fromAny },
  { group: undefined, membership: [], updatedAt: new DateTime(), isMember: false },
  'GroupData',
);

/** By group id. */
export type GroupsState = Record<string, GroupData>;

declare module '@/runtime/store/state' {
  interface AppState {
    GROUPS?: GroupsState;
  }
}

export const INITIAL_GROUPS_STATE: GroupsState = {};

type Change = Omit<GroupData, 'modelName' | 'membership'> & { group: Group };

const withGroup = (state: GroupsState, { group, updatedAt, isMember }: Change): GroupsState => {
  if (group.id === undefined || group.id === null) return state;
  const stored = state[group.id] ?? GroupData.fromJS({});
  const known = isMember === undefined ? stored.isMember : isMember;
  return { ...state, [group.id]: { ...stored, group, updatedAt, isMember: known } };
};

/** Whether both tell when the service last changed them, and the stored one is no older. */
export const isAsNew = (
  stored: { updatedAt?: DateTime | null } | null | undefined,
  given: { updatedAt?: DateTime | null },
) => Boolean(stored?.updatedAt && given.updatedAt && stored.updatedAt >= given.updatedAt);

export const groupsReducer = (state = INITIAL_GROUPS_STATE, action: UnknownAction): GroupsState => {
  if (groupActions.updateGroup.match(action)) {
    const { group } = action.payload;
    return isAsNew(state[group.id ?? '']?.group, group) ? state : withGroup(state, action.payload);
  }
  if (groupActions.updateGroups.match(action)) {
    const { groups, ...change } = action.payload;
    return (groups ?? []).reduce((all, group) => withGroup(all, { ...change, group }), state);
  }
  if (groupActions.setMemberships.match(action)) {
    const { groupId, memberships } = action.payload;
    return { ...state, [groupId]: { ...(state[groupId] ?? GroupData.fromJS({})), membership: memberships } };
  }
  return state;
};
