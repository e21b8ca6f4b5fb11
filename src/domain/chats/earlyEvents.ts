import { delay, put, race, select } from 'typed-redux-saga';
import type { SocketAction } from '@/runtime/socket/receivers';
import { takeWhen } from '@/runtime/socket/takeWhen';
import { every, type Watcher } from '@/runtime/watchers';
import { type chatActions, chatActionTypes as types } from './actions';
import { chatSelectors } from './selectors';

interface About {
  chat_uuid?: string;
  id?: number;
  /** Of a reaction: the message that it belongs to. */
  chat_item_id?: number;
}

/** In ms. A load that was under way has ended by then. */
const PATIENCE = 35_000;

/** On a slow line an event can overtake the very message that it is about. It is told again when that is there. */
function* tellAgainOnceLoaded(event: SocketAction<About>) {
  const { chat_uuid: chatUuid, id: ownId, chat_item_id } = event.payload.result ?? {};
  const id = chat_item_id ?? ownId;
  if (!chatUuid || (yield* select(chatSelectors.chatItemForId, { chatUuid, id }))) return;
  const brings = ({ payload }: ReturnType<typeof chatActions.setItems>) =>
    payload?.chatUuid === chatUuid && Boolean(payload.items?.some((item) => item.id === id));
  const { hasCome } = yield* race({ hasCome: takeWhen(brings), late: delay(PATIENCE) });
  if (hasCome) yield* put(event);
}

export const earlyEventSagas: Watcher[] = [
  types.UPDATE_CHAT_ITEM,
  types.ARCHIVE_CHAT_ITEM,
  types.DELETE_CHAT_ITEM,
  types.ADD_CHAT_ITEM_REACTION,
  types.UPDATE_CHAT_ITEM_REACTION,
  types.DELETE_CHAT_ITEM_REACTION,
].map(({ RESPONSE }) => every(RESPONSE, tellAgainOnceLoaded));
