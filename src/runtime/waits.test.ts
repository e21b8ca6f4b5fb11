/*
 * Runs the waiting sagas without a store under fake timers, against a scripted selector and the
 * device's storage, to see what ends the polling and what it gives back.
 */
import { runSaga } from 'redux-saga';
import { storage } from '@/base/storage';
import {
  waitTilLocalStorageIsClearedForKey,
  waitTilLocalStorageIsUpdatedForKey,
  waitTilStoresAreUpdatedForSelector,
} from './waits';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * Each read uses up one entry and the last one repeats: `[null, true]` gives null once, then true
 * for good. An Error entry is thrown, as by a selector that can't read yet.
 */
const waitFor = (values: unknown[], expectedValue?: unknown) => {
  const read = vi.fn(() => {
    const value = values.length > 1 ? values.shift() : values[0];
    if (value instanceof Error) throw value;
    return value;
  });
  const result = runSaga({ getState: () => ({}) }, waitTilStoresAreUpdatedForSelector, read, {
    expectedValue,
  }).toPromise();
  return { read, result };
};

test.each<[string, unknown[], unknown, unknown, number]>([
  ['is there', ['a'], undefined, 'a', 1],
  ['comes later', [null, undefined, new Error('not yet'), 'a'], undefined, 'a', 4],
  ['is another at first', [undefined, true, false], false, false, 3],
  ['never comes', [null, true], false, true, 100],
])('a value that %s', async (_how, values, expected, found, reads) => {
  const { read, result } = waitFor(values, expected);
  // The first read comes at once, so 4 reads need 3 pauses, 60 ms, and the limit of 100 reads is
  // met after 1980 ms.
  await vi.advanceTimersByTimeAsync((reads - 1) * 20);
  expect(await result).toBe(found);
  expect(read).toHaveBeenCalledTimes(reads);
});

test('a text of the encrypted store', async () => {
  const wait = (
    saga: typeof waitTilLocalStorageIsUpdatedForKey | typeof waitTilLocalStorageIsClearedForKey,
  ) => runSaga({}, saga, 'DEVICE_ID').toPromise();
  const arrived = wait(waitTilLocalStorageIsUpdatedForKey);
  storage.setString('DEVICE_ID', 'd1');
  await vi.advanceTimersByTimeAsync(20);
  expect(await arrived).toBe('d1');

  const cleared = vi.fn();
  wait(waitTilLocalStorageIsClearedForKey).then(cleared);
  // The key still holds "d1", so five rounds of polling must not end the wait.
  await vi.advanceTimersByTimeAsync(100);
  expect(cleared).not.toHaveBeenCalled();
  await storage.removeItem('DEVICE_ID');
  await vi.advanceTimersByTimeAsync(20);
  expect(cleared).toHaveBeenCalled();
});
