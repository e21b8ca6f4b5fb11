import { Feed } from '@/models/feed';
import type { Transform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

/** A feed with what the slice knows about it: how its loading went, and its filters. */
interface FeedEntry {
  feed?: Feed | null;
  [field: string]: unknown;
}

interface FeedSlice {
  feeds: Record<string, FeedEntry>;
}

export const FeedTransform: Transform<FeedSlice, FeedEntry> = {
  appStateFieldIndex: AppStateFieldsIndex.FEED,
  reportName: 'FeedTransform',
  entriesOf: ({ feeds }) =>
    Object.fromEntries(Object.entries(feeds ?? {}).filter(([, entry]) => entry.feed?.shouldPersist)),
  sliceOf: (feeds) => ({ feeds }),
  toStored: ({ feed, ...entry }) => ({ ...entry, feed: feed && Feed.toJS(feed, false) }),
  fromStored: ({ feed, ...entry }) => ({ ...entry, feed: feed && Feed.fromJS(feed, true) }),
};
