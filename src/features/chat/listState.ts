import type { ChatItemViewHandle } from '@/features/chatItems/chatItemProps';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { contextItemsOf } from '@/features/composer/questionContext';
import type { ChatItem } from '@/models/chatItem';
import { createObservable } from '@/ui/hooks/observable';
import type { ChatListHandle } from './ChatList';
import type { BodyHandle } from './chatViewProps';
import { setContext } from './replyTargets';
import type { ChatSession } from './session';

const EDITING_PAUSE = 30;

interface ListView {
  /** Keys, because every new message moves the indexes of the rows in view. */
  viewableKeys: readonly string[];
  /** The unread keys of the rows that have rested in view. */
  read: ReadonlySet<string>;
  isDragged: boolean;
  isMultiselecting: boolean;
}

export const keyOf = ({ clientGeneratedId }: ChatRow) => clientGeneratedId;

/** A row's record is replaced with every change, so two are the same item by their client id. */
export const isAmong = (items: readonly ChatItem[], { clientGeneratedId }: ChatItem) =>
  items.some((item) => item.clientGeneratedId === clientGeneratedId);

/** What the list of one chat remembers, and the handle by which it is steered. */
export const createListState = (session: ChatSession) => {
  const view = createObservable<ListView>({
    viewableKeys: [],
    read: new Set(),
    isDragged: false,
    isMultiselecting: false,
  });
  const list: { current: ChatListHandle | null } = { current: null };
  let focused: { current: ChatItemViewHandle | null } | undefined;
  let swiped: typeof focused;
  let editingTimer: ReturnType<typeof setTimeout> | undefined;

  const getChatItems = () => session.state.get().rows.slice(0, session.state.get().numChatItemsToShow);
  const rowAt = (index: number) =>
    index < session.state.get().numChatItemsToShow ? session.state.get().rows[index] : undefined;

  const select = (chatItems: ChatItem[]) => setContext(session, chatItems);

  const toggleMultiselectedItem: BodyHandle['toggleMultiselectedItem'] = ({ item, toggle }) => {
    const selected = contextItemsOf(session.state.get().chatItemsSelected);
    const isSelected = isAmong(selected, item);
    if (isSelected !== toggle)
      select(isSelected ? selected.filter((one) => !isAmong([item], one)) : [...selected, item]);
  };

  const scrollToIndex: BodyHandle['scrollToIndex'] = ({ index, ...options }) => {
    const row = rowAt(index);
    return Boolean(row && list.current?.scrollToKey(keyOf(row), options));
  };

  const handle: BodyHandle = {
    scrollToIndex,
    scrollToBottom: (options) => scrollToIndex({ index: 0, viewOffset: 160, ...options }),
    // A row that has just come is not drawn yet, but a list at its end is about to show it.
    isItemIndexViewable: (index) =>
      (index === 0 && Boolean(list.current?.isAtEnd())) ||
      view.get().viewableKeys.includes(rowAt(index)?.clientGeneratedId ?? ''),
    getFocusedChatItemRefCurrent: () => focused?.current ?? undefined,
    blurFocusedChatItem: () => focused?.current?.getInput?.()?.blur(),
    setIsMultiselecting: ({ isMultiselecting, unselectAllSelected }) => {
      view.set({ isMultiselecting });
      if (unselectAllSelected) select([]);
    },
    toggleIsMultiselecting: () => view.set({ isMultiselecting: !view.get().isMultiselecting }),
    setMultiselectedChatItems: ({ chatItems }) => select(chatItems),
    toggleMultiselectedItem,
    selectChatItem: ({ chatItem }) => toggleMultiselectedItem({ item: chatItem, toggle: true }),
    unselectChatItem: ({ chatItem }) => toggleMultiselectedItem({ item: chatItem, toggle: false }),
    unselectAllChatItems: () => select([]),
    getChatItems,
  };

  /** One row at a time shows its swipe actions. */
  const setSwiped = (row?: typeof swiped) => {
    if (row !== swiped) swiped?.current?.cancel();
    swiped = row;
  };

  return {
    view,
    list,
    handle,
    setSwiped,
    setFocused(row?: typeof focused) {
      focused = row;
    },
    // A finger that drags the list must not begin an edit where it lets go.
    onDragStart() {
      setSwiped();
      clearTimeout(editingTimer);
      if (!focused) view.set({ isDragged: true });
    },
    onDragEnd() {
      editingTimer = setTimeout(() => view.set({ isDragged: false }), EDITING_PAUSE);
    },
  };
};

export type ListState = ReturnType<typeof createListState>;
