import type { INSIGHT_STATUS_ENUM, RATING_ENUM } from '@/base/enums';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/** A user's rating of a case. */
export interface Rating {
  modelName?: string;
  contextIsrl?: ISRL | null;
  createdByIsrl?: ISRL | null;
  enum?: RATING_ENUM;
  status?: INSIGHT_STATUS_ENUM;
}

export const Rating = BaseModel<Rating>(
  { contextIsrl: isrlUtils.fromAny, createdByIsrl: isrlUtils.fromAny },
  { contextIsrl: undefined, createdByIsrl: undefined, enum: undefined, status: undefined },
  'Rating',
  {
    preProcess: (data) => ({
      ...data,
      contextIsrl: data.contextIsrlString,
      createdByIsrl: data.createdByIsrlString,
    }),
  },
);
