import type { AppState } from '@/runtime/store/state';

export const recommendationSelectors = {
  recommendations: (state: AppState) => state.RECOMMENDATION?.recommendations,
  filterPreference: (state: AppState) => state.RECOMMENDATION?.filterPreference,
};
