import { cancel, fork, put, select } from 'typed-redux-saga';
import { addReduxTaskToSagasKey, removeAllReduxTasksFromSagasKey } from './actions';
import { reduxTasksForKey } from './selectors';

/** Starts work that ends when the screen with this key goes away. */
export function* startForScreen(sagasUuid: string | undefined, work: () => Generator) {
  const task = yield* fork(work);
  yield* put(addReduxTaskToSagasKey(sagasUuid, task));
}

export function* cancelForScreen(sagasUuid: string | undefined) {
  yield* cancel(yield* select(reduxTasksForKey, sagasUuid));
  yield* put(removeAllReduxTasksFromSagasKey(sagasUuid));
}
