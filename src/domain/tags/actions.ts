import { createAction } from '@reduxjs/toolkit';
import { createRequestTypes } from '@/base/requestTypes';
import type { Tag } from '@/models/tag';
import { type Callbacks, nameSuccessFirst, type SuccessFirst } from '@/runtime/callbacks';

export const tagActionTypes = {
  SET_TAGS: 'TAG:SET_TAGS',
  GET_SEARCH_TAGS: createRequestTypes('TAG:GET_SEARCH_TAGS'),
  POST_TAG: createRequestTypes('TAG:POST_TAG'),
} as const;

export interface GetSearchTags extends Callbacks<{ result?: Tag[] | null }> {
  query?: string;
  tagUuids?: readonly string[];
}

export const tagActions = {
  setTags: createAction(tagActionTypes.SET_TAGS, (tags: Tag[]) => ({ payload: { tags } })),
  getSearchTags: createAction<GetSearchTags>(tagActionTypes.GET_SEARCH_TAGS.REQUEST),
  postTag: createAction(tagActionTypes.POST_TAG.REQUEST, (tag: Tag, ...callbacks: SuccessFirst<Tag>) => ({
    payload: { tag, ...nameSuccessFirst(...callbacks) },
  })),
};
