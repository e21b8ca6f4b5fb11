/*
 * Derives from the store how the current user stands to a chat item and its context, by comparing
 * isrls and asking the access selectors.
 */
import { shallowEqual, useSelector } from 'react-redux';
import { itemSettingSelectors as access } from '@/domain/access/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ChatItem } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

/** How the user stands to an item and to its case. */
export interface ItemFacts {
  isMine: boolean;
  isOnlyForMe: boolean;
  mayComment: boolean;
  isCollaborator: boolean;
  isManager: boolean;
  isTraining: boolean;
  /** The case is, and its chat can only be read. */
  isClosed: boolean;
}

export const useItemFacts = (
  { createdByIsrl, sentToAgentIsrl }: ChatItem,
  contextIsrl?: ISRL | null,
): ItemFacts => {
  const of = { contextIsrl };
  // Each run builds a new object, so without shallowEqual every store update would look like a
  // change and redraw the component. Comparing field by field suffices because the facts are flat
  // booleans.
  return useSelector((state: AppState) => {
    // The check for a value keeps an item without a sender or addressee from matching a user whose
    // own isrl is missing too.
    const isMe = (isrl?: ISRL | null) =>
      Boolean(isrl) && isrlUtils.isEqual(isrl, myUserSelectors.isrl(state));
    return {
      isMine: isMe(createdByIsrl),
      isOnlyForMe: isMe(sentToAgentIsrl),
      mayComment: access.allowedToComment(state, of),
      isCollaborator: Boolean(access.isCollaboratorOrHigher(state, of)),
      isManager: Boolean(access.isManagerOrHigher(state, of)),
      isTraining: Boolean(access.isTrainingCase(state, of)),
      isClosed: Boolean(access.isClosed(state, of)),
    };
  }, shallowEqual);
};
