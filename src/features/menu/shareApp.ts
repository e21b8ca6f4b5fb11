import { shareText } from '@/base/platform';
import { STORE_URL } from '@/base/settings';
import { t } from '@/base/strings';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { alertOkay } from '@/ui/overlay/failures';

export const shareApp = async () => {
  try {
    const outcome = await shareText(`${t('side_menu_share_link_text')} ${STORE_URL}`);
    if (outcome === 'copied')
      new CvnToast({ type: ToastType.SUCCESS, title: t('link_copied_to_clipboard') }).show();
  } catch {
    alertOkay(t('share_error'), '');
  }
};
