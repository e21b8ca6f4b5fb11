import { call, race, select, spawn, take } from 'typed-redux-saga';
import { APP_OPEN } from '@/base/analyticsEvents';
import { captureException } from '@/base/reports';
import { DEFAULT_LOGGED_OUT_ROUTE_NAME } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { trackOpening } from '@/runtime/appInfo/trackOpening';
import { authActionTypes, USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { every, leading, type Watcher } from '@/runtime/watchers';
import { _hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch, showDialogThatLogsOut } from './common';
import { _exitFlow } from './exitFlow';
import { _loginFlow } from './loginFlow';
import { _logout } from './logout';
import { _moveToNextScreen, _onboardFlow } from './onboardFlow';
import { _primaryFlow } from './primaryFlow';
import { _registerWithFcm } from './pushRegistration';
import { _getExitAuthFlowStep, _getInitialAuthFlowStep, AUTH_FLOW_STEPS } from './steps';

type Step = () => Generator<unknown, AUTH_FLOW_STEPS>;

const { LOGIN, LOGIN_WITH_AUTO_VERIFY, ONBOARD, PRIMARY, EXIT } = AUTH_FLOW_STEPS;

/** Who leaves in the middle of a step, as while a slow link is fetched, ends it: the next one can sign in at once. */
const untilLogout = (flow: Step): Step =>
  function* () {
    let next: AUTH_FLOW_STEPS = LOGIN;
    const run = function* () {
      next = yield* flow();
    };
    yield* race([call(run), take(USER_LOGOUT.SUCCESS)]);
    return next;
  };

const flows: Partial<Record<AUTH_FLOW_STEPS, Step>> = {
  [LOGIN]: () => _loginFlow(LOGIN, false),
  [LOGIN_WITH_AUTO_VERIFY]: () => _loginFlow(LOGIN_WITH_AUTO_VERIFY, true),
  [ONBOARD]: untilLogout(() => _onboardFlow(ONBOARD)),
  [PRIMARY]: untilLogout(() => _primaryFlow(PRIMARY)),
  [EXIT]: () => _exitFlow(),
};

/** A step that fails must not take the flow along: without it nobody gets in or out until the next start. */
function* runStep(step: AUTH_FLOW_STEPS) {
  const flow = flows[step];
  try {
    if (flow) return yield* flow();
    captureException(new Error(`The launch flow met the unhandled step ${step}`));
  } catch (error) {
    captureException(error, { step: AUTH_FLOW_STEPS[step] });
  }
  yield* call(_hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch);
  yield* showDialogThatLogsOut('auth_flow_error_title', 'auth_flow_error_body');
  return _getExitAuthFlowStep();
}

/** Carries the user from the start of the app to the tabs, and back to the start after a logout. Never ends. */
export function* _authFlow() {
  yield* spawn(trackOpening, APP_OPEN);
  if (!(yield* select(loggedIn))) {
    yield* call(MainNavigationService.resetToRouteName, DEFAULT_LOGGED_OUT_ROUTE_NAME);
    yield* call(_hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch);
  }
  let step: AUTH_FLOW_STEPS = _getInitialAuthFlowStep();
  for (;;) step = yield* runStep(step);
}

export const authSagas: Watcher[] = [
  leading(authActionTypes.START_LAUNCH_FLOW, _authFlow),
  every(authActionTypes.REGISTER_WITH_FCM, _registerWithFcm),
  leading(USER_LOGOUT.REQUEST, _logout),
  every(authActionTypes.MOVE_TO_NEXT_ONBOARDING_SCREEN, _moveToNextScreen),
];
