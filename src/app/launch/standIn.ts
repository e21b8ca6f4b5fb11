/*
 * Answers the start of the launch flow with a single saga that resets to the logged-in or
 * logged-out route, waits for the boot splash to go and marks the launch as finished.
 */
import { call, put, select } from 'typed-redux-saga';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, DEFAULT_LOGGED_OUT_ROUTE_NAME } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { authActionTypes } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { hideAndWaitForBootsplashIsHidden } from '@/runtime/bootSplash';
import { leading, type Watcher } from '@/runtime/watchers';

function* openFirstScreen() {
  const name = (yield* select(loggedIn)) ? DEFAULT_LOGGED_IN_ROUTE_NAME : DEFAULT_LOGGED_OUT_ROUTE_NAME;
  yield* call(MainNavigationService.resetToRouteName, name);
  yield* call(hideAndWaitForBootsplashIsHidden);
  // Comes last, because links and shares that were kept waiting are opened on this action and need
  // a screen beneath them.
  yield* put(appInfoLaunchActions.setDidFinishLaunch());
}

/** Until the launch flow with its steps is there, the app opens on its first screen. */
export const launchStandIn: Watcher[] = [leading(authActionTypes.START_LAUNCH_FLOW, openFirstScreen)];
