/*
 * Runs the emit saga alone, with a hand-made socket and state and a fake clock, so that tries,
 * pauses and time limits can be counted exactly. Answers are dispatched into the saga by the test,
 * and what the saga puts is gathered in a list and compared. The last tests call the message
 * handler and the reducer directly, without a saga.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { runSaga } from 'redux-saga';
import type { Socket } from 'socket.io-client';
import { emitDeviceEvent } from '@/base/device/events';
import { createRequestTypes } from '@/base/requestTypes';
import { gatherActions } from '../../../service/testSaga';
import { connectSocket, connectSocketFailure, verifyConnectionRequest } from './actions';
import { type EmitOptions, emitWithRetry } from './emit';
import { type SocketAction, socketResponseHandler } from './receivers';
import { socketReducer } from './slice';

const FAMILY = createRequestTypes('TEST:EMIT');
const action = { type: FAMILY.REQUEST };
const connected = { connectionStatus: 'CONNECTED', isVerifying: false };

/**
 * The slice is spread after the socket, so a test can pass `socket: null` to take it away. The
 * state never changes by itself: a dispatched action reaches only the saga, not a reducer.
 */
const start = (slice: object, options: EmitOptions = {}) => {
  const emit = vi.fn();
  const socket = { emit, hasListeners: () => true } as unknown as Socket;
  const { put, ...stage } = gatherActions();
  const getState = () => ({ SOCKET: { socket, ...slice } });
  const task = runSaga({ ...stage, getState }, emitWithRetry, action, FAMILY, options, 'test/event', {
    a: 1,
  });
  return { emit, put, dispatch: stage.dispatch, result: task.toPromise<true | null>() };
};

const failure = (message: string) => ({
  type: FAMILY.FAILURE,
  payload: { action },
  errors: [new Error(message)],
});

beforeEach(() => {
  vi.useFakeTimers();
  // The app state outlives a test, so the one that goes to the background would otherwise silence
  // those after it.
  emitDeviceEvent('appState', 'active');
});
afterEach(() => vi.useRealTimers());

test('the answer of the family ends the tries; with a test of its own, only that answer does', async () => {
  const isOwnAnswer = ({ payload }: UnknownAction) => payload === 'mine';
  const { emit, dispatch, result } = start(connected, { isOwnAnswer });
  // A few milliseconds let the saga get as far as its first emit, so that it is listening when the
  // answer comes.
  await vi.advanceTimersByTimeAsync(10);
  dispatch({ type: FAMILY.RESPONSE, payload: 'yours' });
  // One limit of 16000 and one pause of 2000 lead to the second try. Had the foreign answer
  // counted, there would be only one emit.
  await vi.advanceTimersByTimeAsync(18000);
  expect(emit).toHaveBeenCalledTimes(2);
  expect(emit).toHaveBeenLastCalledWith('test/event', { a: 1 }, expect.any(Function));
  dispatch({ type: FAMILY.RESPONSE, payload: 'mine' });
  expect(await result).toBe(true);
});

test('without an answer the connection is verified, and the request has failed', async () => {
  const { emit, put, result } = start(connected);
  // Three tries with a pause only between them: 48000 + 4000 = 52000 ms.
  await vi.advanceTimersByTimeAsync(3 * 16000 + 2 * 2000);
  expect(await result).toBeNull();
  expect(emit).toHaveBeenCalledTimes(3);
  expect(put).toEqual([verifyConnectionRequest(), failure('Socket call failed: test/event')]);
});

test('what may fail quietly goes out at once or never, and makes neither noise nor a connection', async () => {
  const unanswered = start({ ...connected, isVerifying: true }, { ignoreFailure: true, numTries: 1 });
  // Checked before the clock moves: a quiet emit doesn't wait for the running verification, since
  // by its end another connection may stand.
  expect(unanswered.emit).toHaveBeenCalledOnce();
  const unconnected = start({ connectionStatus: 'DISCONNECTED', socket: null }, { ignoreFailure: true });
  await vi.advanceTimersByTimeAsync(16000);
  expect(await unanswered.result).toBeNull();
  expect(await unconnected.result).toBeNull();
  expect([...unanswered.put, ...unconnected.put]).toEqual([]);
});

test.each([
  ['fails', connectSocketFailure()],
  ['does not begin', undefined],
])('an attempt to connect that %s, fails the emit', async (_how, outcome) => {
  const { put, dispatch, result } = start({ connectionStatus: null, socket: null });
  await vi.advanceTimersByTimeAsync(10);
  // The saga has asked for a connection and now waits for the outcome. Either a failure arrives or
  // the 16000 ms run out, and both end in the same error.
  expect(put).toEqual([connectSocket()]);
  if (outcome) dispatch(outcome);
  else await vi.advanceTimersByTimeAsync(16000);
  expect(await result).toBeNull();
  expect(put.at(-1)).toEqual(failure('Socket is not connected'));
});

test('nothing is sent from the background', async () => {
  emitDeviceEvent('appState', 'background');
  const { emit, put, result } = start(connected);
  expect(await result).toBeNull();
  expect(emit).not.toHaveBeenCalled();
  // Not even a failure is put, although this emit wasn't told to be quiet.
  expect(put).toEqual([]);
});

test('a message of the service becomes an action', () => {
  const heard: SocketAction[] = [];
  const { eventName, callback } = socketResponseHandler((one) => heard.push(one))('a/b', 'TYPE');
  const result = { client_generated_id: 'g' };
  // `result` and `errors` get places of their own, and the remaining fields go into `extra` under
  // the names they came with. `destination_id` appears twice, there and as `destinationId`.
  callback({ result, errors: [], destination_id: 'd', chat_uuid: 'u' });
  expect(eventName).toBe('a/b');
  expect(heard).toEqual([
    {
      type: 'TYPE',
      errors: [],
      payload: {
        clientGeneratedId: 'g',
        destinationId: 'd',
        extra: { destination_id: 'd', chat_uuid: 'u' },
        result,
      },
    },
  ]);
});

test('a request to connect that was held does not hide a connection that stands by now', () => {
  // Were the status reset here, `ensureConnected` would take the standing connection for a missing
  // one and ask for another.
  const state = socketReducer({ ...connected, socket: {} as Socket } as never, connectSocket());
  expect(state.connectionStatus).toBe('CONNECTED');
});
