/*
 * Fetches packs, counts the user's solves and asks for the daily cases. The fetching workers split
 * the callbacks from the request, store the result and then tell the caller. The daily cases are
 * left to the feeds domain, which gets the callbacks along with the filters.
 */
import { put, select } from 'typed-redux-saga';
import { captureException } from '@/base/reports';
import { feedActions } from '@/domain/feeds/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { FeedUpdateMode } from '@/models/feed';
import { isrlUtils } from '@/models/isrl';
import { onFailure, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, latest, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { GET_VLMS, type getVlms, packActions, packActionTypes as types } from './actions';
import { packSelectors } from './selectors';
import { getPack, getPacks } from './service';
import { getVlmBaseFeedFilters } from './trainingSelectors';

type Action<Name extends keyof typeof packActions> = ReturnType<(typeof packActions)[Name]>;

function* _getPacks(action: Action<'getPacks'>) {
  const { filters, offset, limit, ...callbacks } = action.payload;
  // The action goes along, so this request, which merely reads, may be repeated.
  const reply = yield* callWithRetry(action, types.GET_PACKS, getPacks, { filters, offset, limit });
  const packCategories = takeResult(reply, callbacks);
  if (!packCategories) return;
  // The filters go along because the reducer replaces the categories only when there are none.
  yield* put(packActions.setPacks({ packCategories, filters }));
  succeed(callbacks, { packCategories });
}

function* _getPack(action: Action<'getPack'>) {
  const { packIsrl, ...callbacks } = action.payload;
  const pack = takeResult(yield* callWithRetry(action, types.GET_PACK, getPack, { packIsrl }), callbacks);
  if (!pack) return;
  yield* put(packActions.setPack({ pack }));
  succeed(callbacks, { pack });
}

/** Counts the user's solve at once; the next fetch of the pack brings the service's own figures. */
function* _addPackUserSolve({ payload: { packIsrl, solverId } }: Action<'addPackUserSolve'>) {
  const pack = yield* select(packSelectors.getPack, { packIsrl });
  if (!pack) return;
  const user = yield* select(myUserSelectors.getUser);
  // Just the signed-in user can be counted, since that user object is what joins `recentSolvers`;
  // a missing `solverId` is reported too.
  if (!user || solverId !== user.id) {
    const error = new Error("Not implemented: Attempt to add pack solver that isn't the cur user.");
    return captureException(error, { packIsrl: isrlUtils.toString(packIsrl), solverId });
  }
  // The first solve makes the user a new solver: with `agentNumSolved` 0, 4 solvers become 5. At 1
  // or more this is false, and spreading false adds nothing.
  const asNewSolver = pack.agentNumSolved <= 0 && {
    numSolvers: pack.numSolvers + 1,
    recentSolvers: [...(pack.recentSolvers ?? []), user],
  };
  const counts = { agentNumSolved: pack.agentNumSolved + 1, agentNumInteracted: pack.agentNumInteracted + 1 };
  yield* put(packActions.setPack({ pack: { ...pack, ...counts, ...asNewSolver } }));
}

/**
 * Uses the same filter builder as the selectors in trainingSelectors.ts, whose feed name depends
 * on it, so both must change together.
 */
function* _getVlms({ payload }: ReturnType<typeof getVlms>) {
  yield* put(
    feedActions.getProjectFeed(
      { feedFilters: getVlmBaseFeedFilters(payload) },
      FeedUpdateMode.MERGE_OR_RESET,
      ({ items }) => payload.successCallback?.({ vlms: items }),
      onFailure((errors) => payload.failureCallback?.({ errors })),
      payload.alwaysCallback,
    ),
  );
}

export const packSagas: Watcher[] = [
  // A case that looks for its own pack must not end the fetch of the list beside it.
  takeLatestWithKey(types.GET_PACKS.REQUEST, _getPacks, 'filters', (filters) => (filters ? 'some' : 'all')),
  latest(types.GET_PACK.REQUEST, _getPack),
  every(types.ADD_PACK_USER_SOLVE, _addPackUserSolve),
];

export const trainingSagas: Watcher[] = [latest(GET_VLMS.REQUEST, _getVlms)];
