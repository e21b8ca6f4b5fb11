import { createSelector } from '@reduxjs/toolkit';
import { stripDashes } from '@/base/text';
import { FilterPreference } from '@/models/recommendation';
import { withOwnEdit } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';

export const OWN_SPECIALTIES = {
  of: 'recommendations',
  key: 'specialties',
  // The services write them with and without dashes.
  identify: (tagUuid: string) => stripDashes(tagUuid),
};

const NONE: string[] = [];

const stored = (state: AppState) => state.RECOMMENDATION?.filterPreference;

/** By which the service chooses, as one text. */
export const storedSpecialties = (state: AppState) => stored(state)?.tagUuids.join();

export const recommendationSelectors = {
  recommendations: (state: AppState) => state.RECOMMENDATION?.recommendations,
  /** With what was ticked here. */
  filterPreference: createSelector(
    [stored, (state: AppState) => withOwnEdit(state, OWN_SPECIALTIES, stored(state)?.tagUuids ?? NONE)],
    (preference, tagUuids) =>
      tagUuids === (preference?.tagUuids ?? NONE)
        ? preference
        : FilterPreference.fromJS({ ...preference, tagUuids }),
  ),
};
