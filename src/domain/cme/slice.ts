/*
 * Holds the fetched credits, the user's summary and the filters of the overview. The reducer
 * copies what it changes and returns the same object for other actions, so readers see no change
 * then.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { CmeCredit, CmeSummary } from '@/models/cme';
import type { FeedFilters } from '@/models/feedFilters';
import { isrlUtils } from '@/models/isrl';
import { cmeActions } from './actions';

interface CmeState {
  userCmeSummary?: CmeSummary;
  /** By the text of the case's identifier; null where the case is known to carry none. */
  cmeCreditForIsrl: Record<string, CmeCredit | null | undefined>;
  /** Of the overview's list. */
  feedFilters?: FeedFilters | null;
}

/**
 * Adds the field to the shared state type from here. It is optional, so readers have to reckon
 * with its absence.
 */
declare module '@/runtime/store/state' {
  interface AppState {
    CME?: CmeState;
  }
}

export const INITIAL_CME_STATE: CmeState = { cmeCreditForIsrl: {} };

export const cmeReducer = (state = INITIAL_CME_STATE, action: UnknownAction): CmeState => {
  if (cmeActions.setCmeCredit.match(action)) {
    const { contextIsrl, cmeCredit } = action.payload;
    // A missing credit is stored as null, which keeps a case known to have none apart from one
    // never asked about, whose key is absent.
    const credit = { [isrlUtils.toString(contextIsrl)]: cmeCredit ?? null };
    return { ...state, cmeCreditForIsrl: { ...state.cmeCreditForIsrl, ...credit } };
  }
  if (cmeActions.setUserCmeSummary.match(action))
    return { ...state, userCmeSummary: action.payload?.userCmeSummary };
  if (cmeActions.setFeedFilters.match(action)) return { ...state, feedFilters: action.payload?.feedFilters };
  return state;
};
