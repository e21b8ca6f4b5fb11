import type { ErrorDialogModel } from './model';

export const ACTION_TYPE_SHOW_ERROR_DIALOG = 'ERROR:SHOW_ERROR_DIALOG';
export const ACTION_TYPE_HIDE_ERROR_DIALOG = 'ERROR:HIDE_ERROR_DIALOG';

export const showErrorDialog = (error?: ErrorDialogModel) =>
  ({ type: ACTION_TYPE_SHOW_ERROR_DIALOG, payload: { error } }) as const;

/** Closes any dialog but one that ends the login. */
export const hideErrorDialog = () => ({ type: ACTION_TYPE_HIDE_ERROR_DIALOG }) as const;

/** Closes the given dialog, whatever it is, after its button was pressed. */
export const hideAnsweredDialog = (answered: ErrorDialogModel) =>
  ({ type: ACTION_TYPE_HIDE_ERROR_DIALOG, payload: { answered } }) as const;
