/*
 * Sends the chat, message and reaction requests and turns the replies into model records. A
 * function builds its URL under one root, writes the record in the service's field names and,
 * where the answer matters, passes the reply to readReply with a small reader for its shape.
 * Deleting and archiving hand back the reply as it comes. No state is kept here, so callers store
 * the results themselves.
 */
import { deleteRequest, get, post, put, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_CHAT_ROOT_URL } from '@/base/settings';
import { Chat } from '@/models/chat';
import { ChatItem } from '@/models/chatItem';
import { InstructionMessage } from '@/models/instructionMessage';
import { Item } from '@/models/item';
import { MediaItem } from '@/models/media';
import { ChatItemReaction } from '@/models/reaction';
import {
  type ChatItemsOptions,
  type ChatOptions,
  Chronology,
  DEFAULT_CHAT_ITEMS_LIMIT,
  FIELD_VALUES,
  FIELDS,
  type InitializeQuery,
} from './query';
import type { ChatItemChange } from './requests';

const ROOT = CVN_CHAT_ROOT_URL + API_VERSION_PATH.V2;

/**
 * Ends in a slash, so callers append "archive/" or "convert-to-item/" directly.
 */
const itemUrl = (chatUuid: string, id: number) => `${ROOT}/${chatUuid}/messages/${id}/`;
/**
 * An absent value stays undefined, while an empty object or list is truthy and is sent as "{}" or
 * "[]".
 */
const asJson = (value?: object) => value && JSON.stringify(value);

/** An answer of another shape is none. */
const readItems = (sent: unknown) => (Array.isArray(sent) ? ChatItem.fromApiDataList(sent) : undefined);
/**
 * A missing or zero id means that no item came back, and the result is undefined instead of an
 * empty record.
 */
const readItem = (sent: ChatItem) => (sent.id ? ChatItem.fromApiData(sent) : undefined);
const readReaction = (sent: object) => ChatItemReaction.fromApiData(sent);

/**
 * An absent media map stays undefined, but an empty one is written as {}, so "not changed" and "no
 * media left" remain different. A null parentId becomes undefined, the same as one that was not
 * given.
 */
const writeContent = ({ media, instructionMessages, parentId }: ChatItemChange) => ({
  media: media
    ? Object.fromEntries(Object.entries(media).map(([key, file]) => [key, MediaItem.toJS(file)]))
    : undefined,
  instruction_messages: instructionMessages?.map((instruction) => InstructionMessage.toJS(instruction)),
  parent_id: parentId ?? undefined,
});

/**
 * Reads the reply itself instead of using readReply: a reply without a chat gives a null result,
 * and its errors are passed on beside it.
 */
export const getChat = async (chatUuid: string, { includeFields, expandFields }: ChatOptions) => {
  const reply = await get<{ chat?: object }>(`${ROOT}/${chatUuid}`, {
    [FIELDS.INCLUDE_FIELDS]: asJson(includeFields),
    [FIELDS.EXPAND_FIELDS]: asJson(expandFields),
  });
  const chat = reply?.result?.chat;
  return { result: chat ? Chat.fromApiData(chat) : null, errors: reply?.errors };
};

/**
 * Without a chat there is no result at all, even if items came along; with a chat, unusable items
 * become an empty list.
 */
export const initializeChat = async (chatUuid: string, query: InitializeQuery) =>
  readReply(
    await get<{ chat?: object; chat_items?: unknown }>(`${ROOT}/${chatUuid}/initialize`, query),
    ({ chat, chat_items }) =>
      chat && { chat: Chat.fromApiData(chat), chatItems: readItems(chat_items) ?? [] },
  );

/**
 * Leaving out the chronology asks for the reversed order, since only FORWARD turns it off. A limit
 * of 0 is sent as 0, because the defaults replace only null and undefined.
 */
export const getChatItems = async (chatUuid: string, options: ChatItemsOptions = {}) =>
  readReply(
    await get(`${ROOT}/${chatUuid}/messages`, {
      [FIELDS.LIMIT]: options.limit ?? DEFAULT_CHAT_ITEMS_LIMIT,
      [FIELDS.OFFSET]: options.offset ?? 0,
      [FIELDS.ORDER_BY_LIST]: options.orderByList ?? [FIELD_VALUES.ORDER_BY_LIST_CREATED_AT],
      [FIELDS.ORDER_BY_LIST_REVERSE]: options.chronology !== Chronology.FORWARD,
      [FIELDS.FILTERS]: asJson(options.filters),
      [FIELDS.INCLUDE_FIELDS]: options.includeFields,
      [FIELDS.EXPAND_FIELDS]: options.expandFields,
    }),
    readItems,
  );

/** With `siblingId` the item joins that one's thread, which the service opens where there is none. */
export const addChatItem = async (
  chatUuid: string,
  item: ChatItem,
  siblingId?: number,
  autoArchive = false,
) =>
  readReply(
    await post<ChatItem>(`${ROOT}/${chatUuid}/messages`, {
      data: {
        client_generated_id: item.clientGeneratedId,
        chat_item_type: item.chatItemType,
        message: item.message,
        ...writeContent(siblingId ? { ...item, parentId: undefined } : item),
      },
      auto_archive: autoArchive,
      threaded_sibling_id: siblingId,
    }),
    readItem,
  );

export const updateChatItem = async (chatUuid: string, id: number, change: ChatItemChange) => {
  const { message, media } = change;
  // A text may be taken away from a picture, but not from an item that has nothing else.
  const isText = message || (message === '' && Object.keys(media ?? {}).length > 0);
  // Only the change itself is looked at, not the item as held: an empty text with media {a: file}
  // is sent as '', but with media {} or none the message is left out and the other fields still
  // go.
  const data = { message: isText ? message : undefined, ...writeContent(change) };
  return readReply(await put<ChatItem>(itemUrl(chatUuid, id), { data }), readItem);
};

export const deleteChatItem = (chatUuid: string, id: number) => deleteRequest(itemUrl(chatUuid, id));

export const archiveChatItem = (chatUuid: string, id: number, isArchived: boolean) =>
  put(`${itemUrl(chatUuid, id)}archive/`, { is_archived: isArchived });

/**
 * Takes the item's id before the chat's uuid, the other way round from the item calls above.
 */
export const convertToItem = async (id: number, chatUuid: string) =>
  readReply(await post<object>(`${itemUrl(chatUuid, id)}convert-to-item/`, {}), (sent) =>
    Item.fromApiData(sent),
  );

export const addChatItemReaction = async (chatItemId: number, emoji: string, clientId?: string | null) =>
  readReply(
    await post<object>(`${ROOT}/messages/${chatItemId}/reaction/`, {
      data: { client_generated_id: clientId, chat_item_id: chatItemId, reaction: emoji },
    }),
    readReaction,
  );

/**
 * Addressed by the reaction's own id, whereas adding one needs the id of the chat item.
 */
export const updateChatItemReaction = async (id: number | string, emoji: string) =>
  readReply(await put<object>(`${ROOT}/reaction/${id}/`, { data: { reaction: emoji } }), readReaction);

export const deleteChatItemReaction = (id: number) => deleteRequest(`${ROOT}/reaction/${id}/`);
