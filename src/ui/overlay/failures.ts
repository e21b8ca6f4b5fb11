import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { CvnToast, ToastPosition, ToastType } from './CvnToast';

/** At the top: the fields to correct and the button to try again are at the bottom. */
export const showError = (title: string, desc = '') =>
  new CvnToast({ type: ToastType.ERROR, pos: ToastPosition.TOP, title, desc }).show();

/** Tells what the service said, or at least that something went wrong. */
export const showFailure = (errors?: ServiceError[], fallback = t('generic_error_title')) => {
  const { title, desc } = errors?.[0] ?? {};
  if (title || desc) showError(title ?? '', desc);
  else showError(fallback, t('generic_error_desc'));
};

/** For what must be answered before one goes on. */
export const alertOkay = (title: string, message?: string | null) =>
  CvnAlertModal.alert(title, message, [{ title: t('okay'), onPress: CvnAlertModal.dismiss }]);

export const alertFailure = (
  errors: ServiceError[] | undefined,
  fallback = t('generic_error_title'),
  fallbackMessage?: string,
) => {
  const [error] = errors ?? [];
  alertOkay(error?.title || fallback, error ? error.desc : fallbackMessage);
};
