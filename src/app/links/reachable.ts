import { call, race, select, take } from 'typed-redux-saga';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { whenAnswered } from '@/navigation/held';
import { appInfoActionTypes } from '@/runtime/appInfo/actions';
import { hasArrived, requireForceUpdate } from '@/runtime/appInfo/selectors';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import type { AppState } from '@/runtime/store/state';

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
 * Whether a link or message can be opened now. The launch would close what opens before its own first screen: until
 * then it waits as launch data, which goes with a logout.
 */
export const canOpenNow = (state: AppState) => isInside(state) && hasArrived(state);

/** Waits until the user is in, however long that takes. Each way in ends with a finished launch. */
export function* waitUntilInside() {
  while (!(yield* select(canOpenNow))) yield* take(appInfoActionTypes.SET_DID_FINISH_LAUNCH);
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
