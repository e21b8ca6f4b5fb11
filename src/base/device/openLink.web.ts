import { emitDeviceEvent } from './events';

const openings: Record<string, (url: string) => void> = {
  // The new page must not reach back into this one.
  'http:': (url) => window.open(url, '_blank', 'noopener'),
  'https:': (url) => window.open(url, '_blank', 'noopener'),
  'mailto:': (url) => window.location.assign(url),
  'tel:': (url) => window.location.assign(url),
  'sms:': (url) => window.location.assign(url),
};

/** Hands the link to the browser; false for links that belong to apps. */
export const openLink = async (url: string): Promise<boolean> => {
  const open = URL.canParse(url) ? openings[new URL(url).protocol] : undefined;
  if (!open) return false;
  emitDeviceEvent('opened', url);
  open(url);
  return true;
};
