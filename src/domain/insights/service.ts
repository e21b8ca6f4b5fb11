/*
 * Sends the insight requests to the service and turns the replies into models. Small helpers build
 * the paths for a case, a question or a question insight; one, many and asSent wait for the reply
 * and hand readReply the conversion to use. On the way out, models become plain data through toJS
 * and are wrapped under the key that the endpoint expects. No state is kept here, so the calls
 * depend on one another only through the ids their callers pass.
 */
import { deleteRequest, get, post, put, type Reply, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_INSIGHT_ROOT_URL } from '@/base/settings';
import { CollectiveOpinion } from '@/models/collective';
import { ContextInsight, QuestionInsight } from '@/models/contextInsight';
import type { Incoming } from '@/models/incoming';
import { Insight, InsightElement } from '@/models/insight';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { MergeVote } from '@/models/mergeVote';
import { Question } from '@/models/question';
import { QuestionSolution } from '@/models/questionSolution';
import { Rating } from '@/models/rating';
import { Rationale } from '@/models/rationale';
import { ScoreSummary } from '@/models/score';
import { QuestionSynthesis } from '@/models/synthesis';

type Id = number | null | undefined;

/**
 * Ends in a slash, so the paths appended to it must not begin with one.
 */
const ROOT = `${CVN_INSIGHT_ROOT_URL}${API_VERSION_PATH.V1}/`;
/**
 * The report on a whole case goes to the V2 path, while the report on single answers, at the end,
 * is sent below ROOT and so to V1.
 */
const REPORT_ENDPOINT = `${CVN_INSIGHT_ROOT_URL}${API_VERSION_PATH.V2}/report`;

/**
 * Puts a slash after the identifier even when nothing follows. With 'rating/' as the rest, the
 * path ends in context/, the identifier's text and /rating/.
 */
const ofCase = (contextIsrl: AnyIsrl, rest = '') =>
  `${ROOT}context/${isrlUtils.toString(contextIsrl)}/${rest}`;
/**
 * The id is written into the path as it is. The type admits null and undefined, which would appear
 * there as words, so callers need to have a real id by now.
 */
const ofQuestion = (id: Id, rest = '') => `${ROOT}question/${id}/${rest}`;
const ofQuestionInsight = (id: Id, rest: string) => `${ROOT}question_insight/${id}/${rest}`;

/**
 * Describes just the static side of a model class that reading a reply needs, so any class with
 * these two methods can be given to one and many.
 */
interface Model<Record> {
  fromApiData(data: Incoming): Record;
  fromApiDataList(list: Incoming[]): Record[];
}

/**
 * Takes the promise of a reply rather than the reply, so the endpoints can pass the request
 * straight in without being async themselves. The conversion is wrapped in a function so that
 * fromApiData is called on its model.
 */
const one = async <Record>(model: Model<Record>, reply: Promise<Reply<Incoming>>) =>
  readReply(await reply, (data) => model.fromApiData(data));
/**
 * Accepts a single record as well as a list: flat turns [record] into [record] and [[a, b]] into
 * [a, b], so callers get a list in both cases.
 */
const many = async <Record>(model: Model<Record>, reply: Promise<Reply<Incoming | Incoming[]>>) =>
  readReply(await reply, (data) => model.fromApiDataList([data].flat()));
/**
 * For replies that have no model: the result is passed on unchanged and stays of unknown type.
 */
const asSent = async (reply: Promise<Reply<unknown>>) => readReply(await reply, (result) => result);

/**
 * NoInfer makes the type follow from the records alone, so a list that does not fit the model is a
 * type error instead of widening the type.
 */
const dicts = <Record>(model: { toJS(record: NoInfer<Record>): Incoming }, records: Record[]) =>
  records.map((record) => model.toJS(record));

/**
 * The body shared by creating and amending an answer, so that both send the insight and its
 * elements under the same keys.
 */
const answerBody = (insight: Insight, elements: InsightElement[]) => ({
  insight_dict: Insight.toJS(insight),
  insight_element_dicts: dicts(InsightElement, elements),
});

