import { emitDeviceEvent } from './events';

/** The new page must neither reach back into this one, nor hear from where it was opened. */
const openTab = (url: string) => window.open(url, '_blank', 'noopener,noreferrer');

const openings: Record<string, (url: string) => void> = {
  'http:': openTab,
  'https:': openTab,
  'mailto:': (url) => window.location.assign(url),
  'tel:': (url) => window.location.assign(url),
  'sms:': (url) => window.location.assign(url),
};

/** A browser opens a tab for whoever has just pressed something, and for a few seconds more. */
export const needsPress = (url: string) =>
  /^https?:/i.test(url) &&
  URL.canParse(url) &&
  (navigator as Partial<Navigator>).userActivation?.isActive === false;

/** Hands the link to the browser; false for links that belong to apps. */
export const openLink = async (url: string): Promise<boolean> => {
  const open = URL.canParse(url) ? openings[new URL(url).protocol] : undefined;
  if (!open) return false;
  emitDeviceEvent('opened', url);
  open(url);
  return true;
};
