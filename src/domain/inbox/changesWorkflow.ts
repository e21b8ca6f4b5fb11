import { call, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { LoadingStatus } from '@/base/enums';
import { feedActions, feedActionTypes } from '@/domain/feeds/actions';
import { MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import { FeedUpdateMode } from '@/models/feed';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { getCaseBeside } from '@/navigation/beside';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { settle } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { inTurn } from '@/runtime/requests/inTurn';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { every, type Watcher } from '@/runtime/watchers';
import { InteractionEnum, inboxActions, inboxActionTypes as types } from './actions';
import { inboxSelectors } from './selectors';
import { deleteInboxItem, putInboxItemIsArchived, putInboxItemIsRead } from './service';

type Action<Name extends keyof typeof inboxActions> = ReturnType<(typeof inboxActions)[Name]>;

interface Change {
  feedName: string;
  /** `isAgain` over a page that arrived after the first time. */
  show(isAgain: boolean): SagaGenerator<void>;
  isSent?: boolean;
}

/** Those of which a page that arrives may not know yet. */
const changes = new Set<Change>();

/** Shows a change at once, before the service has heard of it. */
function* carryOut<Reply extends { errors: ServiceError[] } | null>(
  change: Change,
  send: () => SagaGenerator<Reply>,
): SagaGenerator<Reply> {
  changes.add(change);
  try {
    yield* call(change.show, false);
    const reply = yield* call(send);
    const status = yield* select(inboxSelectors.status, change);
    const isPageUnderWay = status === LoadingStatus.LOADING || status === LoadingStatus.LOADING_MORE;
    change.isSent = isPageUnderWay && reply?.errors.length === 0;
    return reply;
  } finally {
    if (!change.isSent) changes.delete(change);
  }
}

function* showChangesAgain({ payload: { feed } }: ReturnType<typeof feedActions.getFeedSuccess>) {
  for (const change of [...changes].filter(({ feedName }) => feedName === feed.name)) {
    yield* call(change.show, true);
    if (change.isSent) changes.delete(change);
  }
  // The service hears that a case was read when it is left. Until then the list stands beside it.
  const feedName = yield* select(inboxSelectors.currentFeedName);
  if (feed.name === feedName) yield* showAsRead(feedName, [getCaseBeside()], true, true);
}

/** One user's entries must not come back into the next one's inbox. */
function* forgetChanges() {
  yield* call(() => changes.clear());
}

/** In ms. On a line on which one call hangs, the next may well arrive. */
const PATIENCE = 5000;

interface Answered {
  errors: readonly unknown[];
}
type Send<Reply extends Answered> = (itemIsrls: readonly AnyIsrl[]) => SagaGenerator<Reply | null>;

/** By kind and case, while any call about it has no answer: how many there are, and the newest, unless it failed. */
const unanswered = new Map<string, { calls: number; newest?: Send<Answered> }>();

const keyOf = (kind: InteractionEnum, itemIsrl: AnyIsrl) => `${kind} ${isrlUtils.toString(itemIsrl)}`;

/** One that hangs may still arrive after a newer one, which is then sent once more. */
function* sendLast<Reply extends Answered>(
  kind: InteractionEnum,
  itemIsrls: readonly AnyIsrl[],
  send: Send<Reply>,
): SagaGenerator<Reply | null> {
  for (const itemIsrl of itemIsrls) {
    const { calls = 0 } = unanswered.get(keyOf(kind, itemIsrl)) ?? {};
    unanswered.set(keyOf(kind, itemIsrl), { calls: calls + 1, newest: send });
  }
  const reply = yield* call(send, itemIsrls);
  for (const itemIsrl of itemIsrls) {
    const key = keyOf(kind, itemIsrl);
    const { calls = 1, newest } = unanswered.get(key) ?? {};
    // Its author was told of that, and sees what was there before.
    const hasFailed = newest === send && reply?.errors.length;
    if (calls > 1) unanswered.set(key, { calls: calls - 1, newest: hasFailed ? undefined : newest });
    else unanswered.delete(key);
    // Without a reply, somebody else has signed in.
    if (reply && newest && newest !== send) yield* spawn(sendLast, kind, [itemIsrl], newest);
  }
  return reply;
}

/**
 * A change must not overtake the one that it takes back: an undo its archiving, "unread" the reading before it. Where that
 * hangs, the newer one doesn't wait for its end.
 */
const afterThoseBefore = <Reply extends Answered>(
  kind: InteractionEnum,
  itemIsrls: readonly AnyIsrl[],
  send: Send<Reply>,
) =>
  inTurn(
    itemIsrls.map((itemIsrl) => keyOf(kind, itemIsrl)),
    (endTurn) => {
      setTimeout(endTurn, PATIENCE);
      return sendLast(kind, itemIsrls, send);
    },
  );

/** In one step, as several changes may count at once. */
const addToNumUnread = (feedName: string, amount: number) =>
  call(() => {
    const count = inboxSelectors.numUnread(storeState(), { feedName });
    storeDispatch(feedActions.updateFeedNumUnread(feedName, Math.max(count + amount, 0)));
  });

/** Before the first entry that is older. */
function* putBack(feedName: string, entry: FeedItem, isAgain = false) {
  const held = (yield* select(inboxSelectors.items, { feedName })) ?? [];
  const others = held.filter(({ id }) => id !== entry.id);
  if (isAgain && others.length < held.length) return;
  const older = others.findIndex(({ date }) => Number(date) < Number(entry.date));
  yield* put(feedActions.addFeedItem(feedName, entry, older < 0 ? others.length : older));
}

function* showAsRead(feedName: string, itemIsrls: readonly AnyIsrl[], isRead: boolean, isAgain = false) {
  let changed = 0;
  for (const itemIsrl of itemIsrls) {
    const entry = yield* select(inboxSelectors.itemForIsrl, { feedName, itemIsrl });
    if (Boolean(entry?.isUnread) !== isRead || (isAgain && !entry)) continue;
    yield* put(feedActions.updateMatchingFeedItemsWithItemIsrl(itemIsrl, { isUnread: !isRead }));
    changed += 1;
  }
  if (changed > 0) yield* addToNumUnread(MAIN_INBOX_FEED_NAME, isRead ? -changed : changed);
}

function* _putInboxItemIsRead(action: Action<'putInboxItemIsRead'>) {
  const { isRead, itemIsrls } = action.payload;
  const feedName = action.payload.feedName ?? (yield* select(inboxSelectors.currentFeedName));
  const show = (isAgain: boolean) => showAsRead(feedName, itemIsrls, isRead, isAgain);
  const family = types.PUT_INBOX_ITEM_IS_READ;
  const send = () =>
    afterThoseBefore(InteractionEnum.READ, itemIsrls, (isrls) =>
      callWithRetry(action, family, putInboxItemIsRead, isrls, isRead),
    );
  settle(yield* carryOut({ feedName, show }, send), action.payload);
}

/** How much of the whole inbox is unread, without what was put away, only the service knows. */
function* countAgain(reply: { errors: ServiceError[] } | null) {
  if (reply?.errors.length === 0 && changes.size === 0) yield* put(inboxActions.getInboxUnreadCount({}));
}

function* _putInboxItemIsArchived(action: Action<'putInboxItemIsArchived'>) {
  const { feedName, inboxItemId, isArchived, isInArchivedFeed, itemIsrl, inboxItem } = action.payload;
  function* show(isAgain: boolean) {
    if (isArchived !== isInArchivedFeed)
      yield* put(feedActions.removeFeedItem(feedName, { id: inboxItemId }));
    else if (inboxItem) yield* putBack(feedName, inboxItem, isAgain);
  }
  const family = types.PUT_INBOX_ITEM_IS_ARCHIVED;
  const send = () =>
    afterThoseBefore(InteractionEnum.ARCHIVE, [itemIsrl], (isrls) =>
      callWithRetry(action, family, putInboxItemIsArchived, isrls, isArchived),
    );
  const reply = yield* carryOut({ feedName, show }, send);
  settle(reply, action.payload);
  yield* countAgain(reply);
}

function* _deleteInboxItem(action: Action<'deleteInboxItem'>) {
  const { feedName, inboxItemId, itemIsrl, propagateToItemSetting: forAll } = action.payload;
  function* show() {
    const wasUnread = yield* select(inboxSelectors.isItemUnread, { feedName, inboxItemId });
    yield* put(feedActions.removeFeedItem(feedName, { id: inboxItemId }));
    yield* addToNumUnread(feedName, wasUnread ? -1 : 0);
  }
  const send = () =>
    callWithRetry(action, types.DELETE_INBOX_ITEM, deleteInboxItem, [itemIsrl], true, forAll);
  const reply = yield* carryOut({ feedName, show }, send);
  settle(reply, action.payload);
  yield* countAgain(reply);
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
  yield* put(inboxActions.getCurrentInboxFeed({ updateMode: FeedUpdateMode.MERGE_OR_RESET }));
}

export const inboxChangeSagas: Watcher[] = [
  every(types.PUT_INBOX_ITEM_IS_READ.REQUEST, _putInboxItemIsRead),
  every(types.PUT_INBOX_ITEM_IS_ARCHIVED.REQUEST, _putInboxItemIsArchived),
  every(types.DELETE_INBOX_ITEM.REQUEST, _deleteInboxItem),
  every(types.TAKE_BACK_INBOX_CHANGE, _takeBackInboxChange),
  every(feedActionTypes.GET_FEED.SUCCESS, showChangesAgain),
  every(USER_LOGOUT.SUCCESS, forgetChanges),
];
