import { openURL } from '@/base/platform';
import { IS_PLATFORM_IOS } from '@/base/settings';

/**
 * Encodes what would cut the text short or change it, and what no address may hold: some iPhones would encode the whole
 * once more. A link in it stays readable.
 */
export const keepWhole = (text: string) =>
  text.replace(/[%&#+\s"<>\\^`{|}]|[^\0-~\p{Surrogate}]/gu, encodeURIComponent);

/** Opens the system's composer of text messages. */
export const openSmsUrl = ({ phone, message }: { phone?: string | null; message: string }) =>
  openURL(
    `sms:${phone?.replace(/[^\d+*,;-]/g, '') ?? ''}${IS_PLATFORM_IOS ? '&' : '?'}body=${keepWhole(message)}`,
  );
