/** The sync statuses that the over-the-air update service reports. */
export enum CodePushSyncStatus {
  UP_TO_DATE = 0,
  UPDATE_INSTALLED = 1,
  UPDATE_IGNORED = 2,
  UNKNOWN_ERROR = 3,
  SYNC_IN_PROGRESS = 4,
  CHECKING_FOR_UPDATE = 5,
  AWAITING_USER_ACTION = 6,
  DOWNLOADING_PACKAGE = 7,
  INSTALLING_UPDATE = 8,
}

/** For the developer screen, which shows "Unknown" while no status is recorded. */
export const CODE_PUSH_SYNC_STATUS_TO_TEXT: Record<CodePushSyncStatus, string> = {
  [CodePushSyncStatus.UP_TO_DATE]: 'Up to date',
  [CodePushSyncStatus.UPDATE_INSTALLED]: 'Update installed',
  [CodePushSyncStatus.UPDATE_IGNORED]: 'Update ignored',
  [CodePushSyncStatus.UNKNOWN_ERROR]: 'Unknown error',
  [CodePushSyncStatus.SYNC_IN_PROGRESS]: 'Sync in progress',
  [CodePushSyncStatus.CHECKING_FOR_UPDATE]: 'Checking for update',
  [CodePushSyncStatus.AWAITING_USER_ACTION]: 'Awaiting user action',
  [CodePushSyncStatus.DOWNLOADING_PACKAGE]: 'Downloading package',
  [CodePushSyncStatus.INSTALLING_UPDATE]: 'Installing update',
};
