import type { UnknownAction } from '@reduxjs/toolkit';
import { buffers } from 'redux-saga';
import { actionChannel, flush, put, select } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { systemTimeZone } from '@/base/device/locale';
import type { RequestTypes } from '@/base/requestTypes';
import { User } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { type Callbacks, fail, settle, succeed, takeResult } from '@/runtime/callbacks';
import { type CallOptions, type CallResult, callWithRetry } from '@/runtime/requests/callWithRetry';
import { asNewest } from '@/runtime/steps/sending';
import { every, latest, leading, type Watcher } from '@/runtime/watchers';
import { myUserActions, myUserActionTypes } from './actions';
import { contactSagas } from './contactsWorkflow';
import { customerApi } from './customerService';
import { preferenceSagas } from './preferencesWorkflow';
import { myUserSelectors, OWN_AVAILABILITY } from './selectors';
import { OWN_USER_ID, userApi } from './service';

const types = myUserActionTypes;

type Request<Name extends keyof typeof myUserActions> = ReturnType<(typeof myUserActions)[Name]>;

const watchChanges = () =>
  actionChannel(
    [types.UPDATE_USER.SUCCESS, types.VERIFY_USER_IDENTIFIER.SUCCESS],
    buffers.sliding<UnknownAction>(1),
  );

/** An answer that was on its way while the user changed something may not know of it, and would take it back here. */
function* readOwnUser(action: UnknownAction, family: RequestTypes) {
  const changes = yield* watchChanges();
  try {
    for (;;) {
      const reply = yield* callWithRetry(action, family, userApi.getUserForId, OWN_USER_ID, null);
      if (!reply?.result || (yield* flush(changes)).length === 0) return reply;
    }
  } finally {
    changes.close();
  }
}

/** Reads the signed-in user anew. Gives whether that worked, and nothing when the login changed meanwhile. */
export function* getUser(action: Request<'getUser'>) {
  const callbacks = action.payload ?? {};
  const reply = yield* readOwnUser(action, types.GET_USER);
  const user = takeResult(reply, callbacks);
  if (!user) return reply ? false : undefined;
  if (User.canJoinPilot(user)) void MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.JOIN_PILOT_MODAL);
  yield* put(myUserActions.getUserSuccess(user));
  succeed(callbacks, { user });
  return true;
}

/** Of two changes whose answers crossed, neither answer is sure to know of both. */
function* changeUser(
  action: UnknownAction,
  family: RequestTypes,
  options: CallOptions,
  id: number,
  userDict: Record<string, unknown>,
) {
  const others = yield* watchChanges();
  try {
    const reply = yield* callWithRetry(action, family, options, userApi.updateUserForId, id, userDict);
    return { reply, isOvertaken: (yield* flush(others)).length > 0 };
  } finally {
    others.close();
  }
}

function* updateUser(action: Request<'updateUser'>) {
  const { userDict, withNewest, timeout, ...callbacks } = action.payload;
  const id = (yield* select(myUserSelectors.id)) as number;
  const options = timeout ? { timeoutLength: timeout } : {};
  const family = types.UPDATE_USER;
  function* send() {
    let fields = userDict;
    if (withNewest) {
      const newest = yield* readOwnUser(action, family);
      if (!newest?.result) return newest;
      fields = withNewest(newest.result);
    }
    const { reply, isOvertaken } = yield* changeUser(action, family, options, id, fields);
    if (!reply?.result || reply.errors.length > 0) return reply;
    yield* put(myUserActions.updateUserSuccess(reply.result));
    if (isOvertaken) yield* put(myUserActions.getUser());
    return reply;
  }
  const { [OWN_AVAILABILITY.key]: to } = userDict;
  const step = { ...OWN_AVAILABILITY, to, action: { type: action.type, payload: { userDict } } };
  const reply = yield* to === undefined ? send() : asNewest(step, send);
  const user = takeResult(reply, callbacks);
  if (user) succeed(callbacks, { user });
}

function* setUserTimezone(action: Request<'setUserTimezone'>) {
  const timezone = systemTimeZone();
  if (!timezone || timezone === (yield* select(myUserSelectors.timezone))) return;
  const family = types.UPDATE_TIMEZONE;
  const { reply, isOvertaken } = yield* changeUser(action, family, {}, OWN_USER_ID, { timezone });
  if (!reply?.result || reply.errors.length > 0) return;
  yield* put(isOvertaken ? myUserActions.getUser() : myUserActions.getUserSuccess(reply.result));
  yield* put({ type: types.UPDATE_TIMEZONE.SUCCESS, payload: reply.result });
}

const OWN_FAILURE = { yieldActionOnFailure: false };

/** Announces how a call ended. Gives whether it succeeded; who asked for it has then still to be told. */
function* announce<Reply>(
  family: RequestTypes,
  reply: CallResult<Reply> | null,
  callbacks: Callbacks<void, ServiceError[]> = {},
  payload?: object,
) {
  if (!reply) {
    settle(null, { alwaysCallback: callbacks.alwaysCallback });
    return false;
  }
  const { errors } = reply;
  if (errors.length > 0) {
    yield* put({ type: family.FAILURE, payload, errors });
    fail(callbacks, errors);
    return false;
  }
  yield* put({ type: family.SUCCESS, payload });
  return true;
}

function* createUserFeedback(action: Request<'createUserFeedback'>) {
  const family = types.CREATE_USER_FEEDBACK;
  const { message } = action.payload;
  const reply = yield* callWithRetry(action, family, OWN_FAILURE, userApi.createUserFeedback, message);
  yield* announce(family, reply, {}, { message });
}

