/*
 * Defines the kinds of media and the record of an attached file, and works out kind and MIME type
 * from addresses. The lookups go through one table of extensions: `getExtFromUrl` finds a key of
 * that table in the address, and the other functions read the kind or MIME type stored under it.
 * `MediaItem` accepts several names for the same address or kind and fills them all with one
 * value, so readers may use whichever they know.
 */
import { type Code, UploadStatus } from '@/base/enums';
import { CVN_MEDIA_ROOT_URL } from '@/base/settings';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';

export { UploadStatus };

export const MEDIA_TYPE = { IMAGE: 'IMAGE', VIDEO: 'VIDEO', PDF: 'PDF' } as const;
export type MEDIA_TYPE = Code<typeof MEDIA_TYPE>;
export const IMAGE_MEDIA_TYPE = MEDIA_TYPE.IMAGE;
export const VIDEO_MEDIA_TYPE = MEDIA_TYPE.VIDEO;
export const PDF_MEDIA_TYPE = MEDIA_TYPE.PDF;

/** The kinds as the services number them, and the way back to their names. */
export const MEDIA_TYPE_ENUM = { IMAGE: 1, VIDEO: 2, PDF: 3, 1: 'IMAGE', 2: 'VIDEO', 3: 'PDF' } as const;
export const MEDIA_TYPE_INVALID = -1;

export const ImageVariant = {
  LARGE: 'large',
  MEDIUM: 'medium',
  NANO: 'nano',
  OPTIMIZED: 'optimized',
  ORIGINAL: 'original',
  SMALL: 'small',
  THUMBNAIL: 'thumbnail',
  TINY: 'tiny',
} as const;
export type ImageVariant = Code<typeof ImageVariant>;

export const MEDIA_MIME_TYPE_ENUM = {
  IMAGE_PNG: 'image/png',
  IMAGE_JPEG: 'image/jpeg',
  VIDEO_MP4: 'video/mp4',
} as const;

export const DEFAULT_MEDIA_SELECTION_LIMIT = 10;
/** The id and the picture of a record that stands in while the real one loads. */
export const MEDIA_OBJECT_LOADING = 'image_loading';
export const MEDIA_OBJECT_LOADING_URL = 'imageLoadingUrl';
/** Shown in place of a document's preview. */
export const PDF_ICON = `${CVN_MEDIA_ROOT_URL}/media/img/pdf_icon.png`;
export const MEDIA_OBJECT_IMAGE_WIDTH_TO_HEIGHT_RATIO = 1.5;

/**
 * Keys are lower case, as the lookups expect. Their order matters to `getExtFromMimeType`, which
 * takes the first match: `video/mpeg` gives `mpg`, not `mpeg`.
 */
const EXTENSIONS: Record<string, { type: MEDIA_TYPE; mime: string }> = {
  mp4: { type: MEDIA_TYPE.VIDEO, mime: 'video/mp4' },
  mov: { type: MEDIA_TYPE.VIDEO, mime: 'video/quicktime' },
  mpg: { type: MEDIA_TYPE.VIDEO, mime: 'video/mpeg' },
  mpeg: { type: MEDIA_TYPE.VIDEO, mime: 'video/mpeg' },
  ts: { type: MEDIA_TYPE.VIDEO, mime: 'video/MP2T' },
  png: { type: MEDIA_TYPE.IMAGE, mime: 'image/png' },
  jpg: { type: MEDIA_TYPE.IMAGE, mime: 'image/jpg' },
  jpeg: { type: MEDIA_TYPE.IMAGE, mime: 'image/jpeg' },
  heic: { type: MEDIA_TYPE.IMAGE, mime: 'image/heic' },
  pdf: { type: MEDIA_TYPE.PDF, mime: 'application/pdf' },
};

/**
 * The own-property check keeps words such as "constructor" from finding something inherited by the
 * table object.
 */
const knownExtension = (extension?: string | null) =>
  extension && Object.hasOwn(EXTENSIONS, extension) ? EXTENSIONS[extension] : undefined;

/**
 * Without a dot the whole text is kept up to a question mark, because -1 + 1 starts the slice at
 * 0.
 */
const afterLastDot = (text: string) => text.slice(text.lastIndexOf('.') + 1).split('?')[0];

