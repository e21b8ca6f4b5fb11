import { fetchUserAgent } from '@/base/headers';
import { captureException } from '@/base/reports';
import { hideValue } from '@/base/secrets';
import { rootUrl, SHORT_LINK_ROOT_URL } from '@/base/settings';
import { getAllUrlParams, parseUrl } from '@/base/urls';
import { SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { KvoParam } from './actions';

/** The word behind a whole segment "o", wherever the link leads: https://corvana.example/o/AbC12?ciid=5 */
export const findCaseHash = (url: string): string | null => {
  const link = parseUrl(url);
  if (!link) return null;
  // In an address of the app's own scheme the first segment counts as the host.
  const segments = [link.host, ...link.pathname.split('/').filter(Boolean)];
  const marker = segments.indexOf('o');
  return (marker >= 0 && /^\w+/.exec(segments[marker + 1] ?? '')?.[0]) || null;
};

const serviceHost = parseUrl(rootUrl)?.host;

/** The same for the service's own links: whatever looks like them elsewhere is a page like any other. */
export const findOwnCaseHash = (url: string) =>
  parseUrl(url)?.host === serviceHost ? findCaseHash(url) : null;

/** The same for links that ought to lead to a case: others are reported. */
export const extractCaseHash = (url: string): string | null => {
  const hash = findCaseHash(url);
  if (hash) return hash;
  const complaint = parseUrl(url)
    ? 'Could not find case hash in URL'
    : 'Received malformed URL to extract case hash from';
  captureException(new Error(complaint), { url });
  return null;
};

/** People also copy what their browser shows above a case. Opened as a page, the app would begin anew within itself. */
export const findCaseInAddress = (url: string) => {
  const link = parseUrl(url);
  return link?.host === serviceHost ? /^\/case\/([\w-]+)/.exec(link?.pathname ?? '')?.[1] : undefined;
};

const shortHost = parseUrl(SHORT_LINK_ROOT_URL)?.host;

/** The service shares cases by links that don't tell which one they lead to. */
export const isShortLink = (url: string) => {
  const link = parseUrl(url);
  return link?.host === shortHost && /^\/\w+\/?$/.test(link?.pathname ?? '');
};

/** Whoever holds a link's token can join its case. From here on no report or log shows it. */
export const hideJoinToken = (url: string) => {
  for (const token of [getAllUrlParams(url)[KvoParam.EXPIRING_TOKEN]].flat()) {
    if (typeof token === 'string') hideValue(token);
  }
};

/** Where a short link leads to; other links stay as they are. Nothing when that can't be found out now. */
export const followShortLink = async (url: string): Promise<string | null> => {
  if (!isShortLink(url)) return url;
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), SHORT_HTTP_TIMEOUT);
  try {
    const headers = { 'User-Agent': await fetchUserAgent() };
    const answer = await fetch(url, { headers, signal: controller.signal });
    const target = answer.status < 400 ? answer.url : url;
    hideJoinToken(target);
    return target;
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
  }
};
