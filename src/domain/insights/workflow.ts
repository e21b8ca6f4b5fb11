/*
 * Ties the insight actions to the workflows that carry them out, and settles for each what happens
 * when a request comes while an earlier one is still running. The newest may take over, the first
 * may hold its place, or all may run side by side, and a key limits the first two to requests
 * about the same thing. `outlasting` wraps what a user hands in, so that it is taken up again when
 * the app ends before the answer. The workflows themselves live in the imported modules; changing
 * a watcher here changes timing, not content.
 */
import type { Question } from '@/models/question';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { outlasting } from '@/runtime/steps/outlasting';
import {
  every,
  latest,
  leading,
  takeLatestWithKey,
  takeLeadingWithKey,
  type Watcher,
} from '@/runtime/watchers';
import { type InsightRequest, insightActions } from './actions';
import { insightReportActionTypes, scoreActionTypes, insightActionTypes as types } from './actionTypes';
import * as answers from './answerWorkflow';
import * as collective from './collectiveWorkflow';
import * as context from './contextWorkflow';
import * as drafts from './draftWorkflow';
import * as questions from './questionWorkflow';
import * as reports from './reportWorkflow';
import * as room from './roomWorkflow';
import { submissionOf } from './unsent';

/** The core and the whole of a synthesis are two things to fetch. */
const synthesisKey = (questionId: unknown, payload: unknown) =>
  `${questionId} ${Boolean((payload as InsightRequest<'getQuestionSynthesis'>['payload']).coreOnly)}`;

/**
 * A key is a payload field, or what the function after it makes of that field. For question 7 the
 * synthesis keys are `7 true` and `7 false`, so core and whole do not displace each other, and a
 * missing `coreOnly` counts as false. `submissionOf` names the step that must outlast the app, and
 * that name can be finer than the watcher's key: answers are watched by case but named by question
 * insight. Merge votes carry their terms in the name, such as `merged Gout,Podagra`, so different
 * votes sent in a row remain separate steps.
 */
