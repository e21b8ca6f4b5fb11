import { createSelector } from '@reduxjs/toolkit';
import type { FeedItem } from '@/models/feedItem';
import type { AppState } from '@/runtime/store/state';
import { constructFeedName, INBOX_FEED_COMP_API_FN } from './kinds';

/** The inbox without any filter: its unread count is the app's badge. */
export const MAIN_INBOX_FEED_NAME = constructFeedName(INBOX_FEED_COMP_API_FN);

export interface Named {
  feedName: string;
}

const getFeedSubstates = (state: AppState) => state.FEED?.feeds;
const getFeedSubstateWithName = (state: AppState, { feedName }: Named) => getFeedSubstates(state)?.[feedName];
const feed = (state: AppState, named: Named) => getFeedSubstateWithName(state, named)?.feed;
const items = (state: AppState, named: Named) => feed(state, named)?.items;

export const numUnread = (state: AppState, named: Named): number => feed(state, named)?.numUnread ?? 0;
export const hasUnread = (state: AppState, named: Named): boolean => numUnread(state, named) > 0;

export const feedSelectors = {
  getFeedState: (state: AppState) => state.FEED,
  getFeedSubstates,
  getAllFeedNames: createSelector([getFeedSubstates], (feeds) => Object.keys(feeds ?? {})),
  getFeedSubstateWithName,
  status: (state: AppState, named: Named) => getFeedSubstateWithName(state, named)?.status,
  filters: (state: AppState, named: Named) => getFeedSubstateWithName(state, named)?.filters,
  feed,
  items,
  numItems: (state: AppState, named: Named) => items(state, named)?.length,
  moreDataToLoad: (state: AppState, named: Named) => feed(state, named)?.moreDataToLoad,
  itemForId: (state: AppState, { feedName, feedItemId }: Named & { feedItemId: FeedItem['id'] }) =>
    feedItemId === undefined ? undefined : items(state, { feedName })?.find(({ id }) => id === feedItemId),
};
