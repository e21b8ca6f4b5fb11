import type { UnknownAction } from '@reduxjs/toolkit';
import { authActionTypes, USER_LOGOUT } from '@/runtime/auth/actions';

/** What the launch flow does one after the other. The steps below 0 are reached only on purpose. */
export enum AUTH_FLOW_STEPS {
  LOGIN = 0,
  ONBOARD = 1,
  PRIMARY = 2,
  /** Staff sign in for somebody else. */
  LOGIN_WITH_AUTO_VERIFY = -1,
  /** Waits for the end of the login. */
  EXIT = -2,
  UNKNOWN = -3,
}

export const _MAX_AUTH_FLOW_STEP_NUM = AUTH_FLOW_STEPS.PRIMARY;

export const _getInitialAuthFlowStep = () => AUTH_FLOW_STEPS.LOGIN;
export const _getExitAuthFlowStep = () => AUTH_FLOW_STEPS.EXIT;

export const _getNextAuthFlowStep = (step: AUTH_FLOW_STEPS): AUTH_FLOW_STEPS => {
  if (step === _MAX_AUTH_FLOW_STEP_NUM) return _getExitAuthFlowStep();
  return step === AUTH_FLOW_STEPS.EXIT ? AUTH_FLOW_STEPS.UNKNOWN : step + 1;
};

/** All that ends the time of a signed-in user. */
export const EXIT_ACTIONS: string[] = [
  USER_LOGOUT.SUCCESS,
  authActionTypes.LOG_IN_AS,
  authActionTypes.SIGN_UP_AS,
];

export const isExitAction = (action?: UnknownAction | null): action is UnknownAction =>
  Boolean(action && EXIT_ACTIONS.includes(action.type));
