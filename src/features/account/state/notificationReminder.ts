import { call, select } from 'typed-redux-saga';
import { checkNotificationPermission } from '@/base/device/permissions';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { type notificationReminderActions, reminderActionTypes } from '@/runtime/reminders/actions';
import { shouldNotShowReminder } from '@/runtime/reminders/selectors';
import { leading, type Watcher } from '@/runtime/watchers';

type Check = ReturnType<typeof notificationReminderActions.checkOSNotificationsEnabled>;

/** Where there are no notifications at all, nothing could be changed in the settings. */
const CAN_BE_TURNED_ON: readonly string[] = ['denied', 'blocked'];

export function* _showNotificationsDisabledModal({ payload }: Check) {
  const answer = yield* call(checkNotificationPermission);
  if (!CAN_BE_TURNED_ON.includes(answer) || (yield* select(shouldNotShowReminder, payload.source))) return;
  yield* call(MainNavigationService.navigate, NAVIGATOR_ROUTE_NAMES.PERMISSIONS, payload);
}

export const osNotificationSagas: Watcher[] = [
  leading(reminderActionTypes.CHECK_OS_NOTIFICATIONS_ENABLED, _showNotificationsDisabledModal),
];
