/*
 * Builds the preview record of a page from its address or from a JSON answer, for the hosts listed
 * in `sites`. `lookupOfSite` picks the lookup by host, and the caller runs it with the page and a
 * timeout. A failed request, an answer that isn't JSON or an address without a video id rejects
 * the promise.
 */
import { serviceTime } from '@/base/clock';
import { fetchPage } from '@/base/device/fetchPage';
import type { PreviewData, PreviewDataImage } from './previewData';

const MICROBLOG_PROXY_HOST = 'api.vxtwitter.com';

/** Makes the record of a page whose site tells more in another way than by its head. */
type Lookup = (page: { link: string; title?: string }, timeout: number) => Promise<PreviewData>;

const fetchJson = async (address: string, timeout: number) =>
  JSON.parse((await fetchPage({ address, timeout })).text);

/**
 * The address may come escaped for HTML: `?a=1&amp;b=2` becomes `?a=1&b=2`.
 */
const imageOf = (url: string, width?: number, height?: number): PreviewDataImage => ({
  url: url.replaceAll('&amp;', '&'),
  width,
  height,
});

/**
 * The greedy start makes the last marker count: `youtube.com/watch?v=abc&t=5` gives `abc`, not
 * `watch`.
 */
const VIDEO_ID = /^.*(?:youtube\.com\/|youtu\.be\/|vi?\/|u\/\w\/|embed\/|shorts\/|[?&]vi?=)([^#&?]*)/;

const video: Lookup = async (page) => {
  const videoId = VIDEO_ID.exec(page.link)?.[1];
  if (videoId === undefined) throw new Error('The address names no video');
  return { ...page, video: { videoId } };
};

const microblog: Lookup = async ({ link }, timeout) => {
  const post = await fetchJson(link.replace(new URL(link).hostname, MICROBLOG_PROXY_HOST), timeout);
  const [media] = post.media_extended ?? [];
  return {
    link,
    title: post.user_name && `${post.user_name} (@${post.user_screen_name})`,
    description: post.text,
    image: media && imageOf(media.url, media.size?.width, media.size?.height),
    retrievedAt: serviceTime(),
  };
};

const news: Lookup = async ({ link }, timeout) => {
  // The ending goes before the query: `/r/a/b?x=1` becomes `/r/a/b.json?x=1`. A `.json` that
  // already stands before a query is replaced, not doubled.
  const listing = await fetchJson(link.replace(/(?:\.json(?=\?))?(?=\?|$)/, '.json'), timeout);
  const post = listing[0].data.children[0].data;
  const shown = { link, title: post.subreddit, description: post.title };

  const source = post.preview?.images?.[0]?.source;
  if (source?.url) return { ...shown, image: imageOf(source.url, source.width, source.height) };
  // Sorting the keys makes the choice independent of their order in the answer.
  const [first] = Object.keys(post.media_metadata ?? {}).sort((a, b) => a.localeCompare(b));
  if (first === undefined) return { link, title: post.title, description: post.selftext };
  const { u, x, y } = post.media_metadata[first].s;
  return { ...shown, image: imageOf(u, x, y) };
};

const sites: [Lookup, string[]][] = [
  [video, ['youtube.com', 'www.youtube.com', 'm.youtube.com', 'youtu.be']],
  [microblog, ['twitter.com', 'x.com', 'vxtwitter.com']],
  [news, ['reddit.com', 'www.reddit.com']],
];

/**
 * The address needs its scheme, since `new URL` throws without one.
 */
export const lookupOfSite = (address: string): Lookup | undefined =>
  sites.find(([, hosts]) => hosts.includes(new URL(address).host))?.[0];
