import type { UnknownAction } from '@reduxjs/toolkit';
import type { Association } from '@/models/affiliation';
import type { Specialty } from '@/models/tag';
import { profileActions as actions } from './actions';

/** How often a user helped, and how many cases the user created. */
export interface BasicStats {
  helped?: number;
  created?: number;
}

export interface ProfileState {
  /** The address of the signed-in user's new photo while it is uploaded. */
  optimisiticProfilePhoto: string | null;
  specialtySearchResults: Specialty[];
  associationSearchResults: Association[];
  /** By user id. */
  basicStatsMap: Record<string, BasicStats>;
  /** The user's Impact of the last seven days. */
  impactStats: { impact: number | null };
}

declare module '@/runtime/store/state' {
  interface AppState {
    PROFILE?: ProfileState;
  }
}

export const INITIAL_PROFILE_STATE: ProfileState = {
  optimisiticProfilePhoto: null,
  specialtySearchResults: [],
  associationSearchResults: [],
  basicStatsMap: {},
  impactStats: { impact: null },
};

export const profileReducer = (state = INITIAL_PROFILE_STATE, action: UnknownAction): ProfileState => {
  if (actions.optimisticallyUpdateProfilePhoto.match(action)) {
    return { ...state, optimisiticProfilePhoto: action.payload.profilePhoto ?? null };
  }
  if (actions.searchSpecialtiesSuccess.match(action)) {
    return { ...state, specialtySearchResults: action.payload.specialties };
  }
  if (actions.searchAssociationsSuccess.match(action)) {
    return { ...state, associationSearchResults: action.payload.associations };
  }
  if (actions.setBasicStats.match(action)) {
    const { userId, ...stats } = action.payload;
    return { ...state, basicStatsMap: { ...state.basicStatsMap, [userId]: stats } };
  }
  if (actions.setImpactStats.match(action)) return { ...state, impactStats: action.payload };
  return state;
};
