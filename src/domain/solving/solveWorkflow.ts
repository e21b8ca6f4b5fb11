/*
 * Runs the start, the hand-in and the bypass of a case. A start accepts the offer, gets or creates
 * the answer record and then joins the case; a hand-in settles anonymity, looks for a missing
 * offer and submits; a bypass declines the offer and joins as a commenter. They share the offer in
 * the store, which is read again after a wait because it may have been replaced meanwhile. Every
 * path through the three ends in succeed, fail or end, so that the caller is not left waiting.
 */
import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SOLVE_CASE_BYPASS, SOLVE_CASE_COMPLETE, SOLVE_CASE_START } from '@/base/analyticsEvents';
import { refusalIn, type ServiceError } from '@/base/apiErrors';
import { serviceTime } from '@/base/clock';
import { INSIGHT_STATUS_ENUM, MEMBERSHIP_ROLE } from '@/base/enums';
import { captureException } from '@/base/reports';
import { type StringKey, t } from '@/base/strings';
import { anonymityForm, itemMembershipActions } from '@/domain/access/actions';
import { ownMembers } from '@/domain/access/members';
import { joinItem } from '@/domain/access/membersWorkflow';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { getNextRecommendations } from '@/domain/cases/steps';
import { chatActions } from '@/domain/chats/actions';
import { feedActions } from '@/domain/feeds/actions';
import { insightActions } from '@/domain/insights/actions';
import { insightActionTypes } from '@/domain/insights/actionTypes';
import { submitContextInsight } from '@/domain/insights/contextWorkflow';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { offerActions } from '@/domain/offers/actions';
import { offerSelectors } from '@/domain/offers/selectors';
import { actOnOffer } from '@/domain/offers/workflow';
import { ContextInsight } from '@/models/contextInsight';
import { type AnyIsrl, type ISRL, isrlUtils } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import { type Callbacks, fail, settle, succeed } from '@/runtime/callbacks';
import { keptForm } from '@/runtime/forms/selectors';
import { askAndWait } from '@/runtime/requests/ask';
import { sendAll } from '@/runtime/steps/sending';
import { type SolveRequest, solveActions } from './actions';
import { _getOffer, displayOfferExpiredModal, FOUND_EXPIRED } from './offerTimerWorkflow';
import { solveEventProperties, solveStep } from './selectors';

const { TRIGGERED, FAILED, CONFIRMED } = ANALYTICS_ACTION_EVENTS;

const errorOf = (title: StringKey, desc: StringKey): ServiceError => ({
  title: t(title),
  desc: t(desc),
  level: 'error',
});
const ACCEPT_ERROR = errorOf('offer_accept_failed', 'offer_accept_failed_details');
const START_ERROR = errorOf('solve_case_start_generic_error_title', 'solve_case_start_generic_error_desc');
const BYPASS_ERROR = errorOf('solve_case_bypass_generic_error_title', 'solve_case_bypass_generic_error_desc');
const SUBMIT_ERROR = errorOf('solve_case_submit_generic_error_title', 'solve_case_submit_generic_error_desc');

/** In ms. */
const OFFER_PATIENCE = 6000;

/**
 * Settles the caller without telling an error: for paths where the failure callback has already
 * been called, or where there is nothing to tell.
 */
const end = ({ alwaysCallback }: Callbacks) => settle(null, { alwaysCallback });

/** Has told the caller of a failure when it gives no true. */
function* join(request: SolveRequest, fallback: ServiceError, membershipRole?: string) {
  return yield* joinItem(
    itemMembershipActions.joinItem({
      topLevelObjectId: request.itemIsrl.objectUuid ?? '',
      memberObjectId: (yield* select(myUserSelectors.id)) as number,
      membershipRole,
      // The errors of the join itself go first; the fallback fills in where the list is empty or
      // missing, so the caller has something to show.
      failureCallback: ({ errors }) =>
        request.failureCallback?.({ errors: errors?.length ? errors : [fallback] }),
    }),
  );
}

/** Gives true also where there is nothing to accept. */
function* acceptOffer(contextIsrl: ISRL) {
  const offer = yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl });
  if (!offer) return true;
  // A missing timeToAccept counts as 0. Such an offer needs no acceptance and must not block the
  // start, so the answer is still true; just the dialog is shown if the time to solve is 0 as
  // well.
  if ((offer.timeToAccept ?? 0) <= 0) {
    if (offer.timeToFulfill === 0) yield* displayOfferExpiredModal(contextIsrl, offer, FOUND_EXPIRED);
    return true;
  }
  const isAccepted = yield* actOnOffer(
    offerActions.actOnOfferRequestAction(true, offer.id, contextIsrl, false),
  );
  // It may be a replacement by now.
  const accepted = isAccepted && (yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl }));
  // The countdown starts with the offer read from the store after the acceptance, since its id and
  // times may differ from the one that was sent.
  if (accepted) yield* put(solveActions.startOfferTimer({ contextIsrl, offer: accepted, window: 'fulfill' }));
  return isAccepted;
}

