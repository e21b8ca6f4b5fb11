import type { UnknownAction } from '@reduxjs/toolkit';
import { buffers, eventChannel } from 'redux-saga';
import type { Socket } from 'socket.io-client';
import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { readErrors, type ServiceError } from '@/base/apiErrors';
import { captureException } from '@/base/reports';
import { DISCONNECT_SOCKET } from './actions';
import { socket } from './selectors';
import { socketTiming } from './timing';

/** What every message of the service carries, beside the fields of its own event. */
interface ServiceMessage {
  result?: unknown;
  errors?: ServiceError[] | null;
  client_generated_id?: string | null;
  destination_id?: string | null;
  [field: string]: unknown;
}

/** The action that an event of the service becomes. */
export interface SocketAction<Result = unknown> extends UnknownAction {
  type: string;
  errors?: ServiceError[] | null;
  payload: {
    clientGeneratedId?: string | null;
    destinationId?: string | null;
    /** All fields but `result` and `errors`, under the service's names. */
    extra: Record<string, unknown>;
    result?: Result;
  };
}

/** Makes the listeners that hand the service's events on as actions. */
export const socketResponseHandler =
  (emit: (action: SocketAction) => void) => (eventName: string, type: string) => ({
    eventName,
    callback: (message: ServiceMessage) => {
      const { result, errors, ...extra } = message;
      const fromResult = (result as ServiceMessage | null | undefined)?.client_generated_id;
      emit({
        type,
        errors: errors && readErrors(errors),
        payload: {
          clientGeneratedId: extra.client_generated_id || fromResult,
          destinationId: extra.destination_id,
          extra,
          result,
        },
      });
    },
  });

const listenTo = (client: Socket, actionTypes: Record<string, string>) =>
  eventChannel<SocketAction>((emit) => {
    const listeners = Object.entries(actionTypes)
      .filter(([eventName]) => !client.hasListeners(eventName))
      .map(([eventName, type]) => socketResponseHandler(emit)(eventName, type));
    for (const { eventName, callback } of listeners) client.on(eventName, callback);
    return () => {
      for (const { eventName, callback } of listeners) client.off(eventName, callback);
    };
    // One packet may bring several messages, and none may be lost while the one before is worked on.
  }, buffers.expanding(16));

/** Action types that some receiver puts, and on which clients it does so by now. */
const receivable = new Set<string>();
const received = new WeakMap<Socket, Set<string>>();

/**
 * Makes the worker with which a feature hears the service: a table from event name to action type. Run it as the
 * latest worker on each success of `CONNECT_SOCKET`; it ends with the connection.
 */
export const receiveSocketEvents = (
  actionTypes: Record<string, string>,
  wait = () => socketTiming.receiverSetup,
) => {
  const types = Object.values(actionTypes);
  for (const type of types) receivable.add(type);

  return function* receive(): Generator {
    yield* delay(wait());
    const client = yield* select(socket);
    if (!client) return;
    const events = yield* call(listenTo, client, actionTypes);
    received.set(client, new Set([...(received.get(client) ?? []), ...types]));
    try {
      for (;;) {
        const { event } = yield* race({
          event: take(events),
          ended: take([DISCONNECT_SOCKET.REQUEST, DISCONNECT_SOCKET.SUCCESS]),
        });
        if (!event) return;
        try {
          yield* put(event);
        } catch (error) {
          captureException(error, { type: event.type });
        }
      }
    } finally {
      events.close();
    }
  };
};

const LOOK_AGAIN = 20;

/**
 * An answer that comes before its listener is lost, and the next try is far away. So whoever asks for one waits
 * until it can be heard; for no longer than receivers take, in case that none is running.
 */
export function* waitUntilHeard(client: Socket, actionType: string) {
  const isDeaf = () => receivable.has(actionType) && !received.get(client)?.has(actionType);
  for (let left = socketTiming.receiverSetup * 2; left > 0 && isDeaf(); left -= LOOK_AGAIN) {
    yield* delay(LOOK_AGAIN);
  }
}
