import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import type { DateTime } from '@/base/dateTime';
import type { Code } from '@/base/enums';
import { createRequestTypes } from '@/base/requestTypes';
import type { PageRequest } from '@/domain/feeds/actions';
import type { FeedFilters } from '@/models/feedFilters';
import type { FeedItem } from '@/models/feedItem';
import type { InboxItemInteraction } from '@/models/inboxItemInteraction';
import type { AnyIsrl } from '@/models/isrl';
import type { Callbacks } from '@/runtime/callbacks';

export const inboxActionTypes = {
  GET_INBOX_UNREAD_COUNT: createRequestTypes('INBOX:GET_INBOX_UNREAD_COUNT'),
  GET_INBOX_ITEM_INTERACTION: createRequestTypes('INBOX:GET_INBOX_ITEM_INTERACTION'),
  SET_INBOX_ITEM_INTERACTION: 'INBOX:SET_INBOX_ITEM_INTERACTION',
  SET_INBOX_ITEM_LAST_READ_AT: 'INBOX:SET_INBOX_ITEM_LAST_READ_AT',
  PUT_INBOX_ITEM_IS_ARCHIVED: createRequestTypes('INBOX:PUT_INBOX_ITEM_IS_ARCHIVED'),
  PUT_INBOX_ITEM_IS_READ: createRequestTypes('INBOX:PUT_INBOX_ITEM_IS_READ'),
  DELETE_INBOX_ITEM: createRequestTypes('INBOX:DELETE_INBOX_ITEM'),
  TAKE_BACK_INBOX_CHANGE: 'INBOX:TAKE_BACK_INBOX_CHANGE',
  SET_CURRENT_INBOX_FEED_FILTERS: 'INBOX:SET_CURRENT_INBOX_FEED_FILTERS',
  GET_CURRENT_INBOX_FEED: createRequestTypes('INBOX:GET_CURRENT_INBOX_FEED'),
  GET_CURRENT_INBOX_FEED_MORE: createRequestTypes('INBOX:GET_CURRENT_INBOX_FEED_MORE'),
  GET_INBOX_ITEM_TITLE: createRequestTypes('INBOX:GET_INBOX_ITEM_TITLE'),
} as const;

/** What can be done with an entry; each is also the end of its call's path. */
export const InteractionEnum = { ARCHIVE: 'archive', DELETE: 'delete', READ: 'read' } as const;
export type InteractionEnum = Code<typeof InteractionEnum>;

interface OfItem {
  itemIsrl: AnyIsrl;
}

interface OfEntry extends OfItem, Callbacks<unknown, ServiceError[]> {
  feedName: string;
  inboxItemId: FeedItem['id'];
}

interface ReadRequest extends Callbacks<unknown, ServiceError[]> {
  /** The feed that tells which of the cases change; the inbox on screen when not given. */
  feedName?: string;
  isRead: boolean;
  itemIsrls: readonly AnyIsrl[];
}

export interface InteractionQuery extends OfItem {
  includeFields?: readonly string[];
  expandFields?: readonly string[];
}

const types = inboxActionTypes;
const withOptions = (request: PageRequest = {}) => ({
  payload: { ...request, options: request.options ?? {} },
});

export const inboxActions = {
  putInboxItemIsRead: createAction(
    types.PUT_INBOX_ITEM_IS_READ.REQUEST,
    ({ feedName, isRead, itemIsrls, successCallback, failureCallback, alwaysCallback }: ReadRequest) => ({
      payload: { feedName, isRead, itemIsrls, successCallback, failureCallback, alwaysCallback },
    }),
  ),
  /** `inboxItem` is put back when the new state is the one that the feed shows. */
  putInboxItemIsArchived: createAction<
    OfEntry & { isArchived: boolean; isInArchivedFeed: boolean; inboxItem?: FeedItem }
  >(types.PUT_INBOX_ITEM_IS_ARCHIVED.REQUEST),
  /** `propagateToItemSetting` deletes the item itself, for all its members. */
  deleteInboxItem: createAction<OfEntry & { propagateToItemSetting?: boolean }>(
    types.DELETE_INBOX_ITEM.REQUEST,
  ),
  /** After a failure: shows `inboxItems` as they were before, also without a network, and fetches the inbox anew. */
  takeBackInboxChange: createAction<{
    interaction: InteractionEnum;
    feedName: string;
    inboxItems: readonly FeedItem[];
    wasListed: boolean;
  }>(types.TAKE_BACK_INBOX_CHANGE),

  /** Without filters the whole inbox is shown. */
  setCurrentInboxFeedFilters: createAction(
    types.SET_CURRENT_INBOX_FEED_FILTERS,
    (feedFilters?: FeedFilters) => ({
      payload: { feedFilters },
    }),
  ),
  getCurrentInboxFeed: createAction(types.GET_CURRENT_INBOX_FEED.REQUEST, withOptions),
  getCurrentInboxFeedMore: createAction(types.GET_CURRENT_INBOX_FEED_MORE.REQUEST, withOptions),
  getInboxUnreadCount: createAction<Callbacks<{ count: number }>>(types.GET_INBOX_UNREAD_COUNT.REQUEST),

  getInboxItemInteraction: createAction<
    InteractionQuery & Callbacks<{ interaction: InboxItemInteraction | null }>
  >(types.GET_INBOX_ITEM_INTERACTION.REQUEST),
  setInboxItemInteraction: createAction<OfItem & { interaction: InboxItemInteraction | null }>(
    types.SET_INBOX_ITEM_INTERACTION,
  ),
  setInboxItemLastReadAt: createAction<OfItem & { readAt: DateTime }>(types.SET_INBOX_ITEM_LAST_READ_AT),
  getInboxItemTitle: createAction<OfItem & Callbacks<{ title: string }>>(types.GET_INBOX_ITEM_TITLE.REQUEST),
};
