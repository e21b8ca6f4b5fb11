import { call, delay, fork, join, put, race, select, spawn, take } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { OFFER_ACTED_ON, OFFER_FULFILL } from '@/base/analyticsEvents';
import { CVN_ERROR_CODE, isUnanswered, type ServiceError } from '@/base/apiErrors';
import { DateTime } from '@/base/dateTime';
import { captureException } from '@/base/reports';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { t } from '@/base/strings';
import { impactSummaryActions } from '@/domain/economy/actions';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { offerAmountForDisplay } from '@/models/order';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn, token } from '@/runtime/auth/selectors';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { showErrorAlert } from '@/runtime/errorDialog/workflow';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { CONNECTION_CHANGE } from '@/runtime/store/connectivity';
import { every, leading, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { offerActions as actions, offerActionTypes as types } from './actions';
import { offerSelectors } from './selectors';
import { offerApi } from './service';

type Decision = ReturnType<typeof actions.actOnOfferRequestAction>;

/** In ms. The summary has the stage first; then the balance is seen to rise. */
const REWARD_DELAY = 3000;
const CLAIM_INTERVAL = 15_000;

const QUIETLY = { yieldActionOnFailure: false };
const { TRIGGERED } = ANALYTICS_ACTION_EVENTS;

export const fetchOffer = (contextIsrl: AnyIsrl) =>
  callWithRetry(null, null, offerApi.getOffer, isrlUtils.toString(contextIsrl));

/** How the market says that it has no offer for this user. */
export const saysNoOffer = ({ code }: ServiceError) => code === CVN_ERROR_CODE.MARKET_ERR_3;

/** Gives whether the market took the decision; nothing when the login has changed. */
function* sendDecision(action: Decision, reportOfFailure: string) {
  const { acceptance, id, contextIsrl } = action.payload;
  const contextIsrlStr = isrlUtils.toString(contextIsrl);
  const reply = yield* callWithRetry(
    action,
    types.ACT_ON_OFFER,
    QUIETLY,
    offerApi.actOnOffer,
    acceptance,
    id,
    contextIsrlStr,
  );
  if (!reply) return undefined;
  const { errors } = reply;
  if (errors.length > 0) {
    yield* put(actions.actOnOfferFailureAction());
    const clientAcceptTime = new DateTime().toString();
    captureException(new Error(reportOfFailure), {
      contextIsrlStr,
      acceptance,
      offerId: id,
      clientAcceptTime,
      errors,
    });
    return false;
  }
  yield* put(actions.actOnOfferSuccessAction({ contextIsrl }));
  if (yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl })) {
    track(OFFER_ACTED_ON, TRIGGERED, { acceptance, context_isrl_string: contextIsrlStr, offer_id: id });
  } else {
    captureException(new Error('Did not find Offer when trying to act on Offer'), {
      contextIsrlStr,
      acceptance,
    });
  }
  return true;
}

function* _getAndAcceptNewOffer(contextIsrl: AnyIsrl) {
  const reply = yield* fetchOffer(contextIsrl);
  if (!reply) return undefined;
  const { result: offer, errors } = reply;
  if (!offer?.id || errors.length > 0) {
    const contextIsrlStr = isrlUtils.toString(contextIsrl);
    captureException(new Error('Failed to get new Offer'), { contextIsrlStr, errors, level: 'warning' });
    yield* put(actions.fetchOfferFailureAction(errors));
    // The next try then begins without one.
    if (errors.some(saysNoOffer)) yield* put(actions.withdrawOffer({ contextIsrl }));
    return false;
  }
  yield* put(actions.setActiveOfferAction(contextIsrl, offer));
  return yield* sendDecision(
    actions.actOnOfferRequestAction(true, offer.id, contextIsrl),
    'Failed to accept new Offer',
  );
}

/**
 * Accepts or declines. An offer that cannot be accepted has most likely lapsed, so its successor is accepted
 * instead. As a step it gives true, false, or nothing when the login has changed.
 */
export function* actOnOffer(action: Decision) {
  const { acceptance, contextIsrl, showAlertOnFailure } = action.payload;
  const isTaken = yield* sendDecision(action, 'Failed to act on offer');
  if (isTaken !== false || !acceptance) return isTaken;
  const isReplaced = yield* _getAndAcceptNewOffer(contextIsrl);
  if (isReplaced === false && showAlertOnFailure) {
    yield* spawn(showErrorAlert, t('offer_accept_failed'), t('offer_accept_failed_details'), [
      { title: t('okay'), type: ButtonClass.primary, dismissAlertOnPress: true },
    ]);
  }
  return isReplaced;
}

type Claim = ReturnType<typeof actions.fulfillOfferRequestAction>;

