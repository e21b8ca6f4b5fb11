import { call, select } from 'typed-redux-saga';
import { createUuid } from '@/base/device/uuid';
import type { FeedItem } from '@/models/feedItem';
import { isrlUtils } from '@/models/isrl';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { every, type Watcher } from '@/runtime/watchers';
import { feedActions, feedActionTypes } from './actions';
import { feedSelectors } from './selectors';

type Action<Name extends keyof typeof feedActions> = ReturnType<(typeof feedActions)[Name]>;
type Matches = (entry: FeedItem) => boolean;

/**
 * Stores the feeds with other entries, but for those of which the change gives none. In one step: what other workflows
 * have stored between a `select` and its `put`, such as the count of unread entries, would be undone.
 */
const changeEntries = (
  feedNames: readonly string[],
  change: (entries: FeedItem[]) => FeedItem[] | undefined,
) =>
  call(() => {
    const feeds = feedNames.flatMap((name) => {
      const feed = feedSelectors.feed(storeState(), { feedName: name });
      const items = feed && change(feed.items ?? []);
      return items ? { ...feed, name, items } : [];
    });
    if (feeds.length > 0) storeDispatch(feedActions.setFeeds(feeds));
  });

const overlay = (feedNames: readonly string[], matches: Matches, fields: FeedItem) =>
  changeEntries(feedNames, (entries) =>
    entries.some(matches)
      ? entries.map((entry) =>
          matches(entry) ? { ...entry, ...fields, clientGeneratedUuid: createUuid() } : entry,
        )
      : undefined,
  );

function* _addFeedItem({ payload: { feedName, feedItem, position = 0 } }: Action<'addFeedItem'>) {
  yield* changeEntries([feedName], (entries) => {
    const others = entries.filter(({ id }) => id !== feedItem.id);
    return [...others.slice(0, position), feedItem, ...others.slice(position)];
  });
}

function* _removeFeedItem({ payload: { feedName, feedItem } }: Action<'removeFeedItem'>) {
  const field = feedItem.clientGeneratedUuid ? 'clientGeneratedUuid' : 'id';
  yield* changeEntries([feedName], (entries) => {
    const others = entries.filter((entry) => entry[field] !== feedItem[field]);
    return others.length < entries.length ? others : undefined;
  });
}

function* _updateFeedItem({ payload: { feedName, feedItem } }: Action<'updateFeedItem'>) {
  const matches: Matches = (entry) =>
    entry.id === feedItem.id || entry.clientGeneratedUuid === feedItem.clientGeneratedUuid;
  yield* overlay([feedName], matches, feedItem);
}

function* _updateMatchingFeedItemsWithItemIsrl({ payload }: Action<'updateMatchingFeedItemsWithItemIsrl'>) {
  const wanted = isrlUtils.toString(payload.itemIsrl);
  if (!wanted) return;
  const feedNames = yield* select(feedSelectors.getAllFeedNames);
  yield* overlay(feedNames, ({ itemIsrl }) => isrlUtils.toString(itemIsrl) === wanted, payload.feedItem);
}

export const feedEntrySagas: Watcher[] = [
  every(feedActionTypes.ADD_FEED_ITEM, _addFeedItem),
  every(feedActionTypes.REMOVE_FEED_ITEM, _removeFeedItem),
  every(feedActionTypes.UPDATE_FEED_ITEM, _updateFeedItem),
  every(feedActionTypes.UPDATE_MATCHING_FEED_ITEMS_WITH_ITEM_ISRL, _updateMatchingFeedItemsWithItemIsrl),
];
