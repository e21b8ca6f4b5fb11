/*
 * Takes the user from the case in view to the next recommended one. A skipped case first has its
 * offer declined; then new recommendations are requested, unless the stored list still holds an
 * entry that does not name the case in view. The list in the store is the shared state: the
 * refresh counts on the request to fill it, and takeRecommendation shortens it as it reads. What
 * it finds is opened, provided that the user is still on the route where the press was made.
 */
import { all, call, put, select, take } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SOLVE_CASE_NEXT_CASE } from '@/base/analyticsEvents';
import type { ServiceError } from '@/base/apiErrors';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { getNextRecommendations } from '@/domain/cases/steps';
import { recommendationActions, recommendationActionTypes } from '@/domain/recommendations/actions';
import { OWN_SPECIALTIES, recommendationSelectors } from '@/domain/recommendations/selectors';
import { isrlUtils } from '@/models/isrl';
import type { Recommendation } from '@/models/recommendation';
import { openCase } from '@/navigation/openCase';
import { activeNavigationService } from '@/navigation/service';
import { showsCase } from '@/navigation/sight';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { sendAll } from '@/runtime/steps/sending';
import type { solveActions } from './actions';
import { declineOffer } from './solveWorkflow';

type Request = ReturnType<typeof solveActions.goToNextCase>;

const { NO_OP, SUCCESS, FAILURE } = recommendationActionTypes.GET_RECOMMENDATIONS;

/** Gives the outcome, which may be that of a request that was running already. */
function* refreshRecommendations({ contextIsrl, recommendation, skipCase }: Request['payload']) {
  yield* put(showProgressBar(getDetailPanel()));
  try {
    // The service goes by the specialties that it has.
    yield* sendAll([OWN_SPECIALTIES.of]);
    // The take comes first because the effects are started in order: an outcome that is dispatched
    // while the call is still starting would otherwise go by unheard. The step ends when both are
    // done.
    const { outcome } = yield* all({
      outcome: take<{ type: string; errors?: ServiceError[] }>([NO_OP, SUCCESS, FAILURE]),
      asked: call(getNextRecommendations, contextIsrl, recommendation, skipCase),
    });
    return outcome;
  } finally {
    // In the finally block, so the bar also goes away when the request throws or this saga is
    // cancelled.
    yield* put(hideProgressBar(getDetailPanel()));
  }
}

/** Whether there are more cases is not known then. */
function* tellFailure([error]: ServiceError[]) {
  yield* CvnAlertModal.errorFromSaga(
    error?.title || t('request_error_title'),
    error?.desc || t('request_error_desc'),
    [{ title: t('okay'), type: ButtonClass.primary, onPress: CvnAlertModal.dismiss }],
  );
}

type Match = (recommendation: Recommendation) => boolean;

/** Takes entries off the stored list until one names another case than the one in view. */
function* takeRecommendation(isInView: Match) {
  // A list that was not loaded yet counts as empty.
  const recommendations = (yield* select(recommendationSelectors.recommendations)) ?? [];
  for (const [at, recommendation] of recommendations.entries()) {
    // Stored before the entry is judged, so that entries passed over are gone as well. With four
    // entries and the first fit at index 2, one entry is left in the store.
    yield* put(recommendationActions.setRecommendations(recommendations.slice(at + 1)));
    if (isInView(recommendation)) continue;
    // An entry without an itemIsrl does not count as in view, so it gets past the check above. It
    // is reported and passed over instead of opened.
    if (recommendation.instructionMessage?.itemIsrl) return recommendation;
    captureException(new Error('Recommendation is missing an itemIsrl.'), {
      recommendation,
      recommendations,
    });
  }
  return undefined;
}

export function* goToNextCase({ payload }: Request) {
  const { skipCase, contextIsrl, retryCallback } = payload;
  // Read before the first wait; the key is compared again after the refresh to see whether the
  // user has moved on.
  const pressedOn = activeNavigationService.getCurrentRoute();
  // With no current route nothing counts as in view, so the first entry that has an itemIsrl is
  // taken.
  const isInView: Match = ({ instructionMessage }) =>
    Boolean(instructionMessage?.itemIsrl && pressedOn && showsCase(instructionMessage.itemIsrl)(pressedOn));
  if (skipCase) yield* declineOffer(contextIsrl);
  else
    track(SOLVE_CASE_NEXT_CASE, ANALYTICS_ACTION_EVENTS.TRIGGERED, {
      context_isrl_string: isrlUtils.toString(contextIsrl),
    });

  let errors: ServiceError[] | undefined;
  const held = (yield* select(recommendationSelectors.recommendations)) ?? [];
  // An empty list passes this test too, since every is true for it, and so leads to a request.
  if (skipCase || held.every(isInView)) {
    const outcome = yield* refreshRecommendations(payload);
    if (outcome.type === NO_OP) return;
    // The retry callback takes the place of the error dialog, even if entries are still held.
    if (outcome.type === FAILURE && retryCallback) return retryCallback();
    errors = outcome.errors;
  }
  // Whoever got tired of waiting is at something else by now, and stays there.
  if (activeNavigationService.getCurrentRoute()?.key !== pressedOn?.key) return;

  const next = yield* takeRecommendation(isInView);
  // Errors of the refresh count only when no entry could be taken; otherwise the user simply goes
  // on. Without errors, an empty result means the end of the cases and goes to the callback.
  if (!next && errors) return yield* tellFailure(errors);
  if (!next) return payload.noRecommendationsCallback?.();
  const params = {
    itemEnterMethod: ITEM_ENTER_METHOD.RECOMMENDATION,
    itemIsrlStr: isrlUtils.toString(next.instructionMessage?.itemIsrl),
    currentRecommendation: next,
  };
  yield* call(openCase, params, { isAlone: payload.resetNavStack });
}
