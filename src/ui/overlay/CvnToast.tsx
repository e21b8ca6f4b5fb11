/*
 * Binds the shared alert lifecycle to the toast card and gives the alert vocabulary toast names,
 * so that callers need not import from the alert modules.
 */
import { AlertAnimation, AlertHideTrigger, AlertPosition, AlertType } from './alerts';
import { CvnToastView } from './CvnToastView';
import { type AlertProps, DEFAULT_ALERT_TTL, SuperimposedAlert } from './SuperimposedAlert';
import type { SuperimposedViewOffset } from './vocabulary';

export const ToastType = AlertType;
export type ToastType = AlertType;
export const ToastPosition = AlertPosition;
export type ToastPosition = AlertPosition;
export const ToastAnimation = AlertAnimation;
export type ToastAnimation = AlertAnimation;
export const ToastHideTrigger = AlertHideTrigger;
export type ToastOffset = SuperimposedViewOffset;

export const DEFAULT_TOAST_TTL = DEFAULT_ALERT_TTL;

/** A card with a short message above everything: `new CvnToast({ title }).show()`. */
export class CvnToast extends SuperimposedAlert {
  /**
   * By type, superimposerRef cannot be passed, so a toast goes to the app-wide host and its offset
   * takes that host's insets into account.
   */
  constructor(props: Omit<AlertProps, 'superimposerRef'>) {
    super(CvnToastView, props);
  }
}
