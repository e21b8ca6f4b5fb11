/*
 * Prepares the app at its start and keeps its downloaded updates in line with the chosen channel.
 * `initialize` asks for an update sync, checks whether the service demands a newer app, and only
 * then sets the session id, analytics and device id and reports success. Both the start and
 * `switchUpdateChannel` put the same sync action, which the watcher list at the end routes to
 * `syncWithCodePush`. The version kept in the store links them: a channel chosen once is used
 * again at the next start.
 */
import { call, put, select } from 'typed-redux-saga';
import { NONE_SENTRY_USER_ID, initialize as startAnalytics } from '@/base/analytics';
import { fetchUniqueId } from '@/base/device/info';
import { syncUpdate, type UpdateListeners } from '@/base/device/updates';
import { createUuid } from '@/base/device/uuid';
import { captureException } from '@/base/reports';
import { createRequestTypes } from '@/base/requestTypes';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { getFeatureFlagsSaga } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import {
  appInfoActions,
  appInfoActionTypes,
  appInfoLaunchActions,
  type CodePushVersion,
} from '@/runtime/appInfo/actions';
import { CodePushSyncStatus } from '@/runtime/appInfo/codePushStatus';
import { codePushVersion } from '@/runtime/appInfo/persistedSelectors';
import { requireForceUpdate } from '@/runtime/appInfo/selectors';
import { AppVersionName, getServerAppVersions } from '@/runtime/appInfo/service';
import { INITIALIZE, type initialize as requestInitialize } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { storeDispatch } from '@/runtime/store/handles';
import { latest, leading, type Watcher } from '@/runtime/watchers';

const GET_VERSION = createRequestTypes('INITIALIZE:GET_VERSION');

/** The service's record of the newest app for this platform, if it can be had now. */
function* _getMinVersion() {
  const name = IS_PLATFORM_IOS ? AppVersionName.IOS : AppVersionName.ANDROID;
  const options = { yieldActionOnFailure: false, checkMatchingAuth: false };
  const answer = yield* callWithRetry(null, GET_VERSION, options, getServerAppVersions, name);
  // Without an answer the caller gets neither data nor errors, and treats that like a missing
  // version.
  if (!answer) {
    yield* put({ type: GET_VERSION.NO_OP });
    return {};
  }
  const { result, errors } = answer;
  if (errors.length > 0) {
    yield* put({ type: GET_VERSION.FAILURE, errors });
    return { errors };
  }
  // May be undefined when the service has no record for this platform. That still counts as a
  // success here, and the caller checks for a version itself.
  const versionData = result?.[name];
  yield* put({ type: GET_VERSION.SUCCESS, payload: { versionData } });
  return { versionData };
}

/** The encrypted store is open since before the store was made: an id that isn't there now won't come. */
export function* setDeviceId() {
  const stored = storage.getString(STORAGE_KEYS.DEVICE_ID);
  // A stored id wins, so the device keeps the same one from start to start. An empty one counts as
  // none, and a random id is the last resort.
  const id = stored || (yield* call(fetchUniqueId)) || createUuid();
  yield* put(appInfoActions.setDeviceId(id));
}

function* syncKnownUpdate({ payload }: ReturnType<typeof requestInitialize>) {
  const { CODE_PUSH } = yield* getFeatureFlagsSaga();
  if (!CODE_PUSH) return;
  let version = yield* select(codePushVersion);
  // One without a key was not chosen: it tells of the build that made it, and this may be another one.
  if (!version?.deploymentKey) {
    version = { environment: payload.environment, deploymentKey: payload.codePushDeploymentKey };
    yield* put(appInfoActions.setCodePushVersion(version));
  }
  // Only asks for the sync. The watcher carries it out, so the start does not wait for a download.
  yield* put(appInfoLaunchActions.syncWithCodePush(version));
}

/** Ends early when the service asks for a newer app, which is then all that can be reached. */
export function* initialize(action: ReturnType<typeof requestInitialize>) {
  // Read before the first request, so the user named to analytics depends on who was logged in
  // when the start began.
  const wasLoggedIn = yield* select(loggedIn);
  // Comes before the version check, so an update is also looked for when the start ends early.
  yield* syncKnownUpdate(action);

  const { versionData, errors } = yield* _getMinVersion();
  if (versionData?.version) {
    // Must be in the store before the next line, whose selector decides from it.
    yield* put(appInfoLaunchActions.setServerAppVersionData(versionData));
    if (yield* select(requireForceUpdate)) return;
  } else {
    const warning = 'Initialization failed to determine latest server version for app';
    // Not knowing the newest version is no reason to keep somebody out, so this is a warning and
    // the start goes on.
    captureException(new Error(warning), { errors, level: 'warning' });
  }

  const sessionUuid = createUuid();
  yield* put(appInfoLaunchActions.setSessionUuid(sessionUuid));
  const userId = wasLoggedIn ? yield* select(myUserSelectors.id) : undefined;
  startAnalytics(String(userId ?? NONE_SENTRY_USER_ID), sessionUuid);
  yield* setDeviceId();
  // Put last: whoever waits for it finds the session id and the device id already in the store.
  yield* put({ type: INITIALIZE.SUCCESS });
}

export function* syncWithCodePush({ payload }: { payload: CodePushVersion }) {
  const { CODE_PUSH } = yield* getFeatureFlagsSaga();
  if (!CODE_PUSH) return;
  // These are plain callbacks that run outside the saga, where `put` cannot be used, so they
  // dispatch to the store directly.
  const listeners: UpdateListeners = {
    onStep: (step) => storeDispatch(appInfoActions.setCodePushStatus(CodePushSyncStatus[step])),
    // The progress is a share of one, not a number of bytes: half of the download is stored as 0.5
    // of 1.
    onProgress: (share) =>
      storeDispatch(appInfoActions.setCodePushDownloadProgress({ receivedBytes: share, totalBytes: 1 })),
  };
  yield* call(syncUpdate, payload.deploymentKey, listeners);
}

/** A channel for which the service has no key changes nothing. */
function* switchUpdateChannel({ payload }: ReturnType<typeof appInfoLaunchActions.switchUpdateChannel>) {
  const { environment, failureCallback } = payload;
  const answer = yield* callWithRetry(null, null, getServerAppVersions, environment);
  // Only errors named by the service reach `failureCallback`; no answer, no key or a disabled
  // feature ends quietly further down.
  if (answer?.errors.length) return failureCallback?.();
  // The name is made of channel and platform: `staging` is looked up as `stagingIos` or
  // `stagingAndroid`.
  const deploymentKey = answer?.result?.[environment + (IS_PLATFORM_IOS ? 'Ios' : 'Android')]?.deploymentKey;
  const { CODE_PUSH } = yield* getFeatureFlagsSaga();
  if (!CODE_PUSH || !deploymentKey) return;
  const version = { environment, deploymentKey: String(deploymentKey) };
  // Stored together with its key, which is what makes `syncKnownUpdate` keep this channel at the
  // next start.
  yield* put(appInfoActions.setCodePushVersion(version));
  yield* put(appInfoLaunchActions.syncWithCodePush(version));
}

export const initializeSagas: Watcher[] = [
  latest(appInfoActionTypes.SWITCH_UPDATE_CHANNEL, switchUpdateChannel),
  leading(INITIALIZE.REQUEST, initialize),
  leading(appInfoActionTypes.SYNC_WITH_CODE_PUSH, syncWithCodePush),
];
