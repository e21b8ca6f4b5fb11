import { BaseModel } from '@/models/baseModel';

/** The looks of a button. The second line names the same looks by colour. */
export const ButtonClass = {
  primary: 'primary',
  secondary: 'secondary',
  tertiary: 'tertiary',
  quaternary: 'quaternary',
  destructive: 'destructive',
  quinary: 'quinary',
  BORDERED: 'BORDERED',
  BLUE: 'primary',
  WHITE: 'secondary',
  CLEAR: 'tertiary',
  GREEN: 'quaternary',
  RED: 'destructive',
  PURPLE: 'quinary',
} as const;
export type ButtonClass = (typeof ButtonClass)[keyof typeof ButtonClass];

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
