/*
 * Sends the answer to a question to the service and keeps the local copies in line with what comes
 * back. A first answer goes out as three requests in a row: the insight, its rationales, and the
 * question's new status; an answer to a question that is already submitted is amended in a single
 * request. A submission repeated after a restart first fetches the case, since the question may
 * have been answered in the meantime. The steps report through their return value, which decides
 * whether the next one runs, and through the callbacks in the payload.
 */
import { put, select } from 'typed-redux-saga';
import { isUnanswered } from '@/base/apiErrors';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { captureException } from '@/base/reports';
import { solveActions } from '@/domain/solving/actions';
import { QuestionInsight } from '@/models/contextInsight';
import { Insight } from '@/models/insight';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Rationale } from '@/models/rationale';
import { fail, settle, succeed, takeResult } from '@/runtime/callbacks';
import { askAndWait } from '@/runtime/requests/ask';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { insightActions, type InsightRequest as Request } from './actions';
import { insightActionTypes as types } from './actionTypes';
import { endOf, putSuccess, resultOf } from './outcome';
import { insightSelectors } from './selectors';
import { insightApi } from './service';
import { asDraft, unsentAnswers } from './unsent';

// Each of these may be run as a step: it gives true, false, or nothing when the login has changed.

export function* createInsight(action: Request<'createInsight'>) {
  const { contextIsrl, insight, ...callbacks } = action.payload;
  const elements = insight.insightElements ?? [];
  // Stored before the request goes out, so the answer is held locally even if no reply comes.
  yield* put(insightActions.setInsightLocal(contextIsrl, insight));
  yield* put(insightActions.updateLocalInsightElementStore(contextIsrl, elements));

  const { questionInsightId } = insight;
  const reply = yield* callWithRetry(
    action,
    types.CREATE_INSIGHT,
    insightApi.createInsight,
    questionInsightId,
    insight,
    elements,
  );
  // A missing reply means that the login has changed, so the draft is put back and the error
  // reported only when a reply came without a result.
  if (reply && !resultOf(reply)) {
    captureException(new Error('Failed to create new insight on server'), {
      insight,
      insight_elements: elements,
      errors: reply.errors,
    });
    yield* put(insightActions.setInsightLocal(contextIsrl, asDraft(insight)));
    // The case may have been solved on another device.
    if (!isUnanswered(reply.errors)) yield* put(insightActions.getContextInsight(contextIsrl, true));
  }
  const created = takeResult(reply, callbacks);
  // Gives false after a failure and nothing after a change of login, so a caller that chains steps
  // with && stops in both cases.
  if (!created) return endOf(reply);
  yield* put(insightActions.setInsightServer(contextIsrl, created));
  succeed(callbacks, undefined);
  return true;
}

/** The new ones come last, so that one which keeps its id stays alive. */
function* replaceLocalRationales(contextIsrl: AnyIsrl, rationales: Rationale[]) {
  // Collects what is held for each question that the new rationales belong to. The Set makes one
  // lookup per question: rationales for questions 5, 5 and 8 lead to two. An empty list names no
  // question, so nothing is marked as deleted then.
  const replaced: Rationale[] = [];
  for (const questionInsightId of new Set(rationales.map((rationale) => rationale.questionInsightId))) {
    const held = yield* select(insightSelectors.getRationalesForQuestionInsightId, {
      contextIsrl,
      questionInsightId,
    });
    replaced.push(...held.map((rationale) => ({ ...rationale, status: INSIGHT_STATUS_ENUM.DELETED })));
  }
  // With 1 and 2 held and 2 and 3 coming in, the list is 1 deleted, 2 deleted, 2, 3, which leaves
  // 2 and 3 in use.
  yield* put(insightActions.setRationalesLocal({ contextIsrl, rationales: [...replaced, ...rationales] }));
}

