/*
 * Models the medical education credits of a user, their summary and the certificate for them, as
 * plain records built through BaseModel. Only the credit needs work on the way in: its references
 * arrive under several field names and are brought to one before they are converted, and its times
 * become DateTime values.
 */
import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';
import { firstFilled } from './content';
import { type ISRL, isrlUtils } from './isrl';

export const CmeCreditType = { AMA_PRA_CATEGORY_1: 'C1' } as const;

/** The credit for continuing medical education that one user holds for one case. */
export interface CmeCredit {
  modelName?: string;
  id?: number;
  creditType?: string;
  agentIsrl?: ISRL | null;
  contextIsrl?: ISRL | null;
  credits?: number;
  /** Its price is what redeeming costs, in Impact. */
  order?: { price?: number } | null;
  createdAt?: DateTime | null;
  /**
   * Required, unlike the other fields: the default makes it null, not undefined, when the data
   * doesn't name it.
   */
  redeemedAt: DateTime | null;
  updatedAt?: DateTime | null;
  improvedKnowledge?: boolean;
  improvedPracticeSpecific?: boolean;
  improvedPracticeGeneral?: boolean;
  improvedNone?: boolean;
}

export const CmeCredit = BaseModel<CmeCredit>(
  {
    agentIsrl: isrlUtils.fromAny,
    contextIsrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    redeemedAt: DateTime.fromAny,
    updatedAt: DateTime.fromAny,
  },
  { redeemedAt: null },
  'CmeCredit',
  {
    // The converters know only contextIsrl and agentIsrl, so the other spellings have to be moved
    // there first. The first filled one in the list wins.
    preProcess: (data) => ({
      ...data,
      contextIsrl: firstFilled(data, [
        'contextIsrl',
        'context_isrl',
        'contextIsrlString',
        'context_isrl_string',
      ]),
      agentIsrl: firstFilled(data, ['agentIsrl', 'agent_isrl', 'agentIsrlString', 'agent_isrl_string']),
    }),
  },
);

export interface CmeSummary {
  modelName?: string;
  /** Earned, and not redeemed yet. */
  eligible?: number;
  potential?: number;
  /** In the current year. */
  redeemed?: number;
}

export const CmeSummary = BaseModel<CmeSummary>({}, {}, 'CmeSummary');

export interface CmeCertificate {
  modelName?: string;
  totalCmeCredits?: number;
  referenceHash?: string;
}

export const CmeCertificate = BaseModel<CmeCertificate>({}, {}, 'CmeCertificate');
