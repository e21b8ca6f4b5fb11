import type { UnknownAction } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import { createRequestTypes } from '@/base/requestTypes';
import { joinRoom } from './rooms';

const JOIN = createRequestTypes('TEST:JOIN');
const LEAVE = createRequestTypes('TEST:LEAVE');

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a join that nobody answers is tried again, although the connection stands', async () => {
  const action = { type: JOIN.REQUEST, payload: { room: 'one' } };
  const channel = stdChannel();
  const put: UnknownAction[] = [];
  const dispatch = (sent: UnknownAction) => {
    put.push(sent);
    channel.put(sent);
    return sent;
  };
  const getState = () => ({
    SOCKET: { connectionStatus: 'CONNECTED', isVerifying: false, socket: { emit: () => {} } },
  });
  runSaga(
    { channel, dispatch, getState },
    joinRoom,
    action,
    { joinActionType: JOIN, joinData: {}, joinSocketAction: 'join', id: 'one', idField: 'payload.room' },
    { leaveActionType: LEAVE, leaveData: {}, leaveSocketAction: 'leave' },
  );
  await vi.advanceTimersByTimeAsync(3 * 16000 + 2 * 2000);
  expect(put.at(-1)?.type).toBe(JOIN.FAILURE);
  await vi.advanceTimersByTimeAsync(20000);
  expect(put.at(-1)).toBe(action);
});
