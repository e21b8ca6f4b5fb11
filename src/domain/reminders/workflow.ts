/*
 * Opens the permissions screen when the device refuses notifications, unless the user has turned
 * this reminder down. The action's payload goes on to the screen unchanged, as its title, body and
 * source.
 */
import { call, select } from 'typed-redux-saga';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { leading, type Watcher } from '@/runtime/watchers';
import { type notificationReminderActions, reminderActionTypes } from './actions';
import { areNotificationsRefused } from './areNotificationsRefused';
import { shouldNotShowReminder } from './selectors';

type Check = ReturnType<typeof notificationReminderActions.checkOSNotificationsEnabled>;

export function* _showNotificationsDisabledModal({ payload }: Check) {
  // Granted and unavailable both end here, so the stored choice matters only after a refusal by
  // the device.
  if (!(yield* call(areNotificationsRefused))) return;
  // A null source finds no stored refusal, so such a reminder is shown each time.
  if (yield* select(shouldNotShowReminder, payload.source)) return;
  yield* call(MainNavigationService.navigate, NAVIGATOR_ROUTE_NAMES.PERMISSIONS, payload);
}

export const osNotificationSagas: Watcher[] = [
  leading(reminderActionTypes.CHECK_OS_NOTIFICATIONS_ENABLED, _showNotificationsDisabledModal),
];
