import type { AppState } from '@/runtime/store/state';

export const homeSelectors = {
  getHomeState: (state: AppState) => state.HOME,
  homeRecommendationsFeedFilters: (state: AppState) => state.HOME?.feeds.recommendations.filters,
  homeProjectFeedFilters: (state: AppState) => state.HOME?.feeds.project.filters,
  homeProjectFeedItemIsrlsToIgnore: (state: AppState) => state.HOME?.feeds.project.itemsIsrlsToIgnore,
};
