/*
 * Holds the default settings and the reducer that changes them. Status, progress and package of an
 * over-the-air update are merged into an existing record only, so the record has to be set before
 * them. An action that changes nothing gets the same state object back, which tells subscribers
 * that there is nothing new.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { STORAGE_KEYS, storage } from '@/base/storage';
import {
  type appInfoActions,
  appInfoPersistedActionTypes,
  type CodePushVersion,
  type DarkMode,
  DEFAULT_DARK_MODE,
} from './actions';

/** Settings of this installation. They outlive restarts and logouts. */
export interface AppInfoPersistedState {
  deviceId: string | null;
  darkMode: DarkMode;
  codePushVersion: CodePushVersion | null;
  /** ISO 8601 text in UTC. */
  lastRatingTime: string | null;
  expertDefaultCount: number;
  machineDefaultCount: number;
}

/**
 * Declares the slice from here, so that the state module need not name it. It is optional, so
 * readers must cope with its absence.
 */
declare module '@/runtime/store/state' {
  interface AppState {
    APP_INFO_PERSISTED?: AppInfoPersistedState;
  }
}

export const INITIAL_STATE: AppInfoPersistedState = {
  deviceId: null,
  darkMode: DEFAULT_DARK_MODE,
  codePushVersion: null,
  lastRatingTime: null,
  expertDefaultCount: 3,
  machineDefaultCount: 3,
};

type PersistedAction = ReturnType<(typeof appInfoActions)[keyof typeof appInfoActions]>;

/** Before the over-the-air record exists, there is nothing that a status could belong to. */
const withUpdate = (state: AppInfoPersistedState, change: CodePushVersion) =>
  state.codePushVersion ? { ...state, codePushVersion: { ...state.codePushVersion, ...change } } : state;

export const appInfoPersistedReducer = (
  state = INITIAL_STATE,
  received: UnknownAction,
): AppInfoPersistedState => {
  // Actions of other slices come through here too. The cast only helps the types, and foreign
  // actions end in `default`.
  const action = received as PersistedAction;
  switch (action.type) {
    case appInfoPersistedActionTypes.SET_LAST_RATING_TIME:
      // The time is taken while reducing, not from the action.
      return { ...state, lastRatingTime: new DateTime().toDate().toISOString() };
    case appInfoPersistedActionTypes.SET_DEVICE_ID: {
      const { deviceId } = action.payload;
      // Runs in a later task, after the current dispatch has returned.
      setTimeout(() => storage.setString(STORAGE_KEYS.DEVICE_ID, deviceId), 0);
      return { ...state, deviceId };
    }
    case appInfoPersistedActionTypes.SET_DARK_MODE:
    case appInfoPersistedActionTypes.SET_EXPERT_DEFAULT_COUNT:
    case appInfoPersistedActionTypes.SET_MACHINE_DEFAULT_COUNT:
      // The payload is spread over the state, so its keys must be named like the fields above.
      return { ...state, ...action.payload };
    case appInfoPersistedActionTypes.SET_CODE_PUSH_VERSION:
      // Replaces the whole record, also what the cases below have merged into it.
      return { ...state, codePushVersion: action.payload };
    case appInfoPersistedActionTypes.SET_CODE_PUSH_STATUS:
      return withUpdate(state, { syncStatus: action.payload });
    case appInfoPersistedActionTypes.SET_CODE_PUSH_DOWNLOAD_PROGRESS:
      return withUpdate(state, { downloadProgress: action.payload });
    case appInfoPersistedActionTypes.SET_CODE_PUSH_REMOTE_PACKAGE:
      return withUpdate(state, { remotePackage: action.payload });
    default:
      return state;
  }
};
