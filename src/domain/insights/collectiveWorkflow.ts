/*
 * Runs the requests for a question's collective opinion, solutions, synthesis and merge votes, and
 * for the rating and scores that go with a case. Most follow one path: call with retries, take the
 * result out of the reply, and store it through a success action. Where a pending mark is set
 * first, a failed reply replaces it with a failed mark, while a missing reply, which means that
 * the login has changed, leaves the store alone. Ratings need more care, because the user can
 * choose a new one while a request is still running.
 */
import { put, select } from 'typed-redux-saga';
import type { RequestTypes } from '@/base/requestTypes';
import type { AnyIsrl } from '@/models/isrl';
import { questionInsightIsrlText } from '@/models/score';
import { succeed, takeResult } from '@/runtime/callbacks';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callSingle, callWithRetry } from '@/runtime/requests/callWithRetry';
import { inTurn } from '@/runtime/requests/inTurn';
import { stepNamed } from '@/runtime/steps/slice';
import { insightActions, type InsightRequest as Request, scoreActions } from './actions';
import { scoreActionTypes, insightActionTypes as types } from './actionTypes';
import { putSuccess, resultOf } from './outcome';
import { scoringSelectors } from './scoreSelectors';
import { insightSelectors } from './selectors';
import { insightApi } from './service';
import { submissionOf } from './unsent';

/** For what the service has to work out while a summary waits. */
const BRIEFLY = { timeoutLength: 10000 };

export function* getCollective(action: Request<'getCollective'>) {
  const { contextIsrl, questionId } = action.payload;
  // Marked before the call, so that a screen can tell a request that is running from one that was
  // never made.
  yield* put(insightActions.markGetCollectivePending(contextIsrl, questionId));
  yield* put(showProgressBar());
  // The finally block hides the progress bar on each way out, including an exception or a
  // cancelled saga; without it the bar could stay up.
  try {
    const reply = yield* callWithRetry(
      action,
      types.GET_COLLECTIVE,
      BRIEFLY,
      insightApi.getCollective,
      questionId,
    );
    const collectiveOpinion = resultOf(reply);
    // Three outcomes: a result is stored, a reply without one is marked as failed, and no reply at
    // all changes nothing.
    if (collectiveOpinion) yield* putSuccess(types.GET_COLLECTIVE, { contextIsrl, collectiveOpinion });
    else if (reply) yield* put(insightActions.markGetCollectiveFailed(contextIsrl, questionId));
  } finally {
    yield* put(hideProgressBar());
  }
}

export function* getQuestionSolutions(action: Request<'getQuestionSolutions'>) {
  const { contextIsrl, questionId } = action.payload;
  const family = types.GET_QUESTION_SOLUTIONS;
  yield* put(insightActions.markGetQuestionSolutionsPending(contextIsrl, questionId));
  const reply = yield* callWithRetry(action, family, insightApi.getQuestionSolutions, questionId);
  const questionSolutions = resultOf(reply);
  // The questionId goes along with the solutions, so that they can be filed under the question
  // they were asked for.
  if (questionSolutions) yield* putSuccess(family, { contextIsrl, questionId, questionSolutions });
  else if (reply) yield* put(insightActions.markGetQuestionSolutionsFailed(contextIsrl, questionId));
}

export function* createQuestionSolution(action: Request<'createQuestionSolution'>) {
  const { contextIsrl, questionInsightId } = action.payload;
  const family = types.CREATE_QUESTION_SOLUTION;
  const reply = yield* callWithRetry(action, family, insightApi.createQuestionSolution, questionInsightId);
  const questionSolution = resultOf(reply);
  if (questionSolution) yield* putSuccess(family, { contextIsrl, questionSolution });
}

export function* getQuestionSynthesis(action: Request<'getQuestionSynthesis'>) {
  const { contextIsrl, questionId, coreOnly, ...callbacks } = action.payload;
  const wanted = { contextIsrl, questionId, coreOnly };
  const reply = yield* callWithRetry(
    action,
    types.GET_QUESTION_SYNTHESIS,
    insightApi.getQuestionSynthesis,
    wanted,
  );
  const synthesis = takeResult(reply, callbacks);
  if (!synthesis) return;
  // coreOnly is stored with the synthesis, because the same question can be asked for with or
  // without it and the two answers need telling apart.
  yield* put(insightActions.setQuestionSynthesis({ contextIsrl, synthesis, coreOnly }));
  succeed(callbacks, { synthesis });
}

