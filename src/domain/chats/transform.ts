import { DateTime } from '@/base/dateTime';
import { CHAT_DATA_FIELDS_TO_NOT_PERSIST, Chat, ChatData } from '@/models/chat';
import { ChatItem, ChatItemStatus } from '@/models/chatItem';
import type { Incoming } from '@/models/incoming';
import {
  createKeyToImmerObjStateTransform,
  reportConversion,
  type Transform,
} from '@/runtime/persistence/transforms';
import { without } from '@/runtime/persistence/without';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import type { ChatsState } from './state';

/** All of these are worked out again when the item is read. */
const DERIVED = [
  'modelName',
  'isrl',
  'parent',
  'sibling',
  'contentType',
  'mediaItems',
  'processedInstMsgData',
];

/** With their milliseconds: they order the chat, and tell which of two copies is the newer. */
const exactTimes = (record: object) =>
  Object.fromEntries(
    Object.entries(record).flatMap(([name, time]) =>
      time instanceof DateTime ? [[name, time.toJSON().t]] : [],
    ),
  );

/** One new message must not convert the whole chat again, so each item's stored form stays with it. */
const storedItems = new WeakMap<ChatItem, unknown>();

const storeItem = (item: ChatItem) => {
  const known = storedItems.get(item);
  if (known) return known;
  const stored = { ...without(ChatItem.toJS(item, false), DERIVED), ...exactTimes(item) };
  storedItems.set(item, stored);
  return stored;
};

/** Nobody waits any more for the answer to what was being sent. If it arrived, the next load tells so. */
const readItem = (stored: Incoming<ChatItem>) =>
  ChatItem.fromJS(
    stored.status === ChatItemStatus.SENDING ? { ...stored, status: ChatItemStatus.FAILED } : stored,
  );

/** A message that can't be read is the only one lost. */
const readItems = (stored: Incoming<ChatItem>[]) => {
  const items: ChatItem[] = [];
  let fault: unknown;
  for (const form of stored) {
    try {
      const item = readItem(form);
      storedItems.set(item, form);
      items.push(item);
    } catch (error) {
      fault = error;
    }
  }
  if (fault) {
    reportConversion(ChatTransform, 'outbound', fault, {
      entryKey: 'items',
      entryCount: stored.length - items.length,
    });
  }
  return items;
};

/**
 * A restart brings back thousands of messages, of which the first screens show a few: those of each chat
 * become records when they are first looked at. Frozen, the chat counts as finished for the reducers' drafts,
 * which would otherwise look at all of them.
 */
const withLateItems = (chatData: ChatData, read: () => ChatItem[]): ChatData => {
  let items: ChatItem[] | undefined;
  return Object.freeze(
    Object.defineProperty(chatData, 'items', {
      enumerable: true,
      get: () => {
        items ??= read();
        return items;
      },
    }),
  );
};

const wholeChats = createKeyToImmerObjStateTransform<ChatData>({
  appStateFieldIndex: AppStateFieldsIndex.CHATS,
  toJsFn: ({ items, chat, ...chatData }) => ({
    ...without(ChatData.toJS(chatData, false), CHAT_DATA_FIELDS_TO_NOT_PERSIST),
    ...exactTimes(chatData),
    chat: chat && { ...Chat.toJS(chat, false), ...exactTimes(chat) },
    items: items.map(storeItem),
  }),
  fromJsFn: ({ items, ...chatData }) =>
    withLateItems(ChatData.fromJS(chatData), () => readItems(Array.isArray(items) ? items : [])),
  maxPersistNumKeys: 128,
  maxPersistKeyComparatorField: 'updatedAt',
});

type Draft = Pick<ChatData, 'draftChatMessage' | 'draftNoteFindingId' | 'draftChatItemContentType'>;

const DRAFT = '/draft';
const isDraft = (key: string) => key.endsWith(DRAFT);

/** By its items, the copy of a chat that was stored last. */
const histories = new WeakMap<ChatItem[], ChatData>();
const halves = new WeakMap<ChatData, [history: ChatData, draft: Draft]>();

/** An earlier copy stands for the chat for as long as nothing has changed but its draft, or who is typing. */
const historyOf = (chatData: ChatData) => {
  const { items, chat, chatItemsLastRetrievedAt } = chatData;
  const last = histories.get(items);
  if (last && last.chat === chat && last.chatItemsLastRetrievedAt === chatItemsLastRetrievedAt) return last;
  histories.set(items, chatData);
  return chatData;
};

const split = (chatData: ChatData) => {
  const { draftChatMessage, draftNoteFindingId = null, draftChatItemContentType = null } = chatData;
  const parts = halves.get(chatData) ?? [
    historyOf(chatData),
    { draftChatMessage: draftChatMessage ?? '', draftNoteFindingId, draftChatItemContentType },
  ];
  halves.set(chatData, parts);
  return parts;
};

const join = (history: ChatData, draft: Draft = {}) => {
  const fields = Object.keys(history).filter((field) => field !== 'items') as (keyof ChatData)[];
  const rest = Object.fromEntries(fields.map((field) => [field, history[field]]));
  const chatData = withLateItems({ ...rest, ...draft } as ChatData, () => {
    histories.set(history.items, history);
    return history.items;
  });
  halves.set(chatData, [history, draft]);
  return chatData;
};

/** Each chat lies in two entries, so that a typed letter stores its draft, and not thousands of messages. */
export const ChatTransform: Transform<ChatsState, ChatData | Draft> = {
  ...wholeChats,
  changesOften: isDraft,
  entriesOf: (chats) =>
    Object.fromEntries(
      Object.entries(wholeChats.entriesOf(chats)).flatMap(([key, chatData]) => {
        const [history, draft] = split(chatData);
        return [
          [key, history],
          [key + DRAFT, draft],
        ];
      }),
    ),
  sliceOf: (entries) =>
    Object.fromEntries(
      Object.entries(entries)
        .filter(([key]) => !isDraft(key))
        .map(([key, history]) => [key, join(history as ChatData, entries[key + DRAFT])]),
    ),
  toStored: (entry, key) => (isDraft(key) ? entry : wholeChats.toStored(entry as ChatData, key)),
  fromStored: (stored, key) => (isDraft(key) ? stored : wholeChats.fromStored(stored, key)),
};
