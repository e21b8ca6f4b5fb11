/*
 * Answers the group requests: each handler calls the service, stops if there is no result, and
 * otherwise stores the records before it announces SUCCESS. Handlers start one another by
 * dispatching further requests. A group asked for with its membership info leads to its
 * memberships, and these lead to the users and groups among its members.
 */
import { put } from 'typed-redux-saga';
import { ClassId } from '@/base/enums';
import type { GroupMembership } from '@/models/group';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, leading, type Watcher } from '@/runtime/watchers';
import { groupActions, groupActionTypes as types, userActions } from './actions';
import { groupsApi } from './service';

type Request<Name extends keyof typeof groupActions> = ReturnType<(typeof groupActions)[Name]>;

function* getMyGroups(action: Request<'getMyGroups'>) {
  const reply = yield* callWithRetry(
    action,
    types.GET_MY_GROUPS,
    groupsApi.getUsersGroups,
    action.payload.includePinned,
  );
  const groups = reply?.result;
  if (!groups) return;
  // The flag marks these as the user's own groups. A change that carries no isMember leaves the
  // stored mark as it was.
  yield* put(groupActions.updateGroups(groups, true));
  yield* put({ type: types.GET_MY_GROUPS.SUCCESS, payload: { groups } });
}

/**
 * Object ids are made numbers here because the requests that follow take numeric ids. Memberships
 * of another class are left out, so machines are never asked for.
 */
const idsOf = (memberships: GroupMembership[], wanted: ClassId) =>
  memberships.filter(({ classId }) => classId === wanted).map(({ objectId }) => Number(objectId));

function* getGroupMemberships(action: Request<'getGroupMemberships'>) {
  const { groupId, getMemberInfo } = action.payload;
  const reply = yield* callWithRetry(
    action,
    types.GET_GROUP_MEMBERSHIPS,
    groupsApi.getGroupMemberships,
    groupId,
  );
  const memberships = reply?.result;
  if (!memberships) return;
  yield* put(groupActions.setMemberships(groupId, memberships));
  yield* put({ type: types.GET_GROUP_MEMBERSHIPS.SUCCESS, payload: { memberships } });
  // Both requests go out even if one class has no members: an empty list of users or groups ends
  // without a call to the service. Member groups are fetched without their own memberships, so
  // nesting stops after one level.
  if (!getMemberInfo) return;
  yield* put(userActions.getUsersForIds({ ids: idsOf(memberships, ClassId.USER) }));
  yield* put(groupActions.getGroupsByIds(idsOf(memberships, ClassId.GROUP)));
}

function* getGroupById(action: Request<'getGroupById'>) {
  const { groupId, getMembershipInfo } = action.payload;
  const reply = yield* callWithRetry(action, types.GET_GROUP_BY_ID, groupsApi.getGroupForId, groupId);
  const group = reply?.result;
  if (!group) return;
  // The reducer ignores this record when the stored group has the same or a later service date.
  // The lists sent with updateGroups are stored without that check.
  yield* put(groupActions.updateGroup(group));
  yield* put({ type: types.GET_GROUP_BY_ID.SUCCESS, payload: { group } });
  if (getMembershipInfo) yield* put(groupActions.getGroupMemberships(groupId, true));
}

function* getGroupsByIds(action: Request<'getGroupsByIds'>) {
  const reply = yield* callWithRetry(
    action,
    types.GET_GROUPS_BY_IDS,
    groupsApi.getGroupsForIds,
    action.payload.groupIds,
  );
  const groups = reply?.result;
  if (!groups) return;
  yield* put(groupActions.updateGroups(groups));
  yield* put({ type: types.GET_GROUPS_BY_IDS.SUCCESS, payload: { groups } });
}

/**
 * Requests that name groups each run, since dropping one would lose the answer for another group.
 */
export const groupSagas: Watcher[] = [
  leading(types.GET_MY_GROUPS.REQUEST, getMyGroups),
  every(types.GET_GROUP_MEMBERSHIPS.REQUEST, getGroupMemberships),
  every(types.GET_GROUP_BY_ID.REQUEST, getGroupById),
  every(types.GET_GROUPS_BY_IDS.REQUEST, getGroupsByIds),
];
