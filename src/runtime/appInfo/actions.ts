/** How the app was entered since it last came to the foreground. */
export enum AppEnterMethod {
  /**
   * The values are strings that match the member names, so they stay readable in logged actions.
   */
  LAUNCH = 'LAUNCH',
  PUSH = 'PUSH',
  LINK = 'LINK',
}

export enum DarkMode {
  AUTO = 'AUTO',
  DARK = 'DARK',
  LIGHT = 'LIGHT',
}

export const DEFAULT_DARK_MODE = DarkMode.AUTO;

/** The service's record of the newest app version for this platform. */
export interface ServerAppVersionData {
  version?: string;
  changeLog?: string[];
  url?: string;
  /**
   * Lets further fields through untyped; they arrive as unknown and must be narrowed before use.
   */
  [field: string]: unknown;
}

/** A line of updates that a released app can follow. */
export type UpdateChannel = 'prod' | 'beta' | 'staging' | 'dev' | 'temp';

/** What the over-the-air update service told last. */
export interface CodePushVersion {
  environment?: string | null;
  deploymentKey?: string | null;
  /**
   * By its type this can be 0, so test for null or undefined instead of truthiness.
   */
  syncStatus?: number | null;
  /** Where only the share is known, the whole counts as 1. */
  downloadProgress?: { receivedBytes: number; totalBytes: number } | null;
  /**
   * The shape is left open here, so a reader has to check it first.
   */
  remotePackage?: unknown;
}

/** A link, the instruction text of a push notification, or the native launch data. */
export type LaunchData = string | Record<string, unknown>;

/**
 * These strings share a prefix with most of the persisted ones below. They must differ from them,
 * or one action would match in both reducers.
 */
export const appInfoActionTypes = {
  SET_REHYDRATED: 'APP_INFO:SET_REHYDRATED',
  SET_SERVER_APP_VERSION: 'APP_INFO:SET_SERVER_APP_VERSION',
  SET_SESSION_UUID: 'APP_INFO:SET_SESSION_UUID',
  SET_LAUNCH_DATA: 'APP_INFO:SET_LAUNCH_DATA',
  SET_DID_FINISH_LAUNCH: 'APP_INFO:SET_DID_FINISH_LAUNCH',
  SYNC_WITH_CODE_PUSH: 'APP_INFO:SYNC_WITH_CODE_PUSH',
  SWITCH_UPDATE_CHANNEL: 'APP_INFO:SWITCH_UPDATE_CHANNEL',
  SET_APP_ENTER_METHOD: 'APP_INFO:SET_APP_ENTER_METHOD',
} as const;

export const appInfoLaunchActions = {
  setRehydrated: () => ({ type: appInfoActionTypes.SET_REHYDRATED }),
  // Null is accepted as well as a record, so a reducer has to handle having no version data.
  setServerAppVersionData: (appVersionData: ServerAppVersionData | null) => ({
    type: appInfoActionTypes.SET_SERVER_APP_VERSION,
    payload: { appVersionData },
  }),
  setSessionUuid: (sessionUuid: string) => ({
    type: appInfoActionTypes.SET_SESSION_UUID,
    payload: { sessionUuid },
  }),
  setLaunchData: (launchData: LaunchData | null) => ({
    type: appInfoActionTypes.SET_LAUNCH_DATA,
    payload: { launchData },
  }),
  setDidFinishLaunch: () => ({ type: appInfoActionTypes.SET_DID_FINISH_LAUNCH }),
  // Takes the same payload type as setCodePushVersion but has a type of its own, so a handler for
  // one does not react to the other.
  syncWithCodePush: (payload: CodePushVersion) => ({ type: appInfoActionTypes.SYNC_WITH_CODE_PUSH, payload }),
  // The callback travels inside the payload. A function cannot be serialized, so this action
  // cannot be stored or sent on as plain JSON without losing it.
  switchUpdateChannel: (environment: UpdateChannel, failureCallback?: () => void) => ({
    type: appInfoActionTypes.SWITCH_UPDATE_CHANNEL,
    payload: { environment, failureCallback },
  }),
  // Null clears the method. After PUSH, a LAUNCH alone changes nothing, but PUSH, null, LAUNCH
  // ends at LAUNCH.
  setAppEnterMethod: (appEnterMethod: AppEnterMethod | null) => ({
    type: appInfoActionTypes.SET_APP_ENTER_METHOD,
    payload: { appEnterMethod },
  }),
};

/** Only the rating time has the longer prefix. */
export const appInfoPersistedActionTypes = {
  SET_DEVICE_ID: 'APP_INFO:SET_DEVICE_ID',
  SET_DARK_MODE: 'APP_INFO:SET_DARK_MODE',
  SET_LAST_RATING_TIME: 'APP_INFO_PERSISTED:SET_LAST_RATING_TIME',
  SET_CODE_PUSH_VERSION: 'APP_INFO:SET_CODE_PUSH_VERSION',
  SET_CODE_PUSH_STATUS: 'APP_INFO:SET_CODE_PUSH_STATUS',
  SET_CODE_PUSH_DOWNLOAD_PROGRESS: 'APP_INFO:SET_CODE_PUSH_DOWNLOAD_PROGRESS',
  SET_CODE_PUSH_REMOTE_PACKAGE: 'APP_INFO:SET_CODE_PUSH_REMOTE_PACKAGE',
  SET_EXPERT_DEFAULT_COUNT: 'APP_INFO:SET_EXPERT_DEFAULT_COUNT',
  SET_MACHINE_DEFAULT_COUNT: 'APP_INFO:SET_MACHINE_DEFAULT_COUNT',
} as const;

const persisted = appInfoPersistedActionTypes;

export const appInfoActions = {
  // The payload is the version record itself, not wrapped in a named field as with the device ID.
  // Send this before a status: a status that comes while no version is known is dropped.
  setCodePushVersion: (payload: CodePushVersion) => ({ type: persisted.SET_CODE_PUSH_VERSION, payload }),
  setCodePushStatus: (payload: number) => ({ type: persisted.SET_CODE_PUSH_STATUS, payload }),
  // Sends only the progress part of the version record. Null and undefined are allowed, as in the
  // record's own field.
  setCodePushDownloadProgress: (payload: CodePushVersion['downloadProgress']) => ({
    type: persisted.SET_CODE_PUSH_DOWNLOAD_PROGRESS,
    payload,
  }),
  setCodePushRemotePackage: (payload: unknown) => ({ type: persisted.SET_CODE_PUSH_REMOTE_PACKAGE, payload }),
  setDeviceId: (deviceId: string) => ({ type: persisted.SET_DEVICE_ID, payload: { deviceId } }),
  setDarkMode: (darkMode: DarkMode) => ({ type: persisted.SET_DARK_MODE, payload: { darkMode } }),
  // Carries no time, so the moment of rating has to be supplied where the action is handled.
  setLastRatingTime: () => ({ type: persisted.SET_LAST_RATING_TIME }),
  setExpertDefaultCount: (expertDefaultCount: number) => ({
    type: persisted.SET_EXPERT_DEFAULT_COUNT,
    payload: { expertDefaultCount },
  }),
  setMachineDefaultCount: (machineDefaultCount: number) => ({
    type: persisted.SET_MACHINE_DEFAULT_COUNT,
    payload: { machineDefaultCount },
  }),
};
