/*
 * Runs the socket sagas in a Redux store against a service that listens on a local port, so that
 * tokens, rooms, pings and reconnects go the whole way between client and service. Each test
 * begins signed in with two chats joined, disturbs the service, the network, the token or the
 * page's visibility, and then waits for the state that has to return. The service's log tells how
 * many connections it holds, while `posted` and `shown` tell what a chat should contain and what
 * has reached it. The tests share these records and one server, so the clean-up of one has to be
 * done before the next begins.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { applyMiddleware, combineReducers, legacy_createStore, type UnknownAction } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { call, fork } from 'typed-redux-saga';
import { createRequestTypes } from '@/base/requestTypes';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import { myAuthReducer } from '@/runtime/auth/slice';
import { appMovedToForeground } from '@/runtime/general/actions';
import { connectionChange, createConnectivityMiddleware, networkReducer } from '@/runtime/store/connectivity';
import { StoreSingletons } from '@/runtime/store/handles';
import { latest, startWatcher, takeLatestWithKey } from '@/runtime/watchers';
import { chatRoom } from '../../../service/rooms';
import { attachSocket, type SocketControl } from '../../../service/socket';
import { CONNECT_SOCKET, connectSocket, disconnectSocket, verifyConnectionRequest } from './actions';
import { receiveSocketEvents, type SocketAction } from './receivers';
import { joinRoom, SOCKET_ROOMS_JOINED } from './rooms';
import { connectionStatus, isVerifying } from './selectors';
import { socketReducer } from './slice';
import { socketTiming } from './timing';
import { socketSagas } from './workflow';

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory needs this object to exist
 * by then. The address is filled in once the server has a port.
 */
const place = vi.hoisted(() => ({ root: '' }));
vi.mock('@/base/settings', async (original) => ({
  ...(await original<object>()),
  // A getter, not a value: the module is loaded while `root` is still empty, and every connection
  // attempt reads the address anew.
  get CVN_SOCKET_ROOT_URL() {
    return place.root;
  },
  get pingServerUrl() {
    return `${place.root}/ping`;
  },
}));

// A chat as small as can be: it shows what it is told, and loads all of it when it comes back.
const JOIN = createRequestTypes('TEST_CHAT:JOIN');
const LEAVE = createRequestTypes('TEST_CHAT:LEAVE');
const POSTED = 'TEST_CHAT:POSTED';
const LOAD = 'TEST_CHAT:LOAD';

const posted: Record<string, string[]> = {};
/**
 * Sets, because a message may arrive twice, once as an event and once more with a load.
 */
const shown: Record<string, Set<string>> = {};
/**
 * Not emptied between tests, unlike the two records above.
 */
const failed: string[] = [];

const chatWatchers = [
  takeLatestWithKey(
    JOIN.REQUEST,
    function* joinChat(action: UnknownAction & { payload: { chatUuid: string } }) {
      const { chatUuid } = action.payload;
      // Joining gives the room all it needs for later: how to leave, and the LOAD action that
      // fetches what was missed when the room is joined again. The last argument notes a join that
      // failed.
      yield* call(
        joinRoom,
        action,
        {
          joinActionType: JOIN,
          joinData: { chat_uuid: chatUuid },
          joinSocketAction: 'chat/join_chat_v2',
          id: chatUuid,
          idField: 'payload.extra.chat_uuid',
        },
        {
          leaveActionType: LEAVE,
          leaveData: { chat_uuid: chatUuid },
          leaveSocketAction: 'chat/leave_chat_v2',
          postReinitializeAction: { type: LOAD, payload: { chatUuid } },
        },
        undefined,
        () => failed.push(chatUuid),
      );
    },
    'chatUuid',
  ),
  latest(
    CONNECT_SOCKET.SUCCESS,
    receiveSocketEvents({ 'chat/joined_chat': JOIN.RESPONSE, 'chat/created_chat_item': POSTED }),
  ),
];

let failedAttempts = 0;

/**
 * Plays the part of the chat's own reducer. POSTED adds the one message that came over the socket,
 * LOAD copies everything posted so far. So a message sent while no connection stood can reach
 * `shown` only through LOAD, which proves that the room was joined again.
 */
const listen = (action: UnknownAction) => {
  if (action.type === CONNECT_SOCKET.FAILURE) failedAttempts += 1;
  if (action.type === POSTED) {
    const { extra, result } = (action as SocketAction<{ id: string }>).payload;
    shown[String(extra.chat_uuid)]?.add(String(result?.id));
  }
  if (action.type === LOAD) {
    const { chatUuid } = action.payload as { chatUuid: string };
    for (const id of posted[chatUuid] ?? []) shown[chatUuid]?.add(id);
  }
};

