import type { ShareContent } from '@/base/device/shareContent';
import { copyTextToClipboard, shareText } from '@/base/platform';
import { t } from '@/base/strings';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { alertOkay, showError } from '@/ui/overlay/failures';

const confirm = (title: string) => new CvnToast({ type: ToastType.SUCCESS, title }).show();

/** Opens the system's share sheet; where there is none, copies and says so. */
export const offerToShare = async (content: ShareContent) => {
  try {
    if ((await shareText(content)) === 'copied') confirm(t('link_copied_to_clipboard'));
  } catch {
    alertOkay(t('share_error'), '');
  }
};

/** Copies, and tells whether that worked. */
export const copyAndTell = async (text: string, title = t('copied_to_clipboard')) => {
  if (await copyTextToClipboard(text)) confirm(title);
  else showError(t('clipboard_refused'));
};
