import { call, delay, put, race, select, take } from 'typed-redux-saga';
import type { SocketAction } from '@/runtime/socket/receivers';
import { every, type Watcher } from '@/runtime/watchers';
import { chatActionTypes as types } from './actions';
import { chatSelectors } from './selectors';

interface About {
  chat_uuid?: string;
  id?: number;
  /** Of a reaction: the message that it belongs to. */
  chat_item_id?: number;
}

const EVENTS = [
  types.UPDATE_CHAT_ITEM,
  types.ARCHIVE_CHAT_ITEM,
  types.DELETE_CHAT_ITEM,
  types.ADD_CHAT_ITEM_REACTION,
  types.UPDATE_CHAT_ITEM_REACTION,
  types.DELETE_CHAT_ITEM_REACTION,
].map(({ RESPONSE }) => RESPONSE);

const LOADS = [
  types.INITIALIZE_CHAT.SUCCESS,
  types.UPDATE_CHAT.SUCCESS,
  types.GET_CHAT_ITEMS.SUCCESS,
  types.GET_MORE_CHAT_ITEMS.SUCCESS,
];

/** In ms. A load that was under way has ended by then. */
const PATIENCE = 35_000;

/** On a slow line an event can overtake the very message that it is about. It is told again when that is there. */
function* tellAgainOnceLoaded(event: SocketAction<About>) {
  const { chat_uuid: chatUuid, id, chat_item_id } = event.payload.result ?? {};
  const of = { chatUuid, id: chat_item_id ?? id };
  const isHeld = () => select(chatSelectors.chatItemForId, of);
  if (!chatUuid || (yield* isHeld())) return;
  const { hasCome } = yield* race({
    hasCome: call(function* () {
      while (!(yield* isHeld())) yield* take(LOADS);
      return true;
    }),
    late: delay(PATIENCE),
  });
  if (hasCome) yield* put(event);
}

export const earlyEventSagas: Watcher[] = EVENTS.map((type) => every(type, tellAgainOnceLoaded));
