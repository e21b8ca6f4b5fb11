import { call, delay, race, select, take } from 'typed-redux-saga';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { whenAnswered } from '@/navigation/held';
import { appInfoActionTypes } from '@/runtime/appInfo/actions';
import { hasArrived, requireForceUpdate } from '@/runtime/appInfo/selectors';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import type { AppState } from '@/runtime/store/state';

const LAUNCH_PATIENCE = 10_000;

/**
 * Signed in, through the first steps, and neither on the waitlist nor asked for a newer app: only then may anything
 * be opened from outside.
 */
export const isInside = (state: AppState) =>
  loggedIn(state) &&
  !isOnboarding(state) &&
  !((myUserSelectors.waitlistPos(state) ?? 0) > 0) &&
  !requireForceUpdate(state);

/**
 * Gives whether a link or message can be opened now. The launch is waited for, as its own first screen would
 * close what was opened before it.
 */
export function* canOpenNow() {
  if (!(yield* select(isInside))) return false;
  if (yield* select(hasArrived)) return true;
  yield* race({ launch: take(appInfoActionTypes.SET_DID_FINISH_LAUNCH), late: delay(LAUNCH_PATIENCE) });
  return yield* select(isInside);
}

/** Waits until the user is in, however long that takes. Each way in ends with a finished launch. */
export function* waitUntilInside() {
  while (!((yield* select(hasArrived)) && (yield* select(isInside)))) {
    yield* take(appInfoActionTypes.SET_DID_FINISH_LAUNCH);
  }
}

/**
 * New terms and an invitation are answered before anything opens over them. Gives whether the user who wanted that is
 * still there. During the launch there are none yet, and nothing may hold it up.
 */
export function* waitForAnswers() {
  if (!(yield* select(hasArrived))) return true;
  const { left } = yield* race({ answered: call(whenAnswered), left: take(USER_LOGOUT.SUCCESS) });
  return !left;
}
