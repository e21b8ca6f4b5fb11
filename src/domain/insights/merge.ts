import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { captureException } from '@/base/reports';
import type { ContextInsight, QuestionInsight } from '@/models/contextInsight';
import type { Insight, InsightElement } from '@/models/insight';
import type { InsightData } from '@/models/insightData';
import { ensureUniqueOrderingOfInsightElements, insightElementsDiffer } from '@/models/insightOrder';
import type { Question } from '@/models/question';
import type { Rationale } from '@/models/rationale';

// Each step writes into the draft of one case's entry. Records are kept flat: a nested list becomes its members' ids.

type List<Record> = readonly Record[] | null | undefined;

const isLive = ({ status }: Rationale) => status !== INSIGHT_STATUS_ENUM.DELETED;
const idsOf = (records: List<{ id?: number }>) => (records ?? []).flatMap(({ id }) => id ?? []);
const uuidOf = ({ clientGeneratedUuid }: Insight | InsightElement) => clientGeneratedUuid ?? '';
const withId = (ids: number[] = [], id: number) => (ids.includes(id) ? ids : [...ids, id]);

function storeRationale(entry: InsightData, rationale: Rationale) {
  const { isTeachingPoint, questionId = 0, questionInsightId = 0 } = rationale;
  // A draft has no id yet. Each question insight keeps one.
  const id = rationale.id ?? -questionInsightId;
  entry.rationales[id] = rationale;
  const question = isTeachingPoint && entry.questions[questionId];
  if (question) question.teachingPointIds = withId(question.teachingPointIds, id);
}

export function setRationales(entry: InsightData, rationales: List<Rationale>) {
  for (const rationale of rationales ?? []) {
    storeRationale(entry, rationale);
    const owner = entry.questionInsights[rationale.questionInsightId ?? 0];
    if (owner && rationale.id) owner.rationaleIds = withId(owner.rationaleIds, rationale.id);
  }
}

export function setQuestion(entry: InsightData, question?: Question | null) {
  if (!question) return;
  for (const point of question.teachingPoints?.filter(isLive) ?? []) entry.rationales[point.id ?? 0] = point;
  entry.questions[question.id ?? 0] = {
    ...question,
    teachingPointIds: idsOf(question.teachingPoints),
    teachingPoints: null,
  };
}

/** A working copy keeps what the user wrote, and learns only the service's ids. */
export function storeServiceElements(entry: InsightData, elements: List<InsightElement>) {
  for (const element of elements ?? []) {
    const uuid = uuidOf(element);
    const local = entry.insightElementsLocal[uuid];
    entry.insightElementsServer[uuid] = element;
    entry.insightElementsLocal[uuid] = local
      ? { ...local, id: element.id, insightId: element.insightId }
      : element;
  }
}

function setArrivedElements(entry: InsightData, insight: Insight) {
  if (insight.insightElements) entry.insightUuidToInsightElements[uuidOf(insight)] = insight.insightElements;
  else delete entry.insightUuidToInsightElements[uuidOf(insight)];
}

export function storeServiceInsights(entry: InsightData, insights: List<Insight>) {
  for (const insight of insights?.filter(Boolean) ?? []) {
    const uuid = uuidOf(insight);
    const { id, finalAnswer, submittedAt, insightElements } = insight;
    storeServiceElements(entry, insightElements);
    setArrivedElements(entry, insight);
    const served = {
      ...entry.insightsServer[uuid],
      ...insight,
      insightElementUuids: insightElements?.map(uuidOf),
      insightElements: null,
    };
    const local = entry.insightsLocal[uuid];
    entry.insightsServer[uuid] = served;
    entry.insightsLocal[uuid] = local
      ? { ...local, id, ...(submittedAt && { finalAnswer, submittedAt }) }
      : served;
  }
}

export function storeLocalInsights(entry: InsightData, insights: List<Insight>) {
  for (const insight of insights?.filter(Boolean) ?? []) {
    entry.insightsLocal[uuidOf(insight)] = { ...entry.insightsLocal[uuidOf(insight)], ...insight };
    setArrivedElements(entry, insight);
  }
}

export function storeLocalElements(
  { insightElementsLocal: stored }: InsightData,
  elements: List<InsightElement>,
) {
  for (const element of elements ?? []) stored[uuidOf(element)] = { ...stored[uuidOf(element)], ...element };
  const touched = new Set(elements?.map(({ insightUuid }) => insightUuid));
  const siblings = Object.values(stored).filter(({ insightUuid }) => touched.has(insightUuid));
  for (const element of ensureUniqueOrderingOfInsightElements(siblings)) {
    const before = stored[uuidOf(element)];
    if (before && insightElementsDiffer(before, element)) stored[uuidOf(element)] = element;
  }
}

export function setQuestionInsights(entry: InsightData, questionInsights: List<QuestionInsight>) {
  for (const questionInsight of questionInsights ?? []) {
    const { id = 0, questionId = 0, insights, question, rationales } = questionInsight;
    storeServiceInsights(entry, insights);
    setQuestion(entry, question);
    for (const rationale of rationales?.filter(isLive) ?? []) storeRationale(entry, rationale);
    entry.questionInsights[id] = {
      ...entry.questionInsights[id],
      ...questionInsight,
      insightIds: idsOf(insights),
      insights: null,
      question: null,
      rationales: null,
    };
    // The preview held this one's place under the question's id, negated.
    if (id > 0) delete entry.questionInsights[-questionId];
  }
}

export function mergeContextInsight(entry: InsightData, contextInsight?: ContextInsight) {
  if (!contextInsight) return;
  const { questionInsights } = contextInsight;
  if (!questionInsights) {
    captureException(new Error('Context Insight does not have any question insights'), { contextInsight });
  }
  setQuestionInsights(entry, questionInsights);
  entry.contextInsight = {
    ...entry.contextInsight,
    ...contextInsight,
    ...(questionInsights && { questionInsightIds: idsOf(questionInsights) }),
    questionInsights: null,
  };
}

/** A fetched record is whole: question insights that it does not hold are gone. */
export function replaceContextInsight(entry: InsightData, contextInsight?: ContextInsight) {
  if (contextInsight?.questionInsights) {
    const kept = idsOf(contextInsight.questionInsights);
    for (const id of Object.keys(entry.questionInsights).map(Number)) {
      if (!kept.includes(id)) delete entry.questionInsights[id];
    }
  }
  mergeContextInsight(entry, contextInsight);
}

/** A solver's record holds all that there is to answer: a question that has gone from it was taken back. */
export function replaceSolversRecord(entry: InsightData, contextInsight?: ContextInsight) {
  const isHandedIn = (record?: ContextInsight | null) => record?.status === INSIGHT_STATUS_ENUM.FINALIZED;
  // It was on its way while the answers were handed in.
  if (
    entry.contextInsight?.id === contextInsight?.id &&
    isHandedIn(entry.contextInsight) &&
    !isHandedIn(contextInsight)
  )
    return;
  const questionIds = () => Object.values(entry.questionInsights).map(({ questionId }) => questionId ?? 0);
  const before = questionIds();
  replaceContextInsight(entry, contextInsight);
  const asked = new Set(questionIds());
  for (const id of before) if (!asked.has(id)) delete entry.questions[id];
}
