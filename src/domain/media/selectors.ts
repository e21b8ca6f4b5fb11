import type { AppState } from '@/runtime/store/state';
import type { MediaMap } from './actions';

const none: MediaMap = {};

export const selectedMediaMap = (state: AppState, isForChat: boolean): MediaMap =>
  state.IMAGES?.[isForChat ? 'chat' : 'case'].selectedMediaMap ?? none;