export function* declineOffer(contextIsrl?: ISRL | null) {
  const offer = yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl });
  // The outcome is not looked at, so skipping or bypassing a case goes on even when declining
  // fails.
  if (offer) yield* actOnOffer(offerActions.actOnOfferRequestAction(false, offer.id, contextIsrl, false));
}

/** A case that was entered on a bad line may lack its offer, and would be solved without a reward. */
function* findMissingOffer(contextIsrl: ISRL | null) {
  if (!contextIsrl) return;
  // An offer that is already there is left alone, whether accepted or not.
  if (yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl })) return;
  yield* _getOffer(contextIsrl);
  const offer = yield* select(offerSelectors.getRawOfferForContextIsrl, { contextIsrl });
  // Just an offer with time left to accept is passed on, so the branch of acceptOffer that shows
  // the expiry dialog is not reached from here.
  if ((offer?.timeToAccept ?? 0) > 0) yield* acceptOffer(contextIsrl);
}

function* start(request: SolveRequest) {
  const { itemIsrl } = request;
  // A second start of a case that has begun or is finished ends quietly, without touching the
  // offer or the membership.
  if ((yield* select(solveStep, { itemIsrl })) !== SolveStep.GET_STARTED) return end(request);
  // Whoever already has an individual membership as solver or higher skips the join further down.
  const isMember =
    (yield* select(itemSettingSelectors.isIndividual, { itemIsrl })) &&
    (yield* select(itemSettingSelectors.isSolverOrHigher, { itemIsrl }));
  track(SOLVE_CASE_START, TRIGGERED, yield* select(solveEventProperties, { itemIsrl }));

  const hadOffer = Boolean(yield* select(offerSelectors.getRawOfferForContextIsrl, { itemIsrl }));
  const isAccepted = yield* acceptOffer(itemIsrl);
  // False is a refusal and is told as such. Undefined means that no answer came, and then the
  // caller is settled without an error.
  if (!isAccepted) return isAccepted === false ? fail(request, { errors: [ACCEPT_ERROR] }) : end(request);

  // The last argument compares the case, so an answer about another case that is being opened at
  // the same time is not mistaken for this one.
  const heard = yield* askAndWait<{ contextIsrl?: AnyIsrl }>(
    insightActions.getOrCreateContextInsight(itemIsrl),
    insightActionTypes.GET_OR_CREATE_CONTEXT_INSIGHT,
    ({ contextIsrl }) => isrlUtils.isEqual(contextIsrl, itemIsrl),
  );
  if (!heard) return end(request);
  // A refusal is passed on in the service's own words; for other errors, such as a dropped line,
  // the general text is used. Nobody has joined yet at this point.
  if (heard.errors) return fail(request, { errors: refusalIn(heard.errors) ? heard.errors : [START_ERROR] });
  // The press may have overtaken the offer. The solve has begun, whatever the market says now.
  if (!hadOffer && (yield* acceptOffer(itemIsrl)) === undefined) return end(request);

  // Where this gives false, join has already called the failure callback, and end just settles the
  // caller.
  const isIn = isMember || (yield* join(request, START_ERROR));
  if (isIn) succeed(request, undefined);
  else end(request);
  // Without an answer, the user has logged out.
  if (isIn === undefined) return;
  // Comes after the caller has been answered, so a slow market does not hold up the screen. It
  // also runs after a join that failed, because the solve itself has begun.
  yield* findMissingOffer(itemIsrl);
}

/** A start outlasts its screen, but its countdown must not: the time would expire over some other case. */
export function* startSolveCase({ payload: request }: ReturnType<typeof solveActions.startSolveCase>) {
  const { enterSolveCase, exitSolveCase, exitSolveCaseSuccess } = solveActions;
  // The latest visit action for this case decides: leaving sets it, and coming back before the
  // start is through clears it again.
  let hasLeft = false;
  function* followVisit() {
    // Has no end of its own; the race below cancels it when the start is done.
    for (;;) {
      const { type, payload } = yield* take<ReturnType<typeof enterSolveCase | typeof exitSolveCase>>([
        enterSolveCase.type,
        exitSolveCase.type,
      ]);
      if (isrlUtils.isEqual(payload.itemIsrl, request.itemIsrl)) hasLeft = type === exitSolveCase.type;
    }
  }
  yield* race([call(followVisit), call(start, request)]);
  // Sent after the start, because the countdown is begun inside it: sent earlier, it could go by
  // before there was a timer to stop.
  if (hasLeft) yield* put(exitSolveCaseSuccess({ contextIsrl: request.itemIsrl }));
}

