import type { Code } from '@/base/enums';
import { BaseModel } from './baseModel';
import { FeedItem } from './feedItem';

/** How a fetched page is combined with the feed that is held. */
export const FeedUpdateMode = {
  RESET: 'R',
  /** Replaces it too, though as far as it is held: somebody may stand anywhere in it. */
  MERGE_OR_RESET: 'MOR',
  MERGE_OR_KEEP_UNCHANGED: 'MOKU',
  APPEND: 'A',
  UPDATE: 'U',
} as const;
export type FeedUpdateMode = Code<typeof FeedUpdateMode>;

/** What a request may ask the service to leave out of each entry. */
export const FEED_EXCLUDE_FIELDS = { PARTICIPANTS: 'participants', TAGS: 'tags' } as const;
export type FEED_EXCLUDE_FIELDS = Code<typeof FEED_EXCLUDE_FIELDS>;

/** A named list of cases, loaded page by page. */
export interface Feed {
  modelName?: string;
  name?: string;
  items?: FeedItem[];
  moreDataToLoad?: boolean;
  numUnread?: number;
  /** The feed survives a restart. */
  shouldPersist?: boolean;
  /** The feeds of all packs go by one name; this tells whose cases it holds. */
  packIsrlStr?: string;
}

export const Feed = BaseModel<Feed>(
  { items: FeedItem.fromJSList },
  {
    name: undefined,
    items: undefined,
    moreDataToLoad: undefined,
    numUnread: undefined,
    shouldPersist: undefined,
  },
  'Feed',
  {
    preProcess: ({ rows, class: _class, title: _title, dataUrl: _dataUrl, ...page }) => ({
      ...page,
      items: page.items ?? rows,
      numUnread: page.numUnread || page.num_unread || page.unreadCount || page.unread_count || undefined,
    }),
  },
);
