import type { PickerOptions } from '@/base/device/photoPicker';
import type { MediaItem } from '@/models/media';

export const SET_MEDIA_MAP = 'IMAGES:SET_MEDIA_MAP';
export const UPLOAD_MEDIA_ITEM_STARTED = 'IMAGES:UPLOAD_MEDIA_ITEM_STARTED';
export const UPLOAD_MEDIA_ITEM_SUCCESS = 'IMAGES:UPLOAD_MEDIA_ITEM_SUCCESS';
export const UPLOAD_MEDIA_ITEM_ERROR = 'IMAGES:UPLOAD_MEDIA_ITEM_ERROR';
export const REMOVE_MEDIA_ITEM = 'IMAGES:REMOVE_MEDIA_ITEM';
export const CLEAR_MEDIA_MAP = 'IMAGES:CLEAR_MEDIA_MAP';
export const LAUNCH_IMAGE_GALLERY = 'IMAGES:LAUNCH_IMAGE_GALLERY';

/** The picked media by media key. */
export type MediaMap = Record<string, MediaItem>;

export const setMediaMap = (selectedMediaMap: MediaMap, isForChat: boolean) =>
  ({ type: SET_MEDIA_MAP, payload: { selectedMediaMap, isForChat } }) as const;
export const uploadMediaItemStarted = (urlOrigin: string, mediaItem: MediaItem, isForChat: boolean) =>
  ({ type: UPLOAD_MEDIA_ITEM_STARTED, payload: { mediaItem, urlOrigin, isForChat } }) as const;
export const uploadMediaItemSuccess = (urlOrigin: string, mediaItem: MediaItem, isForChat: boolean) =>
  ({ type: UPLOAD_MEDIA_ITEM_SUCCESS, payload: { urlOrigin, isForChat, mediaItem } }) as const;
export const uploadMediaItemError = (urlOrigin: string, isForChat: boolean) =>
  ({ type: UPLOAD_MEDIA_ITEM_ERROR, payload: { urlOrigin, isForChat } }) as const;
export const removeMediaItem = (urlOrigin: string, isForChat: boolean) =>
  ({ type: REMOVE_MEDIA_ITEM, payload: { urlOrigin, isForChat } }) as const;
export const clearMediaMap = (isForChat: boolean) =>
  ({ type: CLEAR_MEDIA_MAP, payload: { isForChat } }) as const;

/** `callback` hears of each picked file: its address, and its extension when that is a known one. */
export const launchImageGallery = (
  options: PickerOptions,
  callback: (url: string, extension: string | null) => void,
  onCancel?: () => void,
) => ({ type: LAUNCH_IMAGE_GALLERY, payload: { options, callback, onCancel } }) as const;
