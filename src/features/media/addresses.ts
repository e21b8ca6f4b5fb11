/*
 * Works out where the smaller sizes and stills of a media file lie. A thumbnail listed among the
 * variants wins; otherwise the address is derived from the name of the original. `getVariantUrl`
 * asks the media service instead, but just for pictures that come with variants.
 */
import { nullSafe } from '@/base/nullSafe';
import { CVN_MEDIA_ROOT_URL } from '@/base/settings';
import { serializeUrlParams } from '@/base/urls';
import {
  getMediaTypeFromUrlOrExtension,
  ImageVariant,
  MEDIA_OBJECT_LOADING,
  MEDIA_OBJECT_LOADING_URL,
  MEDIA_TYPE,
  type MediaItem,
  type MediaVariant,
} from '@/models/media';

export const S3_RELATIVE_DIR_PATH_IMAGES = '/media/img/';
export const S3_RELATIVE_DIR_PATH_VIDEOS = '/media/vid/';

type MaybeUrl = string | null | undefined;
type Variants = readonly MediaVariant[] | null | undefined;

/**
 * Swaps the size in the file name and leaves the rest alone, the query included. An address
 * without `_original.` comes back unchanged.
 */
export const getVariantUrlForOriginalImage = <Url extends MaybeUrl>(url: Url, variant: ImageVariant) =>
  url?.replace('_original.', `_${variant}.`) as Url extends string ? string : Url;

export const getOptimizedUrlForOriginalImage = <Url extends MaybeUrl>(url: Url) =>
  getVariantUrlForOriginalImage(url, ImageVariant.OPTIMIZED);

const findVariant = (variants: Variants, name: ImageVariant) =>
  variants?.find(({ variant }) => variant === name);

/**
 * Gives undefined when no thumbnail is listed, so that callers can fall back on a derived name.
 */
const listedThumbnail = (variants: Variants) =>
  nullSafe(findVariant)(variants, ImageVariant.THUMBNAIL).match({
    present: ({ url }) => `${CVN_MEDIA_ROOT_URL}${url}`,
    absent: () => undefined,
  });

export const getThumbnailUrlForOriginalImage = <Url extends MaybeUrl>(
  url: Url,
  media?: { variants?: Variants } | null,
) => listedThumbnail(media?.variants) ?? getVariantUrlForOriginalImage(url, ImageVariant.THUMBNAIL);

/** A still of the video lies among the pictures, under the video's name. */
export const getThumbnailForVideo = (url: MaybeUrl, variants?: Variants): string | undefined => {
  const listed = listedThumbnail(variants);
  if (listed || !url) return listed;
  // The query goes along as it is written: it may hold the login, encoded already.
  const [, path = '', query = ''] = /^([^?#]*)\??([^#]*)/.exec(url) ?? [];
  // `/media/vid/a.b.mp4?k=1` becomes `/media/img/a.b.jpg?k=1`: the folder is swapped and the
  // ending after the last dot replaced. A fragment is dropped.
  const picture = path.replace(S3_RELATIVE_DIR_PATH_VIDEOS, S3_RELATIVE_DIR_PATH_IMAGES);
  return `${picture.slice(0, picture.lastIndexOf('.') + 1)}jpg?${query}`;
};

type Stored = Pick<MediaItem, 'id' | 'original'> & { variants?: Variants };

/** Makes a function that finds out where one size of a file lies, and asks the media service once per file. */
export const getVariantUrl = (rootUrl: string, variant: ImageVariant) => {
  // The cases that need no request come first, and their order matters: a file still loading is
  // recognised by its id before its address is looked at.
  const resolve = async ({ id, original, variants }: Stored): Promise<MaybeUrl> => {
    if (id === MEDIA_OBJECT_LOADING) return MEDIA_OBJECT_LOADING_URL;
    const kind = getMediaTypeFromUrlOrExtension(original);
    if (!kind) return undefined;
    if (kind !== MEDIA_TYPE.IMAGE) return getThumbnailForVideo(original);
    if (!variants) return original;
    const query = serializeUrlParams({ ...findVariant(variants, variant) });
    const answer = await fetch(`${rootUrl.replace(/\/$/, '')}/${encodeURIComponent(id)}/${query}`);
    return (await answer.json()).url;
  };

  // Holds promises rather than answers, so calls made while a request is running share it. The
  // whole record is the key: a file whose variants have changed is asked for anew.
  const asked = new Map<string, Promise<MaybeUrl>>();
  return (media: Stored) => {
    const key = JSON.stringify(media);
    const address = asked.get(key) ?? resolve(media);
    asked.set(key, address);
    return address;
  };
};
