import type { UnknownAction } from '@reduxjs/toolkit';
import { all, call, delay, put, select, spawn } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { serviceTime } from '@/base/clock';
import { DEFAULT_DEBOUNCE_MS } from '@/base/constants';
import { captureException } from '@/base/reports';
import type { RequestTypes } from '@/base/requestTypes';
import { t } from '@/base/strings';
import { userActions } from '@/domain/agents/actions';
import { impactSummaryActions } from '@/domain/economy/actions';
import { activeNavigationService } from '@/navigation/service';
import { fail, succeed } from '@/runtime/callbacks';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { showErrorAlert } from '@/runtime/errorDialog/workflow';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { numberFetches } from '@/runtime/requests/numberFetches';
import type { AppState } from '@/runtime/store/state';
import { latest, leading, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { profileActions, type SearchCallbacks, profileActionTypes as types } from './actions';
import { profileSelectors } from './selectors';
import { profileSearchApi, profileStatsApi } from './service';

type Request<Name extends keyof typeof profileActions> = ReturnType<(typeof profileActions)[Name]>;

interface Found {
  id?: number | string;
  name?: string;
  text?: string;
}

/** What was found before keeps its record, so that lists draw only what is new. */
const keepKnown = <Entry extends Found>(known: readonly Entry[], found: readonly Entry[]): Entry[] => {
  const byId = new Map(known.map((entry) => [entry.id, entry]));
  return found.map((entry) => {
    const before = byId.get(entry.id);
    return before && before.name === entry.name && before.text === entry.text ? before : entry;
  });
};

interface Search<Request, Entry> {
  family: RequestTypes;
  send(request: Request): Promise<{ result?: Entry[]; errors?: ServiceError[] | null }>;
  getStored(state: AppState): readonly Entry[];
  store(found: Entry[]): UnknownAction;
}

/**
 * Waits until the user pauses. A search that is out runs to its end, so that on slow networks something shows
 * while the user goes on typing; but no answer takes the place of a newer one.
 */
const debounced = <Request extends UnknownAction & { payload: SearchCallbacks }, Entry extends Found>({
  family,
  send,
  getStored,
  store,
}: Search<Request, Entry>) => {
  const begin = numberFetches();
  let last: Request | undefined;

  function* search(request: Request): Generator {
    const isNews = begin();
    last = request;
    const reply = yield* callWithRetry(request, family, send, request);
    if (reply?.result && isNews()) yield* put(store(keepKnown(yield* select(getStored), reply.result)));
    if (!reply || last !== request) return;
    if (reply.errors.length > 0) fail(request.payload, { errors: reply.errors });
    else succeed(request.payload, undefined);
  }

  return function* debouncedSearch(request: Request) {
    yield* delay(DEFAULT_DEBOUNCE_MS);
    yield* spawn(search, request);
  };
};

const searchSpecialties = debounced({
  family: types.SEARCH_SPECIALTIES,
  send: profileSearchApi.searchSpecialties,
  getStored: profileSelectors.getSpecialtySearchResults,
  store: profileActions.searchSpecialtiesSuccess,
});
const searchAssociations = debounced({
  family: types.SEARCH_ASSOCIATIONS,
  send: profileSearchApi.searchAssociations,
  getStored: profileSelectors.getAssociationSearchResults,
  store: profileActions.searchAssociationsSuccess,
});

/** Reports that counts could not be loaded, and offers to try again. */
function* showStatsFailure(
  message: string,
  retry: { type: string },
  reply: { errors?: ServiceError[] | null } | null,
) {
  yield* call(captureException, new Error(message), { level: 'warning', reply, errors: reply?.errors });
  // On its own: the request is over while the dialog still waits for an answer.
  yield* spawn(showErrorAlert, t('profile_title_no_stats'), t('profile_body_no_stats'), [
    { title: t('okay'), type: ButtonClass.secondary, dismissAlertOnPress: true },
    {
      title: t('retry'),
      type: ButtonClass.primary,
      dismissAlertOnPress: true,
      *customOnPressSagaFunction() {
        yield* put(retry);
      },
    },
  ]);
}

function* getBasicStats({ payload: { userId, isInBackground } }: Request<'getBasicStats'>) {
  const askedOn = activeNavigationService.getCurrentRoute()?.key;
  if (!isInBackground) yield* put(showProgressBar());
  try {
    const reply = yield* callWithRetry(null, null, profileStatsApi.getBasicStats, userId);
    if (!reply) return;
    if (reply.result && reply.errors.length === 0) {
      const { helped, created } = reply.result;
      yield* put(profileActions.setBasicStats(userId, helped, created));
    } else if (!isInBackground && activeNavigationService.getCurrentRoute()?.key === askedOn) {
      // Whoever has left is at something else, and gets them with the next visit.
      const message = 'Failed to fetch basic profile stats for user';
      yield* call(showStatsFailure, message, profileActions.getBasicStats(userId), reply);
    }
  } finally {
    if (!isInBackground) yield* put(hideProgressBar());
  }
}

const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

function* getImpactStats() {
  const now = serviceTime();
  const [start, end] = [now - WEEK_MS, now].map((time) => new Date(time).toISOString()) as [string, string];
  const reply = yield* callWithRetry(null, null, profileStatsApi.getImpactStats, start, end);
  if (!reply) return;
  if (reply.result && reply.errors.length === 0) {
    yield* put(profileActions.setImpactStats(reply.result.impact));
  } else {
    const message = 'Failed to fetch impact profile stats for user';
    yield* call(showStatsFailure, message, profileActions.getImpactStats(), reply);
  }
}

/** Sends out all that a profile shows; whoever opened it hears how the fetch of the user ended. */
function* getInfoForProfile({ payload }: Request<'getInfoForProfile'>) {
  const { userId, ...request } = payload;
  yield* all([
    put(userActions.getUserForId({ id: userId, ...request })),
    put(profileActions.getBasicStats(userId as number)),
    put(impactSummaryActions.getImpactSummaryData()),
  ]);
}

export const profileSagas: Watcher[] = [
  latest(types.SEARCH_SPECIALTIES.REQUEST, searchSpecialties),
  latest(types.SEARCH_ASSOCIATIONS.REQUEST, searchAssociations),
  // Whoever comes back to a profile whose counts hang gets them with the next call.
  takeLatestWithKey(types.GET_BASIC_STATS, getBasicStats, 'userId'),
  leading(types.GET_IMPACT_STATS, getImpactStats),
  leading(types.GET_INFO_FOR_PROFILE, getInfoForProfile),
];
