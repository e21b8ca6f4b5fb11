import { DateTime } from '@/base/dateTime';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { BaseModel } from './baseModel';
import { Insight } from './insight';
import { type ISRL, isrlUtils } from './isrl';
import { Question } from './question';
import { Rationale } from './rationale';

/** One user's answer record for one question. */
export interface QuestionInsight {
  modelName?: string;
  contextInsightId?: number;
  createdAt?: DateTime | null;
  /** The question's id negated, for a record that only holds its place. */
  id?: number;
  insightIds: number[];
  insights?: Insight[] | null;
  question?: Question | null;
  questionId?: number;
  rationaleIds: number[];
  rationales?: Rationale[] | null;
  status: INSIGHT_STATUS_ENUM;
  updatedAt?: DateTime | null;
}

const SUBMITTED_STATUSES: readonly (string | undefined)[] = [
  INSIGHT_STATUS_ENUM.DELETED,
  INSIGHT_STATUS_ENUM.CLOSED,
  INSIGHT_STATUS_ENUM.FINALIZED,
];

const idsOf = (records: { id?: number }[]): number[] => records.flatMap(({ id }) => id ?? []);

export const QuestionInsight = {
  ...BaseModel<QuestionInsight>(
    {
      createdAt: DateTime.fromAny,
      insights: Insight.fromJSList,
      question: Question.fromJS,
      rationales: Rationale.fromJSList,
      updatedAt: DateTime.fromAny,
    },
    {
      contextInsightId: undefined,
      createdAt: undefined,
      id: undefined,
      insightIds: [],
      insights: undefined,
      question: undefined,
      questionId: undefined,
      rationaleIds: [],
      rationales: undefined,
      status: INSIGHT_STATUS_ENUM.IN_PROGRESS,
      updatedAt: undefined,
    },
    'QuestionInsight',
    {
      postProcess: (record) => ({
        ...record,
        ...(record.question && { questionId: record.question.id }),
        ...(record.rationales && { rationaleIds: idsOf(record.rationales) }),
        ...(record.insights && { insightIds: idsOf(record.insights) }),
      }),
    },
  ),
  isSubmitted: (questionInsight?: Partial<QuestionInsight> | null): boolean =>
    SUBMITTED_STATUSES.includes(questionInsight?.status),
};

/** One user's answer record for a whole case. */
export interface ContextInsight {
  modelName?: string;
  contextIsrl?: ISRL | null;
  contextIsrlString?: string;
  createdAt?: DateTime | null;
  createdByIsrl?: ISRL | null;
  createdByIsrlString?: string;
  finalizedAt?: DateTime | null;
  /** Below 0 for a mere preview. */
  id?: number;
  questionInsightIds: number[];
  questionInsights?: QuestionInsight[] | null;
  status: INSIGHT_STATUS_ENUM;
  updatedAt?: DateTime | null;
}

export const ContextInsight = BaseModel<ContextInsight>(
  {
    contextIsrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    createdByIsrl: isrlUtils.fromAny,
    finalizedAt: DateTime.fromAny,
    questionInsights: QuestionInsight.fromJSList,
    updatedAt: DateTime.fromAny,
  },
  {
    contextIsrl: undefined,
    createdAt: undefined,
    createdByIsrl: undefined,
    finalizedAt: undefined,
    id: undefined,
    questionInsightIds: [],
    questionInsights: [],
    status: INSIGHT_STATUS_ENUM.DRAFT,
    updatedAt: undefined,
  },
  'ContextInsight',
  {
    // The service names both only in text form, and the record keeps the texts for when it is built again.
    preProcess: (data) => ({
      ...data,
      contextIsrl: data.contextIsrlString,
      createdByIsrl: data.createdByIsrlString,
    }),
    // A stored record has only the ids, and an empty list once it has been built from them.
    postProcess: (record) =>
      record.questionInsights?.length
        ? { ...record, questionInsightIds: idsOf(record.questionInsights) }
        : record,
  },
);
