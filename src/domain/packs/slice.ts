/*
 * Keeps each pack once, by identifier, and lets categories refer to it by key, so that a changed
 * pack shows in whichever categories list it.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { isrlUtils } from '@/models/isrl';
import type { Pack } from '@/models/pack';
import { packActions } from './actions';

/** A category, with the texts of its packs' identifiers in the order in which to show them. */
export interface CategoryOfPacks {
  name?: string;
  packIsrlStrs: string[];
}

export interface PackState {
  /** By the text of the pack's identifier. */
  packs: Record<string, Pack>;
  packCategories: CategoryOfPacks[];
}

declare module '@/runtime/store/state' {
  interface AppState {
    PACK?: PackState;
  }
}

export const INITIAL_STATE: PackState = { packs: {}, packCategories: [] };

/**
 * Must build the key just as the selectors do when they look a pack up.
 */
const keyOf = ({ isrl }: Pack) => isrlUtils.toString(isrl);

export const packReducer = (state = INITIAL_STATE, action: UnknownAction): PackState => {
  if (packActions.setPack.match(action)) {
    const { pack } = action.payload;
    return { ...state, packs: { ...state.packs, [keyOf(pack)]: pack } };
  }
  if (packActions.setPacks.match(action)) {
    // Any `filters` object, even an empty one, leaves the stored categories as they are; its packs
    // are added all the same.
    const { packCategories, filters } = action.payload;
    // A pack in two categories arrives twice, and its last copy is the one stored.
    const arrived = packCategories.flatMap(({ packs }) => packs ?? []);
    return {
      packs: { ...state.packs, ...Object.fromEntries(arrived.map((pack) => [keyOf(pack), pack])) },
      packCategories: filters
        ? state.packCategories
        : packCategories.map(({ name, packs }) => ({ name, packIsrlStrs: (packs ?? []).map(keyOf) })),
    };
  }
  return state;
};
