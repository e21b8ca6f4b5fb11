/*
 * Answers questions about where an item stands in the chat tree: which nodes share its thread,
 * whether it has gone, and which question and synthesis belong with it. The item is looked up in
 * the tree first, because the copy handed in may be older than the tree's own. `lookupsIn` offers
 * the same queries by client id or id.
 */
import { t } from '@/base/strings';
import { isStored, isThread } from '@/domain/chats/threads';
import type { ChatHandle } from '@/features/chatItems/chatNode';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { isrlUtils } from '@/models/isrl';
import { type ChatTree, inOrder, type TreeNode } from './chatTree';

const { QUESTION, SYNTHESIS } = ChatItemContentType_Client;

/**
 * A node outside a thread is its own only sibling. Within a thread this is the tree's own array,
 * so it must not be changed.
 */
export const threadSiblingsOf = (node?: TreeNode): TreeNode[] => {
  if (!node) return [];
  return node.parent && isThread(node.parent.item) ? node.parent.children : [node];
};

const isCollapsed = ({ parent }: TreeNode): boolean =>
  Boolean(parent && (parent.item.hideChildren || isCollapsed(parent)));

/** Whether the item was deleted or archived since that copy of it was made. What is only collapsed is still there. */
export const hasGone = (tree: ChatTree, item: ChatItem) => {
  const node = tree.find(item);
  // Absence proves nothing while the tree is only partly loaded, nor for an item that was not
  // stored yet.
  if (!node) return isStored(item) && tree.isWhole();
  return Boolean(node.item.deletedAt && !item.deletedAt) || (Boolean(node.hidden) && !isCollapsed(node));
};

export const goneText = (tree: ChatTree, item: ChatItem) => {
  const node = tree.find(item);
  return t(
    node && !node.item.deletedAt
      ? 'chat_this_message_has_been_archived'
      : 'chat_this_message_has_been_deleted',
  );
};

/** Finds nodes of that kind which belong to the same question as the item. */
export const ofSameQuestion =
  (contentType: ChatItemContentType_Client, { processedInstMsgData }: ChatItem) =>
  ({ item }: TreeNode) =>
    item.contentType === contentType &&
    Boolean(processedInstMsgData?.questionIsrl) &&
    isrlUtils.isEqual(item.processedInstMsgData?.questionIsrl, processedInstMsgData?.questionIsrl);

export const questionAndSynthesisOf = (tree: ChatTree, chatItem?: ChatItem | null) => {
  if (!chatItem) return {};
  const node = tree.find(chatItem);
  // Siblings with the same sortDate count as earlier too; the node itself doesn't.
  const earlier = threadSiblingsOf(node).filter(
    (one) => node && one !== node && one.sortDate <= node.sortDate,
  );
  const isItsQuestion = ofSameQuestion(QUESTION, chatItem);
  // Without an earlier question in the thread, the first matching one in the whole tree is taken.
  return {
    synthesisChatItemNode:
      chatItem.contentType === SYNTHESIS ? node : earlier.findLast(ofSameQuestion(SYNTHESIS, chatItem)),
    questionChatItemNode:
      earlier.findLast(isItsQuestion) ?? [...tree.nodes()].filter(isItsQuestion).sort(inOrder)[0],
  };
};

export const lookupsIn = (tree: ChatTree): Omit<ChatHandle, 'getProcessedChatItems' | 'subscribe'> => ({
  getNodeForChatItemClientId: ({ chatItemClientId }) => tree.withClientId(chatItemClientId),
  getNodeForChatItemId: ({ chatItemId }) => tree.withId(chatItemId),
  getChildrenForChatItem: ({ chatItemClientId }) => tree.withClientId(chatItemClientId)?.children,
  getThreadSiblingsForChatItem: ({ chatItemClientId }) => {
    const node = tree.withClientId(chatItemClientId);
    // A copy, so that callers can't disturb the tree's children.
    return node ? [...threadSiblingsOf(node)] : null;
  },
  getMostRecentThreadQuestionAndSynthesisSiblingsForChatItem: ({ chatItem }) =>
    questionAndSynthesisOf(tree, chatItem),
});
