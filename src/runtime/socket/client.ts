import type { Socket } from 'socket.io-client';
import { call, delay, put, race, type SagaGenerator, select } from 'typed-redux-saga';
import { fetchRouteCookie } from '@/base/device/routeCookie';
import { fetchUserAgent } from '@/base/headers';
import { CVN_SOCKET_ROOT_URL } from '@/base/settings';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { connectSocketFailure, connectSocketSuccess } from './actions';
import { ConnectionState } from './connectionState';
import { connectionStatus, socket } from './selectors';
import { socketTiming } from './timing';

export const EVENT_NAMES = {
  CONNECT: 'connect',
  CONNECT_ERROR: 'connect_error',
  CONNECT_TIMEOUT: 'connect_timeout',
  DISCONNECT: 'disconnect',
  ERROR: 'error',
  RECONNET: 'reconnect',
  RECONNECTING: 'reconnecting',
  RECONNET_ATTEMPT: 'reconnect_attempt',
  RECONNECT_ERROR: 'reconnect_error',
  RECONNECT_FAILED: 'reconnect_failed',
  PONG: 'status/pong',
  PING: 'status/ping',
} as const;
export const REQUEST_TYPES = { JOIN_ROOM: 'agent/join_room', LEAVE_ROOM: 'agent/leave_room' } as const;
export const RESPONSE_TYPES = { JOINED_ROOM: 'agent/joined_room', LEFT_ROOM: 'agent/left_room' } as const;

/** The client of the latest attempt. */
let client: Socket | null = null;
let isAttempting = false;
/** A slow line needs longer, also the next time. */
let limit = 0;

const transportsFor = (address: string) =>
  address.includes('staging') ? ['websocket'] : ['polling', 'websocket'];

export const initClientSocket = async (): Promise<Socket> => {
  const authToken = await storage.getStringAsync(STORAGE_KEYS.AUTH_TOKEN);
  const userAgent = await fetchUserAgent();
  const routeCookie = await fetchRouteCookie(CVN_SOCKET_ROOT_URL);
  if (!authToken) throw new Error('Attempted to initialize a socket connection with no AuthToken');
  if (!userAgent) throw new Error('Attempted to initialize a socket connection with no User-Agent');
  // Nobody needs it before signing in.
  const { io } = await import('socket.io-client');
  return io(CVN_SOCKET_ROOT_URL, {
    autoConnect: false,
    forceBase64: true,
    // A shared connection would go on with the token of whoever was signed in before.
    forceNew: true,
    query: { 'Auth-Token': authToken, 'User-Agent': userAgent },
    reconnection: true,
    reconnectionAttempts: 3,
    timeout: 15000,
    transports: transportsFor(CVN_SOCKET_ROOT_URL),
    upgrade: true,
    withCredentials: true,
    ...(routeCookie && { extraHeaders: { Cookie: routeCookie } }),
  });
};

/** Opens the client and tells whether its first news was a connection. */
const open = (attempt: Socket) =>
  new Promise<boolean>((resolve) => {
    attempt.on(EVENT_NAMES.CONNECT, () => resolve(true));
    attempt.on(EVENT_NAMES.CONNECT_ERROR, () => resolve(false));
    attempt.on(EVENT_NAMES.CONNECT_TIMEOUT, () => resolve(false));
    attempt.on(EVENT_NAMES.DISCONNECT, () => {
      resolve(false);
      // Its own reconnection would bring back a connection that no listener and no room knows of.
      attempt.disconnect();
    });
    attempt.open();
  });

/** Whatever hangs, the attempt ends: until then nobody else may try, and held requests wait. */
function* inTime<Result>(step: () => Promise<Result>): SagaGenerator<Result> {
  const { first, longest } = socketTiming.connectLimit;
  limit = Math.max(limit, first);
  const { done, late } = yield* race({ done: call(step), late: delay(limit) });
  if (late) {
    limit = Math.min(limit * 2, longest);
    throw new Error('Socket connection attempt timed out. Authentication likely failed.');
  }
  return done as Result;
}

/** A client that is given up must not connect later, beside its successor. */
const discard = (attempt: Socket) => {
  attempt.removeAllListeners();
  attempt.disconnect();
};

/** The store's client while the connection stands, else nothing. */
export function* isSocketConnected() {
  const status = yield* select(connectionStatus);
  return client?.connected && status === ConnectionState.CONNECTED ? yield* select(socket) : null;
}

/** Makes one attempt and puts its outcome into the store. Throws when the client can't even be tried. */
export function* connect() {
  if (isAttempting || (yield* call(isSocketConnected))) return true;
  isAttempting = true;
  let attempt: Socket | null = null;
  let isOpen = false;
  try {
    const made = yield* inTime(initClientSocket);
    attempt = made;
    client = made;
    isOpen = yield* inTime(() => open(made));
  } finally {
    isAttempting = false;
    if (attempt && !isOpen) discard(attempt);
  }
  yield* put(isOpen ? connectSocketSuccess(attempt) : connectSocketFailure());
  return true;
}

export const close = () => {
  isAttempting = false;
  client?.disconnect();
};
