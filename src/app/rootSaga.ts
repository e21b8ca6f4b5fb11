import { call, delay, fork, spawn } from 'typed-redux-saga';
import { captureException } from '@/base/reports';
import { pingInterval, pingOnlyIfOffline, pingServerUrl } from '@/base/settings';
import { watchConnectivity } from '@/runtime/store/connectivity';
import { startWatcher, type Watcher } from '@/runtime/watchers';
import { watchers } from './watchers';

const MAX_STARTS = 5;
const RESTART_DELAY = 1000;

/** A watcher that fails to start is tried again, but can neither freeze the app nor end the others. */
export function* supervise(watcher: Watcher) {
  for (let start = 1; start <= MAX_STARTS; start += 1) {
    try {
      yield* call(startWatcher, watcher);
      return;
    } catch (error) {
      captureException(error, { watcher: watcher.worker.name, start });
    }
    yield* delay(RESTART_DELAY);
  }
}

export function* rootSaga() {
  for (const watcher of watchers) yield* spawn(supervise, watcher);
  yield* fork(watchConnectivity, { pingInterval, pingOnlyIfOffline, pingServerUrl });
}
