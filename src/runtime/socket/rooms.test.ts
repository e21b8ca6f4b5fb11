/*
 * Runs `joinRoom` alone, under fake timers, on a connected state whose client swallows every emit,
 * and follows it from failure to the repeated request.
 */
import { runSaga } from 'redux-saga';
import { createRequestTypes } from '@/base/requestTypes';
import { gatherActions } from '../../../service/testSaga';
import { joinRoom } from './rooms';

const JOIN = createRequestTypes('TEST:JOIN');
const LEAVE = createRequestTypes('TEST:LEAVE');

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a join that nobody answers is tried again, although the connection stands', async () => {
  const action = { type: JOIN.REQUEST, payload: { room: 'one' } };
  const { put, ...stage } = gatherActions();
  const getState = () => ({
    SOCKET: { connectionStatus: 'CONNECTED', isVerifying: false, socket: { emit: () => {} } },
  });
  runSaga(
    { ...stage, getState },
    joinRoom,
    action,
    { joinActionType: JOIN, joinData: {}, joinSocketAction: 'join', id: 'one', idField: 'payload.room' },
    { leaveActionType: LEAVE, leaveData: {}, leaveSocketAction: 'leave' },
  );
  await vi.advanceTimersByTimeAsync(3 * 16000 + 2 * 2000);
  expect(put.at(-1)?.type).toBe(JOIN.FAILURE);
  // No `CONNECT_SOCKET.SUCCESS` comes here, so `nextChance` ends through its `roomPatience` delay
  // of 20000 ms.
  await vi.advanceTimersByTimeAsync(20000);
  // The very same object is put again; with no watcher running, nothing starts a second join.
  expect(put.at(-1)).toBe(action);
});
