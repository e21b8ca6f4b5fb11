import { CHAT_DATA_FIELDS_TO_NOT_PERSIST, ChatData } from '@/models/chat';
import { ChatItem } from '@/models/chatItem';
import type { Incoming } from '@/models/incoming';
import { createKeyToImmerObjStateTransform } from '@/runtime/persistence/transforms';
import { without } from '@/runtime/persistence/without';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

/** One new message must not convert the whole chat again, so each item's stored form stays with it. */
const storedItems = new WeakMap<ChatItem, unknown>();

const storeItem = (item: ChatItem) => {
  const known = storedItems.get(item);
  if (known) return known;
  const stored = ChatItem.toJS(item, false);
  storedItems.set(item, stored);
  return stored;
};

const readItems = (stored: Incoming<ChatItem>[]) => {
  const items = ChatItem.fromJSList(stored);
  items.forEach((item, place) => {
    storedItems.set(item, stored[place]);
  });
  return items;
};

/**
 * A restart brings back thousands of messages, of which the first screens show a few: those of each chat
 * become records when they are first looked at. Frozen, the chat counts as finished for the reducers' drafts,
 * which would otherwise look at all of them.
 */
const withLateItems = (chatData: ChatData, stored: Incoming<ChatItem>[]): ChatData => {
  let items: ChatItem[] | undefined;
  return Object.freeze(
    Object.defineProperty(chatData, 'items', {
      enumerable: true,
      get: () => {
        items ??= readItems(stored);
        return items;
      },
    }),
  );
};

export const ChatTransform = createKeyToImmerObjStateTransform<ChatData>({
  appStateFieldIndex: AppStateFieldsIndex.CHATS,
  toJsFn: ({ items, ...chatData }) => ({
    ...without(ChatData.toJS(chatData, false), CHAT_DATA_FIELDS_TO_NOT_PERSIST),
    items: items.map(storeItem),
  }),
  fromJsFn: ({ items, ...chatData }) => withLateItems(ChatData.fromJS(chatData), items ?? []),
  maxPersistNumKeys: 128,
  maxPersistKeyComparatorField: 'updatedAt',
});
