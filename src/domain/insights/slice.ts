/*
 * Holds the insight state, one entry for each case under the text of its identifier. The reducer
 * looks up a step by action type, runs it on a draft of the case's entry and then stamps the entry
 * with a new time. Steps that must reconcile service data with local work pass it to the merge
 * module; the others write their field directly. Arriving items take a separate path, which only
 * makes sure that an entry exists.
 */
import { createNextState, type UnknownAction } from '@reduxjs/toolkit';
import { serviceTime } from '@/base/clock';
import { DateTime } from '@/base/dateTime';
import { itemActionTypes } from '@/domain/items/actions';
import type { CollectiveOpinion } from '@/models/collective';
import type { ContextInsight, QuestionInsight } from '@/models/contextInsight';
import type { Insight, InsightElement } from '@/models/insight';
import { InsightData } from '@/models/insightData';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import type { MergeVote } from '@/models/mergeVote';
import type { Question } from '@/models/question';
import type { QuestionSolution } from '@/models/questionSolution';
import type { Rating } from '@/models/rating';
import type { Rationale } from '@/models/rationale';
import type { QuestionSynthesis } from '@/models/synthesis';
import { insightActionTypes as types } from './actionTypes';
import type { InsightState } from './entry';
import * as merge from './merge';

/** What the actions of this slice bring, each some of it. */
export interface InsightPayload {
  /**
   * Names the entry to change. An action without it leaves the state as it is, whatever else it
   * brings.
   */
  contextIsrl?: AnyIsrl;
  contextInsight?: ContextInsight;
  questionInsights?: QuestionInsight[];
  question?: Question;
  insights?: Insight[];
  insightsServer?: Insight[];
  insightsLocal?: Insight[];
  insightElementsServer?: InsightElement[];
  insightElementsLocal?: InsightElement[];
  storeLocalIeUpdateUuid?: string;
  rationales?: Rationale[];
  collectiveOpinion?: CollectiveOpinion;
  revealedObservationIds?: string[];
  rating?: Rating;
  questionId?: number;
  questionSolutions?: QuestionSolution[];
  synthesis?: QuestionSynthesis;
  coreOnly?: boolean;
  questionIds?: number[];
  requestType?: string;
  requestStatus?: string;
  mergeVotes?: MergeVote[] | MergeVote;
}

/**
 * A step changes the draft in place and returns nothing. Since payload fields are optional, each
 * step has to cope with its own being absent.
 */
type Step = (entry: InsightData, payload: InsightPayload) => void;

const replaceContextInsight: Step = (entry, payload) =>
  merge.replaceContextInsight(entry, payload.contextInsight);
/**
 * Used for the solver's own record, fetched or created. A record still in progress that arrives
 * after the finalized one must leave the case solved, and the tests rely on that.
 */
const replaceSolversRecord: Step = (entry, payload) =>
  merge.replaceSolversRecord(entry, payload.contextInsight);
/**
 * Unlike the replacing steps, this keeps question insights that the new record does not mention.
 */
const mergeContextInsight: Step = (entry, payload) =>
  merge.mergeContextInsight(entry, payload.contextInsight);
const setQuestionInsights: Step = (entry, payload) =>
  merge.setQuestionInsights(entry, payload.questionInsights);
/**
 * The actions that share this step may carry their list under either name; insightsServer wins
 * when both are there.
 */
const storeServiceInsights: Step = (entry, { insightsServer, insights }) =>
  merge.storeServiceInsights(entry, insightsServer ?? insights);
const setQuestion: Step = (entry, { question }) => merge.setQuestion(entry, question);
const setRationales: Step = (entry, { rationales }) => merge.setRationales(entry, rationales);
/**
 * Assigns without a check, so a payload without a rating clears the stored one.
 */
const setRating: Step = (entry, { rating }) => {
  entry.rating = rating;
};
const storeMergeVotes: Step = (entry, { mergeVotes }) => {
  // Takes one vote, a list or nothing: the wrapping and flat make a list of each. Votes are kept
  // by id, so one that arrives again replaces the earlier.
  for (const vote of [mergeVotes ?? []].flat()) entry.mergeVotes[vote.id ?? 0] = vote;
};

/**
 * Maps an action type to its step. The value type includes undefined so that the reducer has to
 * check for types that are not listed here.
 */