/** Whoever could not join at the start, and has chosen to be anonymous since, would answer under their name. */
function* joinAnonymously(request: SolveRequest) {
  const itemObjectId = request.itemIsrl.objectUuid ?? '';
  const chosen: { isAnonymous?: boolean } | undefined = yield* select(keptForm, anonymityForm(itemObjectId));
  // Nothing to do for a solver who did not ask for anonymity or has a membership already.
  if (!chosen?.isAnonymous || (yield* select(itemSettingSelectors.hasMembership, request))) return true;
  if (!(yield* join(request, SUBMIT_ERROR))) return false;
  // The membership is loaded again after the join, so that the check below goes by what the
  // service holds and not by what was asked for.
  const heard = yield* sendAll([ownMembers(itemObjectId)]);
  const isHidden = yield* select(itemSettingSelectors.myItemMembershipIsAnonymous, request);
  // A reply without errors is not enough: the membership must also show as anonymous. If it does
  // not, nothing is submitted.
  if (heard && !heard.errors && isHidden) return true;
  // Told just when there was an answer; without one the result is false and the caller is settled
  // quietly.
  if (heard) request.failureCallback?.({ errors: [SUBMIT_ERROR] });
  return false;
}

/** What was loaded of them before the solver's own answer had arrived lacks those of others. */
function* completeChats(itemIsrl: ISRL | null) {
  for (const chatUuid of yield* select(itemSelectors.chatUuidsForItem, { itemIsrl }))
    yield* put(chatActions.refreshChat({ chatUuid }));
}

/** The reward is the offer's affair: it is added once the market has confirmed it. */
export function* finishSolveCase({ payload: request }: ReturnType<typeof solveActions.finishSolveCase>) {
  const contextIsrl = isrlUtils.fromAny(request.itemIsrl);
  // A case that shows as solved is not submitted again; the caller gets success and the chats are
  // refreshed.
  if (yield* select(insightSelectors.solveFinalized, { contextIsrl })) {
    yield* completeChats(contextIsrl);
    return succeed(request, undefined);
  }
  // Read before the submission, because its createdAt gives the time spent and its content goes
  // into the error report.
  const contextInsight = yield* select(insightSelectors.contextInsightForContextIsrl, { contextIsrl });
  const about = yield* select(solveEventProperties, { itemIsrl: contextIsrl });
  track(SOLVE_CASE_COMPLETE, TRIGGERED, about);

  // Must come before the submission: afterwards the answer would already stand under the solver's
  // name.
  if (contextIsrl && !(yield* joinAnonymously({ ...request, itemIsrl: contextIsrl }))) return end(request);

  // Once the answer is in, there is no offer any more.
  yield* race([call(findMissingOffer, contextIsrl), delay(OFFER_PATIENCE)]);
  // The search for a missing offer has ended by now or was cut off after 6,000 ms. The answer goes
  // in either way, so a slow market can cost the offer but not the solve.
  const isSubmitted = yield* submitContextInsight(
    insightActions.submitContextInsight({
      contextIsrl,
      // Failures are told from inside the request, which is why the check after it calls end and
      // not fail.
      failureCallback: ({ errors }) => {
        captureException(new Error('Failed to submit context insight'), {
          contextIsrl: about.context_isrl_string,
          contextInsight: contextInsight && ContextInsight.toJS(contextInsight),
          errors,
        });
        track(SOLVE_CASE_COMPLETE, FAILED, about);
        request.failureCallback?.({ errors });
      },
    }),
  );
  if (!isSubmitted) return end(request);
  yield* completeChats(contextIsrl);

  const begun = contextInsight?.createdAt?.valueOf();
  // The time is given in minutes: a record created 90,000 ms ago gives 1.5. Without a creation
  // time the value stays undefined.
  track(SOLVE_CASE_COMPLETE, CONFIRMED, {
    ...about,
    elapsed_time: begun && (serviceTime() - begun) / 60_000,
  });
  // The caller is answered first; the feed entries are brought up to date after that.
  succeed(request, undefined);
  const insightStatus = INSIGHT_STATUS_ENUM.FINALIZED;
  yield* put(feedActions.updateMatchingFeedItemsWithItemIsrl(contextIsrl, { insightStatus }));
  yield* put(feedActions.renewEntries(contextIsrl));
}

export function* bypassSolveCase({ payload: request }: ReturnType<typeof solveActions.bypassSolveCase>) {
  const { itemIsrl, currentRecommendation } = request;
  // A member keeps the role they have: they are not joined again, and no recommendations are asked
  // for.
  const isMember = yield* select(itemSettingSelectors.hasMembership, { itemIsrl });
  track(SOLVE_CASE_BYPASS, TRIGGERED, yield* select(solveEventProperties, { itemIsrl }));
  yield* declineOffer(itemIsrl);
  if (!isMember) {
    // The commenter role is what sets a bypass apart from a start, where no role is passed.
    if (!(yield* join(request, BYPASS_ERROR, MEMBERSHIP_ROLE.COMMENTER))) return end(request);
    // The last argument marks the case as skipped. This is done before success is told, and just
    // for someone who came by way of a recommendation.
    if (currentRecommendation) yield* getNextRecommendations(itemIsrl, currentRecommendation, true);
  }
  succeed(request, undefined);
}
