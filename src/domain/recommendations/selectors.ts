import type { InstructionMessage } from '@/models/instructionMessage';
import type { AppState } from '@/runtime/store/state';

interface Recommendation {
  id?: number | string;
  instructionMessage?: InstructionMessage | null;
}

/** The cases that are recommended next, the first one first. */
export const nextRecommendations = (state: AppState) =>
  (state as { RECOMMENDATION?: { recommendations?: Recommendation[] } }).RECOMMENDATION?.recommendations;
