import { BaseModel } from './baseModel';
import { FeedItem } from './feedItem';

/** A named list of cases, loaded page by page. */
export interface Feed {
  modelName?: string;
  name?: string;
  items?: FeedItem[];
  moreDataToLoad?: boolean;
  numUnread?: number;
  /** The feed survives a restart. */
  shouldPersist?: boolean;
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
