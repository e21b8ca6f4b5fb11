import { createAction } from '@reduxjs/toolkit';
import { createRequestTypes } from '@/base/requestTypes';
import {
  type FirstPageArguments,
  firstPageRequest,
  type NextPageArguments,
  nextPageRequest,
} from '@/domain/feeds/actions';
import type { FeedFilters } from '@/models/feedFilters';
import type { AnyIsrl } from '@/models/isrl';

export const homeActionTypes = {
  REFRESH_HOME_DATA: 'HOME:REFRESH_HOME_DATA',
  GET_HOME_RECOMMENDATIONS_FEED: createRequestTypes('HOME:GET_HOME_RECOMMENDATIONS_FEED'),
  GET_HOME_PROJECT_FEED: createRequestTypes('HOME:GET_HOME_PROJECT_FEED'),
  GET_HOME_PROJECT_FEED_MORE: createRequestTypes('HOME:GET_HOME_PROJECT_FEED_MORE'),
  SET_HOME_PROJECT_FEED_FILTERS: 'HOME:SET_HOME_PROJECT_FEED_FILTERS',
  SET_HOME_RECOMMENDATIONS_FEED_FILTERS: 'HOME:SET_HOME_RECOMMENDATIONS_FEED_FILTERS',
  SET_HOME_PROJECT_FEED_ITEM_ISRLS_TO_IGNORE: 'HOME:SET_HOME_PROJECT_FEED_ITEM_ISRLS_TO_IGNORE',
} as const;

const types = homeActionTypes;
const firstPage = (...args: FirstPageArguments) => ({ payload: firstPageRequest(...args) });
const withFilters = (feedFilters?: FeedFilters) => ({ payload: { feedFilters } });

export const homeActions = {
  refreshHomeData: createAction(
    types.REFRESH_HOME_DATA,
    ({
      getImpactSummary = true,
      ...rest
    }: {
      getImpactSummary?: boolean;
      alwaysCallback?: () => void;
    } = {}) => ({
      payload: { getImpactSummary, ...rest },
    }),
  ),
  getHomeRecommendationsFeed: createAction(types.GET_HOME_RECOMMENDATIONS_FEED.REQUEST, firstPage),
  getHomeProjectFeed: createAction(types.GET_HOME_PROJECT_FEED.REQUEST, firstPage),
  getHomeProjectFeedMore: createAction(
    types.GET_HOME_PROJECT_FEED_MORE.REQUEST,
    (...args: NextPageArguments) => ({
      payload: nextPageRequest(...args),
    }),
  ),
  setHomeProjectFeedFilters: createAction(types.SET_HOME_PROJECT_FEED_FILTERS, withFilters),
  setHomeRecommendationsFeedFilters: createAction(types.SET_HOME_RECOMMENDATIONS_FEED_FILTERS, withFilters),
  setHomeProjectFeedItemIsrlsToIgnore: createAction<{ itemIsrls?: AnyIsrl[] }>(
    types.SET_HOME_PROJECT_FEED_ITEM_ISRLS_TO_IGNORE,
  ),
};
