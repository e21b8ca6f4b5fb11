import { put, select } from 'typed-redux-saga';
import { loggedIn } from '@/runtime/auth/selectors';
import { settle, succeed } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { saveEdit } from '@/runtime/steps/sending';
import { edited, stepNamed } from '@/runtime/steps/slice';
import { every, leading, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { recommendationActions as actions, recommendationActionTypes as types } from './actions';
import { OWN_SPECIALTIES, storedSpecialties } from './selectors';
import { getNextRecommendations, getOrCreateFilterPreference } from './service';

type Action<Name extends keyof typeof actions> = ReturnType<(typeof actions)[Name]>;

const PATIENCE = { timeoutLength: 10_000, intervalRetry: 5000 };
/** In place of a recommendation's id: from the start. */
const ANEW = -1;

function* getRecommendations(action: Action<'getNextRecommendations'>): Generator {
  const { skip, itemIsrl, currentId } = action.payload;
  const position = { skip, itemIsrl, currentId };
  const chosen = yield* select(storedSpecialties);
  const reply = yield* callWithRetry(
    action,
    types.GET_RECOMMENDATIONS,
    PATIENCE,
    getNextRecommendations,
    position,
  );
  if (!reply?.result || reply.errors.length > 0) return settle(reply, action.payload);
  // Cases of specialties that have changed meanwhile would take the place of newer ones.
  if ((yield* select(storedSpecialties)) !== chosen) return yield* getRecommendations(action);
  yield* put(actions.setRecommendations(reply.result));
  yield* put(actions.getNextRecommendationsSuccess(reply.result));
  succeed(action.payload, reply.result);
}

function* getOrCreateActiveFilterPref(action: Action<'getOrCreateActiveFilterPreference'>) {
  const family = types.GET_OR_CREATE_ACTIVE_FILTER_PREF;
  const reply = yield* callWithRetry(action, family, PATIENCE, getOrCreateFilterPreference);
  if (reply?.result) yield* put(actions.setFilterPreference(reply.result));
}

/** The service takes the specialties whole, so what was ticked here goes over the newest ones. */
function* sendFilterPreferenceUpdates(action: Action<'sendFilterPreferenceUpdates'>) {
  const { filterPreference, tags, ...callbacks } = action.payload;
  // A dialog that is closed by a logout must leave nothing to the next user.
  if (!(yield* select(loggedIn))) return settle(null, callbacks);
  if (tags) {
    const before = filterPreference?.tagUuids ?? [];
    const after = tags.flatMap(({ id }) => id ?? []);
    yield* put(edited({ ...OWN_SPECIALTIES, before, after, action: { type: action.type, payload: {} } }));
  }
  const family = types.SEND_FILTER_PREF_UPDATES;
  function* send(ids?: readonly string[]) {
    const sent = yield* callWithRetry(action, family, PATIENCE, getOrCreateFilterPreference, ids);
    if (sent?.result) yield* put(actions.setFilterPreference(sent.result));
    return sent && { ...sent, result: sent.result?.tagUuids };
  }
  const hasChanged = Boolean(yield* select(stepNamed, OWN_SPECIALTIES));
  // Those that are held were chosen by the earlier ones.
  if (hasChanged) yield* put(actions.setRecommendations([]));
  const reply = yield* saveEdit<readonly string[]>({
    ...OWN_SPECIALTIES,
    read: () => send(),
    write: send,
  });
  if (hasChanged && reply?.errors.length === 0) yield* put(actions.getNextRecommendations(null, ANEW, false));
  settle(reply && { errors: reply.errors }, callbacks);
}

export const recommendationSagas: Watcher[] = [
  // Each says what the user thinks of one recommendation.
  takeLeadingWithKey(types.GET_RECOMMENDATIONS.REQUEST, getRecommendations, 'currentId'),
  leading(types.GET_OR_CREATE_ACTIVE_FILTER_PREF.REQUEST, getOrCreateActiveFilterPref),
  every(types.SEND_FILTER_PREF_UPDATES.REQUEST, sendFilterPreferenceUpdates),
];
