/*
 * Runs the `initialize` saga by itself on the real reducer, with `fetch` answering whatever a test
 * chooses. `start` reduces any earlier actions into a state, runs the saga to its end, and returns
 * the final state, the actions put on the way and whether the start was completed. No watchers
 * run, so an action such as the update sync is recorded but not carried out.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import * as reports from '@/base/reports';
import { VERSION } from '@/base/settings';
import { storage } from '@/base/storage';
import { appInfoActions, appInfoActionTypes } from '@/runtime/appInfo/actions';
import { codePushVersion, deviceId } from '@/runtime/appInfo/persistedSelectors';
import { sessionUuid } from '@/runtime/appInfo/selectors';
import { INITIALIZE, initialize as requestInitialize } from '@/runtime/auth/actions';
import type { AppState } from '@/runtime/store/state';
import { storeReducer } from '../rootReducer';
import { initialize } from './initialize';

const start = async (answer: unknown, before: UnknownAction[] = []) => {
  // A new `Response` is made for each call, because a body can be read only once.
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(answer)));
  let state: AppState = before.reduce(storeReducer, storeReducer(undefined, { type: 'START' }));
  const actions: UnknownAction[] = [];
  const dispatch = (action: UnknownAction) => {
    actions.push(action);
    state = storeReducer(state, action);
    return action;
  };
  const request = requestInitialize({ environment: 'beta', codePushDeploymentKey: 'of-the-build' });
  // `getState` reads the variable anew each time, so a `select` sees what the put before it
  // changed.
  await runSaga({ channel: stdChannel(), dispatch, getState: () => state }, initialize, request).toPromise();
  return { state, actions, isDone: actions.some(({ type }) => type === INITIALIZE.SUCCESS) };
};

const warnings = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
beforeEach(() => warnings.mockClear());

test('a newer version on the server ends the start, so that nothing but the update can follow', async () => {
  const { state, isDone } = await start({
    android: { version: '99.4.0', change_log: ['Better'] },
    errors: [],
  });
  expect(state.APP_INFO?.serverAppVersionData).toEqual({ version: '99.4.0', changeLog: ['Better'] });
  expect(isDone).toBe(false);
  // The session id is set after the version check, so its absence shows that the saga stopped
  // there.
  expect(sessionUuid(state)).toBeNull();
});

// The last column is the number of warnings expected: an equal version gives none, while a missing
// record or an error gives one and still lets the app start.
test.each([
  ['the same version', { android: { version: VERSION } }, 0],
  ['no record for this platform', { ios: { version: '99.0.0' } }, 1],
  ['errors', { errors: [{ title: 'Down' }] }, 1],
])('with %s the app starts', async (_, answer, expectedWarnings) => {
  const { state, isDone } = await start(answer);
  expect(isDone).toBe(true);
  expect(sessionUuid(state)).toBeTruthy();
  expect(deviceId(state)).toBeTruthy();
  // Filtered by text, so that a report about something else does not change the count.
  const told = warnings.mock.calls.filter(([error]) => /latest server version/.test(String(error)));
  expect(told).toHaveLength(expectedWarnings);
});

const CHOSEN = { environment: 'staging', deploymentKey: 'chosen' };
const OF_THE_BUILD = { environment: 'beta', deploymentKey: 'of-the-build' };

// A stored version with a key is kept. `dev` has no key, so both its environment and its key give
// way to those of the build.
test.each([
  ['that was chosen last', CHOSEN, CHOSEN],
  ['of its build, when none was', { environment: 'dev' }, OF_THE_BUILD],
])('the device keeps its id, and follows the line of updates %s', async (_, stored, expected) => {
  vi.spyOn(storage, 'getString').mockReturnValue('device-1');
  const { state, actions } = await start({ android: { version: VERSION } }, [
    appInfoActions.setCodePushVersion(stored),
  ]);
  expect(deviceId(state)).toBe('device-1');
  const sync = actions.find(({ type }) => type === appInfoActionTypes.SYNC_WITH_CODE_PUSH);
  expect([sync?.payload, codePushVersion(state)]).toEqual([expected, expected]);
});
