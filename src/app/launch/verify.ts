import { call, delay, put, race, select } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { hasTwoPanes } from '@/base/device/panes';
import { captureException } from '@/base/reports';
import { STORAGE_KEYS } from '@/base/storage';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { tutorialActions } from '@/domain/tutorial/actions';
import { mapServerTutorialsToClient } from '@/domain/tutorial/mapping';
import { User } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { authActions, type VerifyPayload } from '@/runtime/auth/actions';
import { loggedIn, token } from '@/runtime/auth/selectors';
import { authApi, type VerifyResult } from '@/runtime/auth/service';
import { fail, succeed } from '@/runtime/callbacks';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callSingle, SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { StoreSingletons } from '@/runtime/store/handles';
import {
  waitTilLocalStorageIsClearedForKey,
  waitTilLocalStorageIsUpdatedForKey,
  waitTilStoresAreClearedForSelector,
} from '@/runtime/waits';
import { showDialogThatLogsOut } from './common';
import { _logoutHelper } from './logout';

const OPTIONS = { timeoutLength: SHORT_HTTP_TIMEOUT, checkMatchingAuth: false };

/** In ms. A store that hangs keeps nobody out. */
const STORING_PATIENCE = 1000;

/** Staff who sign in as somebody else leave nothing of themselves behind, and stay where they are. */
function* logOutOther(nextId: unknown, identifier = '') {
  const id = Number(yield* select(myUserSelectors.id));
  if (!(yield* select(loggedIn)) || !(id > 0) || id === Number(nextId)) return;
  yield* call(_logoutHelper, false);
  yield* call(waitTilStoresAreClearedForSelector, token);
  yield* put(showProgressBar());
  yield* put(authActions.setIdentifier(identifier));
  yield* call(waitTilLocalStorageIsClearedForKey, STORAGE_KEYS.AUTH_TOKEN);
}

/** Gives whether the login is there to stay. */
function* takeLogin({ user: data, auth_token: newToken }: VerifyResult, identifier?: string) {
  yield* call(logOutOther, data?.id, identifier);
  if (data) {
    const user = User.fromApiData(data);
    yield* put(myUserActions.getUserSuccess(user));
    yield* put(tutorialActions.setTutorialState(mapServerTutorialsToClient(user.tutorialsCompleted)));
    // The token is kept at once, and a start that found it without its user would log out.
    yield* race([call(async () => StoreSingletons.persistor?.flush()), delay(STORING_PATIENCE)]);
  }
  const hasPanes = hasTwoPanes();
  if (hasPanes) yield* call(MainNavigationService.navigate, NAVIGATOR_ROUTE_NAMES.EMPTY_SCREEN);
  if (newToken) {
    yield* put(authActions.setToken(newToken));
    // Service calls read the token from there.
    const stored = yield* waitTilLocalStorageIsUpdatedForKey(STORAGE_KEYS.AUTH_TOKEN, newToken);
    if (stored === newToken) return true;
  }
  yield* showDialogThatLogsOut('login_token_error_title', 'login_token_error_body');
  if (hasPanes) yield* call(MainNavigationService.goBack);
  return false;
}

/** A user without an id could not be told from the next one. */
const isUsable = (result?: VerifyResult | null): result is VerifyResult =>
  Boolean(result?.logged_in && (!result.user || result.user.id));

/** Signs in with the code that was sent. Gives whether that worked. */
export function* _verify(request: VerifyPayload) {
  const { userId, authCode, identifier, onError, successCallback, alwaysCallback } = request;
  yield* put(showProgressBar());
  let isSignedIn = false;
  let errors: ServiceError[] | undefined;
  try {
    const reply = yield* callSingle(null, null, OPTIONS, authApi.verify, userId, authCode, identifier);
    if (reply?.errors.length) errors = reply.errors;
    else if (isUsable(reply?.result)) isSignedIn = yield* takeLogin(reply.result, identifier);
  } catch (error) {
    captureException(error);
  }
  if (isSignedIn) succeed({ successCallback, alwaysCallback }, undefined);
  else fail({ failureCallback: () => onError?.(errors), alwaysCallback }, undefined);
  yield* put(hideProgressBar());
  return isSignedIn;
}
