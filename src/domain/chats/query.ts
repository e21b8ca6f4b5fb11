import type { DateTime } from '@/base/dateTime';

export const DEFAULT_CHAT_ITEMS_LIMIT = 100;

export const FIELDS = {
  EXPAND_FIELDS: 'expand_fields',
  INCLUDE_FIELDS: 'include_fields',
  INVITED_MEMBER_HASHES: 'invited_member_hashes',
  LIMIT: 'limit',
  OFFSET: 'offset',
  ORDER_BY_LIST: 'order_by_list',
  ORDER_BY_LIST_REVERSE: 'reverse',
  FILTERS: 'filters',
} as const;

export const FIELD_VALUES = {
  ORDER_BY_LIST_CREATED_AT: 'created_at',
  ORDER_BY_LIST_UPDATED_AT: 'updated_at',
} as const;

export const Chronology = { FORWARD: 'forward', REVERSE: 'reverse' } as const;

export const INITIALIZE_CHAT_FILTER_FIELDS = {
  DELETED: 'deleted',
  UPDATED_AFTER: 'updated_after',
  CHAT_IDS: 'chat_ids',
} as const;

/** In ms. Of two changes made at once, a service may come to tell of the earlier one last. */
const MARGIN = 2 * 60 * 1000;

/** Leaves only what has changed since the newest change of an earlier load. */
export const changedSince = (latestChange: DateTime) => ({
  [INITIALIZE_CHAT_FILTER_FIELDS.UPDATED_AFTER]: new Date(
    Math.max(0, Number(latestChange) - MARGIN),
  ).toISOString(),
});

export const GET_MORE_CHAT_ITEM_FILTER_FIELDS = { CHAT_ITEM_IDS: 'chat_item_ids' } as const;

export interface ChatOptions {
  includeFields?: string[];
  expandFields?: string[];
}

export interface ChatItemsOptions extends ChatOptions {
  chronology?: (typeof Chronology)[keyof typeof Chronology];
  limit?: number;
  offset?: number;
  orderByList?: string[];
  filters?: Record<string, unknown>;
}

/** Sent as it stands: its names are the service's. A `limit` of -1 asks for all items. */
export type InitializeQuery = Record<string, string | number | boolean | string[]>;
