import { ChatItem, ChatItemType } from '@/models/chatItem';

/** Whether the service has the item. A thread that only this device knows has its first item's id, negated. */
export const isStored = <Item extends ChatItem>(item?: Item | null): item is Item & { id: number } =>
  (item?.id ?? 0) > 0;

export const isThread = (item?: ChatItem | null) => item?.chatItemType === ChatItemType.THREAD;

export const alone = (item: ChatItem) => ChatItem.cleanForSerialization(item, { removeParent: true });

/** For answers to a change: by the time that they arrive, the socket may have told of later reactions. */
export const withoutReactions = ({ reactions, ...item }: ChatItem): ChatItem => item;

/** An item that opened a thread brings along that thread, and the item that was moved into it. */
export const withRelatives = (item: ChatItem) =>
  [item.sibling && item.parent, item.sibling, item].flatMap((one) => (one ? [alone(one)] : []));

/**
 * Once the first item of a provisional thread stands in a thread of the service, whatever is still unsent follows
 * it there. That may be told by a reply, an echo or a later load, and somebody else may have opened the thread.
 */
export const settleThreads = (items: ChatItem[]): ChatItem[] => {
  const replacements = new Map<ChatItem['parentId'], number>();
  for (const { id = 0, parentId } of items) {
    if (id >= 0) continue;
    const threadId = items.find((item) => item.id === -id)?.parentId ?? 0;
    if (threadId > 0 && threadId !== parentId) replacements.set(id, threadId);
  }
  if (replacements.size === 0) return items;
  return items
    .filter(({ id }) => !replacements.has(id))
    .map((item) => {
      const parentId = replacements.get(item.parentId);
      return parentId ? { ...item, parentId } : item;
    });
};
