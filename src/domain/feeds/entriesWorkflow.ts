import { call, select } from 'typed-redux-saga';
import { createUuid } from '@/base/device/uuid';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { every, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { feedActions, feedActionTypes } from './actions';
import { INBOX_FEED_COMP_API_FN } from './kinds';
import { feedSelectors } from './selectors';
import { getProjectFeed } from './service';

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

const overlay = (feedNames: readonly string[], matches: Matches, fieldsFor: (entry: FeedItem) => FeedItem) =>
  changeEntries(feedNames, (entries) =>
    entries.some(matches)
      ? entries.map((entry) =>
          matches(entry) ? { ...entry, ...fieldsFor(entry), clientGeneratedUuid: createUuid() } : entry,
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
  yield* overlay([feedName], matches, () => feedItem);
}

const isOf = (itemIsrl: AnyIsrl): Matches => {
  const wanted = isrlUtils.toString(itemIsrl);
  return (entry) => wanted !== '' && isrlUtils.toString(entry.itemIsrl) === wanted;
};

function* _updateMatchingFeedItemsWithItemIsrl({ payload }: Action<'updateMatchingFeedItemsWithItemIsrl'>) {
  const feedNames = yield* select(feedSelectors.getAllFeedNames);
  yield* overlay(feedNames, isOf(payload.itemIsrl), () => payload.feedItem);
}

/** The inbox tells none of this. So nothing is fetched for a talk that only stands there. */
function* _renewEntries({ payload: { itemIsrl } }: Action<'renewEntries'>) {
  const feedNames = (yield* select(feedSelectors.getAllFeedNames)).filter(
    (feedName) =>
      !feedName.startsWith(INBOX_FEED_COMP_API_FN.name) &&
      feedSelectors.items(storeState(), { feedName })?.some(isOf(itemIsrl)),
  );
  if (feedNames.length === 0) return;
  const reply = yield* callWithRetry(null, null, getProjectFeed, {
    serverOnlyFeedFilters: { context_isrls: [itemIsrl] },
  });
  const now = reply?.result?.items?.find(isOf(itemIsrl));
  if (!now) return;
  const { insightStatus, numSolves, numSolvesRequested, numMachines, members, instMsg } = now;
  yield* overlay(feedNames, isOf(itemIsrl), (entry) => ({
    ...{ insightStatus, numSolves, numSolvesRequested, numMachines, members },
    instMsg: entry.instMsg && { ...entry.instMsg, impact: instMsg?.impact },
  }));
}

export const feedEntrySagas: Watcher[] = [
  every(feedActionTypes.ADD_FEED_ITEM, _addFeedItem),
  every(feedActionTypes.REMOVE_FEED_ITEM, _removeFeedItem),
  every(feedActionTypes.UPDATE_FEED_ITEM, _updateFeedItem),
  every(feedActionTypes.UPDATE_MATCHING_FEED_ITEMS_WITH_ITEM_ISRL, _updateMatchingFeedItemsWithItemIsrl),
  takeLatestWithKey(feedActionTypes.RENEW_ENTRIES, _renewEntries, 'itemIsrl'),
];
