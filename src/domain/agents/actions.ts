import { createAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { createRequestTypes } from '@/base/requestTypes';
import { userActionTypes } from '@/domain/myUser/actions';
import type { Agent } from '@/models/agent';
import type { Group, GroupMembership } from '@/models/group';
import type { AnyIsrl } from '@/models/isrl';
import type { Machine } from '@/models/machine';
import type { User } from '@/models/user';
import type { Callbacks, Failed } from '@/runtime/callbacks';

// Users

interface FieldsOfAgents {
  includeFields?: readonly string[];
  expandFields?: readonly string[];
}
export interface GetUserForId extends FieldsOfAgents, Callbacks<{ user: User }, Partial<Failed>> {
  id?: number;
  /** Fetch also what is stored and fresh. */
  forceUpdate?: boolean;
}
interface GetUsersForIds extends FieldsOfAgents, Callbacks<{ users: User[] }> {
  ids?: readonly number[];
}

export const userActions = {
  updateUser: createAction(userActionTypes.UPDATE_USER, (user: User) => ({
    payload: { user, updatedAt: new DateTime() },
  })),
  updateUsers: createAction(userActionTypes.UPDATE_USERS, (users?: readonly User[] | null) => ({
    payload: { users, updatedAt: new DateTime() },
  })),
  getUserForId: createAction<GetUserForId>(userActionTypes.GET_USER_FOR_ID.REQUEST),
  getUsersForIds: createAction<GetUsersForIds>(userActionTypes.GET_USERS_FOR_IDS.REQUEST),
};

// Groups

export const groupActionTypes = {
  ACTION_TYPE_UPDATE_GROUP: 'GROUPS:UPDATE_GROUP',
  ACTION_TYPE_UPDATE_GROUPS: 'GROUPS:UPDATE_GROUPS',
  ACTION_TYPE_SET_MEMBERSHIPS: 'GROUPS:SET_MEMBERSHIPS',
  GET_MY_GROUPS: createRequestTypes('GROUPS:GET_MY_GROUPS'),
  GET_GROUP_MEMBERSHIPS: createRequestTypes('GROUPS:GET_MEMBERSHIPS'),
  GET_GROUP_BY_ID: createRequestTypes('GROUPS:GET_BY_ID'),
  GET_GROUPS_BY_IDS: createRequestTypes('GROUPS:GET_BY_IDS'),
} as const;

export const groupActions = {
  /** Without `isMember` a stored group keeps what is known about it. */
  updateGroup: createAction(
    groupActionTypes.ACTION_TYPE_UPDATE_GROUP,
    (group: Group, isMember?: boolean) => ({ payload: { group, updatedAt: new DateTime(), isMember } }),
  ),
  updateGroups: createAction(
    groupActionTypes.ACTION_TYPE_UPDATE_GROUPS,
    (groups?: readonly Group[] | null, isMember?: boolean) => ({
      payload: { groups, updatedAt: new DateTime(), isMember },
    }),
  ),
  setMemberships: createAction(
    groupActionTypes.ACTION_TYPE_SET_MEMBERSHIPS,
    (groupId: number, memberships: GroupMembership[]) => ({ payload: { groupId, memberships } }),
  ),
  getMyGroups: createAction(groupActionTypes.GET_MY_GROUPS.REQUEST, (includePinned?: boolean) => ({
    payload: { includePinned },
  })),
  getGroupMemberships: createAction(
    groupActionTypes.GET_GROUP_MEMBERSHIPS.REQUEST,
    (groupId: number, getMemberInfo?: boolean) => ({ payload: { getMemberInfo, groupId } }),
  ),
  getGroupById: createAction(
    groupActionTypes.GET_GROUP_BY_ID.REQUEST,
    (groupId: number, getMembershipInfo?: boolean) => ({ payload: { getMembershipInfo, groupId } }),
  ),
  getGroupsByIds: createAction(groupActionTypes.GET_GROUPS_BY_IDS.REQUEST, (groupIds: readonly number[]) => ({
    payload: { groupIds },
  })),
};

// Machines

export const SET_MACHINES = 'SET_MACHINES';

export const setMachines = createAction<{ machines: readonly Machine[] }>(SET_MACHINES);

// Agents of every kind

export const agentActionTypes = {
  GET_AGENTS: createRequestTypes('AGENT:GET_AGENTS'),
  GET_MEMBER_DICTS_FOR_ITEM_ISRL: createRequestTypes('AGENT:GET_MEMBER_DICTS_FOR_ITEM_ISRL'),
} as const;

interface GetAgents extends Callbacks<{ agents: Agent[] }> {
  agentIsrls?: readonly AnyIsrl[];
}
/** The members of each case, by the text of the case's identifier. */
export type MembersOfItems = Record<string, Agent[]>;
interface GetMemberDicts extends Callbacks<{ result: MembersOfItems }> {
  itemIsrls?: readonly AnyIsrl[];
}

/** Both answer through their callbacks only. */
export const agentActions = {
  getAgents: createAction<GetAgents>(agentActionTypes.GET_AGENTS.REQUEST),
  getMemberDictsForItemIsrl: createAction<GetMemberDicts>(
    agentActionTypes.GET_MEMBER_DICTS_FOR_ITEM_ISRL.REQUEST,
  ),
};
