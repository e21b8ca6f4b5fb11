/*
 * Keeps chat messages in one map by id, with the reactions inside their message, and serves the
 * routes that post and edit messages and add or remove reactions. A route first checks the
 * caller's access or authorship, then changes the stored objects in place and announces the result
 * to the room of the chat. Messages are looked up by id, but reactions have to be searched for
 * through all messages. seed has to run before the routes, since it creates the map.
 */
import { randomUUID } from 'node:crypto';
import { isrlText } from '../isrl';
import { fillOrigins } from '../origin';
import { found, NO_RIGHT, Refusal } from '../refusal';
import { chatRoom } from '../rooms';
import { type Area, type Call, del, post, put } from '../router';
import type { Json, JsonRecord } from '../shape';
import type { State } from '../state';
import { canJoin } from './cases/rights';
import type { User } from './users';

/**
 * Lives in the reactions of its message. The stored one has deleted false; only the event that
 * tells of its removal carries true.
 */
export interface Reaction {
  id: number;
  client_generated_id: string;
  chat_item_id: number;
  chat_uuid: string;
  created_by_isrl: string;
  created_by_name: string;
  reaction: string;
  deleted: boolean;
  is_anonymous: boolean;
  created_at: string;
  updated_at: string;
}

/**
 * parent_id is null at the top level. An item of type 'T' is a thread, and the messages in it
 * carry its id as their parent_id.
 */
export interface ChatItem {
  id: number;
  isrl: string;
  client_generated_id: string;
  chat_item_type: string;
  chat_uuid: string;
  parent_id: number | null;
  message: string;
  media: JsonRecord;
  instruction_messages: Json[];
  reactions: Reaction[];
  created_by_isrl: string;
  created_by_name: string;
  created_by_image_url: string;
  is_anonymous: boolean;
  created_at: string;
  updated_at: string;
  edited_at: string | null;
  archived_at: string | null;
  deleted_at: string | null;
}

/**
 * Merges the map into the shared State type; seed gives it its value.
 */
declare module '../state' {
  interface State {
    chatItems: Map<number, ChatItem>;
  }
}

/**
 * Each field is optional, so an edit can send just what changes. Posting adds its own fields to
 * these.
 */
const MESSAGE = {
  message: 'text?',
  media: 'record?',
  parent_id: 'number?',
  instruction_messages: 'records?',
} as const;
const REACTION = { client_generated_id: 'text', chat_item_id: 'number', reaction: 'text' } as const;

function checkChat(state: State, me: User, uuid: string) {
  if (!canJoin(state, me.id, 'chat', uuid))
    throw new Refusal('Not authorized', 'You do not have access to this chat.', NO_RIGHT);
}

/**
 * Takes messages and reactions alike, as it needs nothing but created_by_isrl. Staff pass as well.
 */
function checkAuthor(me: User, { created_by_isrl }: { created_by_isrl: string }) {
  if (created_by_isrl !== me.isrl && !me.is_staff)
    throw new Refusal('Not authorized', 'Only its author may change this.', NO_RIGHT);
}

/**
 * A message of another chat counts as not found, just like an id that doesn't exist.
 */
const itemIn = (state: State, chatUuid: string, id: number): ChatItem => {
  const item = state.chatItems.get(id);
  return found(item?.chat_uuid === chatUuid ? item : null, 'Message');
};

/** Tells everybody who has the chat open. */
const announce = (
  { service, headers }: Pick<Call, 'service' | 'headers'>,
  event: string,
  item: ChatItem | Reaction,
) =>
  service.sockets?.emitToRoom(chatRoom(item.chat_uuid), event, {
    result: JSON.parse(fillOrigins(JSON.stringify(item), headers.host)),
    chat_uuid: item.chat_uuid,
    client_generated_id: item.client_generated_id,
  });

/** Fields that were left out keep what they had. */
const given = <T extends object>(fields: T) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Partial<T>;

/**
 * One above the highest id in use: 1001 when there are none, and 1006 after 1001 and 1005.
 */
const nextId = (ids: Iterable<number>) => Math.max(1000, ...ids) + 1;
const now = () => new Date().toISOString();

/**
 * fields are spread last and win over the defaults. A key that is present but undefined would wipe
 * its default, so callers pass request data through given first.
 */
function addItem(state: State, author: User, chat_uuid: string, fields: Partial<ChatItem>): ChatItem {
  const id = nextId(state.chatItems.keys());
  const item: ChatItem = {
    id,
    isrl: isrlText('chatItem', id),
    client_generated_id: randomUUID(),
    chat_item_type: 'N',
    chat_uuid,
    parent_id: null,
    message: '',
    media: {},
    instruction_messages: [],
    reactions: [],
    created_by_isrl: author.isrl,
    created_by_name: author.full_name,
    created_by_image_url: author.profile_photo?.url ?? '',
    is_anonymous: false,
    created_at: now(),
    updated_at: now(),
    edited_at: null,
    archived_at: null,
    deleted_at: null,
    ...fields,
  };
  // The map and the caller share this object, so later assignments to it change the stored
  // message.
  state.chatItems.set(id, item);
  return item;
}

