import { asFinding } from '@/domain/chats/conversation';
import type { MediaMap } from '@/domain/media/actions';
import type { ChatHandle, ChatItemNode } from '@/features/chatItems/chatNode';
import { type ChatItem, ChatItemContentType_Client, ChatItemType } from '@/models/chatItem';
import { type ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';

const { QUESTION, SYNTHESIS } = ChatItemContentType_Client;

export const isReply = ({ reason }: ChatItemSelection) => reason !== ChatItemSelectionReason.MULTISELECT;

/** The client's id of the message that is answered. */
export const targetIn = (selected: readonly ChatItemSelection[] = []) =>
  selected.find(isReply)?.item.clientGeneratedId;

export const contextItemsOf = (selection: readonly ChatItemSelection[] = []): ChatItem[] =>
  selection.filter((entry) => !isReply(entry)).map(({ item }) => item);

export type ChatLookups = Pick<
  ChatHandle,
  'getNodeForChatItemClientId' | 'getNodeForChatItemId' | 'getThreadSiblingsForChatItem'
>;

/** What people wrote in the target's thread up to it, the oldest first. */
const earlierItems = (target: ChatItemNode, chat: ChatLookups): ChatItem[] =>
  (chat.getThreadSiblingsForChatItem({ chatItemClientId: target.data.clientGeneratedId }) ?? [])
    .filter((node) => node !== target && node.sortDate <= target.sortDate)
    .map(({ data }) => data)
    .filter(({ chatItemType }) => chatItemType !== ChatItemType.BOT);

const askedAbout = (question: ChatItem, chat: ChatLookups): ChatItem[] =>
  (question.processedInstMsgData?.questionInstMsg?.data?.selectedChatItemIds ?? []).flatMap(
    (chatItemId) => chat.getNodeForChatItemId({ chatItemId })?.data ?? [],
  );

/** The items that a question about `target` is most likely about, as far as they are loaded. */
export const suggestContext = (target: ChatItem, chat: ChatLookups): ChatItem[] => {
  // Not by its id: what is still on its way has none.
  const node = chat.getNodeForChatItemClientId({ chatItemClientId: target.clientGeneratedId });
  if (!node) return [];
  const self = node.data;
  const earlier = earlierItems(node, chat);
  const before = () => {
    if (self.contentType === QUESTION) return askedAbout(self, chat);
    if (self.contentType !== SYNTHESIS) return earlier;
    const question = earlier.findLast(({ contentType }) => contentType === QUESTION);
    return question ? [...askedAbout(question, chat), question] : [];
  };
  return [...new Set([...before(), self])];
};

/** The entries of the note that goes with a question: its own files, then each item of its context. */
export const contextEntities = (selection: readonly ChatItemSelection[] | undefined, media: MediaMap) => {
  const attached = Object.values(media);
  return [...(attached.length > 0 ? [{ media: attached }] : []), ...contextItemsOf(selection).map(asFinding)];
};
