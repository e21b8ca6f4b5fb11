import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';
import { User } from './user';

export const QuestionAnswerStatus = { ACCEPTED: 'A', SUGGESTED: 'S', REJECTED: 'R' } as const;
export type QuestionAnswerStatus = Code<typeof QuestionAnswerStatus>;

/** A proposed solution of a training question, with its votes. */
export interface QuestionSolution {
  modelName?: string;
  id?: number;
  questionId?: number;
  creator?: User | null;
  creatorIsrl?: ISRL | null;
  term: string;
  /** Proposed by the case's creator. */
  isCreatorSolution: boolean;
  status?: QuestionAnswerStatus;
  netScore?: number;
  totalUpvotes?: number;
  totalDownvotes?: number;
  currentUserVoteType?: string;
}

export const QuestionSolution = BaseModel<QuestionSolution>(
  { creator: User.fromJS, creatorIsrl: isrlUtils.fromAny },
  {
    id: undefined,
    questionId: undefined,
    creator: undefined,
    creatorIsrl: undefined,
    term: '',
    isCreatorSolution: false,
    status: undefined,
    netScore: undefined,
    totalUpvotes: undefined,
    totalDownvotes: undefined,
    currentUserVoteType: undefined,
  },
  'QuestionSolution',
  {
    // The service's names go; the record's own ones are there when a stored record is built again.
    preProcess: ({ agent, agentIsrlString, userVoteType, ...data }) => ({
      ...data,
      creator: agent ?? data.creator,
      creatorIsrl: agentIsrlString ?? data.creatorIsrl,
      currentUserVoteType: userVoteType ?? data.currentUserVoteType,
    }),
  },
);
