import { call, delay, type SagaGenerator, select } from 'typed-redux-saga';
import { storage } from '@/base/storage';
import type { AppState } from './store/state';

export const STORE_CHECK_MAX_RETRY_COUNT = 100;
export const STORE_CHECK_RETRY_DELAY = 20;

type Read = () => SagaGenerator<unknown>;

/** Reads again and again until the value has come, or for about two seconds. Gives what was read last. */
function* readUntil(read: Read, isDone: (value: unknown) => boolean): SagaGenerator<unknown> {
  let value: unknown;
  for (let count = 1; ; count += 1) {
    try {
      value = yield* read();
      if (isDone(value)) return value;
    } catch {
      // What can't be read now may be readable a moment later.
    }
    if (count === STORE_CHECK_MAX_RETRY_COUNT) return value;
    yield* delay(STORE_CHECK_RETRY_DELAY);
  }
}

const isPresent = (value: unknown) => value !== null && value !== undefined;
const isAbsent = (value: unknown) => !isPresent(value);
const hasArrived = (expected: unknown) =>
  expected === undefined ? isPresent : (value: unknown) => value === expected;

const fromStore = <Params extends unknown[]>(
  selector: (state: AppState, ...params: Params) => unknown,
  params: Params,
): Read =>
  function* () {
    return yield* select(selector, ...params);
  };

const fromStorage = (key: string): Read =>
  function* () {
    return yield* call(storage.getStringAsync, key);
  };

interface StoreWait<Value, Params extends unknown[]> {
  /** What the selector takes after the state. */
  selectorParams?: Params;
  /** Without it, any value that is there will do. */
  expectedValue?: Value;
}

/** Waits for a value that a reducer is about to write. It may not have come in time: the caller tests it. */
export function* waitTilStoresAreUpdatedForSelector<Value, Params extends unknown[] = []>(
  selector: (state: AppState, ...params: Params) => Value,
  { selectorParams = [] as unknown as Params, expectedValue }: StoreWait<Value, Params> = {},
) {
  const value = yield* readUntil(fromStore(selector, selectorParams), hasArrived(expectedValue));
  return value as Value | undefined;
}

export function* waitTilStoresAreClearedForSelector<Params extends unknown[]>(
  selector: (state: AppState, ...params: Params) => unknown,
  ...params: Params
) {
  yield* readUntil(fromStore(selector, params), isAbsent);
}

export function* waitTilLocalStorageIsUpdatedForKey(key: string, expected?: string) {
  const text = yield* readUntil(fromStorage(key), hasArrived(expected));
  return text as string | null | undefined;
}

export function* waitTilLocalStorageIsClearedForKey(key: string) {
  yield* readUntil(fromStorage(key), isAbsent);
}
