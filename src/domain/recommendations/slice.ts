import type { UnknownAction } from '@reduxjs/toolkit';
import type { FilterPreference, Recommendation } from '@/models/recommendation';
import { recommendationActions } from './actions';

interface RecommendationState {
  /** The next one first. */
  recommendations: Recommendation[];
  filterPreference: FilterPreference | null;
}

declare module '@/runtime/store/state' {
  interface AppState {
    RECOMMENDATION?: RecommendationState;
  }
}

export const INITIAL_RECOMMENDATION_STATE: RecommendationState = {
  recommendations: [],
  filterPreference: null,
};

export const recommendationReducer = (
  state = INITIAL_RECOMMENDATION_STATE,
  action: UnknownAction,
): RecommendationState => {
  if (recommendationActions.setRecommendations.match(action)) {
    return { ...state, recommendations: action.payload.recommendations };
  }
  if (recommendationActions.setFilterPreference.match(action)) {
    return { ...state, filterPreference: action.payload.filterPreference ?? null };
  }
  return state;
};
