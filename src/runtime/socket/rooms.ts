import type { UnknownAction } from '@reduxjs/toolkit';
import type { Socket } from 'socket.io-client';
import { call, cancel, delay, fork, put, race, select, spawn, take } from 'typed-redux-saga';
import type { RequestTypes } from '@/base/requestTypes';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { USER_LOGOUT } from '@/runtime/auth/actions';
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
import { emitSingle, emitWithRetry } from './emit';
import type { SocketAction } from './receivers';
import { connectionStatus, socket } from './selectors';
import { ConnectionState } from './slice';
import { takeWhen } from './takeWhen';
import { socketTiming } from './timing';

export interface JoinRecord {
  joinActionType: RequestTypes;
  /** Sent with the join; its values are the room's identifiers. */
  joinData: Record<string, string>;
  joinSocketAction: string;
  /** What the answer must carry, and its dotted path there. */
  id: string;
  idField: string;
}

export interface LeaveRecord {
  /** Its request is how a screen leaves the room. */
  leaveActionType: RequestTypes;
  leaveData: Record<string, string>;
  leaveSocketAction: string;
  /** Fetches what was missed while the room was left. */
  postReinitializeAction?: UnknownAction | null;
}

export const JOIN_ROOM_TIMEOUT = 16000;
const LOOK_AGAIN = 30;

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
  return true;
}

/** The repeated join replaces the run that asked for it, so the follow-up needs a task of its own. */
function* catchUpOnceJoined(
  isOutcome: (action: UnknownAction) => boolean,
  isEnd: typeof isOutcome,
  post: UnknownAction,
) {
  const { joined } = yield* race({ joined: takeWhen(isOutcome), ended: takeWhen(isEnd) });
  if (joined) yield* put(post);
}

function* holdRoom(
  action: UnknownAction,
  { joinActionType, joinData, joinSocketAction, id, idField }: JoinRecord,
  { leaveActionType, leaveData, leaveSocketAction, postReinitializeAction }: LeaveRecord,
  successCallback?: () => void,
  failureCallback?: () => void,
): Generator {
  const isLeave = (candidate: UnknownAction) =>
    candidate.type === leaveActionType.REQUEST && isAbout(id, candidate);
  const isFailure = ({ type, payload }: UnknownAction) =>
    type === joinActionType.FAILURE && isAbout(id, (payload as { action?: UnknownAction })?.action);
  const isJoined = ({ type, payload }: UnknownAction) =>
    type === joinActionType.SUCCESS && (payload as { id?: string })?.id === id;

  if (isInBackground()) {
    const { left } = yield* race({ back: take(APP_MOVED_TO_FOREGROUND), left: takeWhen(isLeave) });
    if (left) return;
  }

  const isOwnAnswer = (candidate: UnknownAction) => valueAt(candidate, idField) === id;
  const joining = yield* fork(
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
  if (failed) return failureCallback?.();
  let end = ended;
  if (end) {
    yield* cancel(joining);
  } else {
    const { errors } = answer as SocketAction;
    if (errors?.length) {
      yield* put(requestFailure(action, joinActionType, errors));
      return failureCallback?.();
    }
    for (const room of Object.values(joinData)) SOCKET_ROOMS_JOINED.add(room);
    yield* put({ type: joinActionType.SUCCESS, payload: { action, id } });
    successCallback?.();
    end = yield* takeWhen((one: EndAction) => isLeave(one) || isDisconnect(one));
  }

  const lost = yield* select(socket);
  yield* fork(emitSingle, action, leaveActionType, { ignoreFailure: true }, leaveSocketAction, leaveData);
  for (const room of Object.values(leaveData)) SOCKET_ROOMS_JOINED.delete(room);
  if (!isDisconnect(end) || !comesBack(end)) return;

  const { back } = yield* race({
    back: call(connectedAgain, lost, end.payload ?? {}),
    left: takeWhen(isLeave),
  });
  if (!back) return;
  if (postReinitializeAction) {
    yield* spawn(
      catchUpOnceJoined,
      (one: UnknownAction) => isJoined(one) || isFailure(one),
      (one: UnknownAction) => isLeave(one) || isDisconnect(one) || one.type === USER_LOGOUT.SUCCESS,
      postReinitializeAction,
    );
  }
  yield* put(action);
}

/**
 * Joins the room of one object and holds it until the screen leaves it, through every reconnect. Run it as the
 * latest worker for the object: after a reconnect it puts `action` again, which starts it anew.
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
