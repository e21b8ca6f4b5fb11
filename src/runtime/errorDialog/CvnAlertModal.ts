/*
 * Builds a dialog from its parts and puts it into the store, or asks for its removal. Screens
 * dispatch through the store handle, while workflows yield the same actions as put effects.
 */
import { put } from 'typed-redux-saga';
import { storeDispatch } from '@/runtime/store/handles';
import { hideErrorDialog, showErrorDialog } from './actions';
import { buildErrorDialog } from './model';

type DialogParts = Parameters<typeof buildErrorDialog>;

/** Opens and closes the one error dialog, from screens and from workflows. */
export const CvnAlertModal = {
  alert: (...parts: DialogParts) => {
    storeDispatch(showErrorDialog(buildErrorDialog(...parts)));
  },
  *errorFromSaga(...parts: DialogParts) {
    yield* put(showErrorDialog(buildErrorDialog(...parts)));
  },
  _buildErrorViewModel: buildErrorDialog,
  dismiss: () => {
    storeDispatch(hideErrorDialog());
  },
  *dismissFromSaga() {
    yield* put(hideErrorDialog());
  },
};
