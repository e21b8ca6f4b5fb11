/*
 * Enters a case summary and leaves it again, with the screen's sagasUuid as the key that ties the
 * two together. Entering loads the case behind a progress bar and reports the outcome through the
 * action's payload. Once the case is there, a detached saga requests the surrounding data, such as
 * scores, comments, collective answers and offers, as far as the item's settings, its allowed
 * actions and the user's role call for it. Those loaders mostly dispatch requests and leave the
 * results to the store, so the caller hears of success without waiting for them.
 */
import { all, call, fork, put, select, spawn } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CASE_SUMMARY_ENTER } from '@/base/analyticsEvents';
import { ItemActionEnum } from '@/base/enums';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { enterCaseHelper } from '@/domain/cases/entryWorkflow';
import {
  getGoalDefinitionsOnDelay,
  getInteractionAndSetReadAtForItem,
  getNextRecommendations,
  joinChats,
} from '@/domain/cases/steps';
import { cmeActions } from '@/domain/cme/actions';
import { insightActions, insightReportActions, scoreActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { offerActions } from '@/domain/offers/actions';
import { fetchOffer } from '@/domain/offers/workflow';
import { marketActions, marketActionTypes } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { recommendationSelectors } from '@/domain/recommendations/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { Item } from '@/models/item';
import { ItemSetting } from '@/models/itemSetting';
import { OrderStatus } from '@/models/order';
import { settle, succeed } from '@/runtime/callbacks';
import { cancelForScreen, startForScreen } from '@/runtime/general/screenTasks';
import { dismissAll, getDetailPanel, showProgressBar } from '@/runtime/progress/actions';
import { takeWithId } from '@/runtime/watchers';
import type { caseSummaryActions } from './actions';
import { solveEventProperties } from './selectors';

type Entry = ReturnType<typeof caseSummaryActions.enterCaseSummary>;

/** The service counts the solve towards the weekly goal a little later. */
const GOALS_DELAY = 3000;

function* loadScores(contextIsrl: ISRL) {
  // Without a context insight the loop has nothing to go through. With ids [-1, 12] a score is
  // requested for 12 alone.
  const contextInsight = yield* select(insightSelectors.contextInsightForContextIsrl, { contextIsrl });
  for (const id of contextInsight?.questionInsightIds ?? []) {
    // The previews of somebody who never began have negative ids, and no score.
    if (id > 0) yield* put(scoreActions.getOrCreateScoreSummaryForQuestionInsight(id));
  }
}

function* loadCollective(contextIsrl: ISRL, { itemSetting }: Item) {
  yield* put(insightActions.joinInsight(contextIsrl));
  // The list is read once and serves both loops, so questions 5 and 6 get their synthesis or
  // solutions requested first, and then the collective for 5 and for 6.
  const questions = yield* select(insightSelectors.questionsForContextIsrl, { contextIsrl });
  for (const { id: questionId } of questions) {
    if (ItemSetting.isInsightCase(itemSetting))
      yield* put(insightActions.getQuestionSynthesis({ contextIsrl, questionId }));
    if (ItemSetting.isTrainingCase(itemSetting))
      yield* put(insightActions.getQuestionSolutions(contextIsrl, questionId));
  }
  for (const { id } of questions) yield* put(insightActions.getCollective(contextIsrl, id));
}

function* loadBenefit(itemIsrl: ISRL) {
  if ((yield* select(itemSettingSelectors.creatorId, { itemIsrl })) !== (yield* select(myUserSelectors.id)))
    return;
  const { SUCCESS, FAILURE } = marketActionTypes.FETCH_ORDER;
  const contextIsrl = isrlUtils.toString(itemIsrl);
  // The wait is listed before the request because all starts its effects in order; a reply that
  // came at once would otherwise pass before anyone listened. Matching on payload.contextIsrl
  // keeps replies for other cases from ending the wait.
  const { outcome } = yield* all({
    outcome: call(takeWithId, [SUCCESS, FAILURE], contextIsrl, 'payload.contextIsrl'),
    asked: put(marketActions.fetchOrderRequestAction(contextIsrl)),
  });
  const order = yield* select(orderSelectors.orderFromContextIsrl, { itemIsrl });
  // A failed fetch may still leave an older order in the store, so the outcome is checked as well
  // as the status.
  if (outcome.type === SUCCESS && order?.status === OrderStatus.FULFILLED) {
    yield* put(marketActions.fetchBenefitRequestAction(isrlUtils.toString(order.isrl)));
  }
}

function* loadOffer(itemIsrl: ISRL) {
  const offer = (yield* fetchOffer(itemIsrl))?.result;
  // An offer without an id is not stored, and neither is a missing result.
  if (offer?.id) yield* put(offerActions.fetchOfferSuccessAction(itemIsrl, offer));
}

/** What is seen first is asked for first. */
function* handlePostEnterCaseSummary(
  item: Item,
  { itemIsrl, shouldGetNextRecommendations }: Entry['payload'],
) {
  const of = { itemIsrl };
  const userId = yield* select(myUserSelectors.id);
  if (yield* select(itemSettingSelectors.showScore, of)) yield* loadScores(itemIsrl);
  if (item.allowedActions.includes(ItemActionEnum.VIEW_COMMENTS)) yield* joinChats({ contextIsrl: itemIsrl });
  if (item.allowedActions.includes(ItemActionEnum.VIEW_COLLECTIVE)) yield* loadCollective(itemIsrl, item);
  if (yield* select(itemSettingSelectors.showRating, of)) yield* put(insightActions.getRating(itemIsrl));
  if (yield* select(itemSettingSelectors.isCreator, of)) yield* loadBenefit(itemIsrl);
  if (!(yield* select(itemSettingSelectors.isCollaboratorOrHigher, of))) yield* loadOffer(itemIsrl);
  // The loaders above can take a while, and the user may have changed meanwhile. Stopping here
  // keeps the read mark, the goals and the analytics event from being applied to somebody else.
  if ((yield* select(myUserSelectors.id)) !== userId) return;

  yield* getInteractionAndSetReadAtForItem(of);
  if (yield* select(itemSettingSelectors.showGoals, of))
    yield* fork(getGoalDefinitionsOnDelay, { delayAmount: GOALS_DELAY });
  if (shouldGetNextRecommendations) {
    // The first recommendation is undefined when the list is missing or empty.
    yield* getNextRecommendations(itemIsrl, (yield* select(recommendationSelectors.recommendations))?.[0]);
  }
  yield* put(cmeActions.getCmeCredit({ contextIsrl: itemIsrl }));
  track(CASE_SUMMARY_ENTER, ANALYTICS_ACTION_EVENTS.TRIGGERED, yield* select(solveEventProperties, of));
}

function* loadCase(action: Entry) {
  const { itemIsrl, refreshData } = action.payload;
  yield* put(showProgressBar(getDetailPanel()));
  try {
    return yield* call(enterCaseHelper, { action, itemIsrl, refreshData });
  } finally {
    // Being in finally, this also runs when the load throws or is cancelled, so the progress bar
    // does not outlive it.
    yield* put(dismissAll(getDetailPanel()));
  }
}

function* enterCaseSummaryWorker(action: Entry) {
  const entered = yield* call(loadCase, action);
  // No outcome at all settles with null, while an outcome without a result passes its errors on.
  // Either way the follow-up loading is not started.
  if (!entered?.result) return settle(entered ? { errors: entered.errors } : null, action.payload);
  // A spawned saga is detached: an error in it does not reach this worker, and cancelling the
  // worker does not stop it.
  yield* spawn(handlePostEnterCaseSummary, entered.result, action.payload);
  succeed(action.payload, undefined);
}

export function* enterCaseSummary(action: Entry) {
  yield* startForScreen(action.payload.sagasUuid, () => enterCaseSummaryWorker(action));
}

export function* exitCaseSummary({ payload }: ReturnType<typeof caseSummaryActions.exitCaseSummary>) {
  // Needs the same sagasUuid that the entry was started with. Cancelling comes before the report
  // is cleared.
  yield* cancelForScreen(payload.sagasUuid);
  yield* put(insightReportActions.clearInsightReportAction());
}