/** An answer to a message that stood alone: both move under a new thread. */
function openThread(state: State, me: User, item: ChatItem, sibling: ChatItem) {
  // The thread takes over the sibling's old place, so parent_id is read before the loop overwrites
  // it. With sibling 1001 at the top and answer 1002, thread 1003 gets null and both messages get
  // 1003.
  const parent = addItem(state, me, item.chat_uuid, { chat_item_type: 'T', parent_id: sibling.parent_id });
  for (const child of [sibling, item]) Object.assign(child, { parent_id: parent.id, updated_at: now() });
  return { parent, sibling };
}

export const chats: Area = {
  seed(state) {
    state.chatItems = new Map();
  },
  routes: [
    post(
      '/api/v2/{uuid}/messages',
      {
        body: {
          data: { ...MESSAGE, client_generated_id: 'text', chat_item_type: 'text?' },
          auto_archive: 'boolean?',
          threaded_sibling_id: 'number?',
        },
      },
      (call) => {
        const { state, me, params, body } = call;
        checkChat(state, me, params.uuid);
        // Matches the author as well as the client's id, so equal ids from two users don't
        // collide. A repeat gets the stored message back and is not announced again.
        const sent = [...state.chatItems.values()].find(
          (item) =>
            item.client_generated_id === body.data.client_generated_id && item.created_by_isrl === me.isrl,
        );
        // A message that was sent again after a lost answer must not stand there twice.
        if (sent) return sent;
        // Looked up before the message is added, so that an unknown sibling is refused with
        // nothing stored.
        const sibling = body.threaded_sibling_id && itemIn(state, params.uuid, body.threaded_sibling_id);
        const item = addItem(state, me, params.uuid, {
          ...given(body.data),
          archived_at: body.auto_archive ? now() : null,
        });
        // openThread changes item itself, so the copies made below already carry the new
        // parent_id.
        const thread = sibling ? openThread(state, me, item, sibling) : {};
        announce(call, 'chat/created_chat_item', { ...item, ...thread });
        return { ...item, ...thread };
      },
    ),
    put('/api/v2/{uuid}/messages/{id}/', { body: { data: MESSAGE } }, (call) => {
      const { state, me, params, body } = call;
      checkChat(state, me, params.uuid);
      const item = itemIn(state, params.uuid, Number(params.id));
      checkAuthor(me, item);
      // edited_at marks a change by a user; moving a message into a thread sets updated_at alone.
      Object.assign(item, { ...given(body.data), edited_at: now(), updated_at: now() });
      announce(call, 'chat/updated_chat_item', item);
      return item;
    }),
    post('/api/v2/messages/{id}/reaction/', { body: { data: REACTION } }, (call) => {
      const { state, me, params, body } = call;
      // The path names no chat, so the message is found first and its own chat is checked. The id
      // in the path decides, not chat_item_id in the body.
      const item = found(state.chatItems.get(Number(params.id)), 'Message');
      checkChat(state, me, item.chat_uuid);
      // Ids are counted over the reactions of all chats, because the delete route finds a reaction
      // by its id alone.
      const reactions = [...state.chatItems.values()].flatMap((entry) => entry.reactions);
      const reaction: Reaction = {
        id: nextId(reactions.map(({ id }) => id)),
        client_generated_id: body.data.client_generated_id,
        chat_item_id: item.id,
        chat_uuid: item.chat_uuid,
        created_by_isrl: me.isrl,
        created_by_name: me.full_name,
        reaction: body.data.reaction,
        deleted: false,
        is_anonymous: false,
        created_at: now(),
        updated_at: now(),
      };
      item.reactions.push(reaction);
      announce(call, 'chat/created_chat_item_reaction', reaction);
      return reaction;
    }),
    del('/api/v2/reaction/{id}/', {}, (call) => {
      const { state, me, params } = call;
      const id = Number(params.id);
      const reactions = [...state.chatItems.values()].flatMap((item) => item.reactions);
      const reaction = found(
        reactions.find((entry) => entry.id === id),
        'Reaction',
      );
      checkAuthor(me, reaction);
      const item = itemIn(state, reaction.chat_uuid, reaction.chat_item_id);
      item.reactions = item.reactions.filter((entry) => entry !== reaction);
      // The event gets a copy marked as deleted; the reaction is already out of its message.
      announce(call, 'chat/deleted_chat_item_reaction', { ...reaction, deleted: true });
      return true;
    }),
  ],
};
