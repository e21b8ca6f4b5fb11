import type { UnknownAction } from '@reduxjs/toolkit';
import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { createUuid } from '@/base/device/uuid';
import type { RequestTypes } from '@/base/requestTypes';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { DEFAULT_NUM_RETRY, requestFailure, TIMEOUT_RETRY_INTERVAL } from '@/runtime/requests/callWithRetry';
import { checkInternetConnectionHelper } from '@/runtime/requests/connectivityCheck';
import { waitTilStoresAreUpdatedForSelector } from '@/runtime/waits';
import {
  CONNECT_SOCKET,
  connectSocket,
  DISCONNECT_SOCKET,
  socketEmitFailure,
  socketEmitResponse,
  verifyConnectionRequest,
} from './actions';
import { isInBackground } from './appState';
import { ConnectionState } from './connectionState';
import { waitUntilHeard } from './receivers';
import { connectionStatus, isVerifying, socket } from './selectors';
import { takeWhen } from './takeWhen';

export const DEFAULT_SOCKET_TIMEOUT = 16000;

export interface EmitOptions {
  /** Limit of one try, in milliseconds. */
  timeoutLength?: number;
  numTries?: number;
  /** Pause before every try after the first, in milliseconds. */
  intervalRetry?: number;
  /** For what is not worth a word when it fails, nor a connection of its own. */
  ignoreFailure?: boolean;
  /** Called by the acknowledgement of a successful emit. */
  successCondition?: () => void;
  /** Tells this emit's answer from those of others of its family; without it, any of them will do. */
  isOwnAnswer?: (action: UnknownAction) => boolean;
}

/** The acknowledgement callback of one emit. That the service has heard is no answer yet. */
export const wrapCallback =
  (_uuid: string, successCondition?: () => void) => (result?: unknown, errors?: ServiceError[] | null) => {
    if (result != null && !errors?.length) successCondition?.();
  };

/** Gives whether the socket is connected in the end. */
function* ensureConnected(action: UnknownAction | null | undefined, connectOnDemand: boolean) {
  const isConnectedNow = (yield* select(connectionStatus)) === ConnectionState.CONNECTED;
  // By the end of a verification there may be another connection, on which a room was joined again: a leave that
  // waited for it would leave that one.
  if (!connectOnDemand) return isConnectedNow;
  if (isConnectedNow) {
    yield* call(waitTilStoresAreUpdatedForSelector, isVerifying, { expectedValue: false });
  }
  if ((yield* select(connectionStatus)) === ConnectionState.CONNECTED) return true;
  if (!(yield* call(checkInternetConnectionHelper, action))) return false;
  yield* put(connectSocket());
  const { outcome } = yield* race({
    outcome: take([
      CONNECT_SOCKET.SUCCESS,
      CONNECT_SOCKET.FAILURE,
      DISCONNECT_SOCKET.REQUEST,
      DISCONNECT_SOCKET.SUCCESS,
    ]),
    // Where the device has a network that leads nowhere, the request is held until it does.
    late: delay(DEFAULT_SOCKET_TIMEOUT),
  });
  return outcome?.type === CONNECT_SOCKET.SUCCESS;
}

function* run(
  action: UnknownAction | null | undefined,
  family: RequestTypes,
  options: EmitOptions,
  eventName: string,
  data: object,
) {
  const {
    timeoutLength = DEFAULT_SOCKET_TIMEOUT,
    numTries = DEFAULT_NUM_RETRY,
    intervalRetry = TIMEOUT_RETRY_INTERVAL,
    ignoreFailure = false,
    successCondition,
    isOwnAnswer = () => true,
  } = options;
  if (isInBackground()) return null;

  const isConnected = yield* call(ensureConnected, action, !ignoreFailure);
  const client = yield* select(socket);
  if (!isConnected || !client) {
    if (!ignoreFailure) yield* put(requestFailure(action, family, [new Error('Socket is not connected')]));
    return null;
  }

  const uuid = createUuid();
  const ownResponse = socketEmitResponse(uuid).type;
  const ownFailure = socketEmitFailure(uuid).type;
  const isAnswer = (candidate: UnknownAction) =>
    candidate.type === ownResponse ||
    candidate.type === ownFailure ||
    ((candidate.type === family.RESPONSE || candidate.type === family.SUCCESS) && isOwnAnswer(candidate));

  yield* call(waitUntilHeard, client, family.RESPONSE);
  for (let number = 1; number <= numTries; number += 1) {
    if (number > 1) yield* delay(intervalRetry);
    client.emit(eventName, data, wrapCallback(uuid, successCondition));
    const { answer } = yield* race({ answer: takeWhen(isAnswer), late: delay(timeoutLength) });
    if (answer && answer.type !== ownFailure) return true;
  }
  if (!ignoreFailure) {
    yield* put(verifyConnectionRequest());
    yield* put(requestFailure(action, family, [new Error(`Socket call failed: ${eventName}`)]));
  }
  return null;
}

interface Emit {
  (
    action: UnknownAction | null | undefined,
    family: RequestTypes,
    eventName: string,
    data: object,
  ): SagaGenerator<true | null>;
  (
    action: UnknownAction | null | undefined,
    family: RequestTypes,
    options: EmitOptions,
    eventName: string,
    data: object,
  ): SagaGenerator<true | null>;
}

const makeEmit = (fixed: EmitOptions) =>
  function* (action: UnknownAction | null | undefined, family: RequestTypes, ...rest: unknown[]) {
    const options = typeof rest[0] === 'string' ? undefined : (rest.shift() as EmitOptions);
    const [eventName, data] = rest as [string, object];
    const { isAnswered } = yield* race({
      isAnswered: call(run, action, family, { ...options, ...fixed }, eventName, data),
      // What one user asked for must neither connect nor speak in the name of the next.
      loggedOut: take(USER_LOGOUT.SUCCESS),
    });
    return isAnswered ?? null;
  } as Emit;

/**
 * Emits an event that expects an answer, connecting first when there is no connection. Gives true when the answer
 * came, else null; while the app is in the background it does nothing. Options, when there are any, stand before
 * the event's name.
 */
export const emitWithRetry = makeEmit({});

/** One try. */
export const emitSingle = makeEmit({ numTries: 1 });
