import { type StringKey, t } from '@/base/strings';
import { getMediaTypeFromUrlOrExtension, MEDIA_TYPE, MEDIA_TYPE_ENUM, type MediaItem } from '@/models/media';

/** Whatever isn't known to be something else is tried as a picture. */
export const kindOfUrl = (url?: string | null): MEDIA_TYPE =>
  getMediaTypeFromUrlOrExtension(url) ?? MEDIA_TYPE.IMAGE;

export const kindOfMedia = ({
  mediaType,
  original,
}: Pick<MediaItem, 'mediaType' | 'original'>): MEDIA_TYPE =>
  mediaType ? (MEDIA_TYPE_ENUM[mediaType as 1 | 2 | 3] ?? MEDIA_TYPE.IMAGE) : kindOfUrl(original);

const names: Record<MEDIA_TYPE, StringKey> = {
  IMAGE: 'media_image',
  VIDEO: 'media_video',
  PDF: 'media_document',
};

/** What a screen reader calls a file. */
export const spokenName = (kind: MEDIA_TYPE, fileName?: string) =>
  fileName ? `${t(names[kind])}: ${fileName}` : t(names[kind]);
