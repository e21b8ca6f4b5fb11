/*
 * Keeps a flag under the key of each reminder the user has decided about, and adds that slice to
 * the app's state type.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { notificationReminderActions } from './actions';

/** True for each reminder that the user never wants to see again. */
type RemindersState = Record<string, boolean>;

declare module '@/runtime/store/state' {
  interface AppState {
    REMINDERS?: RemindersState;
  }
}

export const INITIAL_STATE: RemindersState = {};

export const remindersReducer = (state = INITIAL_STATE, action: UnknownAction): RemindersState => {
  if (!notificationReminderActions.setDoNotShowReminder.match(action)) return state;
  const { key, shouldNotShowAgain } = action.payload;
  // A missing or empty key returns the state untouched. Taking a refusal back stores false under
  // the key and does not remove it.
  return key ? { ...state, [key]: shouldNotShowAgain } : state;
};
