/*
 * Runs the CME requests: a handler calls the service, puts the result into the store and reports
 * through the callbacks of its action. Redeeming goes through `pay`, since it may cost Impact and
 * an earlier try may have succeeded unheard. The feed handlers fetch nothing themselves but pass
 * their request on to the feed actions.
 */
import { put, select } from 'typed-redux-saga';
import { impactSummaryActions } from '@/domain/economy/actions';
import { pay } from '@/domain/economy/payment';
import { feedActions } from '@/domain/feeds/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { onFailure, settle, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, latest, takeLatestWithKey, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { cmeActions, cmeActionTypes as types } from './actions';
import { cmeSelectors } from './selectors';
import {
  findRedeemedCredit,
  generateCmeCertificate,
  getCmeCredit,
  getUserCmeSummary,
  nameCmeSurvey,
  submitCmeSurvey,
} from './service';

/**
 * Derives a handler's action from its creator, so a changed payload shows up here as a type error.
 */
type Action<Name extends keyof typeof cmeActions> = ReturnType<(typeof cmeActions)[Name]>;

function* _getCmeCredit({ payload: { contextIsrl, ...callbacks } }: Action<'getCmeCredit'>) {
  // `takeResult` gets the callbacks because a reply without a result ends here; the handler itself
  // only reports success.
  const cmeCredit = takeResult(yield* callWithRetry(null, null, getCmeCredit, { contextIsrl }), callbacks);
  if (!cmeCredit) return;
  yield* put(cmeActions.setCmeCredit({ contextIsrl, cmeCredit }));
  succeed(callbacks, undefined);
}

function* _submitCmeSurvey({ payload }: Action<'submitCmeSurvey'>) {
  // The callbacks are taken out so that `survey` holds just what the service functions need. The
  // failure callback still reaches `takeResult` through `payload`.
  const { successCallback, failureCallback: _, alwaysCallback, ...survey } = payload;
  const reply = yield* pay({
    wish: nameCmeSurvey(survey),
    // Looks whether an earlier try had redeemed the credit although its answer was lost; null
    // means that it is yet to be paid for.
    find: () => callWithRetry(null, null, findRedeemedCredit, survey),
    send: () => callWithRetry(null, null, submitCmeSurvey, survey),
  });
  const cmeCredit = takeResult(reply, payload);
  if (!cmeCredit) return;
  succeed({ successCallback }, undefined);
  yield* put(cmeActions.setCmeCredit({ contextIsrl: survey.contextIsrl, cmeCredit }));
  // Takes the price off the shown balance without waiting for a fetch: a price of 5 adds -5. If
  // the credit was found already redeemed, nothing was paid now and nothing is taken off.
  if (survey.expectedPrice && !reply?.wasFound)
    yield* put(impactSummaryActions.incrementImpactSummaryData(-survey.expectedPrice));
  // Both may be in view beside the case.
  yield* put(cmeActions.getUserCmeSummary({}));
  yield* put(cmeActions.getCurrentCmeFeed({}));
  // The success callback was called before the store changed; this one comes last, after the
  // refreshes were asked for.
  settle(null, { alwaysCallback });
}

function* _generateCmeCertificate({
  payload: { contextIsrls, ...callbacks },
}: Action<'generateCmeCertificate'>) {
  const userIsrl = yield* select(myUserSelectors.isrl);
  const reply = yield* callWithRetry(null, null, generateCmeCertificate, { userIsrl, contextIsrls });
  const certificate = takeResult(reply, callbacks);
  if (certificate) succeed(callbacks, certificate);
}

function* _getUserCmeSummary(action: Action<'getUserCmeSummary'>) {
  const userIsrl = yield* select(myUserSelectors.isrl);
  // Unlike the other calls here, this one hands over its action and request family.
  const reply = yield* callWithRetry(action, types.GET_USER_CME_SUMMARY, getUserCmeSummary, { userIsrl });
  const userCmeSummary = takeResult(reply, action.payload);
  if (!userCmeSummary) return;
  yield* put(cmeActions.setUserCmeSummary({ userCmeSummary }));
  succeed(action.payload, undefined);
}

function* _getCurrentCmeFeed({ payload }: Action<'getCurrentCmeFeed'>) {
  const { updateMode, successCallback, failureCallback, alwaysCallback } = payload;
  // The request's own options come last, so `feedFilters` given there win over the stored ones.
  const options = { feedFilters: yield* select(cmeSelectors.feedFilters), ...payload.options };
  yield* put(
    feedActions.getCmeFeed(options, updateMode, successCallback, onFailure(failureCallback), alwaysCallback),
  );
}

function* _getCurrentCmeFeedMore({ payload }: Action<'getCurrentCmeFeedMore'>) {
  // The stored filters aren't added here: the next page gets only the options of its request.
  const { options, successCallback, failureCallback, alwaysCallback } = payload;
  yield* put(
    feedActions.getCmeFeedMore(options, successCallback, onFailure(failureCallback), alwaysCallback),
  );
}

/**
 * Fetching and redeeming are keyed by the case, so work on one credit doesn't get in the way of
 * another; the summary and the feed have no such key.
 */
export const cmeSagas: Watcher[] = [
  takeLeadingWithKey(types.GET_CME_CREDIT.REQUEST, _getCmeCredit, 'contextIsrl'),
  // Once a credit is redeemed, an earlier try that hangs has nothing more to say.
  takeLatestWithKey(types.SUBMIT_CME_SURVEY.REQUEST, _submitCmeSurvey, 'contextIsrl'),
  every(types.GENERATE_CME_CERTIFICATE.REQUEST, _generateCmeCertificate),
  latest(types.GET_USER_CME_SUMMARY.REQUEST, _getUserCmeSummary),
  latest(types.GET_CURRENT_CME_FEED.REQUEST, _getCurrentCmeFeed),
  latest(types.GET_CURRENT_CME_FEED_MORE.REQUEST, _getCurrentCmeFeedMore),
];
