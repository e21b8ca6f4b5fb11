/*
 * Works out under which name an item's author appears to this user, and whether that name leads to
 * a profile. The form of the name depends on the case and on both people's roles in it.
 */
import { useSelector } from 'react-redux';
import { ClassId } from '@/base/enums';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { agentPreferredNameForIsrl } from '@/domain/agents/selectors';
import { AgentNameType } from '@/models/agent';
import { ChatItem } from '@/models/chatItem';
import type { AppState } from '@/runtime/store/state';
import type { ContentProps } from '../contentProps';

export interface Author {
  name?: string;
  isAnonymous: boolean;
  /** Only where there is a profile to open. */
  userId?: number;
}

/** Teachers go by their titles, and those who work on a case together by their first names. */
export const useAuthor = ({ item, contextIsrl, facts }: ContentProps): Author => {
  const isrl = item.createdByIsrl;
  const knownName = useSelector((state: AppState) => {
    const areClose =
      facts.isCollaborator &&
      itemSettingSelectors.isAgentCollaboratorOrHigher(state, { contextIsrl, agentIsrl: isrl });
    const informal = areClose ? AgentNameType.FIRST : AgentNameType.DEFAULT;
    return agentPreferredNameForIsrl(state, {
      isrl,
      isMe: facts.isMine,
      type: facts.isTraining ? AgentNameType.PRO : informal,
    });
  });
  // An author without a known name counts as anonymous too, even if the item brings a name to
  // show.
  const isAnonymous = !knownName || Boolean(ChatItem.isChatItemAnonymous(item));
  const id = isrl?.objectId ?? 0;
  // The name stored with the item wins over the known one. User 12 with a known name gives userId
  // 12; id 0, another class of agent or an anonymous author gives undefined.
  return {
    name: item.createdByName || knownName,
    isAnonymous,
    userId: isrl?.classId === ClassId.USER && id > 0 && !isAnonymous ? id : undefined,
  };
};
