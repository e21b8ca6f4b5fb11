import { runSaga, stdChannel } from 'redux-saga';
import * as reports from '@/base/reports';
import { every } from '@/runtime/watchers';
import { supervise } from './rootSaga';

test('a watcher that cannot start is tried five times, a second apart, and then left alone', async () => {
  vi.useFakeTimers();
  const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
  const broken = every({} as string, function* () {});
  const task = runSaga({ channel: stdChannel() }, supervise, broken);
  expect(report).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(report).toHaveBeenCalledTimes(5);
  expect(task.isRunning()).toBe(false);
  vi.useRealTimers();
});
