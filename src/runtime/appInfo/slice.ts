import type { UnknownAction } from '@reduxjs/toolkit';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { authActionTypes } from '@/runtime/auth/actions';
import {
  AppEnterMethod,
  appInfoActionTypes,
  type appInfoLaunchActions,
  type LaunchData,
  type ServerAppVersionData,
} from './actions';

/** Facts of the current launch. They are not kept over a restart, and a logout leaves them alone. */
export interface AppInfoState {
  appEnterMethod: AppEnterMethod | null;
  /** Waits for the launch flow, which clears it once it has been dealt with. */
  launchData: LaunchData | null;
  didFinishLaunch: boolean;
  /** From a login on, until its first screen stands. */
  isArriving: boolean;
  serverAppVersionData: ServerAppVersionData | null;
  sessionUuid: string | null;
  /** The kept state is back and its login token has been checked. */
  rehydrated: boolean;
}

declare module '@/runtime/store/state' {
  interface AppState {
    APP_INFO?: AppInfoState;
  }
}

export const INITIAL_STATE: AppInfoState = {
  appEnterMethod: null,
  launchData: null,
  didFinishLaunch: false,
  isArriving: false,
  serverAppVersionData: null,
  sessionUuid: null,
  rehydrated: false,
};

/**
 * A return to the foreground reports LAUNCH beside the push or link that caused it, in either order: the
 * more telling one stays until the app leaves the foreground.
 */
const nextEnterMethod = (current: AppEnterMethod | null, next: AppEnterMethod | null) => {
  if (!next) return null;
  return !current || current === AppEnterMethod.LAUNCH ? next : current;
};

type LaunchAction = ReturnType<(typeof appInfoLaunchActions)[keyof typeof appInfoLaunchActions]>;

export const appInfoReducer = (state = INITIAL_STATE, received: UnknownAction): AppInfoState => {
  const action = received as LaunchAction;
  if (received.type === authActionTypes.SET_TOKEN) return { ...state, isArriving: Boolean(received.payload) };
  switch (action.type) {
    case appInfoActionTypes.SET_REHYDRATED:
      return { ...state, rehydrated: true };
    case appInfoActionTypes.SET_APP_ENTER_METHOD: {
      const appEnterMethod = nextEnterMethod(state.appEnterMethod, action.payload.appEnterMethod);
      return appEnterMethod === state.appEnterMethod ? state : { ...state, appEnterMethod };
    }
    case appInfoActionTypes.SET_DID_FINISH_LAUNCH:
      return { ...state, didFinishLaunch: true, isArriving: false };
    case appInfoActionTypes.SET_LAUNCH_DATA:
      return { ...state, launchData: action.payload.launchData };
    case appInfoActionTypes.SET_SERVER_APP_VERSION:
      return { ...state, serverAppVersionData: action.payload.appVersionData };
    case appInfoActionTypes.SET_SESSION_UUID: {
      const { sessionUuid } = action.payload;
      // After the current dispatch: a logout empties the encrypted store right behind this action.
      setTimeout(() => storage.setString(STORAGE_KEYS.SESSION_UUID, sessionUuid), 0);
      return { ...state, sessionUuid };
    }
    default:
      return state;
  }
};
