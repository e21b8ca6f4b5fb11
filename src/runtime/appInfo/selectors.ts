/*
 * Reads the facts of the current launch from the app state and compares the service's app version
 * with this one. The slice may be absent, and the selectors then answer with false, null or
 * undefined instead of throwing.
 */
import { VERSION } from '@/base/settings';
import type { AppState } from '@/runtime/store/state';
import type { AppInfoState } from './slice';
import { isNewerVersion } from './versions';

export const appInfoState = (state: AppState): AppInfoState | undefined => state.APP_INFO;
export const rehydrated = (state: AppState) => appInfoState(state)?.rehydrated ?? false;
export const didFinishLaunch = (state: AppState) => appInfoState(state)?.didFinishLaunch ?? false;
/** Whether the first screen stands, also that of whoever has just signed in. */
export const hasArrived = (state: AppState) => didFinishLaunch(state) && !appInfoState(state)?.isArriving;
export const launchData = (state: AppState) => appInfoState(state)?.launchData ?? null;
export const appEnterMethod = (state: AppState) => appInfoState(state)?.appEnterMethod ?? null;
export const serverAppVersionData = (state: AppState) => appInfoState(state)?.serverAppVersionData ?? null;
/**
 * Undefined, not null, while there is no version data.
 */
export const serverAppVersion = (state: AppState) => serverAppVersionData(state)?.version;
export const sessionUuid = (state: AppState) => appInfoState(state)?.sessionUuid ?? null;

/** Whether the service asks for a newer app than this one. */
export const requireForceUpdate = (state: AppState) => {
  // Without a version from the service nobody has to update. If it names 2.1.0 and this app is
  // 2.0.9 the answer is true; for equal versions it is false.
  const version = serverAppVersion(state);
  return version ? isNewerVersion(version, VERSION) : false;
};

export const appInfoSelectors = {
  appInfoState,
  rehydrated,
  didFinishLaunch,
  launchData,
  appEnterMethod,
  serverAppVersionData,
  serverAppVersion,
  sessionUuid,
  requireForceUpdate,
};
