import { copyTextToClipboard } from '@/base/platform';
import { t } from '@/base/strings';
import { showActionSheet } from './ActionSheet';
import { CvnToast, ToastType } from './CvnToast';
import { showFailure } from './failures';

const COPY = 0;
const sheet = { options: [t('copy_link'), t('cancel')], cancelButtonIndex: 1 };
const COPIED = t('copied_to_clipboard');

/** For a long press on a link: copies it as it is written in the text. */
export const offerToCopyLink = (link: string): void =>
  showActionSheet(sheet, async (index) => {
    if (index !== COPY) return;
    if (await copyTextToClipboard(link)) new CvnToast({ type: ToastType.SUCCESS, title: COPIED }).show();
    else showFailure();
  });
