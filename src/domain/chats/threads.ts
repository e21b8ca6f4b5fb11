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
