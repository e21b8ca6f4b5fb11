import { createSelector } from '@reduxjs/toolkit';
import { itemSettingSelectors } from '@/domain/access/selectors';
import type { ForChat } from '@/domain/media/actions';
import { selectedMediaMap } from '@/domain/media/selectors';
import { ChatData } from '@/models/chat';
import { type ChatItem, ChatItemContentType_Client, ChatItemStatus, isUnderWay } from '@/models/chatItem';
import { MEDIA_SORT_COMPARATOR } from '@/models/media';
import type { AppState } from '@/runtime/store/state';
import { editKeyOf, getChatKey, INITIAL_CHATS_STATE, isPutAside } from './state';

interface OfChat {
  /** Also a draft key of the composer's own. */
  chatUuid?: string | null;
}

const NO_CHAT = ChatData.fromJS({});

const getChatState = (state: AppState) => state.CHATS ?? INITIAL_CHATS_STATE;

const getChatData = (state: AppState, { chatUuid }: OfChat): ChatData =>
  (chatUuid && getChatState(state)[getChatKey(chatUuid)]) || NO_CHAT;

const reading =
  <Value>(read: (data: ChatData) => Value) =>
  (state: AppState, of: OfChat) =>
    read(getChatData(state, of));

const getSelectedMediaMap = (state: AppState, forChat: ForChat = true) => selectedMediaMap(state, forChat);

/** Whether a logout would take along something that only this device has. */
const holdsUnsent = (state: AppState) => {
  const chats = Object.entries(getChatState(state));
  const closed = chats.filter(
    ([, { chat }]) => chat && itemSettingSelectors.isClosed(state, { contextIsrl: chat.contextIsrl }),
  );
  const deleted = chats.flatMap(([chatUuid, { items }]) =>
    items.flatMap(({ id, deletedAt }) => (id && deletedAt ? editKeyOf(chatUuid, id) : [])),
  );
  // Changes to a deleted message are shown nowhere, nor is what was begun in a chat that can only be read by now.
  const isShown = (key: string) =>
    !deleted.includes(key) && !closed.some(([chatUuid]) => key.includes(chatUuid));
  return chats.some(
    ([key, { draftChatMessage, draftChatItemContentType, items }]) =>
      (draftChatMessage?.trim() &&
        draftChatItemContentType !== ChatItemContentType_Client.SEARCH &&
        isShown(key)) ||
      items.some((item) => (isUnderWay(item) || item.status === ChatItemStatus.FAILED) && !item.deletedAt),
  );
};

/** Whether anything was written or attached that is not sent yet. */
const holdsDraft = (state: AppState, { chatUuid }: { chatUuid: string }) =>
  Boolean(getChatState(state)[chatUuid]?.draftChatMessage) ||
  Object.keys(getSelectedMediaMap(state, chatUuid)).length > 0;

export const chatSelectors = {
  getChatState,
  holdsUnsent,
  holdsDraft,
  getChatData,
  renderKey: reading((data) => data.renderKey),
  isChatAlreadyInitialized: reading((data) => Boolean(data.chat)),
  chatItemsLastRetrievedAt: reading((data) => data.chatItemsLastRetrievedAt),
  isTypingAgentIsrls: reading((data) => data.isTypingAgentIsrls),
  latestTypingAgentIsrl: reading((data) => data.isTypingAgentIsrls.at(-1)),
  chat: reading((data) => data.chat),
  chatContextIsrl: reading((data) => data.chat?.contextIsrl),
  latestRefreshNeeded: reading((data) => data.chat?.latestRefreshNeeded),
  newChatItemsCount: reading((data) => data.newItemsCount),
  chatItems: reading((data) => data.items),
  chatItemForId: (
    state: AppState,
    of: OfChat & { id?: number | null; clientGeneratedId?: string | null },
  ) => {
    const key = of.id || of.clientGeneratedId;
    if (!key) return undefined;
    return getChatData(state, of).items.find((item) => item.id === key || item.clientGeneratedId === key);
  },
  /**
   * The item whose edit was interrupted, as far as it is loaded and still there. An edit that was put aside doesn't
   * come in front of anything else that is half written.
   */
  interruptedEdit: (state: AppState, { chatUuid }: OfChat) => {
    const { items, draftChatMessage } = getChatData(state, { chatUuid });
    const editOf = ({ id, deletedAt }: ChatItem) =>
      id && !deletedAt ? getChatState(state)[editKeyOf(chatUuid ?? '', id)] : undefined;
    const edited = items.filter(editOf);
    return edited.find((item) => !isPutAside(editOf(item))) ?? (draftChatMessage ? undefined : edited[0]);
  },
  draftMessage: reading((data) => data.draftChatMessage),
  draftNoteFindingId: reading((data) => data.draftNoteFindingId),
  draftChatItemContentType: reading((data) => data.draftChatItemContentType),
  getChatMediaState: (state: AppState) => state.IMAGES?.chat,
  getSelectedMediaMap,
  getMediaItemsOrdered: createSelector([getSelectedMediaMap], (media) =>
    Object.values(media).sort(MEDIA_SORT_COMPARATOR),
  ),
};
