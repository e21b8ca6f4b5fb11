import { call, select } from 'typed-redux-saga';
import { checkNotificationPermission, requestPermission } from '@/base/device/permissions';
import { fetchPushToken } from '@/base/device/push';
import { captureException } from '@/base/reports';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { t } from '@/base/strings';
import { shouldNotShowReminder } from '@/domain/reminders/selectors';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { deviceId } from '@/runtime/appInfo/persistedSelectors';
import { authApi } from '@/runtime/auth/service';
import { callSingle } from '@/runtime/requests/callWithRetry';

const SOURCE = 'APP_NOTIFICATIONS';

const isAllowed = (answer: string) => answer === 'granted' || answer === 'limited';

/** The answer as it stands, or else the one that the user gives now. */
function* askForPermission() {
  const known = yield* call(checkNotificationPermission);
  return isAllowed(known) ? known : yield* call(requestPermission, 'notifications' as const);
}

export function* _requestNotificationsPermissions() {
  if (yield* select(shouldNotShowReminder, SOURCE)) return;
  const answer = yield* call(askForPermission);
  // Where there are no notifications, there is nothing that could be changed in the settings.
  if (isAllowed(answer) || answer === 'unavailable') return;
  yield* call(MainNavigationService.navigate, NAVIGATOR_ROUTE_NAMES.PERMISSIONS, {
    title: t('app_notifications_title'),
    body: t('app_notifications_subtitle'),
    source: SOURCE,
  });
}

/** Tells the service where it can push messages to, if the user allows them. */
export function* registerDevice(mayAsk = false) {
  let status: string | undefined;
  try {
    status = mayAsk ? yield* askForPermission() : yield* call(checkNotificationPermission);
    const token = isAllowed(status) ? yield* call(fetchPushToken) : null;
    const id = yield* select(deviceId);
    if (token && id) yield* callSingle(null, null, authApi.updateDevice, id, token, true);
  } catch (error) {
    captureException(error, { status, level: 'warning' });
  }
}

export function* _registerWithFcm() {
  yield* call(registerDevice, true);
  if (IS_PLATFORM_ANDROID) yield* call(_requestNotificationsPermissions);
}
