/*
 * Keeps the one dialog that is shown, or null. A new dialog replaces the present one and a hide
 * action removes it, except that a dialog with endsLogin gives way only to actions that carry such
 * a dialog themselves.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import {
  ACTION_TYPE_HIDE_ERROR_DIALOG,
  ACTION_TYPE_SHOW_ERROR_DIALOG,
  type hideAnsweredDialog,
  type showErrorDialog,
} from './actions';
import type { ErrorDialogModel } from './model';

export interface ErrorState {
  error: ErrorDialogModel | null;
}

declare module '@/runtime/store/state' {
  interface AppState {
    ERROR?: ErrorState;
  }
}

export const INITIAL_ERROR_STATE: ErrorState = { error: null };

export const errorReducer = (state = INITIAL_ERROR_STATE, action: UnknownAction): ErrorState => {
  const endsLogin = Boolean(state.error?.endsLogin);
  switch (action.type) {
    case ACTION_TYPE_SHOW_ERROR_DIALOG: {
      const { error = null } = (action as ReturnType<typeof showErrorDialog>).payload;
      return endsLogin && !error?.endsLogin ? state : { error };
    }
    case ACTION_TYPE_HIDE_ERROR_DIALOG: {
      const answered = (action as Partial<ReturnType<typeof hideAnsweredDialog>>).payload?.answered;
      // A plain hide has no payload, so answered is undefined and a dialog with endsLogin stays.
      // Returning the same state object tells subscribers that nothing changed.
      if (!state.error || (endsLogin && !answered?.endsLogin)) return state;
      return INITIAL_ERROR_STATE;
    }
    default:
      return state;
  }
};