/**
 * Returns the request function for one method, path and key. Rationales and teaching points share
 * the Rationale model and differ only in the path and the key of the body.
 */
const sendRationales = (send: typeof post, path: string, key: string) => (rationales: Rationale[]) =>
  many(Rationale, send(ROOT + path, { [key]: dicts(Rationale, rationales) }));

export const insightApi = {
  getContextInsight: (contextIsrl: AnyIsrl, allowPreview?: boolean) =>
    one(ContextInsight, get(ofCase(contextIsrl), { allow_preview: String(allowPreview) })),
  updateContextInsight: (contextIsrl: AnyIsrl, contextInsight: ContextInsight) =>
    one(
      ContextInsight,
      post(ofCase(contextIsrl), { context_insight_dict: ContextInsight.toJS(contextInsight) }),
    ),
  deleteContextInsight: (contextIsrl: AnyIsrl) => asSent(deleteRequest(ofCase(contextIsrl))),
  // The three lists are sent as given, without toJS, so callers must already have them in the form
  // the service reads.
  finalizeContextInsight: (
    contextIsrl: AnyIsrl,
    insightElementDicts?: Incoming[],
    insightsToCreate?: Incoming[],
    insightsToUpdate?: Incoming[],
  ) =>
    one(
      ContextInsight,
      post(ofCase(contextIsrl, 'finalize/'), {
        insight_element_dicts: insightElementDicts,
        insights_to_create: insightsToCreate,
        insights_to_update: insightsToUpdate,
      }),
    ),
  getCreatorContextInsight: (contextIsrl: AnyIsrl) =>
    one(ContextInsight, get(ofCase(contextIsrl, 'creator/'))),
  createQuestionAndQuestionInsight: (contextIsrl: AnyIsrl, question: Question) =>
    one(QuestionInsight, post(ofCase(contextIsrl, 'question/'), { question_dict: Question.toJS(question) })),
  getQuestionSynthesis: ({
    contextIsrl,
    questionId,
    coreOnly,
  }: {
    contextIsrl: AnyIsrl;
    questionId: Id;
    coreOnly?: boolean;
  }) =>
    one(
      QuestionSynthesis,
      get(ofCase(contextIsrl, `question/${questionId}/synthesis/`), { core_only: String(coreOnly) }),
    ),
  getRating: (contextIsrl: AnyIsrl) => one(Rating, get(ofCase(contextIsrl, 'rating/'))),
  submitRating: (contextIsrl: AnyIsrl, rating: Rating) =>
    one(Rating, post(ofCase(contextIsrl, 'rating/'), { rating_dict: Rating.toJS(rating) })),
  getSolveScorePotential: (contextIsrl: AnyIsrl) => asSent(get(ofCase(contextIsrl, 'potential/'))),

  getQuestion: (questionId: Id) => one(Question, get(ofQuestion(questionId))),
  // The path takes its id from the question itself, so the question must have been stored by the
  // service before.
  updateQuestion: (question: Question) =>
    one(Question, put(ofQuestion(question.id), { question_dict: Question.toJS(question) })),
  getQuestionSolutions: (questionId: Id) => many(QuestionSolution, get(ofQuestion(questionId, 'solutions/'))),
  getCollective: (questionId: Id) => one(CollectiveOpinion, get(ofQuestion(questionId, 'collective/'))),
  getMergeVotes: (questionId: Id) => many(MergeVote, get(ofQuestion(questionId, 'merge_votes/'))),
  postMergeVotes: (questionId: Id, mergeVotes: MergeVote[]) => {
    // The service's names for the terms have an underscore: { term1: 'a', term2: 'b' } goes out as
    // { term_1: 'a', term_2: 'b' }, and the other fields keep their names.
    const votes = dicts(MergeVote, mergeVotes).map(({ term1, term2, ...vote }) => ({
      ...vote,
      term_1: term1,
      term_2: term2,
    }));
    return many(MergeVote, post(ofQuestion(questionId, 'merge_votes/'), { merge_vote_dicts: votes }));
  },
  deleteMergeVotes: (questionId: Id, mergeVotes: MergeVote[]) =>
    many(
      MergeVote,
      deleteRequest(ofQuestion(questionId, 'merge_votes/'), {
        merge_vote_dicts: dicts(MergeVote, mergeVotes),
      }),
    ),

  // Addresses the collection and not one record, so the records are told apart by what their dicts
  // contain.
  updateQuestionInsights: (questionInsights: QuestionInsight[]) =>
    many(
      QuestionInsight,
      put(`${ROOT}question_insight/`, { question_insight_dicts: dicts(QuestionInsight, questionInsights) }),
    ),
  // The body is empty, so the question insight in the path is all that the service is told.
  createQuestionSolution: (questionInsightId: Id) =>
    one(QuestionSolution, post(ofQuestionInsight(questionInsightId, 'solutions/'), {})),
  createInsight: (questionInsightId: Id, insight: Insight, insightElements: InsightElement[]) =>
    one(
      Insight,
      post(ofQuestionInsight(questionInsightId, 'insight/'), answerBody(insight, insightElements)),
    ),
  /** Replaces a final answer. What the service does not send back stands as it was sent. */
  amendInsight: async (
    questionInsightId: Id,
    insight: Insight,
    insightElements: InsightElement[],
    rationales: Rationale[],
  ) => {
    const body = { ...answerBody(insight, insightElements), rationale_dicts: dicts(Rationale, rationales) };
    // Insight and rationales fall back separately, and a fallback is the very object the caller
    // passed in. An empty list of rationales in the reply counts as sent back and therefore
    // replaces those that were sent.
    return readReply(
      await post<Incoming>(ofQuestionInsight(questionInsightId, 'insight/amend/'), body),
      (result) => ({
        insight: result.insight ? Insight.fromApiData(result.insight) : insight,
        rationales: result.rationales ? Rationale.fromApiDataList(result.rationales) : rationales,
      }),
    );
  },
  getOrCreateScore: (questionInsightId: Id) =>
    one(ScoreSummary, get(ofQuestionInsight(questionInsightId, 'impact/'))),
  getInsight: (insightId: Id) => one(Insight, get(`${ROOT}insight/${insightId}/`)),
  updateInsight: (insight: Insight) =>
    one(Insight, put(`${ROOT}insight/${insight.id}/`, { insight_dict: Insight.toJS(insight) })),
  // The elements are plain dicts here, not models, and are tied to their insight by its uuid, so
  // this works without the insight's numeric id.
  createInsightElements: (insightUuid: string, insightElementDicts: object[]) =>
    many(
      InsightElement,
      post(`${ROOT}insight_elements/`, {
        insight_uuid: insightUuid,
        insight_element_dicts: insightElementDicts,
      }),
    ),
  // No insight is named in this request, so each dict has to carry whatever identifies its
  // element.
  updateInsightElements: (insightElementDicts: object[], autoCreate: boolean) =>
    many(
      InsightElement,
      put(`${ROOT}insight_elements/`, {
        insight_element_dicts: insightElementDicts,
        auto_create: autoCreate,
      }),
    ),

  getRationale: (rationaleId: Id) => one(Rationale, get(`${ROOT}rationale/${rationaleId}/`)),
  createRationales: sendRationales(post, 'rationale/', 'rationale_dicts'),
  updateRationales: sendRationales(put, 'rationale/', 'rationale_dicts'),
  createTeachingPoints: sendRationales(post, 'teaching_points/', 'teaching_point_dicts'),
  updateTeachingPoints: sendRationales(put, 'teaching_points/', 'teaching_point_dicts'),

  /** Reports a whole case. */
  postReport: ({
    contextIsrl,
    reason,
    explanation,
  }: {
    contextIsrl: AnyIsrl;
    reason: string;
    explanation?: string;
  }) => asSent(post(REPORT_ENDPOINT, { context_isrl: isrlUtils.toString(contextIsrl), reason, explanation })),
};

/** Reports one of the collective's answers. */
export const postReportForInsight = (reportedContextIsrls: unknown[], reason: string, explanation?: string) =>
  asSent(post(`${ROOT}report`, { reported_context_isrls: reportedContextIsrls, reason, explanation }, true));
