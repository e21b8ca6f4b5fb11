/*
 * Answers requests for one user or for several, from the store where possible and from the service
 * otherwise. A single lookup accepts a stored record only while it is fresh, whereas a lookup of
 * several accepts any stored record and fetches just the rest. Fetched users are put in the store
 * before SUCCESS is announced and before the success callback runs, so both can rely on the
 * selectors.
 */
import { put, select } from 'typed-redux-saga';
import { serviceTime } from '@/base/clock';
import { DateTime } from '@/base/dateTime';
import type { RequestTypes } from '@/base/requestTypes';
import { userActionTypes } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { OWN_USER_ID, userApi } from '@/domain/myUser/service';
import type { User } from '@/models/user';
import { fail, settle, succeed, takeResult } from '@/runtime/callbacks';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { takeLatestWithKey, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { userActions } from './actions';
import { userForId, usersForIds } from './selectors';

const { GET_USER_FOR_ID, GET_USERS_FOR_IDS } = userActionTypes;
/**
 * Three days in milliseconds, 259,200,000.
 */
const CACHE_LIFETIME = 3 * 24 * 60 * 60 * 1000;

/**
 * A record without a date counts as dated 0 and so as stale. Age is measured by the service's
 * time: two days old is fresh, exactly three days old is not.
 */
const isFresh = ({ updatedAt }: User) =>
  (updatedAt?.toDate().getTime() ?? 0) > serviceTime() - CACHE_LIFETIME;

/**
 * Has the type of a failed call, so reducers and watchers need no separate case for a request that
 * was never sent.
 */
const refusal = (family: RequestTypes, action: object, error: unknown) => ({
  type: family.FAILURE,
  payload: { action },
  error,
});

function* getUserForId(action: ReturnType<typeof userActions.getUserForId>) {
  const { id, includeFields, expandFields, forceUpdate, ...callbacks } = action.payload;
  // The first test catches a missing id and 0, the second anything below OWN_USER_ID. OWN_USER_ID
  // itself is valid and stands for the signed-in user.
  if (!id || id < OWN_USER_ID) {
    const error = id
      ? 'Do not retrieve user for id < -1'
      : 'Can not get a user without an id: id is undefined';
    yield* put(refusal(GET_USER_FOR_ID, action, error));
    return fail(callbacks, {});
  }

  const stored = yield* select(userForId, { userId: id });
  // A caller who names fields always goes to the service, since the stored record may lack them.
  if (stored && isFresh(stored) && !forceUpdate && !includeFields && !expandFields) {
    yield* put({ type: GET_USER_FOR_ID.SUCCESS, payload: { user: stored, updatedAt: stored.updatedAt } });
    return succeed(callbacks, { user: stored });
  }

  // One's own record comes whole, or the directory would hold less of it than it did.
  const isMine = id === OWN_USER_ID || id === (yield* select(myUserSelectors.id));
  // Fields named by the caller come first. Null and undefined are kept apart on purpose: a default
  // parameter replaces undefined but not null.
  const fields = includeFields ?? (isMine ? null : undefined);
  // The bar appears only when there is nothing to show yet. A stale record is refreshed without
  // it.
  const showsProgress = !stored && !forceUpdate;
  if (showsProgress) yield* put(showProgressBar());
  try {
    const reply = yield* callWithRetry(
      action,
      GET_USER_FOR_ID,
      userApi.getUserForId,
      id,
      fields,
      expandFields,
    );
    const user = takeResult(reply, callbacks);
    if (!user) return;
    yield* put(userActions.updateUser(user));
    yield* put({ type: GET_USER_FOR_ID.SUCCESS, payload: { user, updatedAt: new DateTime() } });
    succeed(callbacks, { user });
  } finally {
    // Runs after success, after an early return, and also when a newer request for the same id
    // cancels this one. The flag was fixed before the call, so each bar shown is hidden once, even
    // though the user is stored by now.
    if (showsProgress) yield* put(hideProgressBar());
  }
}

/** Fetches those that aren't stored, however old the stored ones are. */
function* getUsersForIds(action: ReturnType<typeof userActions.getUsersForIds>) {
  const { ids, includeFields, expandFields, ...callbacks } = action.payload;
  // Control goes on after this refusal: absent ids become an empty list below, which ends the
  // request.
  if (!ids)
    yield* put(refusal(GET_USERS_FOR_IDS, action, ['Can not get users without an ids: ids is undefined']));
  const userIds = (ids ?? []).filter((id) => id && id >= OWN_USER_ID);
  // Only alwaysCallback is handed over, so a request without a usable id reports its end and
  // nothing else.
  if (userIds.length === 0) return settle(null, { alwaysCallback: callbacks.alwaysCallback });

  const stored = yield* select(usersForIds, { userIds });
  // Ids are compared as numbers, because a Set would not match '54' with 54. For [54, 50] with 54
  // stored, only 50 remains missing.
  const known = new Set(stored.map(({ id }) => Number(id)));
  const missing = userIds.filter((id) => !known.has(id));
  if (missing.length === 0) {
    yield* put({ type: GET_USERS_FOR_IDS.SUCCESS, payload: { newUsers: [] } });
    return succeed(callbacks, { users: stored });
  }

  const reply = yield* callWithRetry(
    action,
    GET_USERS_FOR_IDS,
    userApi.getUsersForIds,
    missing,
    includeFields,
    expandFields,
  );
  const users = takeResult(reply, callbacks);
  if (!users) return;
  yield* put(userActions.updateUsers(users));
  yield* put({ type: GET_USERS_FOR_IDS.SUCCESS, payload: { newUsers: users } });
  succeed(callbacks, { users });
}

export const userSagas: Watcher[] = [
  // Whoever opens a profile anew does not wait for a call that hangs.
  takeLatestWithKey(GET_USER_FOR_ID.REQUEST, getUserForId, 'id'),
  // The members of a second group must not be lost because those of the first are still on their way.
  takeLeadingWithKey(GET_USERS_FOR_IDS.REQUEST, getUsersForIds, 'ids', String),
];
