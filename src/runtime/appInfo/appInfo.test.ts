/*
 * Runs the app info reducers, selectors and version comparison together without a store. Actions
 * are fed straight into a reducer starting from undefined, which yields its initial state, and the
 * result is read through a selector or compared directly. The tables hold the edge cases: the
 * order of entering, prerelease versions and the end of a short month.
 */
import { VERSION } from '@/base/settings';
import { AppEnterMethod, appInfoActions, appInfoLaunchActions } from './actions';
import { appInfoPersistedSelectors } from './persistedSelectors';
import { appInfoPersistedReducer, INITIAL_STATE } from './persistedSlice';
import { appInfoSelectors } from './selectors';
import { appInfoReducer } from './slice';
import { isNewerVersion } from './versions';

const { LAUNCH, PUSH, LINK } = AppEnterMethod;

// A push or link replaces a plain launch, but once either is set a later method does not override
// it; null starts over.
test.each([
  [[LAUNCH, PUSH], PUSH],
  [[PUSH, LAUNCH], PUSH],
  [[LINK, PUSH], LINK],
  [[PUSH, null], null],
  [[PUSH, null, LAUNCH], LAUNCH],
])('entering by %j counts as %s', (methods, expected) => {
  // The explicit undefined matters: without it, reduce would take the first action as the state.
  const APP_INFO = methods.map(appInfoLaunchActions.setAppEnterMethod).reduce(appInfoReducer, undefined);
  expect(appInfoSelectors.appEnterMethod({ APP_INFO })).toBe(expected);
});

// Parts compare as numbers, so 9.10.0 beats 9.9.9 and rc.10 beats rc.2. A release beats its own
// prerelease, build metadata does not count, and an unreadable version is never newer.
test.each([
  ['9.3.2', '9.3.1', true],
  ['9.10.0', '9.9.9', true],
  ['9.3.1', '9.3.1', false],
  ['9.3.0', '9.3.1', false],
  ['9.3.1', '9.3.1-rc.1', true],
  ['9.3.1-rc.2', '9.3.1-rc.10', false],
  ['9.3.1-rc.1', '9.3.1', false],
  ['9.3.1+build.5', '9.3.1', false],
  ['soon', '9.3.1', false],
])('version %s newer than %s: %s', (version, than, expected) => {
  expect(isNewerVersion(version, than)).toBe(expected);
});

test('an update is asked for only when the service names a newer version', () => {
  const APP_INFO = appInfoReducer(
    undefined,
    appInfoLaunchActions.setServerAppVersionData({ version: '99.0.0' }),
  );
  expect(appInfoSelectors.requireForceUpdate({ APP_INFO })).toBe(true);
  const same = appInfoReducer(undefined, appInfoLaunchActions.setServerAppVersionData({ version: VERSION }));
  expect(appInfoSelectors.requireForceUpdate({ APP_INFO: same })).toBe(false);
  expect(appInfoSelectors.requireForceUpdate({})).toBe(false);
});

test('what the update service reports belongs to a known update, or is dropped', () => {
  const early = appInfoPersistedReducer(undefined, appInfoActions.setCodePushStatus(7));
  // Identity, not just equality: a dropped report returns the very same state object.
  expect(early).toBe(INITIAL_STATE);
  const known = appInfoPersistedReducer(early, appInfoActions.setCodePushVersion({ environment: 'beta' }));
  const { codePushVersion } = appInfoPersistedReducer(known, appInfoActions.setCodePushStatus(7));
  expect(codePushVersion).toEqual({ environment: 'beta', syncStatus: 7 });
});

// The last two cases lie a second either side of noon on 29 February. A due date that ran over
// from the missing 31st into March would fail the last one.
test.each([
  [null, '2024-02-29T12:00:00', true],
  ['unreadable', '2024-02-29T12:00:00', true],
  ['2023-10-31T12:00:00', '2024-02-29T11:59:59', false],
  ['2023-10-31T12:00:00', '2024-02-29T12:00:01', true],
])('rated last at %s, the app asks again at %s: %s', (lastRatingTime, now, expected) => {
  vi.useFakeTimers({ now: new Date(now) });
  // Null and unreadable text bypass the conversion, since toISOString throws on an invalid date.
  const time = lastRatingTime && !Number.isNaN(Date.parse(lastRatingTime)) ? new Date(lastRatingTime) : null;
  const APP_INFO_PERSISTED = { ...INITIAL_STATE, lastRatingTime: time?.toISOString() ?? lastRatingTime };
  expect(appInfoPersistedSelectors.shouldShowRatingModal({ APP_INFO_PERSISTED })).toBe(expected);
  vi.useRealTimers();
});
