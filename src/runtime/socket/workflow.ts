import type { UnknownAction } from '@reduxjs/toolkit';
import { call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { pingServerUrl } from '@/base/settings';
import { authActionTypes, USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn, token } from '@/runtime/auth/selectors';
import { checkInternetConnectionHelper } from '@/runtime/requests/connectivityCheck';
import {
  CONNECTION_CHANGE,
  changeQueueSemaphore,
  connectionChange,
  fetchOfflineMode,
  isReachable,
} from '@/runtime/store/connectivity';
import type { AppState } from '@/runtime/store/state';
import { every, latest, leading, type Watcher } from '@/runtime/watchers';
import {
  CONNECT_SOCKET,
  connectSocket,
  type connectSocketSuccess,
  DISCONNECT_SOCKET,
  disconnectSocket,
  disconnectSocketSuccess,
  JOIN_AGENT_ROOM,
  joinAgentRoom,
  LEAVE_AGENT_ROOM,
  leaveAgentRoom,
  VERIFY_CONNECTION,
  verifyConnectionFailure,
  verifyConnectionSuccess,
} from './actions';
import { isInBackground } from './appState';
import { getSocketCheckerInstance } from './checker';
import { close, connect, REQUEST_TYPES, RESPONSE_TYPES } from './client';
import { ConnectionState } from './connectionState';
import { emitSingle, emitWithRetry } from './emit';
import { receiveSocketEvents } from './receivers';
import { SOCKET_ROOMS_JOINED } from './rooms';
import { connectionStatus, socket } from './selectors';
import { socketTiming } from './timing';

type DisconnectAction = ReturnType<typeof disconnectSocket>;

function* attempt() {
  try {
    yield* call(connect);
  } catch (error) {
    yield* put({ type: CONNECT_SOCKET.FAILURE, errors: [error] });
  }
}

/** Also gives a request to disconnect for the background that came meanwhile, and that still holds. */
function* awaitAttempt() {
  let forBackground: DisconnectAction | undefined;
  for (;;) {
    const outcome = yield* take([CONNECT_SOCKET.SUCCESS, CONNECT_SOCKET.FAILURE, DISCONNECT_SOCKET.REQUEST]);
    if (outcome.type !== DISCONNECT_SOCKET.REQUEST) {
      return { outcome, missed: isInBackground() ? forBackground : undefined };
    }
    const request = outcome as DisconnectAction;
    if (request.payload.reconnectOnForeground) forBackground = request;
  }
}

function* askAgain(request: DisconnectAction) {
  yield* put(request);
}

/** One life of the connection. Gives true when the next is to begin at once. */
function* _connectSocket(action: UnknownAction) {
  // Held requests may need the connection that is only being made.
  yield* put(changeQueueSemaphore('RED'));
  yield* fork(attempt);
  const { outcome, missed } = yield* call(awaitAttempt);
  if (outcome.type === CONNECT_SOCKET.FAILURE) {
    yield* call(checkInternetConnectionHelper, action);
    yield* put(changeQueueSemaphore('GREEN'));
    return false;
  }

  getSocketCheckerInstance().start((outcome as ReturnType<typeof connectSocketSuccess>).payload.socket);
  yield* put(changeQueueSemaphore('GREEN'));
  // As a task of its own, so that the next line hears it like everybody else.
  if (missed) yield* fork(askAgain, missed);
  else yield* put(joinAgentRoom());

  const end = yield* take<DisconnectAction>([DISCONNECT_SOCKET.REQUEST, DISCONNECT_SOCKET.SUCCESS]);
  yield* put(leaveAgentRoom());
  yield* call(endConnection);
  // A disconnect for the background that was held while offline may come when the app is long back.
  const isLate = end.payload.reconnectOnForeground && !isInBackground();
  if (!end.payload.autoReconnect && !isLate) return false;

  if (yield* isReachable(pingServerUrl)) return true;
  yield* put(connectionChange(false));
  yield* put(fetchOfflineMode(action));
  return false;
}

function* endConnection() {
  getSocketCheckerInstance().stop();
  yield* put(disconnectSocketSuccess({ autoReconnect: false }));
  close();
}

function* liveAgainAndAgain(action: UnknownAction) {
  for (;;) {
    const again = yield* call(_connectSocket, action);
    // Somebody who asked while the last life was ending was not heard, and waits for an outcome.
    const isAwaited = (yield* select(connectionStatus)) === ConnectionState.CONNECTING;
    if (!again && !isAwaited) return;
  }
}

/**
 * Runs the connection until nobody wants it any more. A logout always ends it: its own request to disconnect may
 * be held in the offline queue, which the logout empties.
 */
export function* _ensureOnlyOneSocket(action: UnknownAction) {
  const { loggedOut } = yield* race({
    lived: call(liveAgainAndAgain, action),
    loggedOut: take(USER_LOGOUT.SUCCESS),
  });
  if (!loggedOut) return;
  yield* call(endConnection);
  SOCKET_ROOMS_JOINED.clear();
}

/** Every verification gets a result, also one that is asked for while an attempt is under way. */
export function* verifySocket() {
  if ((yield* select(connectionStatus)) === ConnectionState.CONNECTED) {
    getSocketCheckerInstance().verifyConnection();
    const answer = yield* take([VERIFY_CONNECTION.SUCCESS, VERIFY_CONNECTION.FAILURE]);
    if (answer.type === VERIFY_CONNECTION.SUCCESS) return;
  }
  if ((yield* select(connectionStatus)) !== ConnectionState.CONNECTING) yield* put(connectSocket());
  const outcome = yield* take([
    CONNECT_SOCKET.SUCCESS,
    CONNECT_SOCKET.FAILURE,
    DISCONNECT_SOCKET.REQUEST,
    DISCONNECT_SOCKET.SUCCESS,
  ]);
  yield* put(outcome.type === CONNECT_SOCKET.SUCCESS ? verifyConnectionSuccess() : verifyConnectionFailure());
}

function* joinRoomOfAgent(action: UnknownAction) {
  const isJoined = yield* call(emitWithRetry, action, JOIN_AGENT_ROOM, REQUEST_TYPES.JOIN_ROOM, {});
  if (isJoined) yield* put({ type: JOIN_AGENT_ROOM.SUCCESS });
}

function* leaveRoomOfAgent(action: UnknownAction) {
  yield* call(emitSingle, action, LEAVE_AGENT_ROOM, { ignoreFailure: true }, REQUEST_TYPES.LEAVE_ROOM, {});
}

const isOnline = ({ network }: AppState) => network?.isConnected;

/** Ends while hidden or offline: the return to the foreground, or of the network, connects by itself. */
function* tryWithGrowingPauses() {
  const { first, longest } = socketTiming.retryPause;
  for (let pause = first; ; pause = Math.min(pause * 2, longest)) {
    yield* delay(pause);
    if (isInBackground() || !(yield* select(loggedIn)) || !(yield* select(isOnline))) return;
    if ((yield* select(connectionStatus)) === ConnectionState.DISCONNECTED) yield* put(connectSocket());
  }
}

function* retryConnection() {
  yield* race([call(tryWithGrowingPauses), take([CONNECT_SOCKET.SUCCESS, USER_LOGOUT.SUCCESS])]);
}

/** The return of the network connects by itself, when there was a connection before. */
function* _onConnectionChange({ payload: isConnected }: ReturnType<typeof connectionChange>) {
  if (!isConnected || isInBackground() || !(yield* select(loggedIn))) return;
  if ((yield* select(connectionStatus)) === ConnectionState.DISCONNECTED) yield* put(connectSocket());
}

/** The service knows a connection by the token that it was made with. */
function* renewForToken() {
  const client = yield* select(socket);
  const current = yield* select(token);
  const query = client?.io.opts.query;
  if (client && query?.['Auth-Token'] !== current) {
    yield* put(disconnectSocket({ autoReconnect: Boolean(current) }));
  }
}

export const socketSagas: Watcher[] = [
  leading(CONNECT_SOCKET.REQUEST, _ensureOnlyOneSocket),
  latest(
    CONNECT_SOCKET.SUCCESS,
    receiveSocketEvents({
      [RESPONSE_TYPES.JOINED_ROOM]: JOIN_AGENT_ROOM.RESPONSE,
      [RESPONSE_TYPES.LEFT_ROOM]: LEAVE_AGENT_ROOM.RESPONSE,
    }),
  ),
  every(JOIN_AGENT_ROOM.REQUEST, joinRoomOfAgent),
  every(VERIFY_CONNECTION.REQUEST, verifySocket),
  every(LEAVE_AGENT_ROOM.REQUEST, leaveRoomOfAgent),
  leading(CONNECT_SOCKET.FAILURE, retryConnection),
  every(CONNECTION_CHANGE, _onConnectionChange),
  every(authActionTypes.SET_TOKEN, renewForToken),
];
