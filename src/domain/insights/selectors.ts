import type { ContextInsight } from '@/models/contextInsight';
import type { InsightData } from '@/models/insightData';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

/** The answers to each case, by the text of the case's identifier. */
export type InsightState = Record<string, InsightData>;

declare module '@/runtime/store/state' {
  interface AppState {
    INSIGHT?: InsightState;
  }
}

/** The signed-in user's answer record for a case. */
export const contextInsightForContextIsrl = (
  state: AppState,
  { contextIsrl }: { contextIsrl?: AnyIsrl },
): ContextInsight | undefined =>
  state.INSIGHT?.[isrlUtils.toString(contextIsrl)]?.contextInsight ?? undefined;
