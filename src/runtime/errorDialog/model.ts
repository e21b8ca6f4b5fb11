import { BaseModel } from '@/models/baseModel';
import type { ButtonClass } from './buttonClass';

export interface ErrorDialogButton {
  title: string;
  type?: ButtonClass;
  onPress?: () => void;
}

export interface ErrorDialogModel {
  title: string;
  message: string | null;
  buttons: ErrorDialogButton[];
  /** Tells that the login has ended: stays until its button is pressed, whatever else goes wrong meanwhile. */
  endsLogin?: boolean;
}

export const ErrorDialogModel = BaseModel<ErrorDialogModel>(
  {},
  { title: '', message: null, buttons: [] },
  'Error',
);

export const buildErrorDialog = (
  title: string | undefined,
  message?: string | null,
  buttons?: ErrorDialogButton[] | null,
): ErrorDialogModel => ({
  ...ErrorDialogModel.fromJS({}),
  title: title as string,
  ...(message && { message }),
  ...(buttons && { buttons }),
});
