import { createSelector } from '@reduxjs/toolkit';
import { stepsOfChat } from '@/domain/items/ownSteps';
import type { ForChat } from '@/domain/media/actions';
import { selectedMediaMap } from '@/domain/media/selectors';
import { ChatData } from '@/models/chat';
import type { ChatItem } from '@/models/chatItem';
import { MEDIA_SORT_COMPARATOR } from '@/models/media';
import { type Step, stepNamed, stepsOf } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';
import { withOwn } from './own';
import { type EditDraft, editNameOf, getChatKey, INITIAL_CHATS_STATE } from './state';

interface OfChat {
  /** Also a draft key of the composer's own. */
  chatUuid?: string | null;
}

const NO_CHAT = ChatData.fromJS({});

const getChatState = (state: AppState) => state.CHATS ?? INITIAL_CHATS_STATE;

const getChatData = (state: AppState, { chatUuid }: OfChat): ChatData =>
  (chatUuid && getChatState(state)[getChatKey(chatUuid)]) || NO_CHAT;

/** As the service told them, with what was done here. */
const chatItems = (state: AppState, of: OfChat) =>
  withOwn(getChatData(state, of).items, stepsOf(state, stepsOfChat(of.chatUuid)));

const editDraft = (state: AppState, { chatUuid }: OfChat, item?: ChatItem) =>
  stepNamed(state, editNameOf(chatUuid ?? '', item)) as Step<EditDraft> | undefined;

/** An item to be edited, as it was when that was begun: it may have been changed since, on another device. */
const asEdited = (state: AppState, of: OfChat, item: ChatItem): ChatItem => {
  const { from } = editDraft(state, of, item) ?? {};
  return from ? { ...item, message: from.message } : item;
};

const getSelectedMediaMap = (state: AppState, forChat: ForChat = true) => selectedMediaMap(state, forChat);

const holdsFiles = (state: AppState, { chatUuid }: { chatUuid: string }) =>
  Object.keys(getSelectedMediaMap(state, chatUuid)).length > 0;

/** Whether anything was written or attached that is not sent yet. */
const holdsDraft = (state: AppState, of: { chatUuid: string }) =>
  Boolean(getChatData(state, of).draftChatMessage) || holdsFiles(state, of);

/**
 * The item whose edit was interrupted, as far as it is loaded and still there. An edit that was put aside waits until its
 * item is edited anew.
 */
const interruptedEdit = (state: AppState, of: OfChat) => {
  if (!of.chatUuid || !stepsOf(state, `edits ${of.chatUuid}`)) return undefined;
  const interrupted = chatItems(state, of).find((item) => {
    const edit = editDraft(state, of, item);
    return edit && !edit.to.isAside && !item.deletedAt;
  });
  return interrupted && asEdited(state, of, interrupted);
};

const reading =
  <Value>(read: (data: ChatData) => Value) =>
  (state: AppState, of: OfChat) =>
    read(getChatData(state, of));

export const chatSelectors = {
  getChatState,
  holdsDraft,
  holdsFiles,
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
  chatItems,
  chatItemForId: (
    state: AppState,
    of: OfChat & { id?: number | null; clientGeneratedId?: string | null },
  ) => {
    const key = of.id || of.clientGeneratedId;
    if (!key) return undefined;
    return chatItems(state, of).find((item) => item.id === key || item.clientGeneratedId === key);
  },
  interruptedEdit,
  editDraft,
  asEdited,
  draftMessage: reading((data) => data.draftChatMessage),
  draftNoteFindingId: reading((data) => data.draftNoteFindingId),
  draftChatItemContentType: reading((data) => data.draftChatItemContentType),
  draftChoices: reading((data) => data.draftChoices),
  getChatMediaState: (state: AppState) => state.IMAGES?.chat,
  getSelectedMediaMap,
  getMediaItemsOrdered: createSelector([getSelectedMediaMap], (media) =>
    Object.values(media).sort(MEDIA_SORT_COMPARATOR),
  ),
};
