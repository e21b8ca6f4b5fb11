import { put, select } from 'typed-redux-saga';
import { agentActions } from '@/domain/agents/actions';
import { agents } from '@/domain/agents/selectors';
import type { ChatItem } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';

export function* getUnknownAgents(isrls: ISRL[]) {
  const distinct = [...new Map(isrls.map((isrl) => [isrlUtils.toString(isrl), isrl])).values()];
  const state = yield* select();
  const agentIsrls = distinct.filter((isrl) => agents(state, { isrls: [isrl] }).length === 0);
  if (agentIsrls.length > 0) yield* put(agentActions.getAgents({ agentIsrls }));
}

const authorsOf = (item?: ChatItem | null): ISRL[] =>
  item ? [...(item.createdByIsrl ? [item.createdByIsrl] : []), ...authorsOf(item.parent)] : [];

export const getAgentDataForChatItems = (items: ChatItem[]) => getUnknownAgents(items.flatMap(authorsOf));
