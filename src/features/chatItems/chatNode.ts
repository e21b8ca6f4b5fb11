import type { DateTime } from '@/base/dateTime';
import type { ChatItem } from '@/models/chatItem';

/**
 * An item as the list draws it: with `sortDate`, `depth`, `parent`, `children`, the two counts of children and the
 * two flags of a thread's siblings filled in. It is the same object for as long as its row would look the same.
 */
export type ChatRow = ChatItem & { clientGeneratedId: string };

/** An item's place in the tree of its chat. Threads are nodes too, but have no row. */
export interface ChatItemNode {
  data: ChatRow;
  parent?: ChatItemNode;
  /** The earliest first. */
  children: ChatItemNode[];
  sortDate: DateTime;
  maxSubtreeSortDate: DateTime;
  hidden?: boolean;
  /** Both hold for an item that stands in no thread. */
  isFirstThreadSibling: boolean;
  isLastThreadSibling: boolean;
}

/** What rows and the composer may ask of the chat that they stand in. */
export interface ChatHandle {
  /** All rows, the newest first. */
  getProcessedChatItems(): readonly ChatRow[];
  /** Tells of every new list of rows, so that nobody has to poll. Gives how to stop that. */
  subscribe(listener: () => void): () => void;
  getNodeForChatItemClientId(of: { chatItemClientId?: string | null }): ChatItemNode | undefined;
  getNodeForChatItemId(of: { chatItemId?: number | null }): ChatItemNode | undefined;
  getChildrenForChatItem(of: { chatItemClientId?: string | null }): ChatItemNode[] | undefined;
  /** The nodes of the item's thread, the earliest first; its own alone outside a thread. */
  getThreadSiblingsForChatItem(of: { chatItemClientId?: string | null }): ChatItemNode[] | null;
  getMostRecentThreadQuestionAndSynthesisSiblingsForChatItem(of: { chatItem?: ChatItem | null }): {
    questionChatItemNode?: ChatItemNode;
    synthesisChatItemNode?: ChatItemNode;
  };
}

export interface ScrollOptions {
  animated?: boolean;
  /** A positive one lifts the row. */
  viewOffset?: number;
  /** 0 puts the row at the lower edge, 1 at the upper one. */
  viewPosition?: number;
}

/** The list of a chat. Its indexes count from the newest row. `Row` is the handle of a row's view. */
export interface ChatBodyHandle<Row> {
  /** False where the list has no such row. */
  scrollToIndex(target: ScrollOptions & { index: number }): boolean;
  scrollToBottom(options?: ScrollOptions): boolean;
  isItemIndexViewable(index: number): boolean;
  getFocusedChatItemRefCurrent(): Row | undefined;
  blurFocusedChatItem(): void;
  setIsMultiselecting(mode: { isMultiselecting: boolean; unselectAllSelected?: boolean }): void;
  toggleIsMultiselecting(): void;
  setMultiselectedChatItems(selection: { chatItems: ChatItem[] }): void;
  toggleMultiselectedItem(change: { item: ChatItem; toggle?: boolean }): void;
  selectChatItem(of: { chatItem: ChatItem }): void;
  unselectChatItem(of: { chatItem: ChatItem }): void;
  unselectAllChatItems(): void;
  getChatItems(): readonly ChatRow[];
}
