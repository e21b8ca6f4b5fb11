import { FeedFilters } from '@/models/feedFilters';
import {
  type FeedOptions,
  type FeedReply,
  getCmeFeed,
  getInboxFeed,
  getPackFeed,
  getProjectFeed,
  getRecommendationsFeed,
  RECOMMENDATIONS_PAGE_SIZE,
} from './service';

/** A kind of feed: how a page of it is fetched, and what the names of its feeds begin with. */
export interface FeedApiFn {
  name: string;
  fetch(options: FeedOptions): Promise<FeedReply>;
}

export const PROJECT_FEED_COMP_API_FN: FeedApiFn = { name: ':func:getProjectFeed', fetch: getProjectFeed };
export const RECOMMENDATIONS_FEED_COMP_API_FN: FeedApiFn = {
  name: ':func:getRecommendationsFeed',
  fetch: getRecommendationsFeed,
};
export const PACK_FEED_COMP_API_FN: FeedApiFn = { name: ':func:getPackFeed', fetch: getPackFeed };
export const INBOX_FEED_COMP_API_FN: FeedApiFn = { name: ':func:getInboxFeed', fetch: getInboxFeed };
export const CME_FEED_COMP_API_FN: FeedApiFn = { name: ':func:getCmeFeed', fetch: getCmeFeed };

export const DEFAULT_RECOMMENDATIONS_FEED_LIMIT = RECOMMENDATIONS_PAGE_SIZE;

/** Lists of the same name share one stored feed. Filters that are not set leave no trace in it. */
export const constructFeedName = (apiFn: FeedApiFn, feedFilters?: FeedFilters | null) =>
  `${apiFn.name}(ff=${JSON.stringify(FeedFilters.filterForTruthy(feedFilters))})`;
