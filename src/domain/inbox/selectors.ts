import { createSelector } from '@reduxjs/toolkit';
import { constructFeedName, INBOX_FEED_COMP_API_FN } from '@/domain/feeds/kinds';
import { feedSelectors, hasUnread, type Named, numUnread } from '@/domain/feeds/selectors';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

interface OfItem {
  itemIsrl?: AnyIsrl;
}
type OfEntry = Named & OfItem & { inboxItemId?: FeedItem['id'] };

const { status, filters, feed, items, numItems, moreDataToLoad } = feedSelectors;

const currentFeedFilters = (state: AppState) => state.INBOX?.currentFeedFilters;

const itemForId = (state: AppState, { feedName, inboxItemId }: OfEntry) =>
  feedSelectors.itemForId(state, { feedName, feedItemId: inboxItemId });

const itemForIsrl = (state: AppState, { feedName, itemIsrl }: OfEntry) =>
  itemIsrl
    ? items(state, { feedName })?.find((entry) => isrlUtils.isEqual(entry.itemIsrl, itemIsrl))
    : undefined;

const itemForIdOrIsrl = (state: AppState, entry: OfEntry) =>
  itemForId(state, entry) ?? itemForIsrl(state, entry);

const itemInteraction = (state: AppState, { itemIsrl }: OfItem) =>
  state.INBOX?.itemIsrlStrToInteraction[isrlUtils.toString(itemIsrl)];

export const inboxSelectors = {
  getInboxState: (state: AppState) => state.INBOX,
  currentFeedFilters,
  currentFeedName: createSelector([currentFeedFilters], (chosen) =>
    constructFeedName(INBOX_FEED_COMP_API_FN, chosen),
  ),
  status,
  filters,
  feed,
  items,
  numItems,
  moreDataToLoad,
  numUnread,
  hasUnread,
  itemForId,
  itemForIsrl,
  itemForIdOrIsrl,
  isItemUnread: (state: AppState, entry: OfEntry) => itemForIdOrIsrl(state, entry)?.isUnread,
  itemInteraction,
  itemTitle: (state: AppState, item: OfItem) => itemInteraction(state, item)?.title,
  itemLastReadAt: (state: AppState, item: OfItem) => itemInteraction(state, item)?.readAt ?? undefined,
};
