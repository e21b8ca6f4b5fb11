/*
 * Holds the codes of goals and the record of a goal definition, whose two ISRL fields are
 * converted while the rest has no converter.
 */
import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

export const GoalDefinitionStatus = { ACTIVE: 'A', INACTIVE: 'I', DELETED: 'D' } as const;
export type GoalDefinitionStatus = Code<typeof GoalDefinitionStatus>;

/**
 * Same codes as for the definition but a field of its own: the status of the progress and that of
 * its goal are held separately.
 */
export const GoalProgressStatus = { ACTIVE: 'A', INACTIVE: 'I', DELETED: 'D' } as const;
export type GoalProgressStatus = Code<typeof GoalProgressStatus>;

export const GoalTimePeriod = { CALENDAR_WEEK: 'CWK', INDEFINITE: 'IND' } as const;
export type GoalTimePeriod = Code<typeof GoalTimePeriod>;

export const GoalType = { CASE_SOLVES: 'CS' } as const;
export type GoalType = Code<typeof GoalType>;

/** How many cases a user means to solve in one period. */
export interface GoalDefinition {
  modelName?: string;
  id?: number | null;
  agentIsrl?: ISRL | null;
  goalType?: GoalType | null;
  completionCriteria?: { amount: number } | null;
  timePeriod?: GoalTimePeriod | null;
  /**
   * Progress within the current period, a plain nested object whose parts may each be missing.
   */
  activeGoalProgress?: { progress?: number; completed?: boolean; status?: GoalProgressStatus } | null;
  status?: GoalDefinitionStatus | null;
  isrl?: ISRL | null;
}

/**
 * Defaults are null here, not undefined, so a check for a missing value should cover both.
 */
export const GoalDefinition = BaseModel<GoalDefinition>(
  { agentIsrl: isrlUtils.fromAny, isrl: isrlUtils.fromAny },
  {
    id: null,
    agentIsrl: null,
    goalType: null,
    completionCriteria: null,
    timePeriod: null,
    activeGoalProgress: null,
    status: null,
    isrl: null,
  },
  'GoalDefinition',
);
