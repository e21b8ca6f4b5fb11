/*
 * Reads packs and categories from the store. Categories hold just identifier texts, so the
 * selectors join them with the packs at reading time and memoize the outcome.
 */
import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Pack } from '@/models/pack';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import { type CategoryOfPacks, INITIAL_STATE, type PackState } from './slice';

export interface CategoryWithPacks {
  name?: string;
  packs: Pack[];
}

/**
 * The fallback is one constant object, so memoized selectors see the same input for as long as the
 * slice is missing.
 */
const getPackState = (state: AppState): PackState => state.PACK ?? INITIAL_STATE;
const getPacks = (state: AppState) => getPackState(state).packs;

// A category that lost and won nothing stays the same, so that only the changed ones are drawn again.
const withPacks = weakMapMemoize(
  ({ name }: CategoryOfPacks, packs: Pack[]): CategoryWithPacks => ({ name, packs }),
);

/**
 * `getPackByContextIsrl` has to search through the values, since packs are keyed by their own
 * identifier, and gives null when none fits. `getPackCategories` leaves out identifiers whose pack
 * is not stored.
 */
export const packSelectors = {
  getPackState,
  getPacks,
  getPack: (state: AppState, { packIsrl }: { packIsrl?: AnyIsrl }): Pack | undefined =>
    getPacks(state)[isrlUtils.toString(packIsrl)],
  getPackByContextIsrl: createSelector(
    [
      getPacks,
      (_state: AppState, { contextIsrl }: { contextIsrl?: AnyIsrl }) => isrlUtils.toString(contextIsrl),
    ],
    (packs, context): Pack | null =>
      (context && Object.values(packs).find((pack) => isrlUtils.isEqual(pack.contextIsrl, context))) || null,
  ),
  getPackCategories: createSelector(
    [(state: AppState) => getPackState(state).packCategories, getPacks],
    (categories, packs): CategoryWithPacks[] =>
      categories.map((category) =>
        withPacks(category, keepList(category.packIsrlStrs.flatMap((isrl) => packs[isrl] ?? []))),
      ),
  ),
};
