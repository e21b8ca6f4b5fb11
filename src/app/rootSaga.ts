import type { UnknownAction } from '@reduxjs/toolkit';
import { buffers } from 'redux-saga';
import { actionChannel, call, delay, flush, fork, type SagaGenerator, spawn } from 'typed-redux-saga';
import { captureException } from '@/base/reports';
import { pingInterval, pingOnlyIfOffline, pingServerUrl } from '@/base/settings';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { watchConnectivity } from '@/runtime/store/connectivity';
import { createHandler, startWatcher, type Watcher, type Worker } from '@/runtime/watchers';
import { watchers } from './watchers';

const MAX_STARTS = 5;
const RESTART_DELAY = 1000;

/** A watcher that fails to start is tried again, but can neither freeze the app nor end the others. */
export function* supervise(watcher: Watcher, handler?: Worker) {
  for (let start = 1; start <= MAX_STARTS; start += 1) {
    try {
      yield* call(startWatcher, watcher, handler);
      return;
    } catch (error) {
      captureException(error, { watcher: watcher.worker.name, start });
    }
    yield* delay(RESTART_DELAY);
  }
}

const takes = ({ pattern }: Watcher, action: UnknownAction) =>
  [pattern].flat().some((one) => (typeof one === 'function' ? one(action) : one === action.type));

/** Starts watchers whose code is still on its way, and gives them what they have missed, in its order. */
export function* startLate(coming: Promise<Watcher[]>) {
  const held = yield* actionChannel<UnknownAction>('*', buffers.expanding());
  const late = (yield* call(() => coming)).map((watcher) => ({ watcher, handler: createHandler(watcher) }));
  const missed = yield* flush(held);
  held.close();
  for (const { watcher, handler } of late) yield* fork(supervise, watcher, handler);
  // What one user has asked for is not done in the name of the next.
  const lastLogout = missed.findLastIndex(({ type }) => type === USER_LOGOUT.SUCCESS);
  for (const action of missed.slice(lastLogout + 1)) {
    for (const { watcher, handler } of late) if (takes(watcher, action)) yield* spawn(handler, action);
  }
}

/** What fails beside the watchers doesn't end them. */
function* apart(work: () => SagaGenerator<unknown>) {
  try {
    yield* call(work);
  } catch (error) {
    captureException(error);
  }
}

export function* rootSaga(laterWatchers: Promise<Watcher[]>) {
  yield* fork(apart, () => startLate(laterWatchers));
  for (const watcher of watchers) yield* fork(supervise, watcher);
  yield* fork(apart, () => watchConnectivity({ pingInterval, pingOnlyIfOffline, pingServerUrl }));
}
