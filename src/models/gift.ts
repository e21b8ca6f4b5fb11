/*
 * Describes a gift and has its four ISRL fields converted by isrlUtils.fromAny, while amount,
 * isAnonymous and message have no converter; the defaults are undefined, so a missing amount is
 * not taken for 0.
 */
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/** Impact that one user gave another in a case. */
export interface Gift {
  modelName?: string;
  amount?: number;
  gifterIsrl?: ISRL | null;
  gifteeIsrl?: ISRL | null;
  contextIsrl?: ISRL | null;
  isAnonymous?: boolean;
  message?: string;
  transactionIsrl?: ISRL | null;
}

export const Gift = BaseModel<Gift>(
  {
    gifterIsrl: isrlUtils.fromAny,
    gifteeIsrl: isrlUtils.fromAny,
    contextIsrl: isrlUtils.fromAny,
    transactionIsrl: isrlUtils.fromAny,
  },
  {
    amount: undefined,
    gifterIsrl: undefined,
    gifteeIsrl: undefined,
    contextIsrl: undefined,
    isAnonymous: undefined,
    message: undefined,
    transactionIsrl: undefined,
  },
  'Gift',
);
