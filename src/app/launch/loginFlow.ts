import type { UnknownAction } from '@reduxjs/toolkit';
import { buffers, type Channel, type Task } from 'redux-saga';
import { actionChannel, call, cancel, delay, flush, fork, put, select, take } from 'typed-redux-saga';
import { setUser } from '@/base/analytics';
import { login as setReportedUser } from '@/base/reports';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { sessionUuid } from '@/runtime/appInfo/selectors';
import { authActionTypes, type IdentifyPayload, type VerifyPayload } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { settle } from '@/runtime/callbacks';
import { setFixedProgress } from '@/runtime/progress/actions';
import { waitTilStoresAreUpdatedForSelector } from '@/runtime/waits';
import { _hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch, showDialogThatLogsOut } from './common';
import { _identify } from './identify';
import { _getNextAuthFlowStep, AUTH_FLOW_STEPS } from './steps';
import { _verify } from './verify';

const { IDENTIFY, VERIFY, CANCEL } = authActionTypes;

type LoginRequest = UnknownAction & { payload?: IdentifyPayload | VerifyPayload };

/** Who waits for an answer hears that there won't be one. */
const drop = ({ payload }: LoginRequest) => settle(null, { alwaysCallback: payload?.alwaysCallback });

const FORMS: string[] = [NAVIGATOR_ROUTE_NAMES.SIGNIN_SCREEN, NAVIGATOR_ROUTE_NAMES.SIGNUP_SCREEN];

/** Whoever leaves the code, or the second of two forms, can still ask from the one below. */
function* isBackAtForm() {
  // The screen tells that it goes just before it does.
  yield* delay(0);
  return FORMS.includes(MainNavigationService.getCurrentRoute()?.name ?? '');
}

/** Handles the screens' requests one after the other, until somebody is signed in: false when they gave up. */
function* signIn(requests: Channel<LoginRequest>, autoVerify: boolean) {
  let identifier: string | undefined;
  let resending: Task | undefined;
  const waiting: LoginRequest[] = [];
  try {
    for (;;) {
      const request = waiting.shift() ?? (yield* take(requests));
      if (request.type === CANCEL) {
        if (yield* isBackAtForm()) continue;
        return false;
      }
      if (request.type === IDENTIFY.REQUEST) {
        const payload = request.payload as IdentifyPayload;
        identifier = payload.identifier;
        if (payload.isResendCode) {
          // On its own: the first code may arrive after all, and the call for another may hang.
          if (resending?.isRunning()) drop(request);
          else resending = yield* fork(_identify, { payload }, autoVerify);
          continue;
        }
        // One for the number before would hold up those for this one.
        if (resending) yield* cancel(resending);
        yield* call(_identify, { payload }, autoVerify);
      } else if (yield* call(_verify, { ...(request.payload as VerifyPayload), identifier })) {
        return true;
      }
      // A code typed during the call counts, and so does a number entered after going back; a second press for a
      // new code would only send two.
      for (const later of yield* flush(requests)) {
        if (later.type === IDENTIFY.REQUEST && !waiting.some(({ type }) => type === CANCEL)) drop(later);
        else waiting.push(later);
      }
    }
  } finally {
    if (resending) yield* cancel(resending);
  }
}

/** Makes the user known to reports and analytics. False when the login has no user. */
export function* _initializeUser() {
  const id = yield* call(waitTilStoresAreUpdatedForSelector, myUserSelectors.id);
  if (id === null || id === undefined) return false;
  setReportedUser(String(id));
  setUser(String(id), (yield* select(sessionUuid)) ?? '');
  return true;
}

export function* _loginFlow(step: AUTH_FLOW_STEPS, autoVerify: boolean) {
  if (autoVerify || !(yield* select(loggedIn))) {
    yield* put(setFixedProgress(0));
    const pattern = [IDENTIFY.REQUEST, VERIFY.REQUEST, CANCEL];
    const requests = yield* actionChannel<LoginRequest>(pattern, buffers.expanding());
    const isSignedIn = yield* call(signIn, requests as Channel<LoginRequest>, autoVerify);
    for (const late of yield* flush(requests)) drop(late);
    requests.close();
    // Staff are still signed in, unless it was their logout that closed the form.
    if (!isSignedIn) return (yield* select(loggedIn)) ? AUTH_FLOW_STEPS.EXIT : AUTH_FLOW_STEPS.LOGIN;
  }
  if (yield* call(_initializeUser)) return _getNextAuthFlowStep(step);
  yield* call(_hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch);
  yield* showDialogThatLogsOut('login_user_error_title', 'login_user_error_body');
  return AUTH_FLOW_STEPS.EXIT;
}
