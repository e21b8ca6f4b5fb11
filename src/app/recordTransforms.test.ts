/*
 * Checks what chats, insights and feeds look like after a restart, by sending slices through their
 * transforms and through JSON text. No storage is involved. One test goes a level deeper and asks
 * a shelf which texts it would write after a change, since typing a draft must not rewrite all
 * messages.
 */
import { createNextState } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { InsightTransform } from '@/domain/cases/transforms';
import { chatActions } from '@/domain/chats/actions';
import { chatsReducer } from '@/domain/chats/slice';
import type { ChatsState } from '@/domain/chats/state';
import { ChatTransform } from '@/domain/chats/transform';
import { FeedTransform } from '@/domain/feeds/transform';
import { ChatData } from '@/models/chat';
import { ChatItem } from '@/models/chatItem';
import { Feed } from '@/models/feed';
import { InsightData } from '@/models/insightData';
import { createShelf } from '@/runtime/persistence/shelf';
import type { Transform } from '@/runtime/persistence/transforms';

/**
 * Goes the whole way: split into entries, each to its stored form and to text, then parsed,
 * converted back and joined. The real JSON step matters, because a DateTime or a class instance
 * does not survive it unless the transform restores it.
 */
const overRestart = <Slice>(transform: Transform<Slice>, slice: Slice): Slice => {
  const entries = Object.entries(transform.entriesOf(slice)).map(([key, entry]) => {
    const text = JSON.stringify(transform.toStored(entry, key));
    return [key, transform.fromStored(JSON.parse(text), key)];
  });
  return transform.sliceOf(Object.fromEntries(entries));
};

const item = (id: number) =>
  ChatItem.fromJS({ id, clientGeneratedId: `c${id}`, message: `Message ${id}`, createdAt: new DateTime() });

test('a chat comes back with its messages, and a new one converts nothing but itself', () => {
  const chat = ChatData.fromJS({ chatUuid: 'u', items: [item(1), item(2)], newItemsCount: 5 });
  const { u } = overRestart(ChatTransform, { u: chat });
  expect(u).toMatchObject({ chatUuid: 'u', newItemsCount: 0 });
  expect(u?.items.map(({ message }) => message)).toEqual(['Message 1', 'Message 2']);
  expect(u?.items[0]?.createdAt).toBeInstanceOf(DateTime);
  // Two reads must give the same array. A fresh one each time would look like a change to whatever
  // compares by reference.
  expect(u?.items).toBe(u?.items);

  // Changes the restored chat through a draft, as a reducer would, so restored records have to
  // work with Immer too.
  const changed = createNextState({ u }, (draft) => {
    draft.u?.items.push(item(3));
  });
  // Spied on after the first restart, so the count covers the second alone. Of three messages, two
  // still have their stored form, and one conversion is left for the new one.
  const convert = vi.spyOn(ChatItem, 'toJS');
  expect(overRestart(ChatTransform, changed as Record<string, ChatData>).u?.items).toHaveLength(3);
  expect(convert).toHaveBeenCalledOnce();
});

test('a draft is stored without the messages of its chat, also after a restart', () => {
  const shelf = createShelf(ChatTransform);
  const written = (slice: object) => [...shelf.changes(slice)].map((change) => change?.text).join();
  const type = (slice: ChatsState, message: string) =>
    chatsReducer(slice, chatActions.updateDraft({ chatUuid: 'u', message }));
  const restored = overRestart(ChatTransform, { u: ChatData.fromJS({ chatUuid: 'u', items: [item(1)] }) });
  // Tells the shelf that the restored slice is what storage holds, so that later changes are
  // measured against it.
  shelf.accept({ slice: restored, texts: new WeakMap(), pieces: [], isIntact: () => true });

  // Two changes in a row, like two moments of typing: the second starts from a chat that has
  // already been changed once since the restart.
  const typed = type(type(restored, 'Ha'), 'Half a');
  const text = written(typed);
  expect(text).toContain('Half a');
  expect(text).not.toContain('"items"');
  expect(overRestart(ChatTransform, typed).u).toMatchObject({
    draftChatMessage: 'Half a',
    items: [{ id: 1 }],
  });
  // The counterpart: a new message does have to bring the items into what is written.
  expect(written(chatsReducer(typed, chatActions.appendItem('u', item(2))))).toContain('"items"');
});

test('of too many chats, those that changed last are kept', () => {
  // The times rise with the index: chat0 changed 128 seconds ago, chat127 one second ago. There
  // are 128 chats, as many as are kept.
  const chats = Array.from({ length: 128 }, (_, age) => {
    const time = new DateTime(Date.now() - (128 - age) * 1000);
    return [`chat${age}`, ChatData.fromJS({ updatedAt: time, updatedLastInReducer: time })] as const;
  });
  const change = (state: ChatsState, chatUuid: string, message: string) =>
    overRestart(ChatTransform, chatsReducer(state, chatActions.updateDraft({ chatUuid, message })));
  const begun = overRestart(ChatTransform, Object.fromEntries(chats));
  // The draft makes chat0 the one that changed last. Adding 'new' then makes 129, and the one to
  // go is chat1, now the oldest at 127 seconds. By order of insertion it would have been chat0.
  const kept = change(change(begun, 'chat0', 'Half a'), 'new', '');
  expect(kept.chat0?.draftChatMessage).toBe('Half a');
  expect(Object.keys(kept)).toHaveLength(128);
  expect(kept).not.toHaveProperty('chat1');
});

test('answers kept only on this device survive, what the service can tell again does not', () => {
  const data = InsightData.fromJS({
    insightsLocal: { i: { clientGeneratedUuid: 'i', finalAnswer: 'Sepsis' } },
    requests: { r: { questionIds: {} } },
  });
  const { c } = overRestart(InsightTransform, { c: data });
  expect(c?.insightsLocal.i).toMatchObject({ finalAnswer: 'Sepsis' });
  expect(c?.requests).toEqual({});
});

test('only marked feeds are kept, with their loading status and filters', () => {
  const feed = (name: string, shouldPersist: boolean) => ({
    feed: Feed.fromJS({ name, shouldPersist, items: [] }),
    filters: [name],
    status: 'LOADED',
  });
  // The third entry has no feed at all. It must be passed over without an error, just like the one
  // that is not marked.
  const { feeds } = overRestart(FeedTransform, {
    feeds: { kept: feed('kept', true), dropped: feed('dropped', false), empty: {} },
  });
  expect(Object.keys(feeds)).toEqual(['kept']);
  expect(feeds.kept).toMatchObject({ filters: ['kept'], status: 'LOADED', feed: { name: 'kept' } });
});
