import { put, select } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { feedActions, type PageRequest } from '@/domain/feeds/actions';
import { MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import { type Callbacks, fail, settle, succeed } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, latest, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { inboxActions, inboxActionTypes as types } from './actions';
import { inboxChangeSagas } from './changesWorkflow';
import { inboxSelectors } from './selectors';
import { getInboxItemInteraction, getInboxItemTitle, getInboxUnreadCount } from './service';

type Action<Name extends keyof typeof inboxActions> = ReturnType<(typeof inboxActions)[Name]>;
function* ofCurrentInbox(request: PageRequest) {
  const feedFilters = yield* select(inboxSelectors.currentFeedFilters);
  return { ...request, options: { ...request.options, feedFilters }, shouldPersist: true };
}

function* _getCurrentInboxFeed({ payload }: Action<'getCurrentInboxFeed'>) {
  yield* put(feedActions.getInboxFeed(yield* ofCurrentInbox(payload)));
}

function* _getCurrentInboxFeedMore({ payload }: Action<'getCurrentInboxFeedMore'>) {
  yield* put(feedActions.getInboxFeedMore(yield* ofCurrentInbox(payload)));
}

/** A count of 0, no record and an empty title are answers too. Where there is none, the caller is told. */
const isAnswer = <Reply extends { errors: ServiceError[] }>(
  reply: Reply | null,
  caller: Callbacks<never>,
): reply is Reply => {
  if (!reply) settle(null, { alwaysCallback: caller.alwaysCallback });
  else if (reply.errors.length > 0) fail(caller, { errors: reply.errors });
  return reply?.errors.length === 0;
};

function* _getInboxUnreadCount(action: Action<'getInboxUnreadCount'>) {
  const reply = yield* callWithRetry(action, types.GET_INBOX_UNREAD_COUNT, getInboxUnreadCount);
  if (!isAnswer(reply, action.payload)) return;
  const count = Number(reply.result) || 0;
  yield* put(feedActions.updateFeedNumUnread(MAIN_INBOX_FEED_NAME, count));
  succeed(action.payload, { count });
}

function* _getInboxItemInteraction(action: Action<'getInboxItemInteraction'>) {
  const { itemIsrl, includeFields, expandFields } = action.payload;
  const query = { itemIsrl, includeFields, expandFields };
  const reply = yield* callWithRetry(
    action,
    types.GET_INBOX_ITEM_INTERACTION,
    getInboxItemInteraction,
    query,
  );
  if (!isAnswer(reply, action.payload)) return;
  const interaction = reply.result ?? null;
  yield* put(inboxActions.setInboxItemInteraction({ itemIsrl, interaction }));
  succeed(action.payload, { interaction });
}

function* _getInboxItemTitle(action: Action<'getInboxItemTitle'>) {
  const { itemIsrl } = action.payload;
  const family = types.GET_INBOX_ITEM_TITLE;
  const reply = yield* callWithRetry(
    action,
    family,
    { yieldActionOnFailure: false },
    getInboxItemTitle,
    itemIsrl,
  );
  if (reply?.errors.length) yield* put({ type: family.FAILURE, payload: { itemIsrl } });
  if (!isAnswer(reply, action.payload)) return;
  const title = reply.result ?? '';
  yield* put({ type: family.SUCCESS, payload: { itemIsrl, title } });
  succeed(action.payload, { title });
}

export const inboxSagas: Watcher[] = [
  ...inboxChangeSagas,
  every(types.GET_CURRENT_INBOX_FEED.REQUEST, _getCurrentInboxFeed),
  latest(types.GET_CURRENT_INBOX_FEED_MORE.REQUEST, _getCurrentInboxFeedMore),
  latest(types.GET_INBOX_UNREAD_COUNT.REQUEST, _getInboxUnreadCount),
  takeLatestWithKey(types.GET_INBOX_ITEM_INTERACTION.REQUEST, _getInboxItemInteraction, 'itemIsrl'),
  every(types.GET_INBOX_ITEM_TITLE.REQUEST, _getInboxItemTitle),
];
