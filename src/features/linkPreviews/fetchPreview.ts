import { serviceTime } from '@/base/clock';
import { fetchPage } from '@/base/device/fetchPage';
import { getRequestHeaders } from '@/base/headers';
import { rootUrl } from '@/base/settings';
import { TAG_PATTERN } from '@/models/markup/scan';
import { findOwnCaseHash } from '@/runtime/links/links';
import { getHtmlEntitiesDecodedText, REGEX_IMAGE_CONTENT_TYPE, readHead, readImageSources } from './html';
import { getActualImageUrl, getPreviewDataImage } from './images';
import { storePreview } from './previewCache';
import type { PreviewData, PreviewDataImage } from './previewData';
import { lookupOfSite } from './sites';

/** Many sites give their titles to browsers only. */
const BROWSER = {
  'User-Agent':
    'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/74.0.3729.169 Safari/537.36',
};
const FALLBACK_IMAGES = 5;
/** More than a card shows, and little enough to keep a hundred of. */
const MAX_TEXT_LENGTH = 600;
const MAX_ADDRESS_LENGTH = 2000;

/**
 * Whoever writes a link could have its readers' apps do something in their names. So the login goes to what stands
 * behind a case's link and to nothing else, and of such a link only its hash is asked for.
 */
const getPage = async (link: string, timeout: number) => {
  const address = /^https?:\/\//i.test(link) ? link : `https://${link}`;
  const hash = findOwnCaseHash(address);
  if (!hash) return fetchPage({ address, headers: BROWSER, timeout });
  const headers = await getRequestHeaders({}, true);
  const page = await fetchPage({ address: `${rootUrl}/o/${hash}`, headers, isPrivate: true, timeout });
  // A press on the card opens the whole link.
  return { ...page, url: address };
};

const areaOf = (image?: PreviewDataImage) => (image?.width ?? 0) * (image?.height ?? 0);

const findLargestImage = async (link: string, html: string) => {
  let largest: PreviewDataImage | undefined;
  for (const source of readImageSources(html, FALLBACK_IMAGES)) {
    const image = await getPreviewDataImage(getActualImageUrl(link, source));
    if (areaOf(image) > areaOf(largest)) largest = image;
  }
  return largest;
};

const extract = async (
  link: string,
  html: string,
  { title, metas }: ReturnType<typeof readHead>,
): Promise<PreviewData> => {
  const announced = metas('og:image')
    .map((source) => getActualImageUrl(link, source))
    .find(Boolean);
  return {
    link,
    title: title ?? getHtmlEntitiesDecodedText(metas('og:title')[0]),
    description: getHtmlEntitiesDecodedText(metas('og:description', 'description')[0]),
    image: (await getPreviewDataImage(announced)) ?? (await findLargestImage(link, html)),
    retrievedAt: serviceTime(),
  };
};

const clip = (text: unknown) => (typeof text === 'string' ? text.slice(0, MAX_TEXT_LENGTH) : undefined);

/** Taking one tag out can put another together. */
const withoutTags = (text: string): string => {
  const stripped = text.replace(TAG_PATTERN, '');
  return stripped === text ? stripped : withoutTags(stripped);
};

/** A description is drawn as a message is, and a foreign page must not forge mentions and amounts in it. */
const tame = ({ title, description, image, ...rest }: PreviewData): PreviewData => {
  const text = clip(description);
  return {
    ...rest,
    title: clip(title),
    description: text && withoutTags(text),
    image:
      image && image.url.length <= MAX_ADDRESS_LENGTH && /^https?:\/\//i.test(image.url) ? image : undefined,
  };
};

/** Gives as much as was found out before anything failed; only a complete record is stored. */
export const fetchPreview = async (parsedLink: string, timeout: number): Promise<PreviewData> => {
  let soFar: PreviewData = {};
  try {
    const { status, url: link, contentType, text } = await getPage(parsedLink, timeout);
    if (status >= 400) return {};
    if (REGEX_IMAGE_CONTENT_TYPE.test(contentType)) return { link, image: await getPreviewDataImage(link) };
    if (!text) return { link };

    const head = readHead(text);
    const page = { link, title: clip(head.title) };
    soFar = page;
    const preview = tame(await (lookupOfSite(link)?.(page, timeout) ?? extract(link, text, head)));
    storePreview(parsedLink, preview);
    return preview;
  } catch {
    return soFar;
  }
};
