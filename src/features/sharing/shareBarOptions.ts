/*
 * Lists the ways to share a case, with the look of each button and what it does with a link. The
 * share bar reads this table, fetches the link and hands it to the pressed option's spread. The
 * labels are looked up once, when this module loads.
 */
import { type Code, namedAfterThemselves } from '@/base/enums';
import { EmailType, generateEmailUrl } from '@/base/mail';
import { openURL } from '@/base/platform';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { t } from '@/base/strings';
import { IconType } from '@/ui/icons/iconTypes';
import { copyAndTell, offerToShare } from './offer';
import { keepWhole, openSmsUrl } from './openSmsUrl';
import { getShareUrlAndContent } from './shareLinks';

/** In the order in which they are shown. */
export const ShareBarOption = namedAfterThemselves(
  'EDIT',
  'PUBLISH',
  'INVITE',
  'SHARE',
  'COPY',
  'MESSAGE',
  'EMAIL',
  'TWITTER',
  'FACEBOOK',
);
export type ShareBarOption = Code<typeof ShareBarOption>;

interface Option {
  label: string;
  icon: IconType;
  iconSize?: number;
  /** What it does with the case's link. Options without this show only when the host asks for them. */
  spread?(url: string): unknown;
}

/**
 * Encoded as a whole, so that a "?" or "&" in the link stays part of the text and does not start
 * another parameter.
 */
const post = (url: string) => encodeURIComponent(`${t('check_out_this_item')}: ${url}`);

/**
 * The Record type demands an entry for each code, so a new option does not compile until it is
 * described here.
 */
export const shareBarOptions: Record<ShareBarOption, Option> = {
  EDIT: { label: t('edit_msg'), icon: IconType.EDIT, iconSize: 19 },
  PUBLISH: { label: t('post'), icon: IconType.GLOBE },
  INVITE: { label: t('invite'), icon: IconType.INVITE },
  SHARE: {
    label: `${t('share_to')}...`,
    icon: IconType.SHARE,
    // The sheet gets the bare link, with no words around it.
    spread: (itemUrl) => offerToShare(getShareUrlAndContent({ itemUrl, onlyShareUrl: true }).shareContent),
  },
  COPY: { label: t('copy_link'), icon: IconType.LINK, spread: (url) => copyAndTell(url) },
  MESSAGE: {
    label: t(IS_PLATFORM_IOS ? 'imessage' : 'messages'),
    icon: IconType.CHAT,
    spread: (message) => openSmsUrl({ message }),
  },
  EMAIL: {
    label: 'Email',
    icon: IconType.INBOX,
    spread: (body) => openURL(generateEmailUrl({ emailType: EmailType.SHARE_ITEM, body })),
  },
  TWITTER: {
    label: t('x_twitter'),
    icon: IconType.TWITTER,
    iconSize: 19,
    spread: (url) => openURL(`https://twitter.com/intent/tweet?text=${post(url)}`),
  },
  FACEBOOK: {
    label: t('facebook'),
    icon: IconType.FACEBOOK,
    // In "u" the link is encoded only where it would break the address: "x?a=1&b=2" becomes
    // "x?a=1%26b=2", so "b" is not taken for a parameter of the sharer. The quote is encoded in
    // full.
    spread: (url) =>
      openURL(`https://www.facebook.com/sharer/sharer.php?u=${keepWhole(url)}&quote=${post(url)}`),
  },
};
