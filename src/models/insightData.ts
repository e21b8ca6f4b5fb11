/*
 * Keeps everything known about the answers to one case in a single record of lookup tables, keyed
 * by numeric id or by client uuid. On building, preProcess first supplies an empty table for each
 * one missing, then the converters rebuild the models inside the tables. Insights and elements
 * exist twice, as local copies and as those of the service, and the two are held apart.
 */
import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';
import { CollectiveOpinion } from './collective';
import { ContextInsight, QuestionInsight } from './contextInsight';
import { Insight, InsightElement } from './insight';
import type { MergeVote } from './mergeVote';
import { Question } from './question';
import { QuestionSolution } from './questionSolution';
import { Rating } from './rating';
import { Rationale } from './rationale';
import { QuestionSynthesis } from './synthesis';

/**
 * The keys are numbers to the compiler only; at run time, and from Object.entries, they are texts.
 */
type ById<Value> = Record<number, Value>;
type ByUuid<Value> = Record<string, Value>;

/** All answers to the questions of one case, as far as the client knows them. */
export interface InsightData {
  modelName?: string;
  contextInsight?: ContextInsight | null;
  collectiveOpinions: ById<CollectiveOpinion>;
  /** The client's working copies, and those of the service. */
  insightsLocal: ByUuid<Insight>;
  insightsServer: ByUuid<Insight>;
  insightElementsLocal: ByUuid<InsightElement>;
  insightElementsServer: ByUuid<InsightElement>;
  questionSolutions: ById<QuestionSolution[]>;
  questionSynthesis: ById<QuestionSynthesis>;
  questionSynthesisCore: ById<QuestionSynthesis>;
  questionInsights: ById<QuestionInsight>;
  questions: ById<Question>;
  rating?: Rating | null;
  rationales: ById<Rationale>;
  requests: Record<string, { questionIds: ById<string> }>;
  revealedObservationIds: string[];
  insightUuidToInsightElements: ByUuid<InsightElement[]>;
  /**
   * Used as a set: a uuid is a member by being a key.
   */
  storeLocalIeUpdateUuids: Record<string, true>;
  mergeVotes: ById<MergeVote>;
  /** Changes with every change of the record. */
  updatedLastInReducer?: DateTime | null;
}

/**
 * Fields to leave out of storage. A record read back without them gets empty tables again from
 * preProcess. The satisfies clause rejects a name that is no field of InsightData.
 */
export const INSIGHT_DATA_FIELDS_TO_NOT_PERSIST = [
  'collectiveOpinions',
  'requests',
  'mergeVotes',
] as const satisfies (keyof InsightData)[];

/** No two records may share a collection, so each gets its own. */
const emptyCollections = () => ({
  collectiveOpinions: {},
  insightsLocal: {},
  insightsServer: {},
  insightElementsLocal: {},
  insightElementsServer: {},
  questionSolutions: {},
  questionSynthesis: {},
  questionSynthesisCore: {},
  questionInsights: {},
  questions: {},
  rationales: {},
  requests: {},
  revealedObservationIds: [],
  insightUuidToInsightElements: {},
  storeLocalIeUpdateUuids: {},
  mergeVotes: {},
});

/**
 * These defaults hold one set of collections and one time, made at module load; separate records
 * get theirs from preProcess.
 */
export const InsightDataFields: InsightData = {
  contextInsight: undefined,
  rating: undefined,
  ...emptyCollections(),
  updatedLastInReducer: new DateTime(),
};

/**
 * Lifts a builder for one value to a whole table and leaves the keys as they are: { 3: data }
 * becomes { 3: build(data) }. It needs a table, since Object.entries throws on undefined. The
 * parameter type never lets builders with differing inputs be passed.
 */
const eachValue =
  <Value>(build: (value: never) => Value) =>
  (map: Record<string, unknown>): Record<string, Value> =>
    Object.fromEntries(Object.entries(map).map(([key, value]) => [key, build(value as never)]));

/**
 * Tables not named here, such as requests and mergeVotes, have no converter and hold plain data.
 */
export const InsightDataFieldConstructors = {
  contextInsight: ContextInsight.fromJS,
  collectiveOpinions: eachValue(CollectiveOpinion.fromJS),
  insightsLocal: eachValue(Insight.fromJS),
  insightsServer: eachValue(Insight.fromJS),
  insightElementsLocal: eachValue(InsightElement.fromJS),
  insightElementsServer: eachValue(InsightElement.fromJS),
  questionSolutions: eachValue(QuestionSolution.fromJSList),
  questionSynthesis: eachValue(QuestionSynthesis.fromJS),
  questionSynthesisCore: eachValue(QuestionSynthesis.fromJS),
  questionInsights: eachValue(QuestionInsight.fromJS),
  questions: eachValue(Question.fromJS),
  rating: Rating.fromJS,
  rationales: eachValue(Rationale.fromJS),
  insightUuidToInsightElements: eachValue(InsightElement.fromJSList),
  updatedLastInReducer: DateTime.fromAny,
};

/**
 * The data is spread after the fresh collections, so what it brings wins and only the gaps are
 * filled.
 */
export const InsightData = BaseModel<InsightData>(
  InsightDataFieldConstructors,
  InsightDataFields,
  'InsightData',
  { preProcess: (data) => ({ ...emptyCollections(), ...data }) },
);
