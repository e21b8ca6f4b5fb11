import type { AccuracyState, MergeVoteStatus, Relationship } from '@/base/enums';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/** One user's vote that two terms of a question's answers are the same. */
export interface MergeVote {
  modelName?: string;
  id?: number;
  questionId?: number;
  questionSolutionId?: number;
  term1: string;
  term2: string;
  relationship?: Relationship;
  /** The service's spelling, for what it sends; votes made here carry `accuracy`. */
  accurary?: AccuracyState;
  accuracy?: AccuracyState;
  createdByIsrl?: ISRL | null;
  disputeEventUuid: string;
  status?: MergeVoteStatus;
}

export const MergeVote = BaseModel<MergeVote>(
  { createdByIsrl: isrlUtils.fromAny },
  {
    id: undefined,
    questionId: undefined,
    questionSolutionId: undefined,
    term1: '',
    term2: '',
    relationship: undefined,
    accurary: undefined,
    createdByIsrl: undefined,
    disputeEventUuid: '',
    status: undefined,
  },
  'MergeVote',
);
