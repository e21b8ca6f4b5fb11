import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { createUuid } from '@/base/device/uuid';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors } from '@/domain/access/selectors';
import { caseActions } from '@/domain/cases/actions';
import { clearMediaMap } from '@/domain/media/actions';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { isCaseOpen } from '@/navigation/sight';
import { askAndListen } from '@/runtime/requests/ask';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { isInBackground } from '@/runtime/socket/appState';
import { receiveSocketEvents, type SocketAction } from '@/runtime/socket/receivers';
import { joinRoom, SOCKET_ROOMS_JOINED } from '@/runtime/socket/rooms';
import { socketTiming } from '@/runtime/socket/timing';
import { stepsDropped } from '@/runtime/steps/slice';
import { isOffline } from '@/runtime/store/connectivity';
import { every, latest, takeInTurnWithKey, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { chatActions, chatActionTypes as types } from './actions';
import { updateChat } from './loadWorkflow';
import { chatSelectors } from './selectors';
import { API_FIELDS, REQUEST_TYPES, RESPONSE_TYPES } from './socketTypes';

const _setupSocketReceivers = receiveSocketEvents({
  [RESPONSE_TYPES.CREATED_CHAT_ITEM]: types.CREATE_CHAT_ITEM.RESPONSE,
  [RESPONSE_TYPES.ARCHIVED_CHAT_ITEM]: types.ARCHIVE_CHAT_ITEM.RESPONSE,
  [RESPONSE_TYPES.DELETED_CHAT_ITEM]: types.DELETE_CHAT_ITEM.RESPONSE,
  [RESPONSE_TYPES.JOINED_CHAT]: types.JOIN_ROOM.RESPONSE,
  [RESPONSE_TYPES.UPDATED_CHAT_ITEM]: types.UPDATE_CHAT_ITEM.RESPONSE,
  [RESPONSE_TYPES.AGENT_STARTED_TYPING]: types.AGENT_STARTED_TYPING.RESPONSE,
  [RESPONSE_TYPES.AGENT_STOPPED_TYPING]: types.AGENT_STOPPED_TYPING.RESPONSE,
  [RESPONSE_TYPES.CREATED_CHAT_ITEM_REACTION]: types.ADD_CHAT_ITEM_REACTION.RESPONSE,
  [RESPONSE_TYPES.UPDATED_CHAT_ITEM_REACTION]: types.UPDATE_CHAT_ITEM_REACTION.RESPONSE,
  [RESPONSE_TYPES.DELETED_CHAT_ITEM_REACTION]: types.DELETE_CHAT_ITEM_REACTION.RESPONSE,
  [RESPONSE_TYPES.REFRESH_ITEM]: types.REFRESH_ITEM.RESPONSE,
});

/**
 * On a slow line a connection and its rooms take long to come back. Until then nobody tells an open chat of its news, and
 * what was written between the last load and a join came by neither way: so it asks for them, and once more in its room.
 * Where there are none to be had, as for somebody who was removed from the case, it asks ever more seldom.
 */
function* fetchNews(chatUuid: string) {
  const { fetchPause, retryPause } = socketTiming;
  const news = chatActions.updateChat(chatUuid, { chat_item_expand_fields: ['reactions'] });
  let pause = fetchPause;
  let hasCaughtUp = false;
  for (;;) {
    const { early } = yield* race({
      early: take([types.JOIN_ROOM.SUCCESS, types.SET_CHAT_ITEMS_LAST_RETRIEVED_AT]),
      due: delay(pause),
    });
    const isInRoom = SOCKET_ROOMS_JOINED.has(chatUuid);
    if ((isInRoom ? hasCaughtUp : early) || isInBackground() || (yield* select(isOffline))) continue;
    if (!(yield* select(chatSelectors.chatItemsLastRetrievedAt, { chatUuid }))) continue;
    const hasWorked = yield* updateChat(news);
    hasCaughtUp = isInRoom && hasWorked;
    pause = hasWorked ? fetchPause : Math.min(pause * 2, retryPause.longest);
  }
}

function* _joinRoom(action: ReturnType<typeof chatActions.joinRoom>) {
  const { chatUuid, successCallback, failureCallback } = action.payload;
  const data = { [API_FIELDS.CHAT_UUID]: chatUuid };
  const join = {
    joinActionType: types.JOIN_ROOM,
    joinData: data,
    joinSocketAction: REQUEST_TYPES.JOIN_CHAT,
    id: chatUuid,
    idField: `payload.extra.${API_FIELDS.CHAT_UUID}`,
  };
  const leave = {
    leaveActionType: types.LEAVE_ROOM,
    leaveData: data,
    leaveSocketAction: REQUEST_TYPES.LEAVE_CHAT,
    postReinitializeAction: chatActions.refreshCaseOfChat({ chatUuid }),
  };
  yield* race([
    call(joinRoom, action, join, leave, successCallback, failureCallback),
    call(fetchNews, chatUuid),
  ]);
}

interface Refresh {
  chat_uuid?: string;
  item_isrl?: string;
}

function* redrawChat({ payload: { result } }: SocketAction<Refresh>) {
  if (result?.chat_uuid) yield* put(chatActions.refreshChat({ chatUuid: result.chat_uuid }));
}

function* refreshCase(itemIsrl?: ISRL | null) {
  if (!itemIsrl) return;
  const chatUuids = yield* select(itemSelectors.chatUuidsForItem, { itemIsrl });
  // Whoever is still solving the case isn't in its chat.
  const isShown = () => chatUuids.some((uuid) => SOCKET_ROOMS_JOINED.has(uuid)) || isCaseOpen(itemIsrl);
  yield* askAndListen<object>((callbacks) =>
    caseActions.enterCase({
      ...{ sagasUuid: createUuid(), itemIsrl, createNewItem: false, refreshData: true, isShown },
      ...callbacks,
    }),
  );
}

function* refreshItem({ payload: { result } }: SocketAction<Refresh>) {
  yield* refreshCase(isrlUtils.fromAny(result?.item_isrl));
}

/** Nobody tells again what changed while the connection was lost. */
function* refreshCaseOfChat({ payload }: ReturnType<typeof chatActions.refreshCaseOfChat>) {
  yield* refreshCase(yield* select(chatSelectors.chatContextIsrl, payload));
}

/** What was begun in a case that is gone for its writer can't be sent any more. */
function* dropDrafts({ payload }: ReturnType<typeof itemMembershipActions.deleteAuthData>) {
  const of = { topLevelItemId: payload.itemObjectId };
  for (const chatUuid of yield* select(itemSelectors.chatUuidsForItem, of)) {
    yield* put(chatActions.updateDraft({ chatUuid, message: '' }));
    yield* put(clearMediaMap(chatUuid));
    for (const kind of ['chat', 'edits']) yield* put(stepsDropped({ of: `${kind} ${chatUuid}` }));
  }
}

export const roomSagas: Watcher[] = [
  every(itemMembershipActions.deleteAuthData.type, dropDrafts),
  latest(CONNECT_SOCKET.SUCCESS, _setupSocketReceivers),
  takeLatestWithKey(types.JOIN_ROOM.REQUEST, _joinRoom, 'chatUuid'),
  every(types.REFRESH_ITEM.RESPONSE, redrawChat),
  // Many changes may come at once: what was fetched before the last of them is fetched once more, and no older one.
  takeInTurnWithKey(
    types.REFRESH_ITEM.RESPONSE,
    refreshItem,
    'result',
    (result) => (result as Refresh)?.item_isrl,
  ),
  takeLatestWithKey(chatActions.refreshCaseOfChat.type, refreshCaseOfChat, 'chatUuid'),
];
