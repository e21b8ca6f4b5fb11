import type { Task } from 'redux-saga';
import type { ActionPattern } from 'redux-saga/effects';
import { call, cancel, cancelled, fork, put, select, take, takeEvery } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { isrlUtils } from '@/models/isrl';
import { outlineAction } from '@/runtime/store/handles';
import type { AppState } from '@/runtime/store/state';
import { type Callbacks, fail, settle } from './callbacks';

// biome-ignore lint/suspicious/noExplicitAny: a list of watchers holds workers of every kind of action
export type Worker = (action: any) => Generator;

/** What a feature lists for the root workflow to start. */
export interface Watcher {
  take: 'every' | 'leading' | 'latest';
  pattern: ActionPattern;
  worker: Worker;
}

export const every = (pattern: ActionPattern, worker: Worker): Watcher => ({
  take: 'every',
  pattern,
  worker,
});
/** While the worker runs, further actions are dropped. */
export const leading = (pattern: ActionPattern, worker: Worker): Watcher => ({
  take: 'leading',
  pattern,
  worker,
});
/** A newer action cancels the worker of the one before. */
export const latest = (pattern: ActionPattern, worker: Worker): Watcher => ({
  take: 'latest',
  pattern,
  worker,
});

type AnyAction = { type: string; payload?: unknown };

const callbacksOf = ({ payload }: AnyAction): Callbacks<unknown, ServiceError[]> =>
  payload && typeof payload === 'object' ? payload : {};

/** Whoever sent a request that nobody will work on still hears that it is over. */
const drop = (action: AnyAction) => settle(null, callbacksOf(action));

const UNEXPECTED: ServiceError = { title: t('request_error_title'), level: 'error' };

/** Some requests promise a list of errors, others a record that holds it. Nobody knows here, so this is both. */
const UNEXPECTED_FAILURE = Object.assign([UNEXPECTED], { errors: [UNEXPECTED] });

/**
 * Lets each callback of a request be heard once at most. A worker that fails or is cancelled halfway can
 * then be made up for, whether or not it had answered before.
 */
const heardOnce = (action: AnyAction): AnyAction => {
  const { successCallback, failureCallback, alwaysCallback } = callbacksOf(action);
  if (!successCallback && !failureCallback && !alwaysCallback) return action;
  let answered = false;
  let ended = false;
  const answer =
    <Result>(callback: (result: Result) => void) =>
    (result: Result) => {
      if (answered) return;
      answered = true;
      callback(result);
    };
  const once: Callbacks<unknown, ServiceError[]> = {
    successCallback: successCallback && answer(successCallback),
    failureCallback: failureCallback && answer(failureCallback),
    alwaysCallback: (...told) => {
      if (ended) return;
      answered = true;
      ended = true;
      alwaysCallback?.(...told);
    },
  };
  return { ...action, payload: { ...(action.payload as object), ...once } };
};

/** The guarded form of a worker: a failure is reported and announced, and ends neither watcher nor app. */
export const safeSaga = (worker: Worker) =>
  function* guarded(received: AnyAction): Generator {
    const action = heardOnce(received);
    try {
      // A call of its own, so that failures of the worker's child tasks come back here too.
      yield* call(worker, action);
    } catch (error) {
      captureException(error, { saga: worker.name, args: outlineAction(action) });
      yield* put({ type: 'ERROR:SAGA', payload: { saga: worker.name, args: action, error } });
      fail(callbacksOf(action), UNEXPECTED_FAILURE);
    } finally {
      if (yield* cancelled()) drop(action);
    }
  };

const oneAtATime = (worker: Worker): Worker => {
  let isRunning = false;
  return function* (action: AnyAction) {
    if (isRunning) return drop(action);
    isRunning = true;
    try {
      yield* call(worker, action);
    } finally {
      isRunning = false;
    }
  };
};

const newestOnly = (worker: Worker): Worker => {
  let last: Task | undefined;
  return function* (action: AnyAction) {
    if (last) yield* cancel(last);
    last = yield* fork(worker, action);
  };
};

const WAYS_TO_TAKE = { every: (worker: Worker) => worker, leading: oneAtATime, latest: newestOnly };

/** What a watcher does with each of its actions. It remembers those that it has been given. */
export const createHandler = (watcher: Watcher) => WAYS_TO_TAKE[watcher.take](safeSaga(watcher.worker));

/** Starts a watcher as a child of the calling task. */
export function* startWatcher(watcher: Watcher, handler = createHandler(watcher)) {
  yield* takeEvery(watcher.pattern, handler);
}

