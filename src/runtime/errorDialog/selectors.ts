/*
 * Reads the dialog from the state; a missing ERROR slice counts as no dialog.
 */
import type { AppState } from '@/runtime/store/state';
import type { ErrorState } from './slice';

const errorState = (state: AppState): ErrorState | undefined => state.ERROR;

export const errorSelectors = {
  /** The dialog to show. */
  error: (state: AppState) => errorState(state)?.error ?? null,
};
