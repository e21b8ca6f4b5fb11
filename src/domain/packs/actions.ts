import { createAction } from '@reduxjs/toolkit';
import { createRequestTypes } from '@/base/requestTypes';
import type { FeedItem } from '@/models/feedItem';
import type { AnyIsrl } from '@/models/isrl';
import type { Pack, PackCategory, PackType } from '@/models/pack';
import type { Callbacks } from '@/runtime/callbacks';

export const packActionTypes = {
  GET_PACKS: createRequestTypes('PACK:GET_PACKS'),
  GET_PACK: createRequestTypes('PACK:GET_PACK'),
  ADD_PACK_USER_SOLVE: 'PACK:ADD_PACK_USER_SOLVE',
} as const;

/** Which packs are wanted, named as the service names it. */
export interface PackFilters {
  id?: string;
  ids?: string[];
  isrl?: string;
  isrls?: string[];
  creator_isrl?: string;
  creator_isrls?: string[];
  context_isrl?: string;
  context_isrls?: string[];
  type?: PackType;
  types?: PackType[];
}

export interface GetPacks extends Callbacks<{ packCategories: PackCategory[] }> {
  filters?: PackFilters;
  offset?: number;
  limit?: number;
}

export const packActions = {
  getPacks: createAction(packActionTypes.GET_PACKS.REQUEST, (payload: GetPacks = {}) => ({ payload })),
  /** `filters` are those of the request: what some of the packs are in is not the list of all categories. */
  setPacks: createAction<{ packCategories: readonly PackCategory[]; filters?: PackFilters | null }>(
    packActionTypes.GET_PACKS.SUCCESS,
  ),
  getPack: createAction<{ packIsrl: AnyIsrl } & Callbacks<{ pack: Pack }>>(packActionTypes.GET_PACK.REQUEST),
  setPack: createAction<{ pack: Pack }>(packActionTypes.GET_PACK.SUCCESS),
  addPackUserSolve: createAction<{ packIsrl: AnyIsrl; solverId?: number }>(
    packActionTypes.ADD_PACK_USER_SOLVE,
  ),
};

export const GET_VLMS = createRequestTypes('TRAINING:GET_VLMS');

export interface DateRange {
  startDate: Date;
  endDate: Date;
}

/** The daily training cases that were published between two instants. */
export const getVlms = createAction<DateRange & Callbacks<{ vlms?: FeedItem[] }>>(GET_VLMS.REQUEST);
