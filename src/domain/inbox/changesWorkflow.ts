import type { Task } from 'redux-saga';
import { fork, join, put, select } from 'typed-redux-saga';
import { feedActions } from '@/domain/feeds/actions';
import { MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { settle } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, type Watcher } from '@/runtime/watchers';
import { InteractionEnum, inboxActions, inboxActionTypes as types } from './actions';
import { inboxSelectors } from './selectors';
import { deleteInboxItem, putInboxItemIsArchived, putInboxItemIsRead } from './service';

// Each change shows at once, before the service has heard of it.

type Action<Name extends keyof typeof inboxActions> = ReturnType<(typeof inboxActions)[Name]>;

function* addToNumUnread(feedName: string, amount: number) {
  const count = yield* select(inboxSelectors.numUnread, { feedName });
  yield* put(feedActions.updateFeedNumUnread(feedName, Math.max(count + amount, 0)));
}

/** Before the first entry that is older. */
function* putBack(feedName: string, entry: FeedItem) {
  const others =
    (yield* select(inboxSelectors.items, { feedName }))?.filter(({ id }) => id !== entry.id) ?? [];
  const older = others.findIndex(({ date }) => Number(date) < Number(entry.date));
  yield* put(feedActions.addFeedItem(feedName, entry, older < 0 ? others.length : older));
}

function* showAsRead(feedName: string, itemIsrls: readonly AnyIsrl[], isRead: boolean) {
  let changed = 0;
  for (const itemIsrl of itemIsrls) {
    const isUnread = yield* select(inboxSelectors.isItemUnread, { feedName, itemIsrl });
    if (Boolean(isUnread) !== isRead) continue;
    yield* put(feedActions.updateMatchingFeedItemsWithItemIsrl(itemIsrl, { isUnread: !isRead }));
    changed += 1;
  }
  if (changed > 0) yield* addToNumUnread(MAIN_INBOX_FEED_NAME, isRead ? -changed : changed);
}

function* _putInboxItemIsRead(action: Action<'putInboxItemIsRead'>) {
  const { feedName, isRead, itemIsrls } = action.payload;
  yield* showAsRead(feedName ?? (yield* select(inboxSelectors.currentFeedName)), itemIsrls, isRead);
  const reply = yield* callWithRetry(
    action,
    types.PUT_INBOX_ITEM_IS_READ,
    putInboxItemIsRead,
    itemIsrls,
    isRead,
  );
  settle(reply, action.payload);
}

/** The last archive call of each item that is still under way. An undo must not overtake what it undoes. */
const archiveCalls = new Map<string, Task>();

function* sendArchived(action: Action<'putInboxItemIsArchived'>, before?: Task) {
  const { itemIsrl, isArchived } = action.payload;
  if (before?.isRunning()) yield* join(before);
  const family = types.PUT_INBOX_ITEM_IS_ARCHIVED;
  settle(
    yield* callWithRetry(action, family, putInboxItemIsArchived, [itemIsrl], isArchived),
    action.payload,
  );
}

function* _putInboxItemIsArchived(action: Action<'putInboxItemIsArchived'>) {
  const { feedName, inboxItemId, isArchived, isInArchivedFeed, itemIsrl, inboxItem } = action.payload;
  if (isArchived !== isInArchivedFeed) yield* put(feedActions.removeFeedItem(feedName, { id: inboxItemId }));
  else if (inboxItem) yield* putBack(feedName, inboxItem);

  const key = isrlUtils.toString(itemIsrl);
  const sending = yield* fork(sendArchived, action, archiveCalls.get(key));
  archiveCalls.set(key, sending);
  yield* join(sending);
  if (archiveCalls.get(key) === sending) archiveCalls.delete(key);
}

function* _deleteInboxItem(action: Action<'deleteInboxItem'>) {
  const { feedName, inboxItemId, itemIsrl, propagateToItemSetting: forAll } = action.payload;
  const wasUnread = yield* select(inboxSelectors.isItemUnread, { feedName, inboxItemId });
  yield* put(feedActions.removeFeedItem(feedName, { id: inboxItemId }));
  yield* addToNumUnread(feedName, wasUnread ? -1 : 0);
  const reply = yield* callWithRetry(
    action,
    types.DELETE_INBOX_ITEM,
    deleteInboxItem,
    [itemIsrl],
    true,
    forAll,
  );
  settle(reply, action.payload);
}

function* _takeBackInboxChange({ payload }: Action<'takeBackInboxChange'>) {
  const { interaction, feedName, inboxItems, wasListed } = payload;
  for (const entry of inboxItems) {
    if (interaction === InteractionEnum.READ) yield* showAsRead(feedName, [entry.itemIsrl], !entry.isUnread);
    else if (wasListed) yield* putBack(feedName, entry);
    else yield* put(feedActions.removeFeedItem(feedName, { id: entry.id }));
    if (interaction === InteractionEnum.DELETE && entry.isUnread) yield* addToNumUnread(feedName, 1);
  }
  // The call may have been carried out, and only its answer lost.
  yield* put(inboxActions.getCurrentInboxFeed());
}

export const inboxChangeSagas: Watcher[] = [
  every(types.PUT_INBOX_ITEM_IS_READ.REQUEST, _putInboxItemIsRead),
  every(types.PUT_INBOX_ITEM_IS_ARCHIVED.REQUEST, _putInboxItemIsArchived),
  every(types.DELETE_INBOX_ITEM.REQUEST, _deleteInboxItem),
  every(types.TAKE_BACK_INBOX_CHANGE, _takeBackInboxChange),
];
