import { ClassId, type Code, ServiceId } from '@/base/enums';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

export const RequestStatus = { SUCCESS: 'S', FAILURE: 'F', PENDING: 'P' } as const;
export type RequestStatus = Code<typeof RequestStatus>;

export const scoreMetricsEnum = { FINAL_MATCH_INDEX: 'FMI', FIRST_MATCH_NUM_OBS: 'FMNO' } as const;

interface LabeledValue {
  label: string;
  value: number;
}

export interface ScoreSummaryData {
  modelName?: string;
  /** The parts of the score. */
  elements: LabeledValue[];
  total: { value?: number };
  /** What was measured, under the labels of `scoreMetricsEnum`. */
  metrics: LabeledValue[];
}

export const ScoreSummaryData = BaseModel<ScoreSummaryData>(
  {},
  { elements: [], total: {}, metrics: [] },
  'ScoreSummaryData',
);

export interface ScoreSummaryMetadata {
  modelName?: string;
  actionIsrl: ISRL | null;
  /** The question insight that was scored. */
  itemIsrl: ISRL | null;
}

export const ScoreSummaryMetadata = BaseModel<ScoreSummaryMetadata>(
  { actionIsrl: isrlUtils.fromAny, itemIsrl: isrlUtils.fromAny },
  { actionIsrl: null, itemIsrl: null },
  'ScoreSummaryMetadata',
  { preProcess: (data) => ({ ...data, actionIsrl: data.actionIsrlString, itemIsrl: data.itemIsrlString }) },
);

/** The score of one user's answer to one question. */
export interface ScoreSummary {
  modelName?: string;
  data: ScoreSummaryData | null;
  metadata: ScoreSummaryMetadata | null;
}

export const ScoreSummary = BaseModel<ScoreSummary>(
  { data: ScoreSummaryData.fromJS, metadata: ScoreSummaryMetadata.fromJS },
  { data: null, metadata: null },
  'ScoreSummary',
);

/** The text under which the score of a question insight is kept. */
export const questionInsightIsrlText = (objectId: number | undefined): string =>
  isrlUtils.toString({
    version: 1,
    serviceId: ServiceId.INSIGHT,
    classId: ClassId.QUESTION_INSIGHT,
    objectId,
  });
