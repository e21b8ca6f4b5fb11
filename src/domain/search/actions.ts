import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { Incoming } from '@/models/incoming';
import type { AnyIsrl } from '@/models/isrl';
import type { Callbacks } from '@/runtime/callbacks';
import type { AlgoliaEntityResult, AlgoliaItemResult, AlgoliaUserResult, UserSearchType } from './results';

export const searchActionTypes = {
  SEARCH: createRequestTypes('SEARCH:SEARCH'),
  SEARCH_USER: createRequestTypes('SEARCH:SEARCH_USER'),
  SEARCH_ITEM: createRequestTypes('SEARCH:SEARCH_ITEM'),
  LOG_SELECTED_ITEM: 'SEARCH:LOG_SELECTED_ITEM',
} as const;

type Failure = { errors: ServiceError[] };

export interface Query {
  query?: string;
  offset?: number;
  limit?: number;
}

export interface TermSearch extends Query, Callbacks<{ result: AlgoliaEntityResult[] }> {
  /** Offer what was typed as a term of its own. */
  injectQuery?: boolean;
  ResultModel: { fromApiDataList(sets: Incoming[]): AlgoliaEntityResult[] };
}

export interface UserSearch extends Query, Callbacks<{ result: AlgoliaUserResult[] }> {
  filters?: object;
  userSearchType?: UserSearchType;
  isCvnUser?: boolean;
}

interface Named {
  /** Comes back with the answer, so that a caller can drop those it no longer wants. */
  id?: unknown;
}

export interface ItemSearch extends Query, Named {
  filters?: object;
  /** Names of indexes, or their excluded forms. */
  indexFilters?: readonly string[];
  successCallback?: (answer: { result: AlgoliaItemResult[] } & Named) => void;
  failureCallback?: (failure: Failure & Named) => void;
  alwaysCallback?: (search: Named) => void;
}

/** Searches answer through their callbacks only. */
export const searchActions = {
  search: createAction(searchActionTypes.SEARCH.REQUEST, (search: TermSearch) => ({
    payload: { ...search, injectQuery: search.injectQuery ?? true },
  })),
  searchUser: createAction<UserSearch>(searchActionTypes.SEARCH_USER.REQUEST),
  searchItem: createAction<ItemSearch>(searchActionTypes.SEARCH_ITEM.REQUEST),
  /** What people pick stands higher in later searches. */
  logSelectedItem: createAction<{ itemIsrl: AnyIsrl }>(searchActionTypes.LOG_SELECTED_ITEM),
};
