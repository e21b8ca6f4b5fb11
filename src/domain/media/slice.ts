/*
 * Holds the picked media per owner, with their order and the progress of their uploads.
 * `imagesReducer` finds the owner's part by `substateKey` and lets `update` compute its new map,
 * in which files are found by their cleaned address. An upload starts with a placeholder, and
 * success or failure only changes an entry that is still there. Positions are made gapless again
 * when a map is set or a file is removed.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { cleanKeyFromUrl } from '@/base/text';
import { MEDIA_SORT_COMPARATOR, type MediaItem, UploadStatus } from '@/models/media';
import {
  CLEAR_MEDIA_MAP,
  type clearMediaMap,
  type ForChat,
  type MediaMap,
  REMOVE_MEDIA_ITEM,
  type removeMediaItem,
  SET_MEDIA_MAP,
  type setMediaMap,
  UPLOAD_MEDIA_ITEM_ERROR,
  UPLOAD_MEDIA_ITEM_STARTED,
  UPLOAD_MEDIA_ITEM_SUCCESS,
  type uploadMediaItemError,
  type uploadMediaItemStarted,
  type uploadMediaItemSuccess,
} from './actions';

export const MEDIA_SUBSTATE_KEY = { CASE: 'case', CHAT: 'chat' } as const;

export interface Substate {
  selectedMediaMap: MediaMap;
}

export type MediaByOwner = Readonly<Record<string, Substate | undefined>>;

/** What the user has picked for a case, and for the chat items that are being written. */
export type MediaState = { case: Substate; chat: Substate } & MediaByOwner;

/**
 * A string is its own key, `true` becomes `chat` and `false` becomes `case`.
 */
export const substateKey = (forChat: ForChat) =>
  typeof forChat === 'string' ? forChat : forChat ? MEDIA_SUBSTATE_KEY.CHAT : MEDIA_SUBSTATE_KEY.CASE;

declare module '@/runtime/store/state' {
  interface AppState {
    IMAGES?: MediaState;
  }
}

export const INITIAL_MEDIA_STATE: MediaState = {
  case: { selectedMediaMap: {} },
  chat: { selectedMediaMap: {} },
};

type MediaAction = ReturnType<
  | typeof setMediaMap
  | typeof uploadMediaItemStarted
  | typeof uploadMediaItemSuccess
  | typeof uploadMediaItemError
  | typeof removeMediaItem
  | typeof clearMediaMap
>;

const positionOf = ({ pos }: MediaItem) => pos ?? 0;

/** Numbers the items 0, 1, 2 … in their order; one whose number stays is left as it is. */
const renumber = (map: MediaMap): MediaMap => {
  // Sorting comes first, because the index in the sorted list becomes the new position: 3 and 7
  // turn into 0 and 1.
  const inOrder = Object.entries(map).sort(([, a], [, b]) => MEDIA_SORT_COMPARATOR(a, b));
  return Object.fromEntries(
    inOrder.map(([key, item], pos) => [key, item.pos === pos ? item : { ...item, pos }]),
  );
};

const update = (map: MediaMap, action: MediaAction): MediaMap => {
  if (action.type === SET_MEDIA_MAP) return renumber(action.payload.selectedMediaMap);
  if (action.type === CLEAR_MEDIA_MAP) return {};

  const key = cleanKeyFromUrl(action.payload.urlOrigin);
  const stored = map[key];
  if (action.type === UPLOAD_MEDIA_ITEM_STARTED) {
    // The new file goes to the end. The -1 makes the first position 0 when the map is empty; after
    // 0 and 1 comes 2.
    const pos = Math.max(-1, ...Object.values(map).map(positionOf)) + 1;
    return { ...map, [key]: { ...action.payload.mediaItem, uploadStatus: UploadStatus.STARTED, pos } };
  }
  // The user may have taken the item out while its upload went on.
  if (!stored) return map;
  switch (action.type) {
    case UPLOAD_MEDIA_ITEM_SUCCESS: {
      const { pos, localUrl, urlOrigin } = stored;
      // The uploaded item overrides the placeholder except in these three fields: the order is the
      // user's, and the local addresses belong to this device.
      const uploaded = { ...stored, ...action.payload.mediaItem, pos, localUrl, urlOrigin };
      return { ...map, [key]: { ...uploaded, uploadStatus: UploadStatus.SUCCESS } };
    }
    case UPLOAD_MEDIA_ITEM_ERROR:
      return { ...map, [key]: { ...stored, uploadStatus: UploadStatus.ERROR } };
    case REMOVE_MEDIA_ITEM: {
      // Taking `b` out of `a`, `b`, `c` leaves 0 and 2, so the rest is numbered anew.
      const { [key]: _removed, ...others } = map;
      return renumber(others);
    }
  }
};

/**
 * The reducer receives the actions of the whole app. This set is checked before the cast, as other
 * payloads need not have a `forChat`.
 */
const handled: ReadonlySet<string> = new Set([
  SET_MEDIA_MAP,
  CLEAR_MEDIA_MAP,
  UPLOAD_MEDIA_ITEM_STARTED,
  UPLOAD_MEDIA_ITEM_SUCCESS,
  UPLOAD_MEDIA_ITEM_ERROR,
  REMOVE_MEDIA_ITEM,
]);

export const imagesReducer = (state = INITIAL_MEDIA_STATE, received: UnknownAction): MediaState => {
  if (!handled.has(received.type)) return state;
  const action = received as MediaAction;
  const substate = substateKey(action.payload.forChat);
  const before = state[substate]?.selectedMediaMap ?? {};
  const selectedMediaMap = update(before, action);
  // An unchanged map returns the old state itself, so an ignored answer creates no new reference.
  // Clearing leaves an owner with an empty map instead of removing its key.
  return selectedMediaMap === before ? state : { ...state, [substate]: { selectedMediaMap } };
};
