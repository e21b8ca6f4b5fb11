import type { AppState } from '@/runtime/store/state';

/** The user's balance; 0 before the first fetch. */
export const getImpactNet = (state: AppState): number => state.IMPACT?.totals?.net ?? 0;
