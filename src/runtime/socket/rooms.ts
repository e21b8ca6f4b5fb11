import type { UnknownAction } from '@reduxjs/toolkit';
import type { Socket } from 'socket.io-client';
import { call, cancel, delay, fork, put, race, select, spawn, take } from 'typed-redux-saga';
import type { RequestTypes } from '@/base/requestTypes';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { fail, succeed } from '@/runtime/callbacks';
import { APP_MOVED_TO_FOREGROUND } from '@/runtime/general/actions';
import { requestFailure } from '@/runtime/requests/callWithRetry';
import { takeWithId, valueAt } from '@/runtime/watchers';
import {
  CONNECT_SOCKET,
  connectSocket,
  DISCONNECT_SOCKET,
  type DisconnectOptions,
  verifyConnectionRequest,
} from './actions';
import { isInBackground } from './appState';
import { ConnectionState } from './connectionState';
import { emitSingle, emitWithRetry } from './emit';
import type { SocketAction } from './receivers';
import { connectionStatus, socket } from './selectors';
import { takeWhen } from './takeWhen';
import { socketTiming } from './timing';

interface JoinRecord {
  joinActionType: RequestTypes;
  /** Sent with the join; its values are the room's identifiers. */
  joinData: Record<string, string>;
  joinSocketAction: string;
  /** What the answer must carry, and its dotted path there. */
  id: string;
  idField: string;
}

interface LeaveRecord {
  /** Its request is how a screen leaves the room. */
  leaveActionType: RequestTypes;
  leaveData: Record<string, string>;
  leaveSocketAction: string;
  /** Fetches what was missed while the room was left. */
  postReinitializeAction?: UnknownAction | null;
}

export const JOIN_ROOM_TIMEOUT = 16000;
const LOOK_AGAIN = 30;
/** The services answer no leave. */
const UNANSWERED = { ignoreFailure: true, timeoutLength: 0 };

/** The identifiers of all rooms that the service has put this client into. */
export const SOCKET_ROOMS_JOINED = new Set<string>();

/** Whether a request is about this room: some field of its payload holds the identifier, as text or as ISRL. */
const isAbout = (id: string, request: UnknownAction | null | undefined) =>
  Object.values(request?.payload ?? {}).some(
    (value) => typeof value !== 'function' && isrlUtils.toString(value as AnyIsrl) === id,
  );

type EndAction = UnknownAction & { payload?: DisconnectOptions };

const isDisconnect = ({ type }: UnknownAction) =>
  type === DISCONNECT_SOCKET.REQUEST || type === DISCONNECT_SOCKET.SUCCESS;
const comesBack = ({ payload }: EndAction) =>
  Boolean(payload?.autoReconnect || payload?.reconnectOnForeground);

/** Waits until there is another connection than the one that was lost. */
function* connectedAgain(lost: Socket | null, { reconnectOnForeground }: DisconnectOptions) {
  if (reconnectOnForeground) {
    // A disconnect that was held while the device was offline may come when the app is long back.
    if (isInBackground()) yield* take(APP_MOVED_TO_FOREGROUND);
    yield* put(verifyConnectionRequest());
  }
  for (;;) {
    const current = yield* select(socket);
    if (current && current !== lost) break;
    const { late } = yield* race({
      connected: take(CONNECT_SOCKET.SUCCESS),
      late: delay(socketTiming.roomPatience),
    });
    // A failed attempt isn't repeated by itself, but here somebody waits for messages.
    const isDown = (yield* select(connectionStatus)) === ConnectionState.DISCONNECTED;
    if (late && isDown && !isInBackground()) yield* put(connectSocket());
  }
  yield* delay(socketTiming.receiverSetup);
}

function* nextConnection() {
  yield* take(CONNECT_SOCKET.SUCCESS);
  yield* delay(socketTiming.receiverSetup);
}

/** The connection may stand, and only what answers joins be out of order: no other connection would come. */
function* nextChance() {
  yield* race([call(nextConnection), delay(socketTiming.roomPatience)]);
}

/** What an action has to do with this very room; others of its family may be joined or left at the same time. */
const testsFor = ({ joinActionType, id }: JoinRecord, { leaveActionType }: LeaveRecord) => ({
  isLeave: (action: UnknownAction) => action.type === leaveActionType.REQUEST && isAbout(id, action),
  isJoined: ({ type, payload }: UnknownAction) =>
    type === joinActionType.SUCCESS && (payload as { id?: string })?.id === id,
  isFailure: ({ type, payload }: UnknownAction) =>
    type === joinActionType.FAILURE && isAbout(id, (payload as { action?: UnknownAction })?.action),
});
type Tests = ReturnType<typeof testsFor>;

