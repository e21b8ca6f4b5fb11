import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import { type ISRL, isrlUtils } from './isrl';
import { Rationale } from './rationale';
import { UserSummaryData } from './userSummary';

/** One answer of the collective. */
export interface Element {
  modelName?: string;
  /** The users who gave this answer. */
  collaboratorIds: number[];
  label: string;
  maxScore: number;
  score: number;
  /** The answers that were merged into this one. */
  subelements: { label: string }[];
  value: number;
  /** Identifiers of the terms behind the answer. */
  insightElements: unknown[];
  /** By user id; the first entry is where that user listed the answer. */
  idToRanks: Record<number, number[]>;
  idToNumAnswers: Record<number, number>;
}

export const Element = BaseModel<Element>(
  {},
  {
    collaboratorIds: [],
    label: '',
    maxScore: 1,
    score: 0,
    subelements: [],
    value: 0,
    insightElements: [],
    idToRanks: {},
    idToNumAnswers: {},
  },
  'Element',
);

/** The body of a collective opinion. */
export interface Data {
  modelName?: string;
  collaborators: UserSummaryData[];
  elements: Element[];
}

type MaybeData = Partial<Data> | null | undefined;

const TOP_SCORE_RANGE = 0.05;

export const Data = {
  ...BaseModel<Data>(
    { collaborators: UserSummaryData.fromJSList, elements: Element.fromJSList },
    { collaborators: [], elements: [] },
    'Data',
  ),
  hasOneSolver: (data: MaybeData): boolean => data?.collaborators?.length === 1,
  /** How many answers, from the first on, score about as high as the first. */
  numTopInsights: (data: MaybeData): number => {
    const elements = data?.elements ?? [];
    const top = elements[0]?.score ?? 0;
    const end = elements.findIndex(({ score }) => top - score > TOP_SCORE_RANGE);
    return end < 0 ? elements.length : end;
  },
};

/** Notes on the answer that stands at the same place in the list. */
export interface Garnish {
  modelName?: string;
  /** Above 0 for an answer that the case's creator marked as right. */
  solutionRanking?: number | null;
  sublabels: unknown[];
  userIdToRationaleIds: Record<number, number[]>;
  userIdToRationales: Record<number, Rationale[]>;
  userRanking?: number | null;
  listRanking?: number | null;
}

export const Garnish = BaseModel<Garnish>(
  {
    userIdToRationales: (rationales: Record<string, Incoming[]>) =>
      Object.fromEntries(
        Object.entries(rationales).map(([userId, list]) => [userId, Rationale.fromApiDataList(list)]),
      ),
  },
  {
    solutionRanking: undefined,
    sublabels: [],
    userIdToRationaleIds: {},
    userIdToRationales: {},
    userRanking: undefined,
    listRanking: undefined,
  },
  'Garnish',
);

/** What a collective opinion belongs to. */
export interface MetaData {
  modelName?: string;
  contextIsrl?: ISRL | null;
  questionId?: number;
  questionTitle: string;
  synthesisDescription: string;
}

export const MetaData = BaseModel<MetaData>(
  { contextIsrl: isrlUtils.fromAny },
  { contextIsrl: undefined, questionId: undefined, questionTitle: '', synthesisDescription: '' },
  'MetaData',
  { preProcess: (data) => ({ ...data, contextIsrl: data.contextIsrl ?? data.contextIsrlStr }) },
);

/** The collective's answer to one question. */
export interface CollectiveOpinion {
  modelName?: string;
  data?: Data | null;
  garnishes: Garnish[];
  metadata?: MetaData | null;
}

export const CollectiveOpinion = BaseModel<CollectiveOpinion>(
  { data: Data.fromJS, garnishes: Garnish.fromJSList, metadata: MetaData.fromJS },
  { data: undefined, garnishes: [], metadata: undefined },
  'CollectiveOpinion',
);
