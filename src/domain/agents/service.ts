/*
 * Calls the agent endpoints of the service and turns their raw replies into models. Each function
 * builds its address from a common root, sends its parameters, and hands the reply to readReply
 * with the converter for its data. Nothing is stored here; the workflows do that with the result.
 */
import { ClassId } from '@/base/enums';
import { get, readReply } from '@/base/http';
import { API_VERSION_PATH, rootUrl } from '@/base/settings';
import type { UrlParams } from '@/base/urls';
import { createAgentsFromApiDataList } from '@/models/agentFactory';
import { Group, GroupMembership } from '@/models/group';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { MembersOfItems } from './actions';

const AGENT_DIRECTORY = `${rootUrl}/apps/user`;

const textsOf = (isrls: readonly AnyIsrl[]) => isrls.map(isrlUtils.toString);

/**
 * The reply mixes users, groups and machines in one list, so the caller has to sort the agents by
 * class.
 */
export const getAgents = async ({ agentIsrls }: { agentIsrls: readonly AnyIsrl[] }) =>
  readReply(
    await get<Incoming[]>(`${AGENT_DIRECTORY}${API_VERSION_PATH.V2}/agents`, {
      agent_isrls: textsOf(agentIsrls),
    }),
    createAgentsFromApiDataList,
  );

/**
 * The field lists are sent only if given; without them the request carries no such parameters at
 * all.
 */
interface MembersRequest {
  itemIsrls: readonly AnyIsrl[];
  includeFields?: readonly string[];
  expandFields?: readonly string[];
}

/** The members of several cases at once. */
export const getMemberDictsForItemIsrls = async ({
  itemIsrls,
  includeFields,
  expandFields,
}: MembersRequest) =>
  readReply(
    await get<Record<string, Incoming[]>>(
      `${AGENT_DIRECTORY}${API_VERSION_PATH.V1}/member-dicts-for-item-isrls/`,
      {
        item_isrls: textsOf(itemIsrls),
        ...(includeFields && { include_fields: [...includeFields] }),
        ...(expandFields && { expand_fields: [...expandFields] }),
      },
    ),
    (members): MembersOfItems =>
      Object.fromEntries(
        Object.entries(members).map(([isrl, list]) => [isrl, createAgentsFromApiDataList(list)]),
      ),
  );

/**
 * Addresses for one group extend the collection's own. The group address ends in a slash, so
 * 'members' is appended to it directly: group 4 gives '…/4/members'.
 */
const COLLECTION = `${AGENT_DIRECTORY}${API_VERSION_PATH.V1}/agent-collection`;
const groupUrl = (groupId: number) => `${COLLECTION}/${ClassId.GROUP}/${groupId}/`;

type FieldNames = readonly string[];

/**
 * The collection answers with lists keyed by class. Only the list under ClassId.GROUP is read;
 * other classes in the reply are ignored.
 */
const getGroups = async (params: UrlParams) =>
  readReply(await get<Record<string, Incoming[]>>(COLLECTION, params), (byClass) =>
    Group.fromApiDataList(byClass[ClassId.GROUP]),
  );

export const groupsApi = {
  // An omitted includePinned is sent as false, so the service is told explicitly either way.
  getUsersGroups: (includePinned = false) => getGroups({ include_pinned: includePinned }),

  getGroupMemberships: async (groupId: number) =>
    readReply(await get<Incoming[]>(`${groupUrl(groupId)}members`), (list) =>
      GroupMembership.fromApiDataList(list),
    ),

  getGroupForId: async (groupId: number, includeFields?: FieldNames, expandFields?: FieldNames) =>
    readReply(
      await get<Incoming>(groupUrl(groupId), { include_fields: includeFields, expand_fields: expandFields }),
      (group) => Group.fromApiData(group),
    ),

  // Without ids there is no call and the result is undefined, which the workflow treats like a
  // reply without groups. Otherwise the ids are sent under their class: [4, 6] becomes {
  // [ClassId.GROUP]: [4, 6] }.
  getGroupsForIds: async (
    groupIds?: readonly number[],
    includeFields?: FieldNames,
    expandFields?: FieldNames,
  ) =>
    groupIds?.length
      ? getGroups({
          include_fields: includeFields,
          expand_fields: expandFields,
          class_to_object_ids: { [ClassId.GROUP]: groupIds },
        })
      : undefined,
};