const startStore = () => {
  const sagas = createSagaMiddleware();
  const slices = combineReducers({ SOCKET: socketReducer, MY_AUTH: myAuthReducer, network: networkReducer });
  type State = ReturnType<typeof slices>;
  const store = legacy_createStore(
    (state: State | undefined, action: UnknownAction) => {
      listen(action);
      // A logout hands `undefined` to the slices, so each falls back to its initial state, the
      // network slice included.
      return slices(action.type === USER_LOGOUT.SUCCESS ? undefined : state, action);
    },
    applyMiddleware(createConnectivityMiddleware(), sagas),
  );
  StoreSingletons.store = store as unknown as typeof StoreSingletons.store;
  // The watchers are attached forks of this one task, so cancelling it ends them all.
  const task = sagas.run(function* () {
    for (const watcher of [...socketSagas, ...chatWatchers]) yield* fork(startWatcher, watcher);
  });
  return { store, task };
};

let server: Server;
let service: SocketControl;
let log: { event: string; data?: unknown; user_id: number | null }[] = [];
let isClosed = false;
let app: ReturnType<typeof startStore>;

const tokens: Record<string, number> = { 'token-ann': 1, 'token-ben': 2 };
const post = (chatUuid: string, id: string) => {
  posted[chatUuid]?.push(id);
  service.emitToRoom(chatRoom(chatUuid), 'chat/created_chat_item', { chat_uuid: chatUuid, result: { id } });
};

const count = (event: string, userId?: number) =>
  log.filter((entry) => entry.event === event && (userId === undefined || entry.user_id === userId)).length;
/**
 * Counts within the current log only. Were a connection of the last test to close after the log
 * was emptied, its disconnect would be subtracted from this test's connects: 1 - 1 gives 0
 * although one connection stands.
 */
const openConnections = (userId?: number) => count('connect', userId) - count('disconnect', userId);
/** On a busy machine a connection may be taken for a silent one and be replaced once more, so nothing counts exactly. */
const until = (test: () => unknown) => vi.waitFor(() => expect(test()).toBe(true), { interval: 10 });
/**
 * Equal size and every name present together mean exactly these rooms. Without arguments it asks
 * that no room is joined.
 */
const isJoined = (...chats: string[]) =>
  chats.length === SOCKET_ROOMS_JOINED.size && chats.every((chat) => SOCKET_ROOMS_JOINED.has(chat));

const openChat = (chatUuid: string) => {
  posted[chatUuid] ??= [];
  shown[chatUuid] ??= new Set();
  app.store.dispatch({ type: JOIN.REQUEST, payload: { chatUuid } });
};
const signIn = (token: string) => {
  app.store.dispatch(authActions.setToken(token));
  app.store.dispatch(verifyConnectionRequest());
};
/**
 * Changing the property alone tells nobody; the event makes listeners read it again.
 */
const setVisible = (state: 'visible' | 'hidden') => {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
  document.dispatchEvent(new Event('visibilitychange'));
};

/** What must hold after whatever happened: the rooms, all messages, and one connection. */
const expectWhole = async (...chats: string[]) => {
  // The rooms come first, since a message sent to a room reaches only those who are in it. Each
  // call then posts a message of its own, numbered by what is there already: an empty chat gets
  // `after-0`, and once `missed` has followed that, the next is `after-2`. Both old and new
  // messages have to show up.
  await until(() => isJoined(...chats));
  for (const chat of chats) {
    post(chat, `after-${posted[chat]?.length}`);
    await until(() => posted[chat]?.every((id) => shown[chat]?.has(id)));
  }
  await until(() => connectionStatus(app.store.getState()) === 'CONNECTED');
  await until(() => openConnections() === 1);
  await until(() => !isVerifying(app.store.getState()));
};

