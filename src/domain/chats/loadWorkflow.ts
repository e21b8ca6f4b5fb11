import { call, put, race, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { isNotAuthorized } from '@/base/apiErrors';
import type { RequestTypes } from '@/base/requestTypes';
import { getFeatureFlagsSaga } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { isrlUtils } from '@/models/isrl';
import { fail, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { takeLeadingWithKey, type Watcher, type Worker } from '@/runtime/watchers';
import { type ChatAction, chatActions, chatActionTypes as types } from './actions';
import { getAgentDataForChatItems } from './authors';
import { changedSince, DEFAULT_CHAT_ITEMS_LIMIT, FIELDS, GET_MORE_CHAT_ITEM_FILTER_FIELDS } from './query';
import type { GetChatItems, GetMoreChatItems, InitializeChat } from './requests';
import { chatSelectors } from './selectors';
import * as chatApi from './service';
import { isStored, isThread } from './threads';

const loading = (chatUuid: string, isLoading: boolean) =>
  put(chatActions.setIsLoadingLatestItems({ chatUuid, isLoading }));

/** The callbacks of a load, whose last one hears whether the call was given up. */
const telling = <Load extends Pick<InitializeChat, 'alwaysCallback'>>(load: Load, reply: unknown) => ({
  ...load,
  alwaysCallback: () => load.alwaysCallback?.({ noOp: !reply }),
});

const heldIn = (chatUuid: string) =>
  select((state) => {
    const { items } = chatSelectors.getChatData(state, { chatUuid });
    return new Map(items.map((item) => [item.id, item]));
  });
type Held = Map<ChatItem['id'], ChatItem>;

/** How many are new: what others have written, as it first arrives, by whichever way. A push only announces it. */
export function* countNews(chatUuid: string, items: ChatItem[]) {
  const { items: held } = yield* select(chatSelectors.getChatData, { chatUuid });
  const userIsrl = yield* select(myUserSelectors.isrl);
  // Mostly a single one, beside the thousands of a long chat.
  const ids = new Set(items.map(({ id }) => id));
  for (const { id, fromPushNotification } of held) if (!fromPushNotification) ids.delete(id);
  const isNew = (item: ChatItem) =>
    ids.has(item.id) &&
    !isThread(item) &&
    !item.deletedAt &&
    !isrlUtils.isEqual(item.createdByIsrl, userIsrl);
  return items.filter(isNew).length;
}

/** A chat that was never opened here can hold a count only once it holds a message. */
export function* addNews(chatUuid: string, news: number) {
  const count = yield* select(chatSelectors.newChatItemsCount, { chatUuid });
  if (news > 0) yield* put(chatActions.setNewItemsCount(chatUuid, count + news));
}

const latestReaction = (held: Held, { id }: ChatItem) => held.get(id)?.latestChatReactionUpdate ?? undefined;

/**
 * Reactions leave an item's time as it was: where some have changed since the load was asked for, only the service can
 * tell which are the latest.
 */
function* withLaterReactions(chatUuid: string, before: Held, loaded: ChatItem[]) {
  // In a chat that was never whole, older items arrive, too.
  if (yield* select(chatSelectors.chatItemsLastRetrievedAt, { chatUuid }))
    yield* addNews(chatUuid, yield* countNews(chatUuid, loaded));
  const held = yield* heldIn(chatUuid);
  const hasChanged = (item: ChatItem) => latestReaction(held, item) !== latestReaction(before, item);
  const inDoubt = loaded.filter(hasChanged).map(({ id }) => id);
  const filters = { [GET_MORE_CHAT_ITEM_FILTER_FIELDS.CHAT_ITEM_IDS]: inDoubt };
  const options = { filters, expandFields: ['reactions'] };
  if (inDoubt.length > 0) yield* spawn(getMoreChatItems, chatActions.getMoreChatItems({ chatUuid, options }));
  return loaded.map((item) =>
    hasChanged(item) ? { ...item, reactions: held.get(item.id)?.reactions } : item,
  );
}

function* getChat(action: ChatAction<'getChat'>) {
  const { chatUuid, options } = action.payload;
  const reply = yield* callWithRetry(action, types.GET_CHAT, chatApi.getChat, chatUuid, options);
  const chat = takeResult(reply, action.payload);
  if (!chat) return;
  yield* put(chatActions.setChatData(chatUuid, { chat }));
  // Names may have failed to load with their messages, which do not come again.
  yield* getAgentDataForChatItems((yield* select(chatSelectors.getChatData, { chatUuid })).items);
  succeed(action.payload, { chat });
}

const { QUESTION, SYNTHESIS } = ChatItemContentType_Client;

const collapsed = (item: ChatItem) =>
  item.contentType === QUESTION || item.contentType === SYNTHESIS ? { ...item, hideChildren: true } : item;

function* initializeChat(action: ChatAction<'initializeChat'>) {
  const { chatUuid, options } = action.payload;
  const before = yield* heldIn(chatUuid);
  yield* loading(chatUuid, true);
  const reply = yield* callWithRetry(action, types.INITIALIZE_CHAT, chatApi.initializeChat, chatUuid, {
    [FIELDS.LIMIT]: DEFAULT_CHAT_ITEMS_LIMIT,
    ...options,
  });
  yield* loading(chatUuid, false);
  // Only somebody who has lost the right to it loses the chat. A bad line must not cost history and draft.
  if (reply && isNotAuthorized(reply.errors)) yield* put(chatActions.deleteChatData(chatUuid));
  const callbacks = telling(action.payload, reply);
  const loaded = takeResult(reply, callbacks);
  if (!loaded) return;

  const flags = yield* getFeatureFlagsSaga();
  const chatItems = yield* withLaterReactions(
    chatUuid,
    before,
    flags.CHAT_ITEM_DEFAULT_SMART_HIDE_CHILDREN_ON_INIT ? loaded.chatItems.map(collapsed) : loaded.chatItems,
  );
  const { items } = yield* select(chatSelectors.getChatData, { chatUuid });
  const cameMeanwhile = items.filter((item) => isStored(item) && before.get(item.id) !== item);
  yield* put(chatActions.setChatData(chatUuid, { chat: loaded.chat, chatItems }));
  if (cameMeanwhile.length > 0) yield* put(chatActions.appendOrUpdateItems(chatUuid, cameMeanwhile));
  yield* put({ type: types.INITIALIZE_CHAT.SUCCESS });
  yield* getAgentDataForChatItems(chatItems);
  succeed(callbacks, { chat: loaded.chat, chatItems });
}

/** Merges all that has changed since the last complete load. Gives whether that worked. */
export function* updateChat(action: ChatAction<'updateChat'>) {
  const { chatUuid, options, successCallback, failureCallback } = action.payload;
  const since = yield* select(chatSelectors.chatItemsLastRetrievedAt, { chatUuid });
  const before = yield* heldIn(chatUuid);
  yield* loading(chatUuid, true);
  const reply = yield* callWithRetry(action, types.UPDATE_CHAT, chatApi.initializeChat, chatUuid, {
    [FIELDS.LIMIT]: -1,
    ...(since && { [FIELDS.FILTERS]: JSON.stringify(changedSince(since)) }),
    ...options,
  });
  yield* loading(chatUuid, false);
  if (!reply?.result) {
    if (reply) fail({ failureCallback }, undefined);
    return false;
  }
  const { chat } = reply.result;
  const chatItems = yield* withLaterReactions(chatUuid, before, reply.result.chatItems);
  yield* put(chatActions.updateChatData(chatUuid, { chat, chatItems }));
  yield* put({ type: types.UPDATE_CHAT.SUCCESS });
  succeed({ successCallback: () => successCallback?.(chat, chatItems) }, undefined);
  yield* getAgentDataForChatItems(chatItems);
  return true;
}

const loadingPage = (family: RequestTypes) =>
  function* loadPage(action: {
    type: string;
    payload: GetMoreChatItems & GetChatItems;
  }): SagaGenerator<void> {
    const {
      chatUuid,
      options,
      getOnlyOlderChatItems: addsToOthers = family === types.GET_MORE_CHAT_ITEMS,
    } = action.payload;
    const before = yield* heldIn(chatUuid);
    const reply = yield* callWithRetry(action, family, chatApi.getChatItems, chatUuid, options);
    const callbacks = telling(action.payload, reply);
    const loaded = takeResult(reply, callbacks);
    if (!loaded) return;
    const chatItems = yield* withLaterReactions(chatUuid, before, loaded);
    const store = addsToOthers ? chatActions.appendOrUpdateItems : chatActions.setItems;
    yield* put(store(chatUuid, chatItems));
    yield* put({ type: family.SUCCESS });
    yield* getAgentDataForChatItems(chatItems);
    succeed(callbacks, { chatItems });
  };
const getMoreChatItems = loadingPage(types.GET_MORE_CHAT_ITEMS);

const untilAborted = (worker: Worker): Worker =>
  function* abortable(action: ChatAction<'initializeChat' | 'getMoreChatItems'>) {
    const { signal } = action.payload;
    const aborted = new Promise((resolve) => {
      // A view has one load under way at a time.
      if (signal) signal.onabort = resolve;
    });
    yield* race([call(worker, action), call(() => aborted)]);
  };

export const loadSagas: Watcher[] = [
  takeLeadingWithKey(types.GET_CHAT.REQUEST, getChat, 'chatUuid'),
  takeLeadingWithKey(types.INITIALIZE_CHAT.REQUEST, untilAborted(initializeChat), 'chatUuid'),
  takeLeadingWithKey(types.UPDATE_CHAT.REQUEST, updateChat, 'chatUuid'),
  takeLeadingWithKey(types.GET_CHAT_ITEMS.REQUEST, loadingPage(types.GET_CHAT_ITEMS), 'chatUuid'),
  takeLeadingWithKey(types.GET_MORE_CHAT_ITEMS.REQUEST, untilAborted(getMoreChatItems), 'chatUuid'),
];
