import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';

export const showError = (title: string, desc = '') =>
  new CvnToast({ type: ToastType.ERROR, title, desc }).show();

/** Tells what the service said, or at least that something went wrong. */
export const showFailure = (errors?: ServiceError[], fallback = t('generic_error_title')) => {
  const { title, desc } = errors?.[0] ?? {};
  if (title || desc) showError(title ?? '', desc);
  else showError(fallback, t('generic_error_desc'));
};
