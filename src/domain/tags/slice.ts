import type { UnknownAction } from '@reduxjs/toolkit';
import type { Tag } from '@/models/tag';
import { tagActions } from './actions';

interface TagsState {
  tags: Tag[];
}

declare module '@/runtime/store/state' {
  interface AppState {
    TAGS?: TagsState;
  }
}

export const INITIAL_TAG_STATE: TagsState = { tags: [] };

export const tagsReducer = (state = INITIAL_TAG_STATE, action: UnknownAction): TagsState =>
  tagActions.setTags.match(action) ? { tags: action.payload.tags } : state;
