import type { Code } from '@/base/enums';

/** Why somebody reports an answer or a case, in the order in which they are offered. */
export const ReportPromptReason = {
  SPAM: 'S',
  OFFENSIVE: 'O',
  HARMFUL: 'H',
  NOT_A_GOOD_ANSWER: 'NGA',
} as const;
export type ReportPromptReason = Code<typeof ReportPromptReason>;

export const DisputeReason = { ANSWER_SHOULD_BE_CORRECT: 'ADC', OTHER: 'O' } as const;
export type DisputeReason = Code<typeof DisputeReason>;
