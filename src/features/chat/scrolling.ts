import { spacingScale } from '@/base/spacing';
import { chatActions } from '@/domain/chats/actions';
import type { ChatItem } from '@/models/chatItem';
import type { TreeNode } from './chatTree';
import type { ChatSession } from './session';

const RETRY_PAUSE = 100;
const MAX_RETRIES = 20;
/** So many show above a row that is jumped to. Added in the moment of its arrival, they would push it down. */
const ROWS_ABOVE = 20;

/** Rows reach the list a moment after the state, and it takes no orders before it is laid out. */
const untilDone = (attempt: () => boolean, retries = 0) =>
  setTimeout(
    () => {
      if (!attempt() && retries < MAX_RETRIES) untilDone(attempt, retries + 1);
    },
    retries > 0 ? RETRY_PAUSE : 0,
  );

/** Shows the responses among which the item lies, where they are collapsed. */
const uncover = ({ store, chatUuid }: ChatSession, node?: TreeNode) => {
  for (let below = node; below?.hidden && below.parent; below = below.parent) {
    const { id, clientGeneratedId, hideChildren } = below.parent.item;
    if (hideChildren)
      store.dispatch(chatActions.updateItem(chatUuid, { id, clientGeneratedId, hideChildren: false }));
  }
};

interface Options {
  /** Leaves a row that is in view where it is. */
  checkViewability?: boolean;
  viewOffset?: number;
}

/** Brings the item's row to the upper edge. */
export const scrollToItem = (
  session: ChatSession,
  item: ChatItem | null | undefined,
  { checkViewability = true, viewOffset = 0 }: Options = {},
) =>
  untilDone(() => {
    const { tree, body, showAtLeast } = session;
    const node = item ? tree.find(item) : undefined;
    uncover(session, node);
    const index = tree.indexOf(node);
    if (index < 0) return true;
    if (checkViewability && body.current?.isItemIndexViewable(index)) return true;
    showAtLeast(index + 1 + ROWS_ABOVE);
    return body.current?.scrollToIndex({ index, viewOffset, viewPosition: 1 }) ?? false;
  });

/** Also when it is in view, and with some room above it. */
export const bringToTop = (session: ChatSession, item?: ChatItem | null) =>
  scrollToItem(session, item, { checkViewability: false, viewOffset: -spacingScale.standard });

/** Follows the item's row when it moves towards the end, unless the user has left it. Gives how to stop that. */
export const keepInView = (session: ChatSession, item: ChatItem) => {
  const placeOf = () => session.tree.indexOf(session.tree.find(item));
  let place = placeOf();
  return session.onRowsChange(() => {
    const before = place;
    place = placeOf();
    // The list has not been drawn anew yet, so it tells of the rows that were in view.
    if (place < before && session.body.current?.isItemIndexViewable(place)) bringToTop(session, item);
  });
};

export const scrollToOldest = ({ state, body, showAtLeast }: ChatSession) =>
  untilDone(() => {
    const count = state.get().rows.length;
    showAtLeast(count);
    return (
      body.current?.scrollToIndex({ index: count - 1, animated: false, viewOffset: 0, viewPosition: 1 }) ??
      false
    );
  });

/** Scrolls as soon as the item has a row. Gives how to stop waiting. */
export const scrollOnceLoaded = (session: ChatSession, id: number) => {
  const attempt = () => {
    const node = session.tree.withId(id);
    // Its row then calls this again.
    if (node?.hidden) return uncover(session, node);
    if (!node || node.place < 0) return;
    stop();
    scrollToItem(session, node.item);
  };
  const stop = session.onRowsChange(attempt);
  attempt();
  return stop;
};
