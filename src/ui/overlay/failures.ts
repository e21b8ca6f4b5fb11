import { endsLogin, type ServiceError } from '@/base/apiErrors';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { CvnToast, ToastPosition, ToastType } from './CvnToast';

/** The fields to correct and the buttons to go on with are at the bottom. */
const atTop = { pos: ToastPosition.TOP, offset: { top: spacingScale[2] } };

const WARNING_TIME = 8000;

let shownError: CvnToast | undefined;
let shownSuccess: CvnToast | undefined;

/** For the next try: what was wrong with the last one is out of date. */
export const hideError = () => {
  shownError?.hide();
  shownError = undefined;
};

export const showError = (title: string, desc = '') => {
  hideError();
  shownSuccess?.hide();
  shownError = new CvnToast({ ...atTop, type: ToastType.ERROR, title, desc });
  shownError.show();
};

export const showSuccess = (title: string, desc?: string) => {
  hideError();
  shownSuccess?.hide();
  shownSuccess = new CvnToast({ ...atTop, type: ToastType.SUCCESS, title, desc });
  shownSuccess.show();
};

export const showWarning = (title: string, desc: string) =>
  new CvnToast({ ...atTop, type: ToastType.WARNING, title, desc, expire: WARNING_TIME }).show();

/** Tells what the service said, or at least that something went wrong. A login that has ended has its own dialog. */
export const showFailure = (errors: ServiceError[] = [], fallback = t('generic_error_title')) => {
  if (endsLogin(errors)) return;
  const { title, desc } = errors[0] ?? {};
  if (title || desc) showError(title ?? '', desc);
  else showError(fallback, t('generic_error_desc'));
};

/** For what must be answered before one goes on. */
export const alertOkay = (title: string, message?: string | null) =>
  CvnAlertModal.alert(title, message, [{ title: t('okay'), onPress: CvnAlertModal.dismiss }]);

/** Only a press opens a page that came late. */
export const offerPage = (url: string, open: () => void) =>
  CvnAlertModal.alert(new URL(url).host, t('page_opens_in_tab'), [
    {
      title: t('open'),
      onPress: () => {
        CvnAlertModal.dismiss();
        open();
      },
    },
    { title: t('cancel'), onPress: CvnAlertModal.dismiss },
  ]);

export const alertFailure = (
  errors: ServiceError[] | undefined,
  fallback = t('generic_error_title'),
  fallbackMessage?: string,
) => {
  const [error] = errors ?? [];
  alertOkay(error?.title || fallback, error ? error.desc : fallbackMessage);
};
