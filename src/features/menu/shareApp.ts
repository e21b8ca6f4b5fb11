/*
 * Hands the translated text and the store address to offerToShare.
 */
import { STORE_URL } from '@/base/settings';
import { t } from '@/base/strings';
import { offerToShare } from '@/features/sharing/offer';

export const shareApp = () => offerToShare({ message: `${t('side_menu_share_link_text')} ${STORE_URL}` });
