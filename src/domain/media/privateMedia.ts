import { CVN_MARKET_ROOT_URL } from '@/base/settings';
import { getAllUrlParams, parseUrl, serializeUrlParams } from '@/base/urls';

const marketSite = parseUrl(CVN_MARKET_ROOT_URL);

/** Hosts that give out their media to signed-in users only. */
export const PRIVATE_MEDIA_HOSTS = [marketSite?.host];

/**
 * Whoever writes a message chooses the addresses in it. So the token goes to none but these very hosts, and only
 * over an encrypted line; the one exception is a service that itself is configured without.
 */
const isPrivate = (url: string) => {
  const parsed = parseUrl(url);
  if (!parsed || !PRIVATE_MEDIA_HOSTS.includes(parsed.host)) return false;
  return parsed.protocol === 'https:' || parsed.origin === marketSite?.origin;
};

const decode = (value: unknown) => {
  try {
    return typeof value === 'string' ? decodeURIComponent(value) : value;
  } catch {
    return value;
  }
};

/** The address from which a media file can be loaded: a private one names the user and the device. */
export const addAuthParamsForUrl = (
  url: string,
  authToken?: string | null,
  userAgent?: string | null,
): string => {
  if (!isPrivate(url)) return url;
  const [address = '', fragment] = url.split('#');
  const given = Object.entries(getAllUrlParams(address)).map(([name, value]) => [
    name,
    Array.isArray(value) ? value.map(decode) : decode(value),
  ]);
  const params = {
    ...Object.fromEntries(given),
    auth_token: authToken ?? undefined,
    USER_AGENT: userAgent ?? undefined,
  };
  return `${address.split('?')[0]}${serializeUrlParams(params)}${fragment ? `#${fragment}` : ''}`;
};