/** What stands at a dotted path inside of a record. */
export const valueAt = (source: unknown, path: string) =>
  path
    .split('.')
    .reduce<unknown>(
      (value, field) => (value as Record<string, unknown> | null | undefined)?.[field],
      source,
    );

/** Waits for the action of one object: the first that holds `id` at the dotted path `idField`. */
export function* takeWithId(pattern: ActionPattern, id: unknown, idField = 'id') {
  for (;;) {
    const action: AnyAction = yield* take(pattern);
    if (valueAt(action, idField) === id) return action;
  }
}

type KeyOf = (value: unknown, payload: unknown) => unknown;

const keyValueOf = (taker: string, action: AnyAction, key: string, keyOf?: KeyOf) => {
  const value = (action.payload as Record<string, unknown> | undefined)?.[key];
  if (keyOf) return keyOf(value, action.payload);
  if (value === undefined || value === null || typeof value === 'string' || typeof value === 'number') {
    return value;
  }
  const isrl = isrlUtils.fromAny(value);
  if (isrl) return isrlUtils.toString(isrl);
  captureException(new Error(`${taker} unable to handle key value`), {
    key,
    value: typeof value,
    action: outlineAction(action),
  });
  return value;
};

// Workers are told apart by identity: a release build gives many functions the same short name.
const perWorker = <Kept>() => {
  const kept = new WeakMap<Worker, Map<string, Kept>>();
  return (worker: Worker) => {
    const found = kept.get(worker) ?? new Map<string, Kept>();
    kept.set(worker, found);
    return found;
  };
};
const runningFor = perWorker<true>();
const latestTaskFor = perWorker<Task>();

export const takeLeadingWithKeyHelper = (worker: Worker, key: string, keyOf?: KeyOf) =>
  function* leadingForKey(action: AnyAction): Generator {
    const running = runningFor(worker);
    const keyText = String(keyValueOf('takeLeadingWithKey', action, key, keyOf) ?? '');
    if (running.has(keyText)) return drop(action);
    running.set(keyText, true);
    try {
      yield* call(worker, action);
    } finally {
      running.delete(keyText);
    }
  };

export const takeLatestWithKeyHelper = (worker: Worker, key: string, keyOf?: KeyOf) => {
  const guarded = safeSaga(worker);
  return function* latestForKey(action: AnyAction): Generator {
    const value = keyValueOf('takeLatestWithKey', action, key, keyOf);
    const tasks = latestTaskFor(worker);
    const before = value ? tasks.get(String(value)) : undefined;
    if (before) yield* cancel(before);
    const task = yield* fork(guarded, action);
    if (value) tasks.set(String(value), task);
  };
};

/** One worker at a time for each object that the payload field `key` names; others run beside it. */
export const takeLeadingWithKey = (pattern: ActionPattern, worker: Worker, key: string, keyOf?: KeyOf) =>
  every(pattern, takeLeadingWithKeyHelper(worker, key, keyOf));

/** The newest worker for each object; the one before is cancelled. Without a key value, all of them run. */
export const takeLatestWithKey = (pattern: ActionPattern, worker: Worker, key: string, keyOf?: KeyOf) =>
  every(pattern, takeLatestWithKeyHelper(worker, key, keyOf));

// Read in place: the login's own folder builds on this file.
const loginOf = (state: AppState) => state.MY_AUTH?.token;

/**
 * One worker at a time for each object, and the last word counts: of the requests that come meanwhile, the newest
 * runs next. For changes that replace each other, and must reach the service in their order.
 */
export const takeInTurnWithKey = (pattern: ActionPattern, worker: Worker, key: string, keyOf?: KeyOf) => {
  const guarded = safeSaga(worker);
  const turns = new Map<string, { next?: AnyAction }>();
  return every(pattern, function* inTurnForKey(action: AnyAction): Generator {
    const keyText = String(keyValueOf('takeInTurnWithKey', action, key, keyOf) ?? '');
    const running = turns.get(keyText);
    if (running) {
      const overtaken = running.next;
      running.next = action;
      if (overtaken) drop(overtaken);
      return;
    }
    const turn: { next?: AnyAction } = { next: action };
    turns.set(keyText, turn);
    const login = yield* select(loginOf);
    try {
      // What one user left waiting is not sent in the name of the next.
      while (turn.next && (yield* select(loginOf)) === login) {
        const request = turn.next;
        turn.next = undefined;
        yield* call(guarded, request);
      }
    } finally {
      turns.delete(keyText);
      if (turn.next) drop(turn.next);
    }
  });
};