beforeAll(async () => {
  // Changes the shared object in place, so the code under test sees the short times. A ping's
  // limit has to stay below its interval: each ping clears the timeout of the one before, so with
  // a limit of 200 and an interval of 150 no silence would ever be noticed.
  Object.assign(socketTiming, {
    connectLimit: { first: 500, longest: 2000 },
    receiverSetup: 40,
    roomPatience: 300,
    lossPause: 50,
    retryPause: { first: 50, longest: 200 },
    ping: { WEBSOCKET: { interval: 150, limit: 100 }, POLLING: { interval: 150, limit: 100 } },
  });
  server = createServer((request, response) => {
    if (request.url === '/ping') response.writeHead(200, { 'Access-Control-Allow-Origin': '*' }).end();
  });
  service = attachSocket(server, {
    // `isClosed` is read at each call, so a test can turn everybody away for a while and then let
    // them in again.
    userIdForToken: (token) => (isClosed ? null : (tokens[String(token)] ?? null)),
    canJoin: (_userId, _kind, id) => !id.startsWith('secret'),
    // Looks up the variable at each entry, because every test puts a new array into it.
    log: (entry) => log.push(entry),
  });
  // Port 0 lets the system choose a free one, which is known only after listening has begun.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  place.root = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});

afterAll(() => service.close());

beforeEach(async () => {
  setVisible('visible');
  log = [];
  app = startStore();
  signIn('token-ann');
  openChat('one');
  openChat('two');
  await expectWhole('one', 'two');
});

afterEach(async () => {
  app.store.dispatch({ type: USER_LOGOUT.SUCCESS });
  // The sagas must still run here, as they are what closes the connection after the logout. Only
  // then may the task be cancelled.
  await until(() => openConnections() === 0);
  app.task.cancel();
  for (const chat of Object.keys(posted)) {
    delete posted[chat];
    delete shown[chat];
  }
});

test('a dropped connection comes back with its rooms and what was posted meanwhile', async () => {
  service.drop();
  // Without this wait the old connection could still satisfy what follows. The gap can be seen
  // because the checker lets `lossPause`, 50 ms, go by before it asks for a new connection, while
  // `until` looks every 10 ms.
  await until(() => openConnections() === 0);
  post('one', 'missed');
  await expectWhole('one', 'two');
});

test('a connection on which the service has fallen silent is replaced', async () => {
  // No disconnect is reported here, so only the missing pong can tell. The next ping goes out
  // within 150 ms and is given 100, which makes about 250 ms until the connection is replaced.
  service.silence();
  post('two', 'unheard');
  await until(() => count('connect') > 1);
  await expectWhole('one', 'two');
});

test('a new token makes a new connection', async () => {
  app.store.dispatch(authActions.setToken('token-ben'));
  post('one', 'between');
  await until(() => openConnections(2) === 1);
  await expectWhole('one', 'two');
  expect(openConnections(1)).toBe(0);
});

test('a logout while offline leaves nothing to the next user', async () => {
  app.store.dispatch(connectionChange(false));
  app.store.dispatch(disconnectSocket());
  app.store.dispatch({ type: USER_LOGOUT.SUCCESS });
  await until(() => openConnections() === 0);
  expect(SOCKET_ROOMS_JOINED.size).toBe(0);

  app.store.dispatch(connectionChange(true));
  signIn('token-ben');
  openChat('three');
  await expectWhole('three');
  // Whatever the second user joins must be their own chat; a join of `one` or `two` here would
  // come from the rooms of the user before.
  const joined = log.filter(({ event, user_id }) => event === 'chat/join_chat_v2' && user_id === 2);
  for (const { data } of joined) expect(data).toEqual({ chat_uuid: 'three' });
});

test('leaving one of two rooms keeps the other, also through a reconnect', async () => {
  app.store.dispatch({ type: LEAVE.REQUEST, payload: { chatUuid: 'one' } });
  await until(() => count('chat/leave_chat_v2') > 0);
  await expectWhole('two');
  // The second round shows that the room which was left isn't joined again along with the other.
  service.drop();
  await until(() => openConnections() === 0);
  await expectWhole('two');
});

test('a hidden page disconnects; shown again it has its rooms and what was posted', async () => {
  setVisible('hidden');
  app.store.dispatch(disconnectSocket({ reconnectOnForeground: true }));
  await until(() => openConnections() === 0);
  post('one', 'while hidden');
  // Asked for while hidden and without a connection, this chat has to be joined along with the old
  // ones later.
  openChat('four');

  setVisible('visible');
  app.store.dispatch(appMovedToForeground());
  app.store.dispatch(verifyConnectionRequest());
  await expectWhole('one', 'two', 'four');
});

test.each([
  ['is whole', ['one', 'two']],
  ['is connected, also without a room,', []],
])(
  'a page that was hidden and shown again while offline %s when the network returns',
  async (_how, chats) => {
    // The case without chats leaves both rooms first, so no room is left to ask for the connection
    // that must return all the same.
    for (const chatUuid of chats.length ? [] : ['one', 'two']) {
      app.store.dispatch({ type: LEAVE.REQUEST, payload: { chatUuid } });
    }
    app.store.dispatch(connectionChange(false));
    setVisible('hidden');
    app.store.dispatch(disconnectSocket({ reconnectOnForeground: true }));
    setVisible('visible');
    app.store.dispatch(appMovedToForeground());
    app.store.dispatch(verifyConnectionRequest());
    app.store.dispatch(connectionChange(true));
    // The first connection came from the set-up, so a second one proves that it was replaced;
    // otherwise the old state might pass for the new.
    await until(() => count('connect') > 1);
    await expectWhole(...chats);
  },
);

test('the network comes and goes', async () => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  app.store.dispatch(connectionChange(false));
  service.drop();
  // The late pong asks for a new connection, and that request is held.
  await until(() => app.store.getState().network.actionQueue.length > 0);
  app.store.dispatch(verifyConnectionRequest());
  post('one', 'while offline');

  // The browser has to be online again before the held requests are let go, or they would find it
  // offline.
  online.mockRestore();
  app.store.dispatch(connectionChange(true));
  await expectWhole('one', 'two');
});

test('a room without a right is refused, and the others stay', async () => {
  openChat('secret');
  await until(() => failed.includes('secret'));
  await expectWhole('one', 'two');
});

test('an unknown token gets no connection until a known one takes its place', async () => {
  app.store.dispatch(authActions.setToken('token-eve'));
  await until(() => connectionStatus(app.store.getState()) === 'DISCONNECTED' && openConnections() === 0);
  // Goes straight to the storage, where each attempt reads its token, and so the connection has to
  // be asked for by hand.
  await storage.setStringAsync(STORAGE_KEYS.AUTH_TOKEN, 'token-ann');
  app.store.dispatch(connectSocket());
  await expectWhole('one', 'two');
});

test('a room that nobody could be asked for is joined with the next connection', async () => {
  app.store.dispatch(disconnectSocket());
  await until(() => openConnections() === 0);
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  openChat('three');
  await until(() => failed.includes('three'));
  post('three', 'missed');
  online.mockRestore();
  app.store.dispatch(connectionChange(true));
  // Only `three` is expected: a plain `disconnectSocket()` gives up the earlier rooms, unlike one
  // with `reconnectOnForeground`.
  await expectWhole('three');
});

const leaveChats = () => {
  for (const chatUuid of ['one', 'two']) app.store.dispatch({ type: LEAVE.REQUEST, payload: { chatUuid } });
};

test('failed attempts hold no request back, and are repeated although no room asks', async () => {
  leaveChats();
  await expectWhole();
  // Set before the drop, so that no attempt slips through in between.
  isClosed = true;
  failedAttempts = 0;
  service.drop();
  await until(() => failedAttempts >= 3);
  await until(() => !app.store.getState().network.isQueuePaused);
  isClosed = false;
  await expectWhole();
});

test('an attempt that hangs before it reaches the service is given up, and the next one connects', async () => {
  // The token is the first thing an attempt waits for, and this one promise never settles. The
  // time limit of `inTime` has to end the attempt; the next read gets the real token.
  vi.spyOn(storage, 'getStringAsync').mockReturnValueOnce(new Promise(() => {}));
  service.drop();
  await until(() => openConnections() === 0);
  await expectWhole('one', 'two');
});

test('on a slow line each attempt is given longer, until one connects', async () => {
  // The listeners are taken off and wrapped, since one merely added would leave the prompt answers
  // in place. When an attempt runs out of time, the next gets twice as long: 500, 1000, then 2000
  // ms, where it stays.
  const answers = server.listeners('request');
  server.removeAllListeners('request');
  server.on('request', (...asked) => {
    setTimeout(() => {
      for (const answer of answers) answer(...asked);
    }, 300);
  });
  service.drop();
  await until(() => count('connect') > 1);
  // The delay has to go before the final check. A pong over polling would take more than 300 ms,
  // past the limit of 100, and the checker would replace the connection again and again.
  server.removeAllListeners('request');
  for (const answer of answers) server.on('request', answer as () => void);
  await expectWhole('one', 'two');
});

test('a page hidden while it connects lets go of that connection, and is whole when shown again', async () => {
  app.store.dispatch(disconnectSocket());
  await until(() => openConnections() === 0);
  app.store.dispatch(connectSocket());
  setVisible('hidden');
  app.store.dispatch(disconnectSocket({ reconnectOnForeground: true }));
  // The attempt may still get through to the service, so it is awaited first; zero connections
  // alone would already hold before it arrives.
  await until(() => count('connect') > 1 && openConnections() === 0);

  const joins = count('agent/join_room');
  setVisible('visible');
  app.store.dispatch(appMovedToForeground());
  app.store.dispatch(verifyConnectionRequest());
  await until(() => openConnections() === 1 && count('agent/join_room') > joins);
});
