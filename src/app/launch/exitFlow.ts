/*
 * Turns the action that ends a login into the next step of the launch flow, pushing a screen first
 * for the two types in the table.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { call, take } from 'typed-redux-saga';
import { NAVIGATOR_ROUTE_NAMES, type RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { authActionTypes } from '@/runtime/auth/actions';
import { AUTH_FLOW_STEPS, EXIT_ACTIONS, isExitAction } from './steps';

const SCREEN_OF_STAFF: Record<string, RouteName> = {
  [authActionTypes.LOG_IN_AS]: NAVIGATOR_ROUTE_NAMES.SIGNIN_SCREEN,
  [authActionTypes.SIGN_UP_AS]: NAVIGATOR_ROUTE_NAMES.SIGNUP_SCREEN,
};

/** Waits until the user leaves, unless that has happened already, and tells how the next one comes in. */
export function* _exitFlow(action?: UnknownAction | null) {
  // A take sees only later actions, so an exit the caller already caught has to be passed in.
  const end: UnknownAction = isExitAction(action) ? action : yield* take(EXIT_ACTIONS);
  const screen = SCREEN_OF_STAFF[end.type];
  // Any other exit has no entry.
  if (!screen) return AUTH_FLOW_STEPS.LOGIN;
  yield* call(MainNavigationService.push, screen, { autoVerify: true });
  return AUTH_FLOW_STEPS.LOGIN_WITH_AUTO_VERIFY;
}
