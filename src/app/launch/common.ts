import { call, put, spawn, take } from 'typed-redux-saga';
import { type StringKey, t } from '@/base/strings';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import { hideAndWaitForBootsplashIsHidden } from '@/runtime/bootSplash';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { showErrorAlert } from '@/runtime/errorDialog/workflow';

/** To be run as soon as a screen is ready to be seen. */
export function* _hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch() {
  yield* call(hideAndWaitForBootsplashIsHidden);
  yield* put(appInfoLaunchActions.setDidFinishLaunch());
}

/**
 * For a login that can't be used. The only button logs out; nobody has to wait for it, and what a screen then says
 * of its own failure doesn't take its place.
 */
export function* showDialogThatLogsOut(title: StringKey, message: StringKey) {
  const okay = {
    title: t('okay'),
    type: ButtonClass.primary,
    dismissAlertOnPress: true,
    *customOnPressSagaFunction() {
      yield* put(authActions.logout());
      yield* take(USER_LOGOUT.SUCCESS);
    },
  };
  yield* spawn(showErrorAlert, t(title), t(message), [okay], { endsLogin: true });
}
