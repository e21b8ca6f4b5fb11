import { call, delay, join, put, race, select, spawn } from 'typed-redux-saga';
import { NONE_SENTRY_USER_ID, setUser } from '@/base/analytics';
import { stopPushes } from '@/base/device/push';
import { createUuid } from '@/base/device/uuid';
import { captureException, logout as forgetReportedUser } from '@/base/reports';
import { keepLoginInMemoryOnly, STORAGE_KEYS } from '@/base/storage';
import { orderActions } from '@/domain/orders/actions';
import { DEFAULT_LOGGED_OUT_ROUTE_NAME } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { deviceId } from '@/runtime/appInfo/persistedSelectors';
import { type Logout, USER_LOGOUT } from '@/runtime/auth/actions';
import { token } from '@/runtime/auth/selectors';
import { authApi } from '@/runtime/auth/service';
import { callSingle, SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { disconnectSocket } from '@/runtime/socket/actions';
import { waitTilLocalStorageIsClearedForKey } from '@/runtime/waits';
import { CVN_SUPERIMPOSER_REF } from '@/ui/overlay/CvnSuperimposer';
import { setDeviceId } from './initialize';

const OPTIONS = { timeoutLength: SHORT_HTTP_TIMEOUT, checkMatchingAuth: false };

// What the services say to it is not looked at: that a login has ended already would open its own dialog.
const releaseDevice = async (id: string) => {
  await authApi.updateDevice(id, '', false);
  return true;
};
const endLogin = async (authToken: string) => {
  await authApi.logout(authToken);
  return true;
};

/** None of the steps may keep the user from leaving. */
const attempt = async (act: () => unknown) => {
  try {
    await act();
  } catch (error) {
    captureException(error, { level: 'warning' });
  }
};

/** In milliseconds: on a line that hangs, the user leaves and the services are told meanwhile. */
const PATIENCE = 1000;

function* tellServices() {
  const authToken = yield* select(token);
  const id = yield* select(deviceId);
  if (authToken && id) yield* callSingle(null, null, OPTIONS, releaseDevice, id);
  // The phone's push service has no time limit of its own, and the login must end all the same.
  yield* race([call(attempt, stopPushes), delay(SHORT_HTTP_TIMEOUT)]);
  if (authToken) yield* callSingle(null, null, OPTIONS, endLogin, authToken);
}

let telling: Promise<unknown> | undefined;

/** What a new login tells the services of this device would be taken back by a logout that is still under way. */
export const waitForLastLogout = async () => {
  await telling;
};

/** Ends the login here and at the services. With `reset` the start screen opens. */
export function* _logoutHelper(reset = true, payload?: Logout) {
  yield* call(attempt, keepLoginInMemoryOnly);
  // A link that waits for this user is not for the next one.
  yield* put(appInfoLaunchActions.setLaunchData(null));
  yield* put(disconnectSocket({ autoReconnect: false }));
  const task = yield* spawn(tellServices);
  telling = task.toPromise().catch(() => undefined);
  // Without `reset` the next login follows at once, and must not have its device released.
  yield* reset ? race([join(task), delay(PATIENCE)]) : join(task);
  yield* put(orderActions.stopOrderPricingPoller());

  yield* call(attempt, () => CVN_SUPERIMPOSER_REF.current?.removeAll());
  if (reset) {
    yield* call(attempt, () => MainNavigationService.resetToRouteName(DEFAULT_LOGGED_OUT_ROUTE_NAME));
  }
  forgetReportedUser();
  const sessionUuid = createUuid();
  setUser(NONE_SENTRY_USER_ID, sessionUuid);
  yield* put(appInfoLaunchActions.setSessionUuid(sessionUuid));

  yield* put({ type: USER_LOGOUT.SUCCESS, ...(payload && { payload }) });
  // The wipe that follows takes the device's id along.
  yield* call(waitTilLocalStorageIsClearedForKey, STORAGE_KEYS.DEVICE_ID);
  yield* call(setDeviceId);
}

export function* _logout({ payload }: { payload?: Logout }) {
  yield* call(_logoutHelper, true, payload);
}
