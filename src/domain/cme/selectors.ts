/*
 * Reads the CME part of the state, which may be absent, so these give undefined then. Credits are
 * found by the text of the case's identifier.
 */
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

export const cmeSelectors = {
  getCmeState: (state: AppState) => state.CME,
  getCmeCredits: (state: AppState) => state.CME?.cmeCreditForIsrl,
  /** Nothing until it was fetched. */
  cmeCreditForContextIsrl: (state: AppState, { contextIsrl }: { contextIsrl?: AnyIsrl }) =>
    state.CME?.cmeCreditForIsrl[isrlUtils.toString(contextIsrl)],
  getCmeSummary: (state: AppState) => state.CME?.userCmeSummary,
  feedFilters: (state: AppState) => state.CME?.feedFilters,
};
