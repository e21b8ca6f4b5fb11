import { fail, settle, succeed } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, type Watcher } from '@/runtime/watchers';
import { type tagActions, tagActionTypes } from './actions';
import { getSearchTags, postTag } from './service';

function* _getSearchTags(action: ReturnType<typeof tagActions.getSearchTags>) {
  const { query, tagUuids, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, tagActionTypes.GET_SEARCH_TAGS, getSearchTags, {
    query,
    tagUuids,
  });
  if (!reply) settle(null, { alwaysCallback: callbacks.alwaysCallback });
  else if (reply.errors.length > 0) fail(callbacks, { errors: reply.errors });
  else succeed(callbacks, { result: reply.result });
}

function* _postTag(action: ReturnType<typeof tagActions.postTag>) {
  const { tag, ...callbacks } = action.payload;
  settle(yield* callWithRetry(action, tagActionTypes.POST_TAG, postTag, tag), callbacks);
}

export const tagSagas: Watcher[] = [
  every(tagActionTypes.GET_SEARCH_TAGS.REQUEST, _getSearchTags),
  every(tagActionTypes.POST_TAG.REQUEST, _postTag),
];
