/*
 * Runs sequences of actions through the chats reducer from an empty state and checks what becomes
 * of one chat, 'u'. The cases cover merging copies of an item, loading over unsent work, the order
 * of failed messages, storing and restoring, and items that come by push. The later ones also pass
 * through the selectors, the stored form and the push intake, to show that these agree with the
 * reducer.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { Chat, ChatData } from '@/models/chat';
import { ChatItem } from '@/models/chatItem';
import { MediaItem } from '@/models/media';
import { pack, unpack } from '@/runtime/persistence/packing';
import { chatActions } from './actions';
import { parseAndStoreChatItemFromNotification } from './pushIntake';
import { chatSelectors } from './selectors';
import { chatsReducer } from './slice';
import { ChatTransform } from './transform';

const at = (milliseconds: number) => new DateTime(milliseconds);
/**
 * Two calls that don't name a clientGeneratedId describe the same message 'c'. The default time of
 * 5250 is no whole second, so lost milliseconds would show.
 */
const item = (fields: ChatItem) =>
  ChatItem.fromJS({ clientGeneratedId: 'c', updatedAt: at(5250), ...fields });
/**
 * Gives undefined when none of the actions made an entry for 'u'.
 */
const after = (...actions: UnknownAction[]) => actions.reduce(chatsReducer, {}).u;
const merge = (...items: ChatItem[]) => chatActions.appendOrUpdateItems('u', items);

// Each row merges a held item with a second copy. The expected list has one element, so a copy
// appended as a second item fails too. In the first row the copy's time of 1 is far behind 5250,
// yet its id must be taken over.
test.each<[string, ChatItem, ChatItem, object]>([
  ['an id counts, though the device is ahead', { status: 'SENDING' }, { id: 7, updatedAt: at(1) }, { id: 7 }],
  [
    'an older copy brings back no picture that was taken away',
    { id: 7, media: {} },
    { id: 7, media: { a: MediaItem.fromJS({ original: 'ecg' }) }, updatedAt: at(1) },
    { media: {}, mediaItems: [] },
  ],
  [
    'a push changes marks, but no text',
    { id: 7, message: 'whole', status: 'SENT' },
    { id: 7, message: 'cut', archivedAt: at(6000), updatedAt: at(6000), fromPushNotification: true },
    { message: 'whole', status: 'SENT', archivedAt: at(6000) },
  ],
])('%s', (_, held, copy, expected) =>
  expect(after(merge(item(held)), merge(item(copy)))?.items).toMatchObject([expected]),
);

test('a load brings back what somebody has taken out of the archive meanwhile', () => {
  // Goes through fromApiData, because the null in archived_at has to survive the reading as well
  // as the merging.
  const sent = (archived_at: string | null, updated_at: string) =>
    merge(ChatItem.fromApiData({ id: 7, client_generated_id: 'a', archived_at, updated_at }));
  const { items = [] } =
    after(sent('2024-05-01T10:00:00Z', '2024-05-01T10:00:00Z'), sent(null, '2024-05-01T11:00:00Z')) ?? {};
  expect(items.map(({ archivedAt }) => archivedAt)).toEqual([null]);
});

test('a load keeps the draft and what is unsent', () => {
  // The draft and the failed item come first, so that the load meets an entry that already exists
  // but has no chat record yet.
  const chat = after(
    chatActions.updateDraft({ chatUuid: 'u', message: 'Half a' }),
    merge(item({ status: 'FAILED' })),
    chatActions.setChatData('u', {
      chat: Chat.fromJS({}),
      chatItems: [item({ id: 1, clientGeneratedId: 'a' })],
    }),
  );
  expect(chat?.draftChatMessage).toBe('Half a');
  // The unsent item stands before the loaded one in the list.
  expect(chat?.items.map(({ clientGeneratedId }) => clientGeneratedId)).toEqual(['c', 'a']);
});

/**
 * The same message as the failed 'a' below, but with the service's later time of 50 instead of 10.
 */
const confirmed = item({ id: 1, clientGeneratedId: 'a', createdAt: at(50) });

test.each([
  ['a load', chatActions.setItems('u', [confirmed])],
  ['a catch-up', merge(confirmed)],
  ['an echo', chatActions.updateItem('u', confirmed)],
])('what failed stays behind what was written before it and is confirmed by %s', (_, action) => {
  // Written at 10, 11 and 12, so a confirmation at 50 would put 'a' behind the two that followed
  // it.
  const unsent = ['a', 'b', 'c'].map((clientGeneratedId, place) =>
    item({ clientGeneratedId, status: 'FAILED', createdAt: at(10 + place) }),
  );
  // The whole state is kept here, since the selector reads the chat out of it.
  const CHATS = [merge(...unsent), action].reduce(chatsReducer, {});
  const times = chatSelectors
    .chatItems({ CHATS }, { chatUuid: 'u' })
    .map((one) => [one.clientGeneratedId, +(one.createdAt ?? 0)]);
  // 'b' and 'c' move to 51 and 52, just past the confirmed 50, which keeps the order of writing.
  expect(times).toEqual([
    ['a', 50],
    ['b', 51],
    ['c', 52],
  ]);
});

test('after a restart times are exact, what was being sent has failed, and a bad message is the only one lost', () => {
  const chat = ChatData.fromJS({ items: [item({ status: 'SENDING' })] });
  // The trip through JSON text leaves only what real storage could keep.
  const stored = JSON.parse(JSON.stringify(ChatTransform.toStored(chat, 'u')));
  // The null takes the place of a message that can't be read.
  stored.items = pack([...(unpack(stored.items) as object[]), null]);
  expect((ChatTransform.fromStored(stored, 'u') as ChatData).items).toMatchObject([
    { status: 'FAILED', updatedAt: at(5250) },
  ]);
});

test('a pushed item goes to its chat, or waits for a store', () => {
  const chat_item = JSON.stringify({ id: 2, chat_uuid: 'u', sibling: { id: 1 }, parent: { id: 3 } });
  const dispatch = vi.fn();
  parseAndStoreChatItemFromNotification({ chat_item }, dispatch);
  // The parent comes first, then the sibling, then the item itself.
  expect(after(dispatch.mock.calls[0]?.[0])?.items.map(({ id }) => id)).toEqual([3, 1, 2]);
  const next = JSON.stringify({ id: 4, chat_uuid: 'u' });
  // A dispatch that returns false plays the part of a missing store; both texts must then wait, in
  // order of arrival.
  for (const waiting of [chat_item, next])
    parseAndStoreChatItemFromNotification({ chat_item: waiting }, () => false);
  expect(storage.getArray(STORAGE_KEYS.OPTIMISTIC_CHAT_ITEMS_ANDROID)).toEqual([chat_item, next]);
  // Text that can't be parsed gives false instead of throwing.
  expect(parseAndStoreChatItemFromNotification({ chat_item: '{' }, dispatch)).toBe(false);
});
