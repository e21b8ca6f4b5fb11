import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import { found } from '../../refusal';
import type { JsonRecord } from '../../shape';
import type { State } from '../../state';
import { type Case, now } from '../cases/records';
import type { User } from '../users';

export interface Reaction {
  id: number;
  client_generated_id: string;
  chat_item_id: number;
  chat_uuid: string;
  created_by_isrl: string;
  reaction: string;
  deleted: boolean;
  created_at: string;
  updated_at: string;
}

/** Names its true author: it leaves the service only through `shownTo`. */
export interface ChatItem {
  id: number;
  isrl: string;
  client_generated_id: string;
  /** A normal item, a bot's, or a thread: the container of items that follow one another. */
  chat_item_type: 'N' | 'B' | 'T';
  chat_uuid: string;
  parent_id: number | null;
  depth: number;
  message: string;
  media: JsonRecord;
  instruction_messages: JsonRecord[];
  reactions: Reaction[];
  created_by_isrl: string;
  created_at: string;
  updated_at: string;
  edited_at: string | null;
  archived_at: string | null;
  deleted_at: string | null;
}

interface Talk {
  /** By client id, the oldest first. */
  items: Map<string, ChatItem>;
  /** When each changed last, the latest last. A reaction counts here, though it leaves `updated_at` alone. */
  changes: Map<ChatItem, string>;
  /** Without threads. */
  messages: ChatItem[];
  /** Those that say what a finding of the case's note says, by the finding's id. */
  findings: Map<string, ChatItem>;
  /** The case from which its first question has moved here. */
  from?: Case;
  refreshNeededAt: string | null;
}

declare module '../../state' {
  interface State {
    chatItems: Map<number, ChatItem>;
    /** Each by its id, and by its author and client id. */
    reactions: Map<string, Reaction>;
    /** By the chat's uuid. */
    talks: Map<string, Talk>;
    /** All places of a message that has moved along with a question, by each of them. */
    places: Map<ChatItem, ChatItem[]>;
  }
}

const FIRST_ID = 1001;

/** What is left of an item. */
export const emptied = () => ({ message: '', media: {}, instruction_messages: [], deleted_at: now() });

export function talkOf(state: State, chatUuid: string): Talk {
  const talk = state.talks.get(chatUuid) ?? {
    items: new Map(),
    changes: new Map(),
    messages: [],
    findings: new Map(),
    refreshNeededAt: null,
  };
  state.talks.set(chatUuid, talk);
  return talk;
}

/** All items, the least lately changed first. */
export const messagesOf = (state: State, chatUuid: string) => [...talkOf(state, chatUuid).changes.keys()];

export const shows = ({ instruction_messages = [] }: Partial<ChatItem>, type: string) =>
  instruction_messages.some(({ instruction_type }) => instruction_type === type);

const isShown = ({ deleted_at, archived_at }: ChatItem) =>
  !deleted_at && !(archived_at && archived_at <= now());

export const lastMessageOf = (state: State, chatUuid: string) =>
  talkOf(state, chatUuid).messages.findLast(isShown);

/** The answer of an AI stands beside its message, which is empty; so is a synthesis until it is written. */
export const lastWordsIn = (state: State, chatUuid: string) =>
  talkOf(state, chatUuid).messages.findLast((item) => item.message && isShown(item))?.message;

export function itemIn(state: State, chatUuid: string, id: number): ChatItem {
  const item = state.chatItems.get(id);
  return found(item?.chat_uuid === chatUuid ? item : null, 'Message');
}

/** What its author corrects or deletes is so wherever it stands; what others take away there is gone just there. */
export const placesOf = (state: State, item: ChatItem, by: Pick<User, 'isrl'>) =>
  (item.created_by_isrl === by.isrl && state.places.get(item)) || [item];

export const parentOf = (state: State, { parent_id }: Partial<ChatItem>) =>
  state.chatItems.get(parent_id ?? 0);

export const depthBelow = (parent?: ChatItem) =>
  parent ? parent.depth + (parent.chat_item_type === 'T' ? 0 : 1) : 0;

function noteChange(state: State, item: ChatItem, at: string) {
  const { changes } = talkOf(state, item.chat_uuid);
  changes.delete(item);
  changes.set(item, at);
}

/** Fields that were left out keep what they had. */
const given = <T extends object>(fields: T) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Partial<T>;

export function addItem(state: State, chatUuid: string, authorIsrl: string, fields: Partial<ChatItem>) {
  const id = FIRST_ID + state.chatItems.size;
  const at = fields.created_at ?? now();
  const item: ChatItem = {
    client_generated_id: randomUUID(),
    chat_item_type: 'N',
    parent_id: null,
    message: '',
    media: {},
    instruction_messages: [],
    reactions: [],
    created_at: at,
    updated_at: at,
    edited_at: null,
    archived_at: null,
    deleted_at: null,
    ...given(fields),
    id,
    isrl: isrlText('chatItem', id),
    chat_uuid: chatUuid,
    depth: depthBelow(parentOf(state, fields)),
    created_by_isrl: authorIsrl,
  };
  const talk = talkOf(state, chatUuid);
  state.chatItems.set(id, item);
  talk.items.set(item.client_generated_id, item);
  if (item.chat_item_type !== 'T') talk.messages.push(item);
  noteChange(state, item, at);
  return item;
}

/** Its time always moves on, also within one millisecond: clients tell the newer copy by it. */
export function changeItem(state: State, item: ChatItem, fields: Partial<ChatItem>, at = now()) {
  const updated_at = at > item.updated_at ? at : new Date(Date.parse(item.updated_at) + 1).toISOString();
  Object.assign(item, given(fields), { updated_at });
  noteChange(state, item, updated_at);
}

/** The thread in which the item stands. Where there is none, one is opened in the item's place. */
export function threadOf(state: State, item: ChatItem, at = now()): ChatItem {
  const parent = parentOf(state, item);
  if (parent?.chat_item_type === 'T') return parent;
  const { chat_uuid, created_by_isrl, parent_id } = item;
  const thread = addItem(state, chat_uuid, created_by_isrl, {
    chat_item_type: 'T',
    parent_id,
    created_at: at,
  });
  changeItem(state, item, { parent_id: thread.id }, at);
  return thread;
}

export function addReaction(
  state: State,
  item: ChatItem,
  fields: Pick<Reaction, 'created_by_isrl' | 'reaction' | 'client_generated_id'>,
  at = now(),
) {
  const reaction: Reaction = {
    ...fields,
    id: FIRST_ID + state.reactions.size,
    chat_item_id: item.id,
    chat_uuid: item.chat_uuid,
    deleted: false,
    created_at: at,
    updated_at: at,
  };
  state.reactions.set(`${reaction.id}`, reaction);
  state.reactions.set(`${fields.created_by_isrl} ${fields.client_generated_id}`, reaction);
  item.reactions.push(reaction);
  noteChange(state, item, at);
  return reaction;
}

export function changeReaction(state: State, reaction: Reaction, fields: Partial<Reaction>) {
  const item = itemIn(state, reaction.chat_uuid, reaction.chat_item_id);
  Object.assign(reaction, fields, { updated_at: now() });
  item.reactions = item.reactions.filter(({ deleted }) => !deleted);
  noteChange(state, item, reaction.updated_at);
}