const STEPS: Record<string, Step | undefined> = {
  [types.GET_CONTEXT_INSIGHT.SUCCESS]: replaceSolversRecord,
  [types.GET_OR_CREATE_CONTEXT_INSIGHT.SUCCESS]: replaceSolversRecord,
  [types.GET_CREATOR_CONTEXT_INSIGHT.SUCCESS]: replaceContextInsight,
  [types.UPDATE_CONTEXT_INSIGHT.SUCCESS]: mergeContextInsight,
  [types.FINALIZE_CONTEXT_INSIGHT.SUCCESS]: mergeContextInsight,
  [types.ACTION_TYPE_SET_QUESTION_INSIGHTS]: setQuestionInsights,
  [types.UPDATE_QUESTION_INSIGHTS.SUCCESS]: setQuestionInsights,
  [types.GET_INSIGHT.SUCCESS]: storeServiceInsights,
  [types.ACTION_TYPE_SET_INSIGHTS_SERVER]: storeServiceInsights,
  [types.GET_QUESTION.SUCCESS]: setQuestion,
  [types.UPDATE_QUESTION.SUCCESS]: setQuestion,
  [types.CREATE_RATIONALES.SUCCESS]: setRationales,
  [types.UPDATE_RATIONALES.SUCCESS]: setRationales,
  [types.SET_RATIONALES_LOCAL]: setRationales,
  [types.GET_RATING.SUCCESS]: setRating,
  [types.SUBMIT_RATING.SUCCESS]: setRating,
  [types.GET_MERGE_VOTES.SUCCESS]: storeMergeVotes,
  [types.POST_MERGE_VOTES.SUCCESS]: storeMergeVotes,
  [types.DELETE_MERGE_VOTES.SUCCESS]: storeMergeVotes,
  [types.ACTION_TYPE_SET_INSIGHTS_LOCAL]: (entry, { insightsLocal }) =>
    merge.storeLocalInsights(entry, insightsLocal),
  [types.ACTION_TYPE_SET_INSIGHT_ELEMENTS_SERVER]: (entry, { insightElementsServer }) =>
    merge.storeServiceElements(entry, insightElementsServer),
  [types.ACTION_TYPE_UPDATE_LOCAL_INSIGHT_ELEMENT_STORE]: (entry, payload) => {
    merge.storeLocalElements(entry, payload.insightElementsLocal);
    // Set after the elements are stored, in the same update, so whoever waits for this uuid finds
    // the elements in place.
    if (payload.storeLocalIeUpdateUuid) entry.storeLocalIeUpdateUuids[payload.storeLocalIeUpdateUuid] = true;
  },
  [types.GET_COLLECTIVE.SUCCESS]: (entry, { collectiveOpinion }) => {
    const questionId = collectiveOpinion?.metadata?.questionId;
    // An opinion that does not say which question it belongs to is not stored.
    if (questionId) entry.collectiveOpinions[questionId] = collectiveOpinion;
  },
  [types.ACTION_TYPE_SET_REVEALED_OBSERVATION_IDS]: (entry, { revealedObservationIds }) => {
    // An empty list is stored and so clears the ids; only a missing one leaves them alone.
    if (revealedObservationIds) entry.revealedObservationIds = revealedObservationIds;
  },
  [types.GET_QUESTION_SOLUTIONS.SUCCESS]: (entry, { questionId, questionSolutions: solutions = [] }) => {
    // So that it is known when there are none.
    if (questionId) entry.questionSolutions[questionId] = [];
    // Solutions are filed by their own question id, not by the one asked for. With question 4
    // asked and two solutions of 4 returned, the empty list above is replaced by both. The set
    // makes each question come up once, and its old list is replaced as a whole.
    for (const id of new Set(solutions.map(({ questionId }) => questionId))) {
      entry.questionSolutions[id ?? 0] = solutions.filter(({ questionId }) => questionId === id);
    }
  },
  [types.GET_QUESTION_SYNTHESIS.SUCCESS]: (entry, { synthesis, coreOnly }) => {
    // The flag comes from the payload and not from the synthesis, so the action must repeat what
    // was requested.
    const kept = coreOnly ? entry.questionSynthesisCore : entry.questionSynthesis;
    if (synthesis) kept[synthesis.questionId ?? 0] = synthesis;
  },
  [types.ACTION_TYPE_SET_QUESTION_REQUEST_STATUS]: ({ requests }, payload) => {
    const { questionIds = [], requestType = '', requestStatus = '' } = payload;
    // A new map is attached only by the assignment after the loop. Questions that are not listed
    // keep their earlier status.
    const statuses = requests[requestType] ?? { questionIds: {} };
    for (const id of questionIds) statuses.questionIds[id] = requestStatus;
    requests[requestType] = statuses;
  },
};

/** Later than the one before, also within one millisecond. */
const nextStamp = ({ updatedLastInReducer }: InsightData) =>
  new DateTime(Math.max(serviceTime(), (updatedLastInReducer?.valueOf() ?? 0) + 1));

/**
 * An item that was created or fetched opens an empty entry for its case.
 */
const ITEM_ARRIVALS = [itemActionTypes.CREATE_ITEM.SUCCESS, itemActionTypes.GET_ITEM.SUCCESS];

export const INITIAL_INSIGHT_STATE: InsightState = {};

export const insightReducer = (state = INITIAL_INSIGHT_STATE, action: UnknownAction): InsightState => {
  const payload = (action.payload ?? {}) as InsightPayload & { item?: Item };
  if (ITEM_ARRIVALS.includes(action.type)) {
    const key = isrlUtils.toString(payload.item && Item.isrl(payload.item));
    // An existing entry is left untouched, because an item that is fetched again must not wipe the
    // answers. The same state object is returned, so nothing counts as changed.
    return !key || state[key] ? state : { ...state, [key]: InsightData.fromJS({}) };
  }
  const step = STEPS[action.type];
  // The key is worked out only when there is a step, so actions of other slices leave here with
  // the same state object.
  const key = step && isrlUtils.toString(payload.contextIsrl);
  if (!step || !key) return state;
  // The first action for a case starts from empty data, so no separate set-up is needed. Working
  // on a draft keeps unchanged parts as the same objects, which the memoized selectors depend on.
  const entry = createNextState(state[key] ?? InsightData.fromJS({}), (draft: InsightData) => {
    step(draft, payload);
    // Comes after the step and reads the previous stamp from the draft. With a stamp of 1000 and a
    // clock at 1000 or at 900, the new one is 1001. It is set even when the step changed nothing,
    // so each handled action yields a new entry.
    draft.updatedLastInReducer = nextStamp(draft);
  });
  return { ...state, [key]: entry };
};
