import { put, select } from 'typed-redux-saga';
import { agentActions } from '@/domain/agents/actions';
import { agents } from '@/domain/agents/selectors';
import type { ChatItem } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { getPlaintextAndMetadataFromXmlString } from '@/models/markup/parse';
import { MessageXmlTag, MessageXmlTagAttrs } from '@/models/markup/tags';

export function* getUnknownAgents(isrls: ISRL[]) {
  const distinct = [...new Map(isrls.map((isrl) => [isrlUtils.toString(isrl), isrl])).values()];
  const state = yield* select();
  const agentIsrls = distinct.filter((isrl) => agents(state, { isrls: [isrl] }).length === 0);
  if (agentIsrls.length > 0) yield* put(agentActions.getAgents({ agentIsrls }));
}

const mentionedIn = (message?: string | null): ISRL[] =>
  message?.includes(`<${MessageXmlTag.AGENT} `)
    ? getPlaintextAndMetadataFromXmlString({ xmlString: message }).metadata.flatMap(
        ({ tag, attributes }) =>
          (tag === MessageXmlTag.AGENT && isrlUtils.read(attributes?.[MessageXmlTagAttrs.ISRL])) || [],
      )
    : [];

const authorsOf = (item?: ChatItem | null): ISRL[] =>
  item ? [...(item.createdByIsrl ? [item.createdByIsrl] : []), ...authorsOf(item.parent)] : [];

/** Whoever wrote the items, and whoever is mentioned in them. */
export const getAgentDataForChatItems = (items: ChatItem[]) =>
  getUnknownAgents(items.flatMap((item) => [...authorsOf(item), ...mentionedIn(item.message)]));
