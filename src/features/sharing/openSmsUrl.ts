import { openURL } from '@/base/platform';
import { IS_PLATFORM_IOS } from '@/base/settings';

/** Encodes only what would cut the text short or change it, so that a link in it stays readable. */
export const keepWhole = (text: string) => text.replace(/[%&#+\s]/g, encodeURIComponent);

/** Opens the system's composer of text messages. */
export const openSmsUrl = ({ phone, message }: { phone?: string | null; message: string }) =>
  openURL(
    `sms:${phone?.replace(/[^\d+*,;-]/g, '') ?? ''}${IS_PLATFORM_IOS ? '&' : '?'}body=${keepWhole(message)}`,
  );
