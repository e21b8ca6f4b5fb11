import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import { type ISRL, isrlUtils } from './isrl';
import { stripXml } from './markup/parse';
import { Rationale } from './rationale';
import { RidadSemantic } from './semantic';

export const AnswerTypesEnum = {
  FREEFORM_TEXT: 'FFT',
  SEARCH: 'SEARCH',
  BOOLEAN: 'BOOL',
  SELECTION: 'SELECT',
} as const;
export type AnswerTypesEnum = Code<typeof AnswerTypesEnum>;

export const SuggestionsStatus = { ACCEPTING: 'A', CLOSED: 'C', FINALIZED: 'F' } as const;
export type SuggestionsStatus = Code<typeof SuggestionsStatus>;

/** The form of answer that a question expects. */
export interface AnswerType {
  modelName?: string;
  /** Sent along with each search, for instance its filters. */
  body: Incoming;
  /** The choices of a selection. */
  options: RidadSemantic[];
  params: { minAnswers?: number; maxAnswers?: number; allowCustom?: boolean };
  searchUrl: string;
  type: AnswerTypesEnum;
}

type MaybeAnswerType = Partial<AnswerType> | null | undefined;

export const AnswerType = {
  ...BaseModel<AnswerType>(
    { options: RidadSemantic.fromJSList },
    { body: {}, options: [], params: {}, searchUrl: '', type: AnswerTypesEnum.SEARCH },
    'AnswerType',
  ),
  minAnswers: (answerType: MaybeAnswerType): number => answerType?.params?.minAnswers || 1,
  /** 0 stands for no upper limit. */
  maxAnswers: (answerType: MaybeAnswerType): number => answerType?.params?.maxAnswers || 0,
  allowCustom: (answerType: MaybeAnswerType): boolean => answerType?.params?.allowCustom ?? true,
};

/** A question of a case. */
export interface Question {
  modelName?: string;
  isrl?: ISRL | null;
  clientGeneratedUuid?: string;
  answerType?: AnswerType | null;
  askForRationale: boolean;
  contextIsrl?: ISRL | null;
  noteIsrl?: ISRL | null;
  createdAt?: DateTime | null;
  createdByIsrl?: ISRL | null;
  id?: number;
  ontologicalObjectId?: string;
  position?: number;
  status?: string;
  suggestionsStatus?: SuggestionsStatus;
  teachingPointIds?: number[];
  teachingPoints?: Rationale[] | null;
  title?: string;
  updatedAt?: DateTime | null;
}

export const Question = BaseModel<Question>(
  {
    isrl: isrlUtils.fromAny,
    answerType: AnswerType.fromJS,
    contextIsrl: isrlUtils.fromAny,
    noteIsrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    createdByIsrl: isrlUtils.fromAny,
    teachingPoints: Rationale.fromJSList,
    updatedAt: DateTime.fromAny,
  },
  {
    isrl: undefined,
    clientGeneratedUuid: undefined,
    answerType: undefined,
    askForRationale: false,
    contextIsrl: undefined,
    noteIsrl: undefined,
    createdAt: undefined,
    createdByIsrl: undefined,
    id: undefined,
    ontologicalObjectId: undefined,
    position: undefined,
    status: undefined,
    suggestionsStatus: undefined,
    teachingPointIds: undefined,
    teachingPoints: undefined,
    title: undefined,
    updatedAt: undefined,
  },
  'Question',
  {
    preProcess: (data) => ({
      ...data,
      clientGeneratedUuid: data.clientGeneratedUuid || createUuid(),
      contextIsrl: data.contextIsrl || data.contextIsrlString,
      createdByIsrl: data.createdByIsrl || data.createdByIsrlString,
      // One that was asked in a chat comes as its message was written, with the tags of its mentions.
      title: typeof data.title === 'string' ? stripXml({ xmlString: data.title }) : data.title,
    }),
  },
);

/** Choices make it a selection. A question that asks for a free text or a yes stays one without them. */
export const withOptions = (answerType: MaybeAnswerType, options: RidadSemantic[]): AnswerType => {
  const { SEARCH, SELECTION } = AnswerTypesEnum;
  const known = AnswerType.fromJS(answerType ?? {});
  const otherwise = known.type === SELECTION ? SEARCH : known.type;
  return { ...known, type: options.length > 0 ? SELECTION : otherwise, options };
};
