import { createReducer } from '@reduxjs/toolkit';
import type { FeedFilters } from '@/models/feedFilters';
import type { AnyIsrl } from '@/models/isrl';
import { homeActions } from './actions';

interface HomeState {
  feeds: {
    project: {
      filters?: FeedFilters;
      /** The cases that stand above as recommendations, and so not a second time below. */
      itemsIsrlsToIgnore?: AnyIsrl[];
    };
    recommendations: { filters?: FeedFilters };
  };
}

declare module '@/runtime/store/state' {
  interface AppState {
    HOME?: HomeState;
  }
}

export const INITIAL_STATE: HomeState = {
  feeds: { project: {}, recommendations: { filters: { market: true } } },
};

export const homeReducer = createReducer(INITIAL_STATE, (builder) =>
  builder
    .addCase(homeActions.setHomeProjectFeedFilters, ({ feeds }, { payload }) => {
      Object.assign(feeds.project, { filters: payload?.feedFilters });
    })
    .addCase(homeActions.setHomeRecommendationsFeedFilters, ({ feeds }, { payload }) => {
      Object.assign(feeds.recommendations, { filters: payload?.feedFilters });
    })
    .addCase(homeActions.setHomeProjectFeedItemIsrlsToIgnore, ({ feeds }, { payload }) => {
      feeds.project.itemsIsrlsToIgnore = payload?.itemIsrls;
    }),
);
