import { call, put, select, spawn } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { authActions } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { hideAndWaitForBootsplashIsHidden } from '@/runtime/bootSplash';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { showErrorAlert } from '@/runtime/errorDialog/workflow';

/** Says why the login has ended; pressing the only button logs out. Goes on without waiting for the press. */
export function* showForcedLogout({ title, desc }: ServiceError) {
  const wasLoggedIn = yield* select(loggedIn);
  yield* call(hideAndWaitForBootsplashIsHidden);
  const okay = {
    title: t('okay'),
    type: ButtonClass.primary,
    dismissAlertOnPress: true,
    *customOnPressSagaFunction() {
      if (wasLoggedIn) yield* put(authActions.leaveEndedLogin());
    },
  };
  const message = [desc, wasLoggedIn && t('request_ended_login_text')].filter(Boolean).join('\n\n');
  yield* spawn(showErrorAlert, title, message, [okay], { endsLogin: true });
}
