import { CVN_MARKET_ROOT_URL } from '@/base/settings';
import { getAllUrlParams, parseUrl, serializeUrlParams } from '@/base/urls';

const marketSite = parseUrl(CVN_MARKET_ROOT_URL);

/** Hosts that give out their media to signed-in users only. */
export const PRIVATE_MEDIA_HOSTS = [marketSite?.host];

/**
 * A slash may also be spelled out, and some services leave out what stands behind a semicolon: "..;/" would then lead
 * out of the folder.
 */
const MEDIA_PATH = /^\/media\/(?!.*(?:;|%(?:2f|5c|3b)))/i;

/**
 * Whoever writes a message chooses the addresses in it. So the token goes to none but the files of these very hosts,
 * never to an address that does something, and only over an encrypted line; the one exception is a service that itself
 * is configured without.
 */
const readPrivate = (url: string) => {
  const parsed = parseUrl(url);
  if (!parsed || !PRIVATE_MEDIA_HOSTS.includes(parsed.host) || !MEDIA_PATH.test(parsed.pathname)) return null;
  return parsed.protocol === 'https:' || parsed.origin === marketSite?.origin ? parsed : null;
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
  const file = readPrivate(url);
  if (!file) return url;
  const given = Object.entries(getAllUrlParams(file.href)).map(([name, value]) => [
    name,
    Array.isArray(value) ? value.map(decode) : decode(value),
  ]);
  const params = {
    ...Object.fromEntries(given),
    auth_token: authToken ?? undefined,
    USER_AGENT: userAgent ?? undefined,
  };
  // As it was understood here: whoever loads the file might read an odd spelling as another host.
  return `${file.origin}${file.pathname}${serializeUrlParams(params)}${file.hash}`;
};

/** Whoever gets to know such an address can do what the user can. */
export const holdsLogin = (url: string) => readPrivate(url)?.searchParams.has('auth_token') ?? false;