export const insightSagas: Watcher[] = [
  latest(CONNECT_SOCKET.SUCCESS, room.receiveInsightEvents),
  takeLatestWithKey(types.JOIN_INSIGHT.REQUEST, room.joinInsight, 'contextIsrl'),
  every(types.GET_COLLECTIVE.RESPONSE, room.getCollectiveResponseHandler),
  every(types.CREATED_QUESTION_SYNTHESIS, room.createdQuestionSynthesisHandler),

  // Whoever opens a case anew does not wait for a call that hangs. All who wait hear the newest one's outcome.
  takeLatestWithKey(types.GET_CONTEXT_INSIGHT.REQUEST, context.getContextInsight, 'contextIsrl'),
  takeLatestWithKey(
    types.GET_OR_CREATE_CONTEXT_INSIGHT.REQUEST,
    context.getOrCreateContextInsight,
    'contextIsrl',
  ),
  takeLatestWithKey(
    types.GET_CREATOR_CONTEXT_INSIGHT.REQUEST,
    context.getCreatorContextInsight,
    'contextIsrl',
  ),
  leading(types.UPDATE_CONTEXT_INSIGHT.REQUEST, context.updateContextInsight),
  leading(types.DELETE_CONTEXT_INSIGHT.REQUEST, context.deleteContextInsight),
  leading(types.SUBMIT_CONTEXT_INSIGHT.REQUEST, context.submitContextInsight),

  // As with opening: an answer that hangs holds up neither the next try nor another case.
  takeLatestWithKey(
    types.UPDATE_QUESTION_INSIGHT_WITH_FINAL_INSIGHT_AND_RATIONALES.REQUEST,
    outlasting(
      answers.updateQuestionInsightWithFinalInsightAndRationales,
      ({ contextIsrl, questionInsight }) => submissionOf(contextIsrl, questionInsight.id),
    ),
    'contextIsrl',
  ),
  takeLatestWithKey(types.CREATE_INSIGHT.REQUEST, answers.createInsight, 'contextIsrl'),
  leading(types.CREATE_RATIONALES.REQUEST, answers.createRationales),
  leading(types.UPDATE_QUESTION_INSIGHTS.REQUEST, answers.updateQuestionInsights),

  every(types.UPDATE_INSIGHT.REQUEST, drafts.updateInsight),
  leading(types.SUBMIT_INSIGHT.REQUEST, drafts.submitInsight),
  leading(types.FINALIZE_INSIGHT.REQUEST, drafts.finalizeInsight),
  leading(types.SUBMIT_INSIGHT_AND_CREATE.REQUEST, drafts.submitInsightAndCreate),
  every(types.CREATE_INSIGHT_ELEMENTS.REQUEST, drafts.storeElements(types.CREATE_INSIGHT_ELEMENTS)),
  every(types.UPDATE_INSIGHT_ELEMENTS.REQUEST, drafts.storeElements(types.UPDATE_INSIGHT_ELEMENTS)),

  takeLeadingWithKey(
    types.CREATE_QUESTION_AND_QUESTION_INSIGHT.REQUEST,
    questions.createQuestionAndQuestionInsight,
    'question',
    (question) => (question as Question).clientGeneratedUuid,
  ),
  every(types.DELETE_QUESTION_AND_QUESTION_INSIGHT.REQUEST, questions.deleteQuestionAndQuestionInsight),
  takeLeadingWithKey(types.GET_QUESTION.REQUEST, questions.getQuestion, 'questionId'),
  every(types.UPDATE_QUESTION.REQUEST, questions.updateQuestion),
  every(insightActions.saveQuestion.type, questions.saveQuestion),
  every(types.GET_INSIGHT.REQUEST, questions.getInsight),
  every(types.GET_RATIONALE.REQUEST, questions.getRationale),
  every(types.UPDATE_RATIONALES.REQUEST, questions.updateRationales),
  leading(types.CREATE_TEACHING_POINTS.REQUEST, questions.createTeachingPoints),
  every(types.UPDATE_TEACHING_POINTS.REQUEST, questions.updateTeachingPoints),

  // Whoever comes back to a summary does not wait for a call that hung on the first visit.
  takeLatestWithKey(types.GET_COLLECTIVE.REQUEST, collective.getCollective, 'questionId'),
  takeLatestWithKey(types.GET_QUESTION_SOLUTIONS.REQUEST, collective.getQuestionSolutions, 'questionId'),
  leading(types.CREATE_QUESTION_SOLUTION.REQUEST, collective.createQuestionSolution),
  takeLatestWithKey(
    types.GET_QUESTION_SYNTHESIS.REQUEST,
    collective.getQuestionSynthesis,
    'questionId',
    synthesisKey,
  ),
  takeLatestWithKey(types.GET_RATING.REQUEST, collective.getRating, 'contextIsrl'),
  every(
    types.SUBMIT_RATING.REQUEST,
    outlasting(collective.submitRating, ({ contextIsrl }) => submissionOf(contextIsrl, 'rating')),
  ),
  leading(types.GET_MERGE_VOTES.REQUEST, collective.getMergeVotes),
  // The dialog has closed by then, and nobody would learn that the votes were dropped.
  every(
    types.POST_MERGE_VOTES.REQUEST,
    outlasting(collective.postMergeVotes, ({ contextIsrl, mergeVotes }) =>
      submissionOf(contextIsrl, `merged ${mergeVotes.map(({ term1, term2 }) => [term1, term2])}`),
    ),
  ),
  leading(types.DELETE_MERGE_VOTES.REQUEST, collective.deleteMergeVotes),
  takeLatestWithKey(
    scoreActionTypes.GET_OR_CREATE_SCORE.REQUEST,
    collective.getOrCreateScore,
    'questionInsightId',
  ),
  leading(scoreActionTypes.GET_SOLVE_SCORE_POTENTIAL.REQUEST, collective.getSolveScorePotential),

  // Somebody may close the card of a report that hangs, and write another one.
  takeLatestWithKey(
    types.POST_REPORT.REQUEST,
    outlasting(reports.postReport, ({ contextIsrl }) => submissionOf(contextIsrl, 'report')),
    'contextIsrl',
  ),
  every(insightReportActionTypes.SUBMIT_INSIGHT_REPORT, reports.postInsightReport),
];
