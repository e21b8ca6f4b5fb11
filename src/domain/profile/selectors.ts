import type { AppState } from '@/runtime/store/state';
import { type BasicStats, INITIAL_PROFILE_STATE, type ProfileState } from './slice';

const field =
  <Name extends keyof ProfileState>(name: Name) =>
  (state: AppState): ProfileState[Name] =>
    (state.PROFILE ?? INITIAL_PROFILE_STATE)[name];

const getBasicStatsMap = field('basicStatsMap');

export const profileSelectors = {
  getSpecialtySearchResults: field('specialtySearchResults'),
  getAssociationSearchResults: field('associationSearchResults'),
  getOptimisticProfilePhoto: field('optimisiticProfilePhoto'),
  getImpactStats: field('impactStats'),
  getBasicStatsMap,
  getBasicStats: (state: AppState, { userId }: { userId?: number | null }): BasicStats | undefined =>
    getBasicStatsMap(state)[userId ?? ''],
};