export function* getRating(action: Request<'getRating'>) {
  const { contextIsrl } = action.payload;
  // Remembered before the call, to notice afterwards whether the user has chosen something in the
  // meantime.
  const before = yield* select(insightSelectors.rating, { contextIsrl });
  const rating = resultOf(yield* callSingle(action, types.GET_RATING, insightApi.getRating, contextIsrl));
  // What was chosen meanwhile is newer than the answer.
  const isNewest = (yield* select(insightSelectors.rating, { contextIsrl })) === before;
  // If no rating was held at the start and one was chosen during the call, the two reads differ
  // and the service's older answer is dropped.
  if (rating && isNewest) yield* putSuccess(types.GET_RATING, { contextIsrl, rating });
}

/** Of those that are chosen while another one is on its way, only the last goes out. */
export function* submitRating(action: Request<'submitRating'>) {
  const { contextIsrl, rating: chosen, ...callbacks } = action.payload;
  const own = submissionOf(contextIsrl, 'rating');
  // Has to be read before waiting for the turn, as it identifies this choice; read later, it could
  // already belong to a newer one.
  const step = yield* select(stepNamed, own);
  const reply = yield* inTurn([own.of], function* () {
    // Runs once the turn has come. If A is on its way while B and C are chosen, B finds C's step
    // here and gives up with null, and then C is sent. Null is treated like a missing reply, so
    // nothing is stored for B.
    if ((yield* select(stepNamed, own)) !== step) return null;
    return yield* callWithRetry(action, types.SUBMIT_RATING, insightApi.submitRating, contextIsrl, chosen);
  });
  const rating = takeResult(reply, callbacks);
  if (!rating) return;
  yield* putSuccess(types.SUBMIT_RATING, { contextIsrl, rating });
  succeed(callbacks, undefined);
}

export function* getMergeVotes(action: Request<'getMergeVotes'>) {
  const { contextIsrl, questionId } = action.payload;
  const mergeVotes = resultOf(
    yield* callWithRetry(action, types.GET_MERGE_VOTES, insightApi.getMergeVotes, questionId),
  );
  if (mergeVotes) yield* putSuccess(types.GET_MERGE_VOTES, { contextIsrl, mergeVotes });
}

/**
 * Builds the saga for both adding and removing votes. The two differ in the request type and the
 * service call; payload, storing and callbacks are the same, so a change here affects both.
 */
const changeMergeVotes = (family: RequestTypes, send: typeof insightApi.postMergeVotes) =>
  function* sendMergeVotes(action: Request<'postMergeVotes'>) {
    const { contextIsrl, questionId, mergeVotes: sent, ...callbacks } = action.payload;
    const mergeVotes = takeResult(yield* callWithRetry(action, family, send, questionId, sent), callbacks);
    if (!mergeVotes) return;
    yield* putSuccess(family, { contextIsrl, mergeVotes });
    succeed(callbacks, undefined);
    // Requested only after the service has accepted the change, so that the opinion held from
    // before is replaced by a newer one. A failed change returns earlier and triggers no fetch.
    yield* put(insightActions.getCollective(contextIsrl, questionId));
  };

export const postMergeVotes = changeMergeVotes(types.POST_MERGE_VOTES, insightApi.postMergeVotes);
export const deleteMergeVotes = changeMergeVotes(types.DELETE_MERGE_VOTES, insightApi.deleteMergeVotes);

export function* getOrCreateScore(
  action: ReturnType<typeof scoreActions.getOrCreateScoreSummaryForQuestionInsight>,
) {
  // A missing id becomes 0, and the pending mark, the request and the lookup below all use that
  // same value.
  const { questionInsightId = 0 } = action.payload;
  const family = scoreActionTypes.GET_OR_CREATE_SCORE;
  yield* put(scoreActions.markGetScoreSummaryPending(questionInsightId));
  const reply = yield* callWithRetry(action, family, BRIEFLY, insightApi.getOrCreateScore, questionInsightId);
  if (!reply) return;
  const score = resultOf(reply);
  // Read after the reply, so a score that was stored during the call counts as well. A failed
  // request, or a score without an itemIsrl, is marked as failed only if nothing is held under
  // this key; a summary that is already there stays usable.
  const held = (yield* select(scoringSelectors.allScoreSummarys))[questionInsightIsrlText(questionInsightId)];
  // A score that doesn't say whose it is could never be found again.
  if (score?.metadata?.itemIsrl) yield* put(scoreActions.setScoreSummary(score));
  else if (!held) yield* put(scoreActions.markGetScoreSummaryFailed(questionInsightId));
}

export function* getSolveScorePotential(action: { type: string; payload: { contextIsrl: AnyIsrl } }) {
  const family = scoreActionTypes.GET_SOLVE_SCORE_POTENTIAL;
  yield* callWithRetry(action, family, insightApi.getSolveScorePotential, action.payload.contextIsrl);
}