const NEWS_OF_THE_LINE = [CONNECTION_CHANGE, CONNECT_SOCKET.SUCCESS];

interface OpenClaim {
  id?: number;
  contextInsightId?: number;
  /** The service has not said yet that it took the solve. */
  isSolveInDoubt?: boolean;
}

/** The claims without an answer, by case. They outlast the app. */
const openClaims = () => storage.getMap<OpenClaim>(STORAGE_KEYS.OPEN_CLAIMS) ?? {};
const keepClaim = (isrl: string, claim: OpenClaim) =>
  storage.setMap(STORAGE_KEYS.OPEN_CLAIMS, { ...openClaims(), [isrl]: claim });

/** Before a solve is handed in: should its answer be lost, the next look at the case tells what there is to claim. */
export function* deferClaim(contextIsrl: AnyIsrl) {
  const offer = yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl });
  if (offer) keepClaim(isrlUtils.toString(contextIsrl), { id: offer.id, isSolveInDoubt: true });
}

/** The service holds the case as solved. */
export function* claimDeferred(contextIsrl: AnyIsrl, contextInsightId?: number) {
  const deferred = openClaims()[isrlUtils.toString(contextIsrl)];
  if (deferred?.isSolveInDoubt)
    yield* put(actions.fulfillOfferRequestAction(contextIsrl, contextInsightId, deferred.id));
}

/** Nobody would ask for the reward again, and asking twice pays it once. */
function* claim(action: Claim) {
  const { contextIsrl, contextInsightId, id } = action.payload;
  const isrl = isrlUtils.toString(contextIsrl);
  keepClaim(isrl, { contextInsightId, id });
  const reply = yield* claimUntilAnswered(action, isrl);
  const { [isrl]: _, ...others } = openClaims();
  storage.setMap(STORAGE_KEYS.OPEN_CLAIMS, others);
  return reply;
}

function* claimUntilAnswered(action: Claim, isrl: string) {
  const { contextInsightId, id } = action.payload;
  const { fulfillOffer } = offerApi;
  const ask = () =>
    callWithRetry(action, types.FULFILL_OFFER, QUIETLY, fulfillOffer, isrl, contextInsightId, id);
  let reply = yield* ask();
  // It may have been paid all the same, and must not be added to a balance that holds it already.
  if (reply && isUnanswered(reply.errors)) yield* put(impactSummaryActions.doubtImpactSummaryData());
  while (reply && isUnanswered(reply.errors)) {
    const { isOver } = yield* race({
      isOver: take(USER_LOGOUT.SUCCESS),
      news: take(NEWS_OF_THE_LINE),
      late: delay(CLAIM_INTERVAL),
    });
    if (isOver) return null;
    reply = yield* ask();
  }
  return reply;
}

function* _fulfillOffer(action: Claim) {
  const { contextIsrl, contextInsightId, id } = action.payload;
  const contextIsrlStr = isrlUtils.toString(contextIsrl);
  const login = yield* select(token);
  const pause = yield* fork(function* () {
    yield* delay(REWARD_DELAY);
  });
  const reply = yield* call(claim, action);
  if (!reply) return;
  const { result, errors } = reply;
  if (!result || errors.length > 0) {
    const error = new Error(id ? 'Failed to get Offer details' : 'Failed to fulfill Offer');
    captureException(error, { contextIsrlStr, contextInsightId, offerID: id, errors });
    yield* put(impactSummaryActions.doubtImpactSummaryData());
    return;
  }
  yield* put(actions.fulfillOfferRequestSuccessAction(contextIsrl, result));
  if (id) track(OFFER_FULFILL, TRIGGERED, { context_isrl_string: contextIsrlStr, offer_id: id });

  yield* join(pause);
  const earned = offerAmountForDisplay(result.impact);
  if (!earned || (yield* select(token)) !== login) return;
  yield* put(impactSummaryActions.incrementImpactSummaryData(earned));
  // A balance that was fetched during the pause held the reward already.
  yield* put(impactSummaryActions.getImpactSummaryData());
}

/** Those that the app's end has broken off; the others go on by themselves. */
function* resumeClaims() {
  // The first news come before the login is restored, and whatever is asked then is taken for a former user's.
  if (!(yield* select(loggedIn))) return;
  for (const [isrl, { contextInsightId, id, isSolveInDoubt }] of Object.entries(openClaims())) {
    if (!isSolveInDoubt) yield* put(actions.fulfillOfferRequestAction(isrl, contextInsightId, id));
  }
}

export const offerSagas: Watcher[] = [
  every(NEWS_OF_THE_LINE, resumeClaims),
  takeLeadingWithKey(types.FULFILL_OFFER.REQUEST, _fulfillOffer, 'contextIsrl'),
  leading(types.ACT_ON_OFFER.REQUEST, actOnOffer),
];
