/*
 * Models an answer as an insight made of elements, each a term with its position. Both are built
 * through BaseModel, and an insight builds its elements from the nested data. Once that is done,
 * postProcess derives the list of element ids, so the two lists agree whenever the elements are
 * present.
 */
import { DateTime } from '@/base/dateTime';
import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';

/**
 * CREATE and SOLVE share the code 'S', so comparing a type with either one matches both.
 */
export const InsightType = { CREATE: 'S', SOLVE: 'S', POST_SOLVE_EDIT: 'PS', DELPHI: 'D' } as const;
export type InsightType = Code<typeof InsightType>;

/** One term of an answer. */
export interface InsightElement {
  modelName?: string;
  createdAt?: DateTime | null;
  id?: number | null;
  clientGeneratedUuid?: string | null;
  insightId?: number | null;
  /** The `clientGeneratedUuid` of the insight. */
  insightUuid?: string | null;
  ontologicalJson?: Incoming | null;
  position: number;
  title: string;
  updatedAt?: DateTime | null;
  /**
   * A mark only: a deleted element stays in its insight's list, and its id in insightElementUuids.
   */
  deleted: boolean;
}

export const InsightElement = BaseModel<InsightElement>(
  { createdAt: DateTime.fromAny, updatedAt: DateTime.fromAny },
  {
    createdAt: null,
    id: null,
    clientGeneratedUuid: null,
    insightId: null,
    insightUuid: null,
    ontologicalJson: null,
    position: 0,
    title: '',
    updatedAt: null,
    deleted: false,
  },
  'InsightElement',
);

/** One attempt of a user at answering a question. */
export interface Insight {
  modelName?: string;
  createdAt?: DateTime | null;
  finalAnswer: boolean;
  id?: number;
  clientGeneratedUuid?: string;
  /**
   * Derived from the elements where they are present; otherwise as it came with the data.
   */
  insightElementUuids?: string[];
  insightElements?: InsightElement[] | null;
  /** The findings that were revealed when the insight was made. */
  observationIds?: string[];
  questionInsightId?: number;
  questionId?: number;
  submittedAt?: DateTime | null;
  updatedAt?: DateTime | null;
  type?: InsightType;
}

export const Insight = BaseModel<Insight>(
  {
    createdAt: DateTime.fromAny,
    insightElements: InsightElement.fromJSList,
    submittedAt: DateTime.fromAny,
    updatedAt: DateTime.fromAny,
  },
  {
    createdAt: undefined,
    finalAnswer: false,
    id: undefined,
    clientGeneratedUuid: undefined,
    insightElementUuids: undefined,
    insightElements: undefined,
    observationIds: undefined,
    questionInsightId: undefined,
    questionId: undefined,
    submittedAt: undefined,
    updatedAt: undefined,
    type: undefined,
  },
  'Insight',
  {
    // The elements outrank a list of ids in the data, and even an empty list of them gives an
    // empty list of ids. Ids keep the order of the elements, and one without an id leaves an empty
    // text: 'a' and null give ['a', '']. Only when the elements are null or undefined does the
    // given list stand.
    postProcess: (insight) => ({
      ...insight,
      insightElementUuids:
        insight.insightElements?.map(({ clientGeneratedUuid }) => clientGeneratedUuid ?? '') ??
        insight.insightElementUuids,
    }),
  },
);