function* resetUserProfile(action: Request<'resetUserProfile'>) {
  const reply = yield* callWithRetry(action, types.RESET_PROFILE, OWN_FAILURE, userApi.resetUserProfile);
  yield* announce(types.RESET_PROFILE, reply, {}, {});
}

function* sendVerifyEmailLink(action: Request<'sendVerifyEmailLink'>) {
  const family = types.SEND_VERIFY_EMAIL_LINK;
  const id = (yield* select(myUserSelectors.id)) as number;
  const { email, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, family, OWN_FAILURE, userApi.sendVerifyEmailLink, id, email);
  if (yield* announce(family, reply, callbacks)) succeed(callbacks, undefined);
}

function* changeUserPhone(action: Request<'changeUserPhone'>) {
  const family = types.CHANGE_USER_PHONE;
  const id = (yield* select(myUserSelectors.id)) as number;
  const { phone, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, family, OWN_FAILURE, userApi.changeUserPhone, id, phone);
  if (yield* announce(family, reply, callbacks)) succeed(callbacks, undefined);
}

function* changeUserEmail(action: Request<'changeUserEmail'>) {
  const family = types.CHANGE_USER_EMAIL;
  const id = (yield* select(myUserSelectors.id)) as number;
  const { email, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, family, OWN_FAILURE, userApi.changeUserEmail, id, email);
  if (yield* announce(family, reply, callbacks)) succeed(callbacks, undefined);
}

/** The code proves the new phone number or e-mail address, which from then on is the user's. */
function* verifyUserIdentifier(action: Request<'verifyUserIdentifier'>) {
  const family = types.VERIFY_USER_IDENTIFIER;
  const id = (yield* select(myUserSelectors.id)) as number;
  const { code, identifier, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(
    action,
    family,
    OWN_FAILURE,
    userApi.verifyUserIdentifier,
    id,
    code,
    identifier,
  );
  if (!(yield* announce(family, reply, callbacks))) return;
  if (reply?.result) yield* put(myUserActions.getUserSuccess(reply.result));
  succeed(callbacks, undefined);
}

function* deactivateAccount(action: Request<'deactivateAccount'>) {
  const family = types.DEACTIVATE_ACCOUNT;
  const id = (yield* select(myUserSelectors.id)) as number;
  const callbacks = action.payload;
  const reply = yield* callWithRetry(action, family, OWN_FAILURE, userApi.deactivateAccount, id);
  // An empty result says that nothing was refused, but nothing done either.
  if (reply?.errors.length === 0 && !reply.result) return settle(null, callbacks);
  if (yield* announce(family, reply, callbacks)) succeed(callbacks, undefined);
}

function* _getCustomer(action: Request<'getCustomer'>) {
  const callbacks = action.payload ?? {};
  const reply = yield* callWithRetry(action, types.GET_CUSTOMER, customerApi.getCustomer);
  const customer = takeResult(reply, callbacks);
  if (!customer) return;
  yield* put(myUserActions.getCustomerSuccess({ customer }));
  succeed(callbacks, { customer });
}

function* _postCustomer(action: Request<'postCustomer'>) {
  const { stripeSourceToken, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, types.POST_CUSTOMER, customerApi.postCustomer, {
    stripeSourceToken,
  });
  const customer = takeResult(reply, callbacks);
  if (!customer) return;
  yield* put(myUserActions.postCustomerSuccess({ customer }));
  succeed(callbacks, { customer });
}

function* _getSuggestedCollaborators(action: Request<'getSuggestedCollaborators'>) {
  const { itemIsrl, limit, ...callbacks } = action.payload ?? {};
  const reply = yield* callWithRetry(
    action,
    types.GET_SUGGESTED_COLLABORATORS,
    userApi.getSuggestedCollaborators,
    { itemIsrl, limit },
  );
  const collaborators = takeResult(reply, callbacks);
  if (!collaborators) return;
  succeed(callbacks, { collaborators });
}

export const myUserSagas: Watcher[] = [
  leading(types.GET_USER.REQUEST, getUser),
  every(types.UPDATE_USER.REQUEST, updateUser),
  leading(types.UPDATE_TIMEZONE.REQUEST, setUserTimezone),
  leading(types.CREATE_USER_FEEDBACK.REQUEST, createUserFeedback),
  leading(types.RESET_PROFILE.REQUEST, resetUserProfile),
  leading(types.SEND_VERIFY_EMAIL_LINK.REQUEST, sendVerifyEmailLink),
  // Somebody who cancelled a request that hangs, and asks anew, must not be ignored.
  latest(types.CHANGE_USER_PHONE.REQUEST, changeUserPhone),
  latest(types.CHANGE_USER_EMAIL.REQUEST, changeUserEmail),
  latest(types.VERIFY_USER_IDENTIFIER.REQUEST, verifyUserIdentifier),
  latest(types.DEACTIVATE_ACCOUNT.REQUEST, deactivateAccount),
  // Whoever closes the card prompt because that hangs, and opens it again, finds the saved card.
  latest(types.GET_CUSTOMER.REQUEST, _getCustomer),
  every(types.POST_CUSTOMER.REQUEST, _postCustomer),
  every(types.GET_SUGGESTED_COLLABORATORS.REQUEST, _getSuggestedCollaborators),
  ...preferenceSagas,
  ...contactSagas,
];
