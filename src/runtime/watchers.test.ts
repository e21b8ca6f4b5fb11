/*
 * Drives watchers through a real store and saga middleware: dispatched actions start workers,
 * which stay parked until the test dispatches "GO", so that requests can overlap at will. The
 * lists of names then show who ran, who finished and which callers were answered. A reducer
 * records the actions, so those that the watchers put can be checked too.
 */
import { configureStore, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { call, delay, spawn, take } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import * as reports from '@/base/reports';
import { isrlUtils } from '@/models/isrl';
import {
  every,
  latest,
  leading,
  startWatcher,
  takeLatestWithKey,
  takeLeadingWithKey,
  takeWithId,
  type Watcher,
} from './watchers';

const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);

const start = (root: Saga) => {
  const actions: UnknownAction[] = [];
  const sagas = createSagaMiddleware({ onError: () => undefined });
  const store = configureStore({
    reducer: (_state: null | undefined, action: UnknownAction) => {
      actions.push(action);
      return null;
    },
    // Left out are the toolkit's default middlewares, whose development checks would warn about
    // the functions and errors that these payloads carry.
    middleware: () => new Tuple(sagas),
  });
  sagas.run(root);
  return { dispatch: store.dispatch, actions };
};

/** Each worker runs until "GO"; told are the names that started, ended and were heard of by their callers. */
const watch = (make: (worker: Watcher['worker']) => Watcher) => {
  const started: string[] = [];
  const ended: string[] = [];
  const heard: string[] = [];
  // Parking before any callback lets a second `ask` meet a worker that is still busy. `fails`
  // throws only after "GO", but before the caller was answered.
  const worker: Watcher['worker'] = function* ({ payload }) {
    started.push(payload.name);
    yield* take('GO');
    if (payload.fails) throw new Error('failed');
    ended.push(payload.name);
    payload.successCallback?.();
    payload.alwaysCallback?.();
  };
  const { dispatch, actions } = start(function* () {
    yield* spawn(startWatcher, make(worker));
  });
  const ask = (name: string, payload: object = {}) =>
    dispatch({
      type: 'ASK',
      payload: {
        name,
        ...payload,
        successCallback: () => heard.push(`${name} well`),
        failureCallback: (failure: ServiceError[] & { errors: ServiceError[] }) => {
          // As a list for some callers, as a record for others.
          expect([failure[0]?.title, failure.errors[0]?.title]).toEqual(Array(2).fill('Request errored out'));
          heard.push(`${name} badly`);
        },
        alwaysCallback: () => heard.push(name),
      },
    });
  return { ask, go: () => dispatch({ type: 'GO' }), started, ended, heard, actions };
};

afterEach(() => vi.clearAllMocks());

// In the last column a bare name is the `alwaysCallback`. With `leading`, "b" is dropped on
// arrival and so heard before "a" ends; with `latest`, "b" cancels "a", which hears of its end
// without a success.
test.each([
  ['every', every, ['a', 'b'], ['a', 'b'], ['a well', 'a', 'b well', 'b']],
  ['leading', leading, ['a'], ['a'], ['b', 'a well', 'a']],
  ['latest', latest, ['a', 'b'], ['b'], ['a', 'b well', 'b']],
])('%s: who works, and that each caller hears of the end', (_kind, make, started, ended, heard) => {
  const watcher = watch((worker) => make('ASK', worker));
  watcher.ask('a');
  watcher.ask('b');
  watcher.go();
  expect(watcher).toMatchObject({ started, ended, heard });
});

test('a failing worker is reported and announced, its caller hears of it, and the next one runs', () => {
  const { ask, go, ended, heard, actions } = watch((worker) => leading('ASK', worker));
  ask('a', { fails: true, code: '123456' });
  go();
  // The failure has to free the watcher: if "a" still counted as running, "b" would be dropped and
  // `ended` stay empty.
  ask('b');
  go();
  expect(ended).toEqual(['b']);
  expect(heard).toEqual(['a badly', 'a', 'b well', 'b']);
  expect(report).toHaveBeenCalledOnce();
  // The payload's code must not show up in the report, which tells field names only.
  expect(JSON.stringify(report.mock.calls)).not.toContain('123456');
  expect(actions.filter(({ type }) => type === 'ERROR:SAGA')).toHaveLength(1);
});

test('one worker for each object: the second request is dropped, those for others run beside it', () => {
  const { ask, go, started } = watch((worker) => takeLeadingWithKey('ASK', worker, 'chatUuid'));
  ask('a', { chatUuid: 'one', fails: true });
  ask('b', { chatUuid: 'one' });
  ask('c', { chatUuid: 'two' });
  go();
  // "a" failed at "GO", and that has to free "one" again; otherwise "d" would be dropped as "b"
  // was.
  ask('d', { chatUuid: 'one' });
  expect(started).toEqual(['a', 'c', 'd']);
});

test('the newest worker for each object; without an object all of them go on', () => {
  const { ask, go, ended, heard } = watch((worker) => takeLatestWithKey('ASK', worker, 'contextIsrl'));
  // Makes a new object on each call, so "a" and "b" meet only because the key is compared as text.
  const isrl = () => isrlUtils.create({ version: 1, serviceId: 3, classId: 128, objectUuid: 'u' });
  ask('a', { contextIsrl: isrl() });
  ask('b', { contextIsrl: isrl() });
  ask('c');
  ask('d');
  go();
  expect(ended).toEqual(['b', 'c', 'd']);
  expect(heard[0]).toBe('a');
  expect(report).not.toHaveBeenCalled();
});

test('workers with the same name do not stand in each other’s way', () => {
  const started: string[] = [];
  // Both functions are called `t`: a record kept by name would find "u" taken by the first worker
  // and drop the action for the second.
  const makeWorker = (name: string): Watcher['worker'] =>
    function* t() {
      started.push(name);
      yield* delay(1000);
    };
  const { dispatch } = start(function* () {
    yield* spawn(startWatcher, takeLeadingWithKey('ASK', makeWorker('loads'), 'uuid'));
    yield* spawn(startWatcher, takeLeadingWithKey('ASK', makeWorker('counts'), 'uuid'));
  });
  dispatch({ type: 'ASK', payload: { uuid: 'u' } });
  expect(started).toEqual(['loads', 'counts']);
});

test('waiting for one object lets the answers for others pass', () => {
  const taken: UnknownAction[] = [];
  const { dispatch } = start(function* () {
    taken.push(yield* call(takeWithId, 'JOINED', 'u', 'payload.extra.chat_uuid'));
  });
  // Without a payload the dotted path leads to undefined, which must neither throw nor match.
  dispatch({ type: 'JOINED' });
  dispatch({ type: 'JOINED', payload: { extra: { chat_uuid: 'v' } } });
  expect(taken).toEqual([]);
  dispatch({ type: 'JOINED', payload: { extra: { chat_uuid: 'u' } } });
  expect(taken).toHaveLength(1);
});
