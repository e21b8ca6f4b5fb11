import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { Callbacks } from '@/runtime/callbacks';

export const inboxActionTypes = {
  GET_CURRENT_INBOX_FEED: createRequestTypes('INBOX:GET_CURRENT_INBOX_FEED'),
  SET_CURRENT_INBOX_FEED_FILTERS: 'INBOX:SET_CURRENT_INBOX_FEED_FILTERS',
} as const;

export interface InboxFeedRequest extends Callbacks<unknown, { errors?: ServiceError[] }> {
  options?: Record<string, unknown>;
  /** How the page is combined with what is stored; without it the page replaces that. */
  updateMode?: string;
}

export const inboxActions = {
  /** Without filters the whole inbox is shown. */
  setCurrentInboxFeedFilters: createAction(
    inboxActionTypes.SET_CURRENT_INBOX_FEED_FILTERS,
    (feedFilters?: Record<string, unknown>) => ({ payload: { feedFilters } }),
  ),
  getCurrentInboxFeed: createAction(
    inboxActionTypes.GET_CURRENT_INBOX_FEED.REQUEST,
    (request: InboxFeedRequest = {}) => ({ payload: { ...request, options: request.options ?? {} } }),
  ),
};