/** The repeated join replaces the run that asked for it, so this needs a task of its own. */
function* catchUpOnceJoined({ isLeave, isJoined, isFailure }: Tests, post: UnknownAction) {
  const { joined } = yield* race({
    joined: takeWhen((one) => isJoined(one) || isFailure(one)),
    ended: takeWhen((one) => isLeave(one) || isDisconnect(one) || one.type === USER_LOGOUT.SUCCESS),
  });
  if (joined) yield* put(post);
}

type Outcome = 'joined' | 'refused' | 'failed' | EndAction;

/** Gives the action that ended the wait when neither answer nor failure came first. */
function* enterRoom(action: UnknownAction, join: JoinRecord, { isLeave, isFailure }: Tests) {
  const { joinActionType, joinSocketAction, joinData, id, idField } = join;
  const isOwnAnswer = (candidate: UnknownAction) => valueAt(candidate, idField) === id;
  const emitting = yield* fork(
    emitWithRetry,
    action,
    joinActionType,
    { isOwnAnswer },
    joinSocketAction,
    joinData,
  );
  const { answer, failed, ended } = yield* race({
    answer: call(takeWithId, joinActionType.RESPONSE, id, idField),
    failed: takeWhen(isFailure),
    ended: takeWhen((one: EndAction) => isLeave(one) || (isDisconnect(one) && comesBack(one))),
  });
  if (ended) {
    yield* cancel(emitting);
    return ended as Outcome;
  }
  const { errors } = (answer ?? {}) as Partial<SocketAction>;
  if (errors?.length) yield* put(requestFailure(action, joinActionType, errors));
  return (failed ? 'failed' : errors?.length ? 'refused' : 'joined') as Outcome;
}

function* holdRoom(
  action: UnknownAction,
  join: JoinRecord,
  leave: LeaveRecord,
  successCallback?: () => void,
  failureCallback?: () => void,
): Generator {
  const tests = testsFor(join, leave);
  const { isLeave } = tests;
  if (isInBackground()) {
    const { left } = yield* race({ back: take(APP_MOVED_TO_FOREGROUND), left: takeWhen(isLeave) });
    if (left) return;
  }

  const { leaveActionType, leaveSocketAction, leaveData, postReinitializeAction } = leave;
  function* joinAgainAfter(wait: () => Generator) {
    const { left } = yield* race({ back: call(wait), left: takeWhen(isLeave) });
    if (left) return;
    if (postReinitializeAction) yield* spawn(catchUpOnceJoined, tests, postReinitializeAction);
    yield* put(action);
  }

  const outcome = yield* enterRoom(action, join, tests);
  if (outcome === 'refused' || outcome === 'failed') {
    fail({ failureCallback }, undefined);
    return yield* joinAgainAfter(outcome === 'refused' ? nextConnection : nextChance);
  }
  let end: EndAction;
  if (outcome === 'joined') {
    for (const room of Object.values(join.joinData)) SOCKET_ROOMS_JOINED.add(room);
    yield* put({ type: join.joinActionType.SUCCESS, payload: { action, id: join.id } });
    succeed({ successCallback }, undefined);
    end = yield* takeWhen((one: EndAction) => isLeave(one) || isDisconnect(one));
  } else {
    end = outcome;
  }

  const lost = yield* select(socket);
  yield* fork(emitSingle, action, leaveActionType, UNANSWERED, leaveSocketAction, leaveData);
  for (const room of Object.values(leaveData)) SOCKET_ROOMS_JOINED.delete(room);
  if (isDisconnect(end) && comesBack(end)) {
    yield* joinAgainAfter(() => connectedAgain(lost, end.payload ?? {}));
  }
}

/**
 * Joins the room of one object and holds it until the screen leaves it, through every reconnect. A join that was refused
 * is tried again with the next connection, one that got no answer after a while, too. Run it as the latest worker for
 * the object: to join again it puts `action` again, which starts it anew.
 */
export function* joinRoom(
  action: UnknownAction,
  joinRecord: JoinRecord,
  leaveRecord: LeaveRecord,
  successCallback?: () => void,
  failureCallback?: () => void,
) {
  yield* race({
    held: call(holdRoom, action, joinRecord, leaveRecord, successCallback, failureCallback),
    // The rooms of one user are no business of the next.
    loggedOut: take(USER_LOGOUT.SUCCESS),
  });
}

/** True once the room is held, false when that takes too long. */
export function* waitForRoomJoined({
  roomId,
  timeout = JOIN_ROOM_TIMEOUT,
}: {
  roomId: string;
  timeout?: number;
}) {
  for (let left = timeout; !SOCKET_ROOMS_JOINED.has(roomId); left -= LOOK_AGAIN) {
    if (left <= 0) return false;
    yield* delay(LOOK_AGAIN);
  }
  return true;
}
