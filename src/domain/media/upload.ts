import type { ServiceError } from '@/base/apiErrors';
import { canDraw, processImage, processVideo } from '@/base/device/mediaProcessing';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import {
  getMediaTypeFromUrlOrExtension,
  getMimeTypeFromUrlOrExtension,
  MEDIA_TYPE,
  MEDIA_TYPE_ENUM,
  MediaItem,
  mediaTypeToEnum,
} from '@/models/media';
import { type Callbacks, fail, succeed } from '@/runtime/callbacks';
import { storeDispatch } from '@/runtime/store/handles';
import {
  type ForChat,
  uploadMediaItemError,
  uploadMediaItemStarted,
  uploadMediaItemSuccess,
} from './actions';
import { postMedia } from './service';

export interface UploadOptions extends Callbacks<{ media: MediaItem }> {
  /** The local address of the file. */
  urlOrigin: string;
  /** A number of `MEDIA_TYPE_ENUM`; without it the extension tells. */
  mediaType?: number | null;
  forChat?: ForChat;
  /** Show the progress among the picked media. */
  updateInStore?: boolean;
  /** For addresses that show none. */
  extension?: string | null;
  mediaId?: string;
}

const knownKindOf = ({ urlOrigin, extension }: UploadOptions) =>
  getMediaTypeFromUrlOrExtension(urlOrigin) ?? getMediaTypeFromUrlOrExtension(extension);

const kindOf = (options: UploadOptions) => options.mediaType ?? mediaTypeToEnum(knownKindOf(options));

/** Encoded anew, it would stand still. */
const mayMove = (url: string) => /\.gif$/i.test(url);

const prepare = (url: string, kind: number) => {
  if (kind === MEDIA_TYPE_ENUM.PDF || mayMove(url)) return url;
  return kind === MEDIA_TYPE_ENUM.VIDEO ? processVideo(url) : processImage(url);
};

const failure = (title = t('media_upload_error')) => ({ errors: [{ title }] as ServiceError[] });

/** How the upload ended, before anybody is told: a caller's mistake can't turn it into something else. */
const upload = async (options: UploadOptions): Promise<{ media: MediaItem } | { errors: ServiceError[] }> => {
  try {
    // Nobody at a device like this one would see it. What the app doesn't know may be a film, and is left to the service.
    if (knownKindOf(options) === MEDIA_TYPE.IMAGE && !(await canDraw(options.urlOrigin)))
      return failure(t('photo_not_drawable'));
    const path = await prepare(options.urlOrigin, kindOf(options));
    const type = getMimeTypeFromUrlOrExtension(path, options.extension);
    const { result, errors } = await postMedia(path, type);
    if (errors.length > 0) return { errors };
    return result ? { media: result } : failure();
  } catch (error) {
    captureException(error, { level: 'warning' });
    return failure();
  }
};

/** Prepares and uploads one local file. Rejects with a text that may be shown. */
export const uploadMedia = async (options: UploadOptions): Promise<MediaItem> => {
  const { urlOrigin, extension, forChat = false, updateInStore = false } = options;
  if (updateInStore) {
    const placeholder = MediaItem.fromJS({
      name: 'temporary',
      mimeType: getMimeTypeFromUrlOrExtension(urlOrigin, extension),
      urlOrigin,
      original: null,
      mediaType: kindOf(options),
    });
    storeDispatch(uploadMediaItemStarted(urlOrigin, placeholder, forChat));
  }

  const outcome = await upload(options);
  if ('media' in outcome) {
    if (updateInStore) storeDispatch(uploadMediaItemSuccess(urlOrigin, outcome.media, forChat));
    succeed(options, outcome);
    return outcome.media;
  }
  if (updateInStore) storeDispatch(uploadMediaItemError(urlOrigin, forChat));
  fail(options, outcome);
  throw outcome.errors[0]?.title;
};
