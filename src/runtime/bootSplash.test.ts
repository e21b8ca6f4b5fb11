/*
 * Tests that the launch screen is hidden once and that waiting callbacks run even if hiding hangs.
 * Each test imports a fresh copy of the module, whose flags would otherwise carry over, and moves
 * time by fake timers.
 */
import { runSaga } from 'redux-saga';

const hideSplash = vi.hoisted(() => vi.fn());
vi.mock('@/base/device/splash', () => ({ hideSplash }));

const load = async () => {
  vi.resetModules();
  const splash = await import('./bootSplash');
  const hide = () => runSaga({}, splash.hideAndWaitForBootsplashIsHidden).toPromise();
  return { ...splash, hide };
};

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('the launch screen is hidden once, and whoever waits for it goes on then', async () => {
  hideSplash.mockResolvedValue(undefined);
  const { hide, callbackOnBootsplashIsHidden } = await load();
  const callback = vi.fn();
  callbackOnBootsplashIsHidden(callback);
  const first = hide();
  // The second call finds the hiding begun and returns without waiting, so the callback is still
  // pending.
  expect(await hide()).toBe(true);
  expect(callback).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(300);
  expect(await first).toBe(true);
  expect(callback).toHaveBeenCalledOnce();
  expect(hideSplash).toHaveBeenCalledOnce();
});

test('a launch screen that never goes holds nobody up for longer than five seconds', async () => {
  // This promise stays pending, so only the timeout can end the race.
  hideSplash.mockReturnValue(new Promise(() => {}));
  const { hide, callbackOnBootsplashIsHidden } = await load();
  const callback = vi.fn();
  callbackOnBootsplashIsHidden(callback);
  const hidden = hide();
  await vi.advanceTimersByTimeAsync(5000);
  expect(await hidden).toBe(false);
  expect(callback).toHaveBeenCalledOnce();
});
