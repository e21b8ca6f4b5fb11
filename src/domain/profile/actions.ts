/*
 * Defines the actions for profiles, their counts and the two searches behind the profile form.
 * Most creators take plain arguments and build the payload from them, so the order and defaults of
 * the arguments are part of what callers rely on.
 */
import { createAction } from '@reduxjs/toolkit';
import { createRequestTypes } from '@/base/requestTypes';
import type { Association } from '@/models/affiliation';
import type { Specialty } from '@/models/tag';
import type { User } from '@/models/user';
import type { Callbacks, Failed } from '@/runtime/callbacks';

/**
 * The searches have a request and a success type each, made from one prefix; the other actions are
 * single strings.
 */
export const profileActionTypes = {
  SET_OPTIMISTIC_PROFILE_PHOTO: 'PROFILE:SET_OPTIMISTIC_PROFILE_PHOTO',
  SEARCH_SPECIALTIES: createRequestTypes('PROFILE:SEARCH_SPECIALTIES'),
  SEARCH_ASSOCIATIONS: createRequestTypes('PROFILE:SEARCH_ASSOCIATIONS'),
  SET_BASIC_STATS: 'PROFILE:SET_BASIC_STATS',
  SET_IMPACT_STATS: 'PROFILE:SET_IMPACT_STATS',
  GET_BASIC_STATS: 'PROFILE:GET_BASIC_STATS',
  GET_IMPACT_STATS: 'PROFILE:GET_IMPACT_STATS',
  GET_INFO_FOR_PROFILE: 'PROFILE:GET_INFO_FOR_PROFILE',
  CANCEL_PROFILE_LOAD: 'PROFILE:CANCEL_PROFILE_LOAD',
} as const;

/** Hears how the latest search ended; what was sent before it, or replaced before it was sent, doesn't matter. */
export type SearchCallbacks = Pick<Callbacks, 'successCallback' | 'failureCallback'>;

/**
 * Applies when the caller names no limit: a search for 'card' alone goes out with limit 100,
 * offset 0 and nothing selected.
 */
export const LIMIT_DEFAULT_SPECIALTIES = 100;
/**
 * The same default for associations, where a search without further arguments asks for 20 from
 * offset 0.
 */
export const LIMIT_DEFAULT_ASSOCS = 20;

/**
 * `Partial` means that a failure may be told without a list of errors, so a `failureCallback` must
 * not count on one.
 */
interface GetInfoForProfile extends Callbacks<{ user: User }, Partial<Failed>> {
  userId?: number;
  /** Asks the service also for a user who was stored a short while ago. */
  forceUpdate?: boolean;
}

const types = profileActionTypes;

/**
 * The search creators spread their callbacks flat into the payload, beside the query, so the names
 * there must not clash. `getBasicStats(7)` gives `isInBackground: false`, so a fetch is visible
 * unless the caller asks otherwise. The counts in `setBasicStats` may be undefined and the impact
 * in `setImpactStats` null, so readers must allow for a missing number.
 */
export const profileActions = {
  getInfoForProfile: createAction<GetInfoForProfile>(types.GET_INFO_FOR_PROFILE),
  cancelProfileLoad: createAction(types.CANCEL_PROFILE_LOAD),
  /** In the background it shows no progress, and a failure leaves what is known without a word. */
  getBasicStats: createAction(types.GET_BASIC_STATS, (userId: number, isInBackground = false) => ({
    payload: { userId, isInBackground },
  })),
  setBasicStats: createAction(types.SET_BASIC_STATS, (userId: number, helped?: number, created?: number) => ({
    payload: { userId, helped, created },
  })),
  getImpactStats: createAction(types.GET_IMPACT_STATS),
  setImpactStats: createAction(types.SET_IMPACT_STATS, (impact: number | null) => ({ payload: { impact } })),
  /** Shows a photo before it is uploaded. */
  optimisticallyUpdateProfilePhoto: createAction(
    types.SET_OPTIMISTIC_PROFILE_PHOTO,
    (profilePhoto?: string | null) => ({ payload: { profilePhoto } }),
  ),
  searchSpecialtiesRequest: createAction(
    types.SEARCH_SPECIALTIES.REQUEST,
    (
      query: string,
      selectedSpecialties: readonly Specialty[] = [],
      limit = LIMIT_DEFAULT_SPECIALTIES,
      offset = 0,
      callbacks: SearchCallbacks = {},
    ) => ({ payload: { query, selectedSpecialties, limit, offset, ...callbacks } }),
  ),
  searchSpecialtiesSuccess: createAction(types.SEARCH_SPECIALTIES.SUCCESS, (specialties: Specialty[]) => ({
    payload: { specialties },
  })),
  searchAssociationsRequest: createAction(
    types.SEARCH_ASSOCIATIONS.REQUEST,
    (searchTerm: string, limit = LIMIT_DEFAULT_ASSOCS, offset = 0, callbacks: SearchCallbacks = {}) => ({
      payload: { searchTerm, limit, offset, ...callbacks },
    }),
  ),
  searchAssociationsSuccess: createAction(
    types.SEARCH_ASSOCIATIONS.SUCCESS,
    (associations: Association[]) => ({ payload: { associations } }),
  ),
};
