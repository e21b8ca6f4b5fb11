/*
 * Describes the browser the app runs in: the constants are worked out once at load, while the
 * device id is looked up in storage at each call.
 */
import { hasTwoPanes } from './panes';
import { createUuid } from './uuid';

export type DeviceType = 'Handset' | 'Tablet' | 'Desktop';

/**
 * The first match wins: Android also says Linux, and an iPhone says "like Mac OS X", so both must
 * come earlier.
 */
const systems: [RegExp, string][] = [
  [/iPhone|iPad/, 'iOS'],
  [/Android/, 'Android'],
  [/Windows/, 'Windows'],
  [/Mac OS X/, 'macOS'],
  [/CrOS/, 'ChromeOS'],
  [/Linux/, 'Linux'],
];

const userAgent = navigator.userAgent;

export const isPad = false;
export const deviceType: DeviceType = hasTwoPanes() ? 'Desktop' : 'Handset';
export const applicationName = 'Corvana';
export const systemName = systems.find(([pattern]) => pattern.test(userAgent))?.[1] ?? 'Web';
/**
 * "Mac OS X 10_15_7" gives "10.15.7"; without a match the version is empty.
 */
export const systemVersion =
  /(?:Android|Windows NT|Mac OS X|OS|CrOS \S+) ([\d._]+)/.exec(userAgent)?.[1]?.replaceAll('_', '.') ?? '';

export const fetchWebUserAgent = async () => userAgent;

const UNIQUE_ID = 'corvana.device-id';

/** Names this browser, and outlives the wipe at logout; nothing where no page may keep anything. */
export const fetchUniqueId = async (): Promise<string | null> => {
  try {
    const id = localStorage.getItem(UNIQUE_ID) ?? createUuid();
    localStorage.setItem(UNIQUE_ID, id);
    return id;
  } catch {
    return null;
  }
};
