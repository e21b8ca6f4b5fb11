import type { UnknownAction } from '@reduxjs/toolkit';
import type { LoadingStatus } from '@/base/enums';
import type { Feed } from '@/models/feed';
import type { FeedFilters } from '@/models/feedFilters';
import { feedActions } from './actions';

export interface FeedSubstate {
  /** Before its first page it may hold nothing but the unread count. */
  feed?: Feed | null;
  /** Of the last request. */
  filters?: FeedFilters | null;
  status?: LoadingStatus;
}

interface FeedState {
  /** By the feed's name. */
  feeds?: Record<string, FeedSubstate | undefined>;
}

declare module '@/runtime/store/state' {
  interface AppState {
    FEED?: FeedState;
  }
}

export const INITIAL_STATE: FeedState = { feeds: {} };

const changed = (state: FeedState, feedName: string, change: FeedSubstate): FeedState => ({
  ...state,
  feeds: { ...state.feeds, [feedName]: { ...state.feeds?.[feedName], ...change } },
});

const withFeed = (state: FeedState, feed: Feed): FeedState =>
  feed.name ? changed(state, feed.name, { feed }) : state;

export const feedReducer = (state = INITIAL_STATE, action: UnknownAction): FeedState => {
  if (feedActions.setFeed.match(action)) return withFeed(state, action.payload.feed);
  if (feedActions.setFeeds.match(action)) return action.payload.feeds.reduce(withFeed, state);
  if (feedActions.setFeedLoadingStatus.match(action)) {
    return changed(state, action.payload.feedName, { status: action.payload.loadingStatus });
  }
  if (feedActions.setFeedFilters.match(action)) {
    return changed(state, action.payload.feedName, { filters: action.payload.feedFilters });
  }
  if (feedActions.updateFeedNumUnread.match(action)) {
    const { feedName, numUnread } = action.payload;
    return changed(state, feedName, { feed: { ...state.feeds?.[feedName]?.feed, numUnread } });
  }
  return state;
};
