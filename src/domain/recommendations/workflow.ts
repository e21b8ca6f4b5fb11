import { put, select } from 'typed-redux-saga';
import { stripDashes } from '@/base/text';
import { FilterPreference } from '@/models/recommendation';
import { loggedIn } from '@/runtime/auth/selectors';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { leading, takeInTurnWithKey, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { recommendationActions as actions, recommendationActionTypes as types } from './actions';
import { listsEqual } from './listComparisons';
import { recommendationSelectors } from './selectors';
import { getNextRecommendations, getOrCreateFilterPreference } from './service';

type Action<Name extends keyof typeof actions> = ReturnType<(typeof actions)[Name]>;

const PATIENCE = { timeoutLength: 10_000, intervalRetry: 5000 };
/** In place of a recommendation's id: from the start. */
const ANEW = -1;

function* getRecommendations(action: Action<'getNextRecommendations'>) {
  const { skip, itemIsrl, currentId } = action.payload;
  const position = { skip, itemIsrl, currentId };
  const reply = yield* callWithRetry(
    action,
    types.GET_RECOMMENDATIONS,
    PATIENCE,
    getNextRecommendations,
    position,
  );
  if (!reply?.result || reply.errors.length > 0) return settle(reply, action.payload);
  yield* put(actions.setRecommendations(reply.result));
  yield* put(actions.getNextRecommendationsSuccess(reply.result));
  succeed(action.payload, reply.result);
}

function* getOrCreateActiveFilterPref(action: Action<'getOrCreateActiveFilterPreference'>) {
  const family = types.GET_OR_CREATE_ACTIVE_FILTER_PREF;
  const reply = yield* callWithRetry(action, family, PATIENCE, getOrCreateFilterPreference);
  // The service does not know a choice that could not be saved: that stays for another try.
  const isUnsent = (yield* select(recommendationSelectors.filterPreference))?.isUnsent;
  if (reply?.result && !isUnsent) yield* put(actions.setFilterPreference(reply.result));
}

function* sendFilterPreferenceUpdates(action: Action<'sendFilterPreferenceUpdates'>) {
  const { filterPreference, tags, removed = [] } = action.payload;
  const tagUuids = tags.flatMap(({ id }) => id ?? []);
  // A dialog that is closed by a logout must leave nothing to the next user.
  if (!(yield* select(loggedIn))) return;
  if (filterPreference && !filterPreference.isUnsent && listsEqual(filterPreference.tagUuids, tagUuids))
    return;
  const chosen = FilterPreference.fromJS({ ...filterPreference, tagUuids });
  yield* put(actions.setFilterPreference(chosen));
  const family = types.SEND_FILTER_PREF_UPDATES;
  const send = (ids?: string[]) => callWithRetry(action, family, PATIENCE, getOrCreateFilterPreference, ids);
  // Who chose before the service's own preference had come has not seen the rest of it, which stays.
  const earlier = Number(filterPreference?.id) > 0 ? undefined : yield* send();
  const seen = [...tagUuids, ...removed, ...(filterPreference?.tagUuids ?? [])].map((id) => stripDashes(id));
  const rest = earlier?.result?.tagUuids.filter((id) => !seen.includes(stripDashes(id))) ?? [];
  const reply = earlier?.result || earlier === undefined ? yield* send([...tagUuids, ...rest]) : earlier;
  if (!reply) return;
  yield* put(actions.setFilterPreference(reply.result ?? { ...chosen, isUnsent: true }));
  if (reply.result) yield* put(actions.getNextRecommendations(null, ANEW, false));
  else fail(action.payload, { errors: reply.errors });
}

export const recommendationSagas: Watcher[] = [
  // Each says what the user thinks of one recommendation.
  takeLeadingWithKey(types.GET_RECOMMENDATIONS.REQUEST, getRecommendations, 'currentId'),
  leading(types.GET_OR_CREATE_ACTIVE_FILTER_PREF.REQUEST, getOrCreateActiveFilterPref),
  // Whoever changes their choice while the last one is on its way means the new one.
  takeInTurnWithKey(types.SEND_FILTER_PREF_UPDATES.REQUEST, sendFilterPreferenceUpdates, 'id'),
];
