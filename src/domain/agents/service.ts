import { get, readReply } from '@/base/http';
import { API_VERSION_PATH, rootUrl } from '@/base/settings';
import { createAgentsFromApiDataList } from '@/models/agentFactory';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { MembersOfItems } from './actions';

const AGENT_DIRECTORY = `${rootUrl}/apps/user`;

const textsOf = (isrls: readonly AnyIsrl[]) => isrls.map(isrlUtils.toString);

export const getAgents = async ({ agentIsrls }: { agentIsrls: readonly AnyIsrl[] }) =>
  readReply(
    await get<Incoming[]>(`${AGENT_DIRECTORY}${API_VERSION_PATH.V2}/agents`, {
      agent_isrls: textsOf(agentIsrls),
    }),
    (list) => createAgentsFromApiDataList(list) ?? [],
  );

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
        Object.entries(members).map(([isrl, list]) => [isrl, createAgentsFromApiDataList(list) ?? []]),
      ),
  );
