/*
 * Asks the service to send a sign-in code, then opens the screen where that code is typed.
 * `_identify` is the way in: it requests the code through `sendCode`, tells the waiting screen by
 * its callbacks, and, unless this is a resend, goes on to `endOldPushes` and `askForCode`. The
 * progress bar and the closing callback sit in a `finally`, so success, refusal, a thrown error
 * and a cancelled saga all pass through them.
 */
import { call, put, select, spawn } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SIGN_UP_NEW_REGISTRATION } from '@/base/analyticsEvents';
import { stopPushes } from '@/base/device/push';
import { captureException } from '@/base/reports';
import { IS_DEV } from '@/base/settings';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { authActions, type IdentifyPayload, USER_IDENTIFIER_METHOD } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { authApi, type IdentifyResult } from '@/runtime/auth/service';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callSingle } from '@/runtime/requests/callWithRetry';

const OPTIONS = { checkMatchingAuth: false };

function* sendCode(request: IdentifyPayload, includeCode: boolean) {
  const { identifier, method, signUp, emailFallback, phoneNumber } = request;
  if (method === USER_IDENTIFIER_METHOD.PHONE) {
    const { loginViaPhoneNumber } = authApi;
    return yield* callSingle(
      null,
      null,
      OPTIONS,
      loginViaPhoneNumber,
      identifier,
      includeCode,
      emailFallback,
      signUp,
    );
  }
  // The arguments are positional and differ from the phone call: `signUp` is third here but fourth
  // there, where `emailFallback` comes before it.
  const { loginViaEmail } = authApi;
  return yield* callSingle(null, null, OPTIONS, loginViaEmail, identifier, includeCode, signUp, phoneNumber);
}

function* askForCode(request: IdentifyPayload, result: IdentifyResult, autoVerify: boolean) {
  const { user_id: userId, new_user: isNew, email_code: code } = result;
  // The store is filled before the navigation, so the new screen already finds the identifier and
  // flags of this request.
  yield* put(authActions.setIdentifier(request.identifier));
  yield* put(authActions.setNewRegistration(isNew));
  yield* put(authActions.setHasVerifiedEmail(result.has_verified_email));
  if (isNew) track(SIGN_UP_NEW_REGISTRATION, ANALYTICS_ACTION_EVENTS.TRIGGERED, { user_id: userId });
  const route = request.signUp
    ? NAVIGATOR_ROUTE_NAMES.VERIFICATION_CODE_SCREEN_SIGNUP
    : NAVIGATOR_ROUTE_NAMES.VERIFICATION_CODE_SCREEN_SIGNIN;
  // The code from the reply is handed on only with `autoVerify` or in development; otherwise the
  // screen gets an empty string and the person has to type it.
  yield* call(MainNavigationService.navigate, route, {
    userId,
    code: (autoVerify || IS_DEV) && code ? code : '',
    autoVerify,
    phoneNumber: request.phoneNumber,
  });
}

/** A logout without a line left the last user's messages coming, and the next one must not get them. */
function* endOldPushes() {
  // Spawned, so neither a slow call nor its failure holds up the code screen.
  if (!(yield* select(loggedIn))) yield* spawn(() => stopPushes().catch(() => undefined));
}

/** Has a code sent to a phone number or e-mail address, and opens the screen that takes it. */
export function* _identify({ payload }: { payload: IdentifyPayload }, autoVerify: boolean) {
  const { successCallback, failureCallback, alwaysCallback, isResendCode } = payload;
  yield* put(showProgressBar());
  try {
    const reply = yield* call(sendCode, payload, autoVerify);
    const errors = reply?.errors ?? [];
    if (errors.length === 0 && reply?.result) {
      // Told before the navigation: if opening the screen fails afterwards, the error is reported
      // below and `failureCallback` is not called.
      succeed({ successCallback }, undefined);
      if (!isResendCode) {
        yield* call(endOldPushes);
        yield* call(askForCode, payload, reply.result, autoVerify);
      }
    } else {
      // A reply without errors and without a result also ends here, with an empty list.
      fail({ failureCallback }, errors);
    }
  } catch (error) {
    captureException(error);
  } finally {
    yield* put(hideProgressBar());
    settle(null, { alwaysCallback });
  }
}
