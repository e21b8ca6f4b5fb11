// Runs in a browser page: what one new message costs while much is kept, against turning the state into text.
import { combineReducers, configureStore, type Store, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import { persistConfig } from '../src/app/persistConfig';
import { openStorage } from '../src/base/storage';
import { userActions } from '../src/domain/agents/actions';
import { agent } from '../src/domain/agents/selectors';
import { usersReducer } from '../src/domain/agents/usersSlice';
import { ChatData } from '../src/models/chat';
import { ChatItem } from '../src/models/chatItem';
import { User } from '../src/models/user';
import { createPersistor } from '../src/runtime/persistence/persistor';
import type { AppState } from '../src/runtime/store/state';
import { median, milliseconds } from './timing';

/**
 * 128 × 200 makes the 25,600 messages that run.ts writes out in its label, so a change here must
 * be made there too.
 */
const CHATS = 128;
const MESSAGES = 200;
/**
 * Each round adds to a chat of its own, so this must not exceed CHATS: addMessage ignores a chat
 * it can't find, and the round would measure no new message.
 */
const ROUNDS = 9;

const message = (chat: number, id: number) =>
  ChatItem.fromApiData({
    id,
    chat_uuid: `chat-${chat}`,
    client_generated_id: `message-${chat}-${id}`,
    chat_item_type: 'N',
    created_at: '2024-05-06T10:20:30.123+00:00',
    created_by_isrl: 'CAEQABgAIAE=',
    created_by_name: 'Ada Example',
    message: `Message ${id}: potassium is <b>5.9</b>, repeat the sample and get an ECG before the next dose.`,
  });

type Chats = Record<string, ChatData>;

const createChats = (): Chats =>
  Object.fromEntries(
    Array.from({ length: CHATS }, (_, chat) => [
      `chat-${chat}`,
      ChatData.fromJS({
        chatUuid: `chat-${chat}`,
        items: Array.from({ length: MESSAGES }, (_item, id) => message(chat, id)),
      }),
    ]),
  );

/**
 * Copies the record and the one chat that grows. The other chats remain the same objects, so a
 * comparison by identity finds a single change.
 */
const addMessage = (chats: Chats, { type, payload }: UnknownAction): Chats => {
  const item = payload as ChatItem;
  // The type is tested first because Redux's own init actions carry no payload, and reading
  // chatUuid from undefined would throw.
  const chat = type === 'ADD' && chats[item.chatUuid ?? ''];
  return chat ? { ...chats, [item.chatUuid ?? '']: { ...chat, items: [...chat.items, item] } } : chats;
};

const users = Array.from({ length: MESSAGES }, (_, id) => User.fromApiData({ id, first_name: 'Ada' }));

/** What the rows of an open chat do after every action: each one looks for its own author. */
const readRows = (state: AppState) => {
  for (const { isrl } of users) agent(state, { isrl });
};

/** Both in milliseconds on the page's own thread. */
export const measurePersistence = async () => {
  await openStorage();
  const chats = createChats();
  const store = configureStore({
    reducer: combineReducers({
      CHATS: (state = chats, action: UnknownAction) => addMessage(state, action),
      USERS: usersReducer,
    }),
    // Replaces the toolkit's default middleware, whose development checks walk the state and would
    // be counted in each round.
    middleware: () => new Tuple(),
  });
  store.dispatch(userActions.updateUsers(users));
  const persistor = createPersistor(store as unknown as Store<AppState>, persistConfig);
  await persistor.renew(async () => undefined);
  // Awaited before the first round, so that this flush is not counted there.
  await persistor.flush();

  const rounds: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Only the synchronous part of the flush is timed. Its promise is awaited after the timed
    // function, which also keeps the rounds from overlapping.
    let written = Promise.resolve();
    rounds.push(
      milliseconds(() => {
        // Round 3 adds id 203 to chat-3, which held ids 0 to 199 until then.
        store.dispatch({ type: 'ADD', payload: message(round, MESSAGES + round) });
        readRows(store.getState() as AppState);
        written = persistor.flush();
      }),
    );
    await written;
  }
  persistor.pause();
  const wholeState = median(
    Array.from({ length: 3 }, () => milliseconds(() => JSON.stringify(store.getState()))),
  );
  return { newMessage: median(rounds), wholeState };
};
