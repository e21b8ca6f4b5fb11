/*
 * Shares the translated text with the store address and handles the outcome itself: a failed share
 * ends in an alert.
 */
import { shareText } from '@/base/platform';
import { STORE_URL } from '@/base/settings';
import { t } from '@/base/strings';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';

export const shareApp = async () => {
  try {
    const outcome = await shareText(`${t('side_menu_share_link_text')} ${STORE_URL}`);
    // Only a copy is confirmed; other outcomes end silently.
    if (outcome === 'copied')
      new CvnToast({ type: ToastType.SUCCESS, title: t('link_copied_to_clipboard') }).show();
  } catch {
    CvnAlertModal.alert(t('share_error'), '', [{ title: t('okay'), onPress: CvnAlertModal.dismiss }]);
  }
};
