import { showSystemAlert } from './device/alert';
import { writeToClipboard } from './device/clipboard';
import { systemLocale } from './device/locale';
import { needsPress, openLink } from './device/openLink';
import { openSystemSettings } from './device/permissions';
import type { PermissionAnswer, PermissionName } from './device/permissionTypes';
import { openShareSheet } from './device/share';
import type { ShareContent } from './device/shareContent';
import { captureException } from './reports';

export const AppStateStatusEnum = {
  ACTIVE: 'active',
  BACKGROUND: 'background',
  INACTIVE: 'inactive',
  UNKNOWN: 'unknown',
  EXTENSION: 'extension',
} as const;

/** What `requestPermission` can be asked for; one question covers photos and videos. */
export const RN_PERMISSIONS = {
  PHOTO: 'photo',
  NOTIFICATIONS: 'notifications',
} as const satisfies Record<string, PermissionName>;

export const RN_PERMISSION_RESULTS = {
  DENIED: 'denied',
  RESTRICTED: 'restricted',
  GRANTED: 'granted',
  UNAVAILABLE: 'unavailable',
  LIMITED: 'limited',
  BLOCKED: 'blocked',
} as const satisfies Record<string, PermissionAnswer>;

let showAlert = showSystemAlert;

/** Lets the app's own dialog say what the system's plain one would. */
export const showAlertsWith = (show: (text: string) => void) => {
  showAlert = show;
};

let askForPress = (_url: string, _open: () => void) => {};

/** Lets the app ask whoever has waited so long that the browser would hold a page back. */
export const askForPressWith = (ask: typeof askForPress) => {
  askForPress = ask;
};

/** Answers whether the text got there: the system may refuse it. */
export const copyTextToClipboard = async (text: string | null | undefined): Promise<boolean> => {
  if (!text) return false;
  try {
    await writeToClipboard(text);
    return true;
  } catch (error) {
    captureException(error, { level: 'warning' });
    return false;
  }
};

/** Offers the text to other apps. Where there is no share sheet it goes to the clipboard, and the user should know. */
export const shareText = async (content: ShareContent): Promise<'offered' | 'copied'> => {
  if (await openShareSheet(content)) return 'offered';
  await writeToClipboard(content.url ?? content.message);
  return 'copied';
};

/** Opens a page, a mail or whatever else the link is for; the user is told when nothing can open it. */
export const openURL = async (url: string): Promise<void> => {
  if (needsPress(url)) return askForPress(url, () => void openURL(url));
  try {
    if (!(await openLink(url))) showAlert(`Can't open url: ${url}`);
  } catch {
    // The system has told the user already.
  }
};

export const openSettings = async (): Promise<void> => {
  try {
    await openSystemSettings();
  } catch (error) {
    captureException(error, { level: 'warning' });
  }
};

const toLanguageTag = (identifier = '') => {
  const tag = identifier.replace(/@.*/, '').replaceAll('_', '-');
  try {
    return Intl.getCanonicalLocales(tag)[0] ?? 'en-US';
  } catch {
    return 'en-US';
  }
};

const locale = toLanguageTag(systemLocale);

/** The language tag by which numbers are written. */
export const getLocale = (): string => locale;
