import type { UnknownAction } from '@reduxjs/toolkit';
import { stdChannel } from 'redux-saga';

/** What `runSaga` needs beside a state, for the test of one saga: it hears what it puts, and `put` holds all of that. */
export const gatherActions = () => {
  const put: UnknownAction[] = [];
  const channel = stdChannel();
  const dispatch = (sent: UnknownAction) => {
    put.push(sent);
    channel.put(sent);
    return sent;
  };
  return { put, channel, dispatch };
};
