/*
 * Reads the stored answers to a case, and the state of the report prompt. The selectors find the
 * entry of a case through the helpers of the entry module and then pick a field, often by question
 * id. Those that build new lists or maps go through createSelector, so that unchanged input gives
 * back the same object. The question and answer selectors are spread into the same object, which
 * gives callers one place to ask.
 */
import { createSelector } from '@reduxjs/toolkit';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import type { CollectiveOpinion } from '@/models/collective';
import type { ContextInsight } from '@/models/contextInsight';
import type { QuestionAnswerStatus, QuestionSolution } from '@/models/questionSolution';
import { RequestStatus } from '@/models/score';
import type { QuestionSynthesis } from '@/models/synthesis';
import type { UserSummaryData } from '@/models/userSummary';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import { answerSelectors } from './answerSelectors';
import { caseKeyOf, entryOf, field, type OfCase, type OfQuestion, questionIdOf } from './entry';
import { questionSelectors } from './questionSelectors';
import { INITIAL_REPORT_STATE } from './reportSlice';

/** The signed-in user's answer record for a case. */
export const contextInsightForContextIsrl = (state: AppState, of: OfCase): ContextInsight | undefined =>
  entryOf(state, of).contextInsight ?? undefined;

const collectiveOpinions = field('collectiveOpinions');

/**
 * A missing question id is looked up as 0. The reducer files no opinion under 0, so the answer is
 * then undefined.
 */
const collectiveOpinionForQuestionId = (
  state: AppState,
  of: OfCase & Pick<OfQuestion, 'questionId'>,
): CollectiveOpinion | undefined => collectiveOpinions(state, of)[of.questionId ?? 0];

/**
 * Undefined means that nothing has been stored for the question, while an empty list means that
 * solutions were fetched and there were none. The reducer stores that empty list on purpose, so
 * keep the two apart.
 */
const solutionsOfQuestion = (state: AppState, of: OfQuestion): QuestionSolution[] | undefined =>
  entryOf(state, of).questionSolutions[questionIdOf(state, of)];

/**
 * Takes the name of the map first and returns the selector. The core and the full synthesis of one
 * question live in separate maps, so one can be present without the other.
 */
const synthesisIn =
  (name: 'questionSynthesis' | 'questionSynthesisCore') =>
  (state: AppState, of: OfQuestion): QuestionSynthesis | undefined =>
    entryOf(state, of)[name][questionIdOf(state, of)];

/** All that may be asked about the answers to a case. */
export const insightSelectors = {
  ...questionSelectors,
  ...answerSelectors,
  getInsightsState: (state: AppState) => state.INSIGHT,
  // Gives undefined when no case key can be made. The other selectors read fields of the entry
  // without a check, so entryOf has to return an entry for an unknown case too.
  getInsightState: (state: AppState, of: OfCase) => (caseKeyOf(state, of) ? entryOf(state, of) : undefined),
  contextInsightForContextIsrl,
  /** The user has not begun to solve the case. */
  isPreview: (state: AppState, of: OfCase): boolean => {
    const contextInsight = contextInsightForContextIsrl(state, of);
    // A negative id marks a placeholder record: -1 is a preview, 40 is not. A record without an id
    // counts as 0 and so is not a preview.
    return !contextInsight || (contextInsight.id ?? 0) < 0;
  },
  solveFinalized: (state: AppState, of: OfCase): boolean | undefined => {
    const contextInsight = contextInsightForContextIsrl(state, of);
    // Undefined says that there is no record yet, false that there is one which is not finalized.
    return contextInsight && contextInsight.status === INSIGHT_STATUS_ENUM.FINALIZED;
  },
  revealedObservationIds: field('revealedObservationIds'),
  rating: field('rating'),
  // Answers true once the local element update with this uuid has gone through the reducer, and
  // undefined before that; it does not answer false.
  storeLocalIeUpdateUuid: (
    state: AppState,
    of: OfCase & { storeLocalIeUpdateUuid: string },
  ): true | undefined => entryOf(state, of).storeLocalIeUpdateUuids[of.storeLocalIeUpdateUuid],

  collectiveOpinions,
  collectiveOpinionForQuestionId,
  collectiveOpinionsUserIdsToUserSummaryData: createSelector(
    [questionSelectors.questionsForContextIsrl, collectiveOpinions],
    (questions, opinions): Record<number, UserSummaryData> =>
      Object.fromEntries(
        questions
          .flatMap(({ id = 0 }) => opinions[id]?.data?.collaborators ?? [])
          .map((user) => [user.id, user]),
      ),
  ),
  /** The collective's answers that the case's creator marked as right. */
  solutionsForQuestionId: createSelector([collectiveOpinionForQuestionId], (opinion) =>
    opinion?.garnishes.flatMap((garnish, index) =>
      (garnish.solutionRanking ?? 0) > 0 ? [{ garnish, element: opinion.data?.elements[index] }] : [],
    ),
  ),
  solutionsForQuestionIdV2: createSelector(
    [
      solutionsOfQuestion,
      (_: AppState, { status }: OfQuestion & { status?: QuestionAnswerStatus }) => status,
    ],
    (solutions, wanted) => solutions?.filter(({ status }) => !wanted || status === wanted),
  ),
  getQuestionSynthesisMap: field('questionSynthesis'),
  getQuestionSynthesisCoreMap: field('questionSynthesisCore'),
  synthesisForQuestion: synthesisIn('questionSynthesis'),
  synthesisCoreForQuestion: synthesisIn('questionSynthesisCore'),
  // A request whose status was never set reads as pending, so callers cannot tell it from one that
  // was explicitly set to pending.
  statusForQuestionRequest: (state: AppState, of: OfQuestion & { requestType: string }): string =>
    entryOf(state, of).requests[of.requestType]?.questionIds[questionIdOf(state, of)] ??
    RequestStatus.PENDING,
  mergeVotes: createSelector([field('mergeVotes')], (votes) => keepList(Object.values(votes))),
};

/**
 * Falls back to one shared initial state, so that reading before the report slice exists gives the
 * same values each time.
 */
const report = (state: AppState) => state.INSIGHT_REPORT ?? INITIAL_REPORT_STATE;

export const insightReportSelectors = {
  showReportPrompt: (state: AppState) => report(state).showReportPrompt,
  reportPromptContextName: (state: AppState) => report(state).reportedContextName,
  reportPromptReportedContextIsrls: (state: AppState) => report(state).reportedContextIsrls,
};
