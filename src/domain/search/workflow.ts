/*
 * Runs the three searches and the report of a picked item. Each search waits for a pause, gives
 * way if a newer one of its kind has come, and otherwise sends its request and answers through the
 * callbacks in its payload. Nothing is written to the store here.
 */
import { delay } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { DEFAULT_DEBOUNCE_MS } from '@/base/constants';
import type { RequestTypes } from '@/base/requestTypes';
import { type Callbacks, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, type Watcher } from '@/runtime/watchers';
import { type ItemSearch, type searchActions, searchActionTypes as types } from './actions';
import type { AlgoliaItemResult } from './results';
import { searchApi } from './service';

type Answers<Result> = Callbacks<{ result: Result }>;

/** Waits until the user pauses. A search that is out runs to its end, so that something shows on a slow network. */
const debounced = <Search, Result>(
  family: RequestTypes,
  send: (search: Search) => Promise<{ result?: Result; errors?: ServiceError[] | null }>,
  answersOf: (search: Search) => Answers<Result>,
): Watcher => {
  // Each family has its own, so a search for users does not displace one for items. Callers of the
  // same family share it, even from different screens.
  let newest: unknown;
  return every(family.REQUEST, function* search(action: { type: string; payload: Search }) {
    // Has to be set before the delay, since each waiting search compares itself with it on waking.
    newest = action;
    yield* delay(DEFAULT_DEBOUNCE_MS);
    // Compares the actions themselves and not their text. If 'go' follows 'g' within the pause,
    // 'g' wakes, finds the other action and ends without calling any callback.
    if (newest !== action) return;
    const answers = answersOf(action.payload);
    const reply = yield* callWithRetry(action, family, send, action.payload);
    const result = takeResult(reply as { result?: Result; errors: ServiceError[] } | null, answers);
    // A list without entries is still truthy, so a search that finds nothing succeeds.
    if (result) succeed(answers, { result });
  });
};

const withId = ({
  id,
  successCallback,
  failureCallback,
  alwaysCallback,
}: ItemSearch): Answers<AlgoliaItemResult[]> => ({
  // The id is added last and so wins over one in the answer. Callers need it because an older
  // request still on its way may answer after a newer one.
  successCallback: (answer) => successCallback?.({ ...answer, id }),
  failureCallback: (failure) => failureCallback?.({ ...failure, id }),
  alwaysCallback: () => alwaysCallback?.({ id }),
});

/**
 * Its outcome is dropped, so the user hears nothing if the count could not be raised.
 */
function* logSelectedItem({ payload }: ReturnType<typeof searchActions.logSelectedItem>) {
  yield* callWithRetry(null, null, searchApi.logSelectedItem, payload);
}

export const searchSagas: Watcher[] = [
  debounced(types.SEARCH, searchApi.search, (search) => search),
  debounced(types.SEARCH_USER, searchApi.searchUser, (search) => search),
  debounced(types.SEARCH_ITEM, searchApi.searchItem, withId),
  every(types.LOG_SELECTED_ITEM, logSelectedItem),
];
