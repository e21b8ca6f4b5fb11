/*
 * Checks that a chat stored in several pieces comes back whole, that a change writes few of them,
 * and that a missing or outdated piece leads to a new load. A pretended device keeps the written
 * pieces in a map: keep stores what changed, restart reads everything back with a new shelf. The
 * tests compare the messages written and restored, so they depend on how many messages a volume
 * takes.
 */
import { DateTime } from '@/base/dateTime';
import { ChatData } from '@/models/chat';
import { ChatItem } from '@/models/chatItem';
import { unpack } from '@/runtime/persistence/packing';
import { createShelf, readPiece } from '@/runtime/persistence/shelf';
import { chatActions } from './actions';
import { chatsReducer } from './slice';
import type { ChatsState } from './state';
import { ChatTransform } from './transform';

const LOADED_AT = new DateTime(9000);

/**
 * The full stop matters when searching: "Message 8." is not found in "Message 80."
 */
const item = (id: number, fields: object = {}) =>
  ChatItem.fromJS({ id, clientGeneratedId: `c${id}`, message: `Message ${id}.`, ...fields });

const unsent = ChatItem.fromJS({ clientGeneratedId: 'unsent', message: 'Not sent.', status: 'FAILED' });

const chatOf = (length: number): ChatsState => {
  const items = [unsent, ...Array.from({ length }, (_, place) => item(place + 1))];
  return { u: ChatData.fromJS({ chatUuid: 'u', items, chatItemsLastRetrievedAt: LOADED_AT }) };
};

/**
 * Sorted, because only the contents are compared and not the order after joining.
 */
const messagesOf = ({ u }: ChatsState) => u?.items.map(({ message }) => message).sort();

/**
 * Items are stored packed, so they are unpacked before a text can be searched for in them. Entries
 * without items, such as drafts, show up as null.
 */
const itemsIn = (piece: string | null) =>
  JSON.stringify(
    (piece ? readPiece(piece) : [])
      .map(({ text }) => JSON.parse(text).items)
      .map((items) => items && unpack(items)),
  );

const createDevice = () => {
  const pieces = new Map<number, string | null>();
  let shelf = createShelf(ChatTransform);
  return {
    /** Gives the messages that were written. Pieces that `isLost` names never arrive. */
    keep(chats: ChatsState, isLost = (_text: string) => false) {
      const changes = [...shelf.changes(chats)].flatMap((change) => change ?? []);
      // A lost piece is neither stored nor reported to the shelf as kept.
      const arrived = changes.filter(({ text }) => !isLost(itemsIn(text)));
      for (const { piece, text } of arrived) pieces.set(piece, text);
      arrived.forEach(shelf.keep);
      // Counts what was written, lost pieces included. "Not sent." and "Edited." don't fit the
      // pattern and are not counted.
      return changes.flatMap(({ text }) => itemsIn(text).match(/Message \d+/g) ?? []);
    },
    restart() {
      const entries = [...pieces.values()].flatMap((text) => (text ? readPiece(text) : []));
      const chats = ChatTransform.sliceOf(
        Object.fromEntries(
          entries.map(({ key, text }) => [key, ChatTransform.fromStored(JSON.parse(text), key)]),
        ),
      );
      // The new shelf remembers nothing of the old one; accepting the restored chats tells it what
      // is already stored.
      shelf = createShelf(ChatTransform);
      shelf.accept({ slice: chats, texts: new WeakMap(), pieces: [], isIntact: () => true });
      return chats;
    },
  };
};

const adding = (chats: ChatsState, id: number) => chatsReducer(chats, chatActions.appendItem('u', item(id)));
const editing = (chats: ChatsState, id: number) =>
  chatsReducer(chats, chatActions.updateItem('u', { id, message: 'Edited.', editedAt: new DateTime() }));

test('a long chat comes back whole, and a change writes only the messages around it', () => {
  const device = createDevice();
  const chats = chatOf(510);
  device.keep(chats);
  // Of 511 messages, 500 lie in volumes that stay as they are, and the head with the other 11 is
  // written.
  expect(device.keep(adding(chats, 511))).toHaveLength(11);

  const restored = device.restart();
  expect(messagesOf(restored)).toEqual(messagesOf(adding(chats, 511)));
  expect(restored.u?.chatItemsLastRetrievedAt).toEqual(LOADED_AT);
  const longer = adding(restored, 512);
  // Only the head again: the restored volumes must not count as changed just because they were
  // read anew.
  expect(device.keep(longer)).toHaveLength(12);
  const changed = editing(longer, 7);
  // The head's 12 and the volume around message 7. That volume holds 50, but the edited one no
  // longer reads "Message 7".
  expect(device.keep(changed)).toHaveLength(12 + 49);
  expect(messagesOf(device.restart())).toEqual(messagesOf(changed));
});

// Starting from 99, message 100 fills a new volume, which then never arrives. Editing message 7
// rewrites a volume that is already stored, so losing the piece with "Message 8." leaves the old
// one beside a newer head.
test.each([
  ['is missing', (chats: ChatsState) => adding(chats, 100), 'Message 100.'],
  ['is out of date', (chats: ChatsState) => editing(chats, 7), 'Message 8.'],
])(
  'where a volume %s after a restart, the chat is loaded anew and keeps what is unsent',
  (_, change, lost) => {
    const device = createDevice();
    const chats = chatOf(99);
    device.keep(chats);
    device.keep(change(chats), (text) => text.includes(lost));
    const restored = device.restart();
    expect(restored.u?.chatItemsLastRetrievedAt).toBeNull();
    expect(messagesOf(restored)).toContain('Not sent.');

    // Storing the chat again before it was loaded must not make the gap pass for a complete chat.
    device.keep(adding(restored, 101));
    expect(device.restart().u?.chatItemsLastRetrievedAt).toBeFalsy();
  },
);