/** The extension may end the path, or be the last value of the query, which may have dots of its own. */
export const getExtFromUrl = (url?: string | null): string | null => {
  if (!url) return null;
  const address = url.toLowerCase();
  // Without an equals sign this is the whole address, which is how a bare "PNG" is recognised.
  const lastValue = address.slice(address.lastIndexOf('=') + 1);
  const [path = ''] = address.split(/[?#]/);
  // The first candidate found in the table wins. For `x?name=photo.png` the last value is no
  // extension, but the part after the last dot is. For `scan.pdf?v=1.2` both fail, and the path
  // alone gives `pdf`.
  return [lastValue, afterLastDot(address), afterLastDot(path)].find(knownExtension) ?? null;
};

export const getMediaTypeFromUrlOrExtension = (urlOrExtension?: string | null): MEDIA_TYPE | null =>
  knownExtension(getExtFromUrl(urlOrExtension))?.type ?? null;

export const getMimeTypeFromUrl = (url?: string | null): string | null =>
  knownExtension(getExtFromUrl(url))?.mime ?? null;

/**
 * The address goes first; the extension counts only when the address tells nothing. It is not
 * lower-cased here.
 */
export const getMimeTypeFromUrlOrExtension = (
  url?: string | null,
  extension?: string | null,
): string | undefined => getMimeTypeFromUrl(url) ?? knownExtension(extension)?.mime;

/**
 * Both sides are lower-cased because the table itself holds capitals, as in `video/MP2T`. A
 * missing type matches no entry.
 */
export const getExtFromMimeType = (mimeType?: string | null): string | undefined =>
  Object.entries(EXTENSIONS).find(([, { mime }]) => mime.toLowerCase() === mimeType?.toLowerCase())?.[0];

/**
 * A missing kind counts as an image.
 */
export const mediaTypeToEnum = (type?: MEDIA_TYPE | null): number =>
  (type && MEDIA_TYPE_ENUM[type]) || MEDIA_TYPE_ENUM.IMAGE;

export const isValidMediaType = (type?: number | null): boolean => type === 1 || type === 2 || type === 3;

export const MEDIA_SORT_COMPARATOR = (a: Pick<MediaItem, 'pos'>, b: Pick<MediaItem, 'pos'>): number =>
  a.pos - b.pos;

/** Fits the picture into the room, keeping its proportions. */
export const getImageResizedDimensions = (
  width: number,
  height: number,
  maxWidth: number,
  maxHeight: number,
): { width: number; height: number } => {
  // The smaller ratio makes both sides fit. 800 × 400 in a room of 400 × 400 is scaled by 0.5 to
  // 400 × 200. Results are not rounded.
  const scale = Math.min(maxWidth / width, maxHeight / height);
  return { width: width * scale, height: height * scale };
};

export interface MediaVariant {
  variant: ImageVariant;
  mime: string;
  filename: string;
  /** A path under the media service's root. */
  url: string;
}

/** An attached file, from the moment it is picked to its copies on the media service. */
export interface MediaItem {
  modelName?: string;
  id: string;
  name: string;
  mimeType?: string | null;
  mediaType?: number | null;
  /**
   * Same value as `mediaType`, under the service's spelling; written after reading, so the two
   * agree.
   */
  media_type?: number | null;
  localUrl?: string;
  urlOrigin?: string;
  src?: string | null;
  /** Empty until the upload has succeeded. */
  original?: string | null;
  variants: MediaVariant[];
  uploadStatus?: UploadStatus;
  /**
   * Sort key for `MEDIA_SORT_COMPARATOR`, lowest first.
   */
  pos: number;
}

const MediaItemModel = BaseModel<MediaItem>(
  {},
  {
    id: '',
    name: '',
    mimeType: null,
    mediaType: null,
    media_type: null,
    localUrl: '',
    urlOrigin: '',
    src: '',
    original: '',
    variants: [],
    uploadStatus: undefined,
    pos: 0,
  },
  'MediaItem',
  {
    // With `||`, an empty string gives way to the next name just as a missing value does. Each
    // address is then stored under both of its names, so a record that was read once gives the
    // same values when read again.
    preProcess: (data) => {
      const urlOrigin = data.urlOrigin || data.localUrl;
      const original = data.original || data.src || data.remoteUrl;
      const mediaType = data.mediaType || data.media_type;
      return { ...data, urlOrigin, localUrl: urlOrigin, mediaType, original, src: original };
    },
    postProcess: (item) => ({ ...item, media_type: item.mediaType }),
  },
);

export const MediaItem = {
  ...MediaItemModel,
  // Arrays are objects to `typeof`, hence the extra check. The map's keys are kept, and each value
  // is read as a media item.
  fromApiDataMap: (map?: unknown): Record<string, MediaItem> =>
    map && typeof map === 'object' && !Array.isArray(map)
      ? Object.fromEntries(
          Object.entries(map).map(([key, item]) => [key, MediaItemModel.fromJS(item as Incoming<MediaItem>)]),
        )
      : {},
};