export function* createRationales(action: Request<'createRationales'>) {
  const { contextIsrl, rationales, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(
    action,
    types.CREATE_RATIONALES,
    insightApi.createRationales,
    rationales,
  );
  const created = takeResult(reply, callbacks);
  if (!created) return endOf(reply);
  // Stores the rationales as the service returned them and not as they were sent.
  yield* replaceLocalRationales(contextIsrl, created);
  succeed(callbacks, undefined);
  return true;
}

export function* updateQuestionInsights(action: Request<'updateQuestionInsights'>) {
  const { contextIsrl, questionInsights: changed, ...callbacks } = action.payload;
  const family = types.UPDATE_QUESTION_INSIGHTS;
  const reply = yield* callWithRetry(action, family, insightApi.updateQuestionInsights, changed);
  const questionInsights = takeResult(reply, callbacks);
  if (!questionInsights) return endOf(reply);
  yield* putSuccess(family, { contextIsrl, questionInsights });
  succeed(callbacks, undefined);
  return true;
}

/** Working copies never take the service's content by themselves, and these were not written before the call. */
function* replaceLocalElements(
  contextIsrl: AnyIsrl,
  { clientGeneratedUuid: insightUuid, insightElements }: Insight,
) {
  // Deleted elements are left out by default, so just those still in use are marked here.
  const held = yield* select(insightSelectors.insightElementsForInsightUuid, { contextIsrl, insightUuid });
  const replaced = held.map((element) => ({ ...element, deleted: true }));
  yield* put(
    insightActions.updateLocalInsightElementStore(contextIsrl, [...replaced, ...(insightElements ?? [])]),
  );
}

type FinalAnswer = Request<'updateQuestionInsightWithFinalInsightAndRationales'>;

/**
 * The service's answer is written to the store before the callback runs, so whoever is called back
 * finds the amended insight, elements and rationales there.
 */
function* amendFinalAnswer(action: FinalAnswer) {
  const { contextIsrl, questionInsight, finalInsight, rationales, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(
    action,
    types.UPDATE_QUESTION_INSIGHT_WITH_FINAL_INSIGHT_AND_RATIONALES,
    insightApi.amendInsight,
    questionInsight.id,
    finalInsight,
    finalInsight.insightElements ?? [],
    rationales,
  );
  const amended = takeResult(reply, callbacks);
  if (!amended) return endOf(reply);
  yield* put(insightActions.setInsightServer(contextIsrl, amended.insight));
  yield* replaceLocalElements(contextIsrl, amended.insight);
  yield* replaceLocalRationales(contextIsrl, amended.rationales);
  succeed(callbacks, { finalizedInsight: amended.insight });
  return true;
}

function* createFinalAnswer({ payload }: FinalAnswer) {
  const { contextIsrl, questionInsight, finalInsight, rationales, failureCallback, alwaysCallback } = payload;
  const insight = { ...finalInsight, finalAnswer: true };
  const questionInsights = [{ ...questionInsight, status: INSIGHT_STATUS_ENUM.FINALIZED }];
  // The steps get the failure callback and no other. If they had the success or always callback
  // too, it would run after each request instead of once for the whole answer.
  const shared = { contextIsrl, failureCallback };

  // Each step starts only if the one before gave true. The status goes last, so a question is not
  // reported as finalized before its answer and rationales have arrived.
  const hasArrived =
    (yield* createInsight(insightActions.createInsight({ ...shared, insight }))) &&
    (yield* createRationales(insightActions.createRationales({ ...shared, rationales }))) &&
    (yield* updateQuestionInsights(insightActions.updateQuestionInsights({ ...shared, questionInsights })));

  if (hasArrived) succeed(payload, { finalizedInsight: insight });
  // The step that failed has said so.
  else settle(null, { alwaysCallback });
  // Passes on false or nothing unchanged, which submitAgain takes as a reason to stop.
  return hasArrived;
}

/** After a restart nobody is there who would see what was answered meanwhile, or go on from here to the end. */
function* submitAgain(action: FinalAnswer) {
  const { contextIsrl, questionInsight, finalInsight } = action.payload;
  // Other cases may be fetched at the same time, so the answer is matched by its contextIsrl.
  const heard = yield* askAndWait<{ contextIsrl?: AnyIsrl }>(
    insightActions.getOrCreateContextInsight(contextIsrl),
    types.GET_OR_CREATE_CONTEXT_INSIGHT,
    (found) => isrlUtils.isEqual(found.contextIsrl, contextIsrl),
  );
  if (!heard) return;
  if (heard.errors) return fail(action.payload, { errors: heard.errors });

  const of = { contextIsrl, questionId: questionInsight.questionId };
  // Looks at the question as it was just fetched; the copy in the payload dates from before the
  // restart.
  const isAnswered = QuestionInsight.isSubmitted(
    yield* select(insightSelectors.questionInsightForQuestionId, of),
  );
  // An answer that had already arrived counts as a success and is not sent a second time.
  if (isAnswered) succeed(action.payload, { finalizedInsight: finalInsight });
  else if (!(yield* createFinalAnswer(action))) return;

  // Compared with undefined because 0 is a valid index: with the first question still open, a
  // plain truth test would take the case for done.
  const isOpen = (yield* select(insightSelectors.activeQuestionInsightIdxForContextIsrl, of)) !== undefined;
  const entry = yield* select(insightSelectors.getInsightState, of);
  // The case is finished from here only when no question is open and no other answer is still
  // waiting to be sent; otherwise the solve would end without it.
  if (!isOpen && entry && !unsentAnswers(entry))
    yield* put(solveActions.finishSolveCase({ itemIsrl: contextIsrl, isAgain: true }));
}

export function* updateQuestionInsightWithFinalInsightAndRationales(action: FinalAnswer) {
  // A repeated action carries the insight as plain data, so it is rebuilt with fromJS before the
  // steps use it.
  const { questionInsight, finalInsight, isAgain } = action.payload;
  if (isAgain)
    return yield* submitAgain({
      ...action,
      payload: { ...action.payload, finalInsight: Insight.fromJS(finalInsight) },
    });
  // The yield* applies to the whole conditional, so it runs whichever of the two generators is
  // chosen and returns its outcome.
  return yield* QuestionInsight.isSubmitted(questionInsight)
    ? amendFinalAnswer(action)
    : createFinalAnswer(action);
}
