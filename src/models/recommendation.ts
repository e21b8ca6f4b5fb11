import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import { InstructionMessage } from './instructionMessage';

export const RecommendationStatusEnum = {
  NOT_VIEWED: 'NV',
  VIEWED: 'V',
  STARTED: 'ST',
  SOLVED: 'SOL',
  SKIPPED: 'SKP',
  DELETED: 'DEL',
} as const;
export type RecommendationStatusEnum = Code<typeof RecommendationStatusEnum>;

/** A case that the service proposes to solve next: the one that its instruction message names. */
export interface Recommendation {
  modelName?: string;
  id: number | null;
  itemInfoId?: number | string | null;
  agentInfoId?: number | string | null;
  sessionId?: number | string | null;
  status?: RecommendationStatusEnum;
  instructionMessage: InstructionMessage | null;
}

export const Recommendation = BaseModel<Recommendation>(
  { instructionMessage: InstructionMessage.fromJS },
  {
    id: null,
    itemInfoId: null,
    agentInfoId: null,
    sessionId: null,
    status: RecommendationStatusEnum.NOT_VIEWED,
    instructionMessage: null,
  },
  'Recommendation',
);

/** The specialties from which the user wants cases recommended. */
export interface FilterPreference {
  modelName?: string;
  /** -1 until the service has stored it. */
  id: number;
  allCases: boolean | null;
  tagUuids: string[];
}

export const FilterPreference = BaseModel<FilterPreference>(
  {},
  { id: -1, allCases: null, tagUuids: [] },
  'FilterPreference',
);
