import { rootUrl } from '@/base/settings';

export interface ProfilePhoto {
  id: number;
  largeUrl: string;
  mediumUrl: string;
  originalHeight: number;
  originalUrl: string;
  originalWidth: number;
  smallUrl: string;
  thumbUrl: string;
  uploadedAt: string;
  /** What to show at full size; not every service sends it. */
  url?: string;
}

const URL_FIELDS = ['thumbUrl', 'smallUrl', 'mediumUrl', 'largeUrl', 'originalUrl'] as const;

export const createEmptyProfilePhoto = (): ProfilePhoto => ({
  id: -1,
  largeUrl: '',
  mediumUrl: '',
  originalHeight: 0,
  originalUrl: '',
  originalWidth: 0,
  smallUrl: '',
  thumbUrl: '',
  uploadedAt: '',
});

const LABEL = '[a-z\\d\\u00a1-\\uffff](?:[a-z\\d\\u00a1-\\uffff-]*[a-z\\d\\u00a1-\\uffff])?';
const ABSOLUTE_URL = new RegExp(
  '^(?:https?|ftp)://(?:\\S+@)?' +
    `(?<host>(?:\\d{1,3}\\.){3}\\d{1,3}|(?:${LABEL}\\.)+[a-z\\u00a1-\\uffff]{2,}\\.?)` +
    '(?::\\d{2,5})?(?:[/?#]\\S*)?$',
  'i',
);

const isPublicAddress = ([a = 0, b = 0, c = 0, d = 0]: number[]) =>
  a >= 1 &&
  a <= 223 &&
  b <= 255 &&
  c <= 255 &&
  d >= 1 &&
  d <= 254 &&
  a !== 10 &&
  a !== 127 &&
  !(a === 169 && b === 254) &&
  !(a === 192 && b === 168) &&
  !(a === 172 && b >= 16 && b <= 31);

/** Whether the text is a whole address of a public host. */
export const isValidUrl = (text?: string | null): boolean => {
  const host = ABSOLUTE_URL.exec(text ?? '')?.groups?.host;
  if (!host) return false;
  return /^[\d.]+$/.test(host) ? isPublicAddress(host.split('.').map(Number)) : true;
};

/**
 * Completes an address that the services give relative to their root.
 * A root on a local or private host is no public address, hence the test for the root itself:
 * a completed address has to come back unchanged, however often it is restored.
 */
export const addRootUrlIfPartial = (url?: unknown): string => {
  if (typeof url !== 'string' || !url) return '';
  if (url.startsWith(`${rootUrl}/`) || isValidUrl(url)) return url;
  return `${rootUrl}${url.startsWith('/') ? '' : '/'}${url}`;
};

const withCompleteUrls = (photo: ProfilePhoto): ProfilePhoto => ({
  ...photo,
  ...(Object.fromEntries(URL_FIELDS.map((field) => [field, addRootUrlIfPartial(photo[field])])) as Pick<
    ProfilePhoto,
    (typeof URL_FIELDS)[number]
  >),
});

export const parseProfilePhotoFromApiData = (
  photo?: Partial<ProfilePhoto> | null,
  fallback: ProfilePhoto = createEmptyProfilePhoto(),
  completeUrls = true,
): ProfilePhoto => {
  if (!photo) return fallback;
  return completeUrls ? withCompleteUrls(photo as ProfilePhoto) : (photo as ProfilePhoto);
};

export const parseProfilePhotoFromIPhoto = (
  photo?: Partial<ProfilePhoto> | null,
  fallback: ProfilePhoto = createEmptyProfilePhoto(),
  completeUrls = true,
): ProfilePhoto => {
  if (!photo) return fallback;
  const { originalWidth, originalHeight, thumbUrl, smallUrl, mediumUrl, largeUrl, originalUrl } =
    photo as ProfilePhoto;
  const urls = { thumbUrl, smallUrl, mediumUrl, largeUrl, originalUrl };
  const made = { ...createEmptyProfilePhoto(), ...urls, originalWidth, originalHeight };
  return completeUrls ? withCompleteUrls(made) : made;
};
