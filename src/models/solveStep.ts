import type { Code } from '@/base/enums';

/** How far the user has come with solving a case. */
export const SolveStep = {
  GET_STARTED: 'GET_STARTED',
  QUESTION_ANSWER: 'QUESTION_ANSWER',
  SOLVE_COMPLETED: 'SOLVE_COMPLETED',
} as const;
export type SolveStep = Code<typeof SolveStep>;
