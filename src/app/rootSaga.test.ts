/*
 * Runs the sagas that start watchers on bare channels, without a store, and checks what happens
 * when a start fails, when watchers arrive late and when they never arrive. Actions are put into
 * the channel by hand, and a spy stands in for error reports where failures are expected.
 */
import { runSaga, stdChannel } from 'redux-saga';
import { take } from 'typed-redux-saga';
import * as reports from '@/base/reports';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { every, leading } from '@/runtime/watchers';
import { rootSaga, startLate, supervise } from './rootSaga';

test('a watcher that cannot start is tried five times, a second apart, and then left alone', async () => {
  vi.useFakeTimers();
  const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
  // An empty object is no pattern that a saga can take, so each start throws.
  const broken = every({} as string, function* () {});
  const task = runSaga({ channel: stdChannel() }, supervise, broken);
  // The first start runs within `runSaga`, before any time passes. The others follow at 1, 2, 3
  // and 4 seconds.
  expect(report).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(report).toHaveBeenCalledTimes(5);
  expect(task.isRunning()).toBe(false);
  vi.useRealTimers();
});

test('watchers that come late get what this user has asked for meanwhile, once and in its order, until they are stopped', async () => {
  const heard: string[] = [];
  const hear = function* ({ type }: { type: string }) {
    heard.push(type);
    // Keeps each worker busy for good, which is what makes a second LOAD count as a repeat.
    yield* take('NEVER');
  };
  const channel = stdChannel();
  const ask = (...types: string[]) => {
    for (const type of types) channel.put({ type });
  };
  const coming = Promise.resolve([
    every(['ENTER', 'SAVE'], hear),
    every('EXIT', hear),
    leading('LOAD', hear),
  ]);
  const task = runSaga({ channel }, startLate, coming);
  ask('SAVE', USER_LOGOUT.SUCCESS, 'ENTER', 'LOAD', 'OTHER', 'EXIT', 'ENTER');
  expect(heard).toEqual([]);
  // The saga has waited for this promise longer than the test, so it has replayed everything when
  // the test goes on.
  await coming;
  ask('LOAD', 'EXIT');
  task.cancel();
  ask('SAVE');
  // The first SAVE came before the logout, and nobody takes OTHER. The second LOAD meets the
  // worker still busy from the replay, as both go through one handler. The last SAVE follows the
  // cancel.
  expect(heard).toEqual(['ENTER', 'LOAD', 'EXIT', 'ENTER', 'EXIT']);
});

test('the workflows go on when those that come late never do', async () => {
  const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
  const task = runSaga(
    { channel: stdChannel(), getState: () => ({}) },
    rootSaga,
    Promise.reject(new Error('Gone')),
  );
  // Matches only a report without details, as `apart` sends it. `supervise` would add the
  // watcher's name.
  await vi.waitFor(() => expect(report).toHaveBeenCalledWith(new Error('Gone')));
  expect(task.isRunning()).toBe(true);
  task.cancel();
});
