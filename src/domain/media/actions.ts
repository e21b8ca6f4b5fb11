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

/** Each open chat and each new message has media of its own, under its uuid. `true` is for a composer without either, `false` for a case. */
export type ForChat = string | boolean;

const EDITED = ' edited';

/** Whose the media of an item are that is edited there. Those of the half-written one stay as they are. */
export const editedIn = (forChat: ForChat): ForChat => `${forChat}${EDITED}`;

export const isOfEdit = (key: string) => key.endsWith(EDITED);

export const setMediaMap = (selectedMediaMap: MediaMap, forChat: ForChat) =>
  ({ type: SET_MEDIA_MAP, payload: { selectedMediaMap, forChat } }) as const;
export const uploadMediaItemStarted = (urlOrigin: string, mediaItem: MediaItem, forChat: ForChat) =>
  ({ type: UPLOAD_MEDIA_ITEM_STARTED, payload: { mediaItem, urlOrigin, forChat } }) as const;
export const uploadMediaItemSuccess = (urlOrigin: string, mediaItem: MediaItem, forChat: ForChat) =>
  ({ type: UPLOAD_MEDIA_ITEM_SUCCESS, payload: { urlOrigin, forChat, mediaItem } }) as const;
export const uploadMediaItemError = (urlOrigin: string, forChat: ForChat) =>
  ({ type: UPLOAD_MEDIA_ITEM_ERROR, payload: { urlOrigin, forChat } }) as const;
export const removeMediaItem = (urlOrigin: string, forChat: ForChat) =>
  ({ type: REMOVE_MEDIA_ITEM, payload: { urlOrigin, forChat } }) as const;
export const clearMediaMap = (forChat: ForChat) => ({ type: CLEAR_MEDIA_MAP, payload: { forChat } }) as const;

/** `callback` hears of each picked file: its address, and its extension when that is a known one. */
export const launchImageGallery = (
  options: PickerOptions,
  callback: (url: string, extension: string | null) => void,
  onCancel?: () => void,
) => ({ type: LAUNCH_IMAGE_GALLERY, payload: { options, callback, onCancel } }) as const;
