import type { UnknownAction } from '@reduxjs/toolkit';
import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { myUserActions } from '@/domain/myUser/actions';
import { type FeatureFlags, getFeatureFlagsSaga } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { getUser } from '@/domain/myUser/workflow';
import { onboardingActionTypes, startOnboarding } from '@/domain/onboarding/actions';
import {
  getNextOnboardingRoute,
  getPrevOnboardingRoute,
  ONBOARDING_PROP_ROUTE_LIST,
  readStepValue,
} from '@/domain/onboarding/steps';
import { NAVIGATOR_ROUTE_NAMES, type RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import type { authActions } from '@/runtime/auth/actions';
import { newRegistration } from '@/runtime/auth/selectors';
import { SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import type { AppState } from '@/runtime/store/state';
import { _hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch, showDialogThatLogsOut } from './common';
import { _exitFlow } from './exitFlow';
import { _getNextAuthFlowStep, type AUTH_FLOW_STEPS, EXIT_ACTIONS, isExitAction } from './steps';

// A record without content passes here: it was answered, if only with nothing.
const isMissing = (value: unknown) => !value || (Array.isArray(value) && value.length === 0);

const firstMissingRoute = (state: AppState, flags: FeatureFlags): RouteName | undefined =>
  ONBOARDING_PROP_ROUTE_LIST(flags).find(
    (step) => step.required && step.selector && isMissing(readStepValue(state, step)),
  )?.route;

/** The step to begin with, if the profile lacks something that nobody gets in without. */
function* findFirstStep(): SagaGenerator<RouteName | undefined> {
  const read = function* () {
    return firstMissingRoute(yield* select(), yield* getFeatureFlagsSaga());
  };
  const missing = yield* read();
  if (!missing || (yield* select(newRegistration))) return missing;
  // The profile may have been completed elsewhere since it was stored here.
  const { isRead, late } = yield* race({
    isRead: call(getUser, myUserActions.getUser()),
    late: delay(SHORT_HTTP_TIMEOUT),
  });
  if (late) return missing;
  if (isRead === undefined) return undefined;
  if (!isRead) yield* showDialogThatLogsOut('auth_flow_error_title', 'auth_flow_error_body');
  return yield* read();
}

const withStepsBefore = (route: RouteName, flags: FeatureFlags): RouteName[] => {
  const before = getPrevOnboardingRoute(route, flags);
  return before ? [...withStepsBefore(before, flags), route] : [route];
};

/** Asks for what the profile lacks. Who is on the waitlist gets no further than that. */
export function* _onboardFlow(step: AUTH_FLOW_STEPS) {
  if (((yield* select(myUserSelectors.waitlistPos)) ?? 0) > 0) {
    const { EMPTY_BACKGROUND_SCREEN, WAITLIST_MODAL } = NAVIGATOR_ROUTE_NAMES;
    // Nothing may shine through the dialog, least of all the tabs, which are there after a restart.
    yield* call(MainNavigationService.resetToRouteName, EMPTY_BACKGROUND_SCREEN);
    yield* call(MainNavigationService.navigate, WAITLIST_MODAL);
    yield* call(_hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch);
    const end: UnknownAction = yield* take(EXIT_ACTIONS);
    return yield* call(_exitFlow, end);
  }

  const first = yield* call(findFirstStep);
  if (first) {
    yield* put(startOnboarding());
    // Two panes become one for the first steps.
    yield* delay(0);
    const flags = yield* getFeatureFlagsSaga();
    yield* call(MainNavigationService.resetToRouteNames, withStepsBefore(first, flags));
    yield* call(_hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch);
    const end: UnknownAction = yield* take([onboardingActionTypes.ONBOARDING_FINISHED, ...EXIT_ACTIONS]);
    if (isExitAction(end)) return yield* call(_exitFlow, end);
  }
  return _getNextAuthFlowStep(step);
}

export function* _moveToNextScreen({ payload }: ReturnType<typeof authActions.moveToNextOnboardingScreen>) {
  // On a slow network an answer may be saved when its step has been left already.
  if (MainNavigationService.getCurrentRoute()?.name !== payload.currentRoute) return;
  const flags = yield* getFeatureFlagsSaga();
  const isNew = Boolean(yield* select(newRegistration));
  const next = getNextOnboardingRoute(yield* select(), payload.currentRoute, flags, isNew);
  if (next) yield* call(MainNavigationService.navigate, next);
}
