import { DateTime } from '@/base/dateTime';
import { CHAT_DATA_FIELDS_TO_NOT_PERSIST, Chat, ChatData } from '@/models/chat';
import { ChatItem, ChatItemStatus, isUnderWay } from '@/models/chatItem';
import type { Incoming } from '@/models/incoming';
import { lateRecords } from '@/runtime/persistence/lateRecords';
import { pack, unpack } from '@/runtime/persistence/packing';
import {
  createKeyToImmerObjStateTransform,
  reportConversion,
  type Transform,
} from '@/runtime/persistence/transforms';
import { without } from '@/runtime/persistence/without';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import { type Draft, draftOf } from './draft';
import type { ChatsState } from './state';
import { alone } from './threads';
import { bind, joinVolumes, type Volume } from './volumes';

/** All of these are worked out again when the item is read. */
const DERIVED = ['modelName', 'isrl', 'contentType', 'mediaItems', 'processedInstMsgData'];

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
  const stored = { ...without(ChatItem.toJS(alone(item), false), DERIVED), ...exactTimes(item) };
  storedItems.set(item, stored);
  return stored;
};

/** Nobody waits any more for the answer to what was being sent. If it arrived, the next load tells so. */
const readItem = (stored: Incoming<ChatItem>) =>
  ChatItem.fromJS(isUnderWay(stored) ? { ...stored, status: ChatItemStatus.FAILED } : stored);

const unpackItems = (text: string): unknown => {
  try {
    return unpack(text);
  } catch (error) {
    reportConversion(ChatTransform, 'outbound', error, { entryKey: 'items', entryCount: 0 });
  }
};

/** A message that can't be read is the only one lost. */
const readItems = (kept: string) => {
  const stored = unpackItems(kept);
  if (!Array.isArray(stored)) return [];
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
const withLateItems = <Fields extends object>(fields: Fields, read: () => ChatItem[]) => {
  let items: ChatItem[] | undefined;
  const get = () => {
    items ??= read();
    return items;
  };
  Object.defineProperty(fields, 'items', { enumerable: true, get });
  return Object.freeze(fields) as Fields & { items: ChatItem[] };
};

/** A chat with only those items that lie in none of its volumes, and the marks of these. */
type Head = ChatData & { marks?: string[] };

type Entry = Head | Volume | Draft;

interface History {
  head: Head;
  volumes: Volume[];
}

const heads = createKeyToImmerObjStateTransform<Head>({
  appStateFieldIndex: AppStateFieldsIndex.CHATS,
  toJsFn: ({ items, chat, marks, ...chatData }) => ({
    ...without(ChatData.toJS(chatData, false), CHAT_DATA_FIELDS_TO_NOT_PERSIST),
    ...exactTimes(chatData),
    chat: chat && { ...Chat.toJS(chat, false), ...exactTimes(chat) },
    marks,
    items: pack(items.map(storeItem)),
  }),
  fromJsFn: ({ items, marks, ...chatData }) =>
    withLateItems({ ...ChatData.fromJS(chatData), marks }, () => readItems(items)),
  maxPersistNumKeys: 128,
  // Not by the age of the record: the chat that is in use the longest would be the first to lose its draft.
  maxPersistKeyComparatorField: 'updatedLastInReducer',
});

const draftKey = (chatKey: string) => `${chatKey}/draft`;
const volumeKey = (chatKey: string, place: number) => `${chatKey}/volume/${place}`;
const isDraft = (key: string) => key.endsWith('/draft');
const isVolume = (key: string) => key.includes('/volume/');

/** By a chat's items, what was stored of it last. */
const histories = new WeakMap<ChatItem[], History>();
const parts = new WeakMap<ChatData, History & { draft: Draft }>();

/** An earlier history stands for the chat for as long as nothing has changed but its draft, or who is typing. */
const historyOf = (chatData: ChatData): History => {
  const { items, chat, chatItemsLastRetrievedAt } = chatData;
  const last = histories.get(items);
  if (last && last.head.chat === chat && last.head.chatItemsLastRetrievedAt === chatItemsLastRetrievedAt)
    return last;
  const { volumes, loose } = bind(items);
  const history = { head: { ...chatData, items: loose, marks: volumes.map(({ mark }) => mark) }, volumes };
  histories.set(items, history);
  return history;
};

/** By the time at which a chat's record was made, which all its copies share. */
const drafts = new WeakMap<object, Draft>();

/** The same object for as long as it stays the same, so that a new message doesn't store the drafts again. */
const keptDraft = (chatData: ChatData) => {
  const draft = draftOf(chatData);
  const made = chatData.updatedAt ?? chatData;
  const last = drafts.get(made);
  if (last && JSON.stringify(last) === JSON.stringify(draft)) return last;
  drafts.set(made, draft);
  return draft;
};

const split = (key: string, chatData: ChatData) => {
  const known = parts.get(chatData) ?? { ...historyOf(chatData), draft: keptDraft(chatData) };
  parts.set(chatData, known);
  return [
    [key, known.head],
    [draftKey(key), known.draft],
    ...known.volumes.map((volume, place) => [volumeKey(key, place), volume]),
  ];
};

const join = (key: string, entries: Record<string, Entry>) => {
  const head = entries[key] as Head;
  const draft = (entries[draftKey(key)] ?? {}) as Draft;
  const { marks = [] } = head;
  const volumes = marks.map(
    (_, place) => (entries[volumeKey(key, place)] ?? { mark: '', items: [] }) as Volume,
  );
  const names = Object.keys(head).filter((name) => name !== 'items' && name !== 'marks') as (keyof Head)[];
  const fields = { ...Object.fromEntries(names.map((name) => [name, head[name]])), ...draft } as ChatData;
  // The app was ended between the writing of two entries. The next load asks for everything.
  if (volumes.some(({ mark }, place) => mark !== marks[place])) fields.chatItemsLastRetrievedAt = null;
  // A typed letter doesn't store the head with its time, and what is half written must not count as old.
  if (draft.draftChatMessage) fields.updatedLastInReducer = new DateTime();

  const chatData = withLateItems(fields, () => {
    const items = joinVolumes(volumes, head.items);
    histories.set(items, { head, volumes });
    return items;
  });
  parts.set(chatData, { head, volumes, draft });
  return chatData;
};

/**
 * A chat lies in several entries, so that what is written stays small however long it is: a typed letter stores
 * the draft, a new message the head, and a change to an older one its volume too.
 */
export const ChatTransform: Transform<ChatsState, Entry> = {
  ...heads,
  changesOften: isDraft,
  changesSeldom: isVolume,
  entriesOf: (chats) =>
    Object.fromEntries(Object.entries(heads.entriesOf(chats)).flatMap(([key, chat]) => split(key, chat))),
  sliceOf: (entries, keys = Object.keys(entries)) =>
    lateRecords(
      keys.filter((key) => !isDraft(key) && !isVolume(key)),
      (key) => (entries[key] ? join(key, entries) : undefined),
    ),
  toStored: (entry, key) => {
    if (isDraft(key)) return entry;
    if (!isVolume(key)) return heads.toStored(entry as Head, key);
    const { mark, items } = entry as Volume;
    return { mark, items: pack(items.map(storeItem)) };
  },
  fromStored: (stored, key) => {
    if (isDraft(key)) return stored;
    if (!isVolume(key)) return heads.fromStored(stored, key);
    return withLateItems({ mark: stored.mark }, () => readItems(stored.items));
  },
};
