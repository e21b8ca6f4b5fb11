import { createAction } from '@reduxjs/toolkit';

export const reminderActionTypes = {
  SET_DO_NOT_SHOW: 'REMINDER:SET_DO_NOT_SHOW',
  CHECK_OS_NOTIFICATIONS_ENABLED: 'REMINDER:CHECK_OS_NOTIFICATION_ENABLED',
} as const;

export interface NotificationReminder {
  title?: string;
  body?: string;
  /** The key under which the user can refuse to see the reminder again. */
  source?: string | null;
}

export const notificationReminderActions = {
  setDoNotShowReminder: createAction(
    reminderActionTypes.SET_DO_NOT_SHOW,
    (key: string | null | undefined, shouldNotShowAgain: boolean) => ({
      payload: { key, shouldNotShowAgain },
    }),
  ),
  /** Reminds the user when the device holds the app's notifications back. */
  checkOSNotificationsEnabled: createAction(
    reminderActionTypes.CHECK_OS_NOTIFICATIONS_ENABLED,
    ({ source = null, ...rest }: NotificationReminder) => ({ payload: { ...rest, source } }),
  ),
};
