/*
 * Looks up the media picked for one owner.
 */
import type { AppState } from '@/runtime/store/state';
import type { ForChat, MediaMap } from './actions';
import { substateKey } from './slice';

/**
 * One shared object, so that an owner without media yields the same reference each time.
 */
const none: MediaMap = {};

export const selectedMediaMap = (state: AppState, forChat: ForChat): MediaMap =>
  state.IMAGES?.[substateKey(forChat)]?.selectedMediaMap ?? none;
