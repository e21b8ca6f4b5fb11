import { applicationName, fetchWebUserAgent, systemName } from './device/info';
import { APP_NAME, IS_PLATFORM_IOS, VERSION } from './settings';
import { STORAGE_KEYS, storage } from './storage';

export type Headers = Record<string, string>;

/** How the app names itself to the services. */
export const fetchUserAgent = async (): Promise<string> =>
  IS_PLATFORM_IOS ? fetchWebUserAgent() : `${applicationName}/${systemName}`;

/** What every call tells about the app; nothing that belongs to the user. */
export const addPublicHeaders = async (headers: Headers = {}): Promise<Headers> =>
  Object.assign(headers, {
    'app-version': VERSION,
    'User-Agent': await fetchUserAgent(),
    'User-Agent-Source': 'CorvanaMobileNative',
    'os-type': IS_PLATFORM_IOS ? 'iOS' : 'A',
    app: APP_NAME,
  });

/** The full set, for the services' own addresses only. It fills and returns the given record. */
export const getRequestHeaders = async (
  headers: Headers = {},
  mobileVerification = false,
): Promise<Headers> => {
  await addPublicHeaders(headers);
  const authToken = storage.getString(STORAGE_KEYS.AUTH_TOKEN);
  const deviceId = storage.getString(STORAGE_KEYS.DEVICE_ID);
  if (authToken) headers['Auth-Token'] = authToken;
  if (deviceId) headers.device_id = deviceId;
  if (mobileVerification) {
    // Only signing in needs it, and its checksum has no use elsewhere.
    const { createMobileVerificationCode } = await import('./mobileVerification');
    headers['mobile-verification'] = createMobileVerificationCode();
  }
  return headers;
};
