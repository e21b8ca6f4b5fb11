/*
 * Runs the chat sagas of a signed-in store against a served app and checks what the selectors
 * show. The tests share one service, but `openChat` gives its callers a store and a chat of their
 * own. Faults are set through `service.control` before the request that they are to meet. What
 * would come over the socket is dispatched as a `RESPONSE` action instead.
 */
import { agent } from '@/domain/agents/selectors';
import { ChatItem } from '@/models/chatItem';
import { isrlText } from '../../../service/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { chatActions, chatActionTypes as types } from './actions';
import { chatSelectors } from './selectors';

const service = await serveApp();
/**
 * Makes an edit fail with an error from the service, in contrast to one that is merely slow.
 */
const REFUSAL = { errors: [{ code: 'CVN-CHAT-ERR-1', title: 'Refused', desc: '', level: 'error' }] };

/** With one message. */
const openChat = async (message = { by: 7, text: 'Fvr' }) => {
  const store = await startSignedIn(service);
  const { chat_uuid: chatUuid } = await service.control('POST', 'cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members: [[41, 'M']],
    talk: [message],
  });
  // Resolves on `alwaysCallback`, so awaiting it says that the load has ended, not that it brought
  // something.
  const load = () =>
    new Promise<void>((resolve) => {
      const options = { chat_item_expand_fields: ['reactions'] };
      store.dispatch(chatActions.initializeChat({ chatUuid, options, alwaysCallback: () => resolve() }));
    });
  await load();
  // The newest item is the message from `talk`; the id is 0 if the load brought none.
  const id = chatSelectors.chatItems(store.getState(), { chatUuid }).at(-1)?.id ?? 0;
  return {
    store,
    chatUuid,
    id,
    load,
    // Read from the store at each call, so a test sees the present state and not the one at
    // opening. The cast hides that the item can be missing.
    item: () => chatSelectors.chatItemForId(store.getState(), { chatUuid, id }) as ChatItem,
    // The match names this chat's path and the PUT method, so loads and other chats on the shared
    // service go undisturbed.
    disturbEdit: (how: object) =>
      service.control('POST', 'fault', { match: `PUT /api/v2/${chatUuid}/messages`, ...how }),
  };
};

test('whoever is mentioned is looked up, and goes by the name that the app has for everybody', async () => {
  const isrl = isrlText('user', 41);
  const { store } = await openChat({ by: 7, text: `<agent isrl="${isrl}" ovh="">@S.</agent>, come?` });
  await vi.waitFor(() => expect(agent(store.getState(), { isrl })).toBeTruthy());
});

test('whoever writes into an open chat for the first time has a name there', async () => {
  const { store, chatUuid } = await openChat();
  // User 12 is neither the creator nor a member of the case, so opening the chat can't have
  // brought the name already.
  const isrl = isrlText('user', 12);
  const result = { id: 9999, chat_uuid: chatUuid, message: 'Cultures first', created_by_isrl: isrl };
  store.dispatch({ type: types.CREATE_CHAT_ITEM.RESPONSE, payload: { extra: {}, result } });
  await vi.waitFor(() => expect(agent(store.getState(), { isrl })).toBeTruthy());
});

test('names that failed to load are asked for by the next look at the chat', async () => {
  // The fault has to be in place before the chat opens, since opening it sets off the first lookup
  // of user 41. `getChat` then has to ask again instead of taking that lookup for done.
  await service.control('POST', 'fault', { match: 'GET /apps/user/api/v2/agents', hang: true });
  const { store, chatUuid } = await openChat({ by: 41, text: 'Fvr' });
  store.dispatch(chatActions.getChat({ chatUuid, options: {} }));
  await vi.waitFor(() => expect(agent(store.getState(), { isrl: isrlText('user', 41) })).toBeTruthy());
});

// Both rows send the same description, so the code alone decides whether it is kept as `failure`.
// The message ends as `FAILED` either way.
test.each([
  ['what the service has against a message', 'CVN-ERR-1', 'Too long'],
  ['no end of a login, which is over after the next one', 'CVN-ERR-21', null],
])('a message that failed tells %s', async (_, code, failure) => {
  const { store, chatUuid } = await openChat();
  const errors = [{ code, title: 'Refused', desc: 'Too long' }];
  await service.control('POST', 'fault', { match: `POST /api/v2/${chatUuid}/messages`, errors });
  const newChatItem = ChatItem.fromJS({ message: 'Cultures first', clientGeneratedId: 'new' });
  store.dispatch(chatActions.createNewChatItem({ chatUuid, newChatItem }));
  // Found by the id that was made here, because a refused message has got none from the service.
  const sent = () => chatSelectors.chatItemForId(store.getState(), { chatUuid, clientGeneratedId: 'new' });
  await vi.waitFor(() => expect(sent()).toMatchObject({ status: 'FAILED', failure }));
});

test('a reaction that is taken back on its way stays away', async () => {
  const { store, chatUuid, id, item, load } = await openChat();
  // The spy lets the calls through and only records them. It is taken off at the end, so that
  // later tests run on the plain `fetch`.
  const calls = vi.spyOn(globalThis, 'fetch');
  onTestFinished(() => calls.mockRestore());
  store.dispatch(chatActions.addReaction(id, chatUuid, '👍'));
  // The reaction is in the store right after the dispatch, before an answer can have come. Its
  // `clientGeneratedId` tells which one is meant while `id` may still be missing.
  const [shown] = item().reactions ?? [];
  store.dispatch(chatActions.deleteReaction(shown?.id, id, chatUuid, shown?.clientGeneratedId));
  // Without this wait the check below could pass before the removal was even sent.
  await vi.waitFor(() => expect(calls.mock.calls.map(([, call]) => call?.method)).toContain('DELETE'));
  // Loads again at each try, so that the service's own list has to be free of the reaction, not
  // just the local one.
  await vi.waitFor(async () => {
    await load();
    expect(item().reactions?.filter(({ reaction }) => reaction)).toEqual([]);
  });
});

test('a reaction that hangs outlasts a load, makes room for another once taken back, and that goes at once', async () => {
  const { store, chatUuid, id, item, load } = await openChat();
  const reactions = () => item().reactions ?? [];
  await service.control('POST', 'fault', { match: `POST /api/v2/messages/${id}`, hang: true });
  store.dispatch(chatActions.addReaction(id, chatUuid, '👍'));
  // The same reaction again while the first is under way must not show twice: one entry is
  // expected below.
  store.dispatch(chatActions.addReaction(id, chatUuid, '👍'));
  await load();
  // The POST hangs, so the entry has to survive a load on the strength of the local state.
  expect(reactions()).toMatchObject([{ reaction: '👍' }]);

  // The id is null because no answer has come; the removal goes by `clientGeneratedId` alone.
  store.dispatch(chatActions.deleteReaction(null, id, chatUuid, reactions()[0]?.clientGeneratedId));
  store.dispatch(chatActions.addReaction(id, chatUuid, '❓'));
  // A numeric id shows that the service has answered for the second reaction, although the first
  // request still hangs.
  await vi.waitFor(() => expect(reactions()).toMatchObject([{ reaction: '❓', id: expect.any(Number) }]));

  const [other] = reactions();
  // With the DELETE held back, the empty list checked right after the dispatch can't be due to its
  // answer.
  await service.control('POST', 'fault', { match: 'DELETE /api/v2/reaction', hold: true });
  store.dispatch(chatActions.deleteReaction(other?.id, id, chatUuid, other?.clientGeneratedId));
  expect(reactions()).toEqual([]);
  // Lets the held request go, so that it doesn't linger into the tests that follow.
  await service.control('POST', 'release', {});
});

test('a load brings what others think of a message while the own reaction to it is on its way', async () => {
  const { store, chatUuid, id, item, load } = await openChat();
  await service.control('POST', 'fault', { match: `POST /api/v2/messages/${id}`, hang: true });
  store.dispatch(chatActions.addReaction(id, chatUuid, '❓'));
  const data = { client_generated_id: 'a', chat_item_id: id, reaction: '❗' };
  // The colleague posts straight to the service and not through this store, while the own reaction
  // is still unanswered.
  const colleague = await service.signIn({ id: 41 });
  await service.call('POST', `/api/v2/messages/${id}/reaction/`, { data }, colleague);
  await load();
  // The own pending reaction is put after the loaded one, and neither replaces the other.
  expect(item().reactions).toMatchObject([{ reaction: '❗' }, { reaction: '❓' }]);
});

test('of a reaction that is told of during a load the service has the last word', async () => {
  const { store, chatUuid, id, item, load } = await openChat();
  // The load is started but not awaited: its GET is held, so that the event below falls between
  // request and answer.
  await service.control('POST', 'fault', { match: 'GET /api/v2', hold: true });
  const loaded = load();
  // Its removal was told while the line was down.
  const result = {
    id: 9999,
    chat_uuid: chatUuid,
    chat_item_id: id,
    reaction: '👍',
    client_generated_id: 'a',
  };
  store.dispatch({ type: types.ADD_CHAT_ITEM_REACTION.RESPONSE, payload: { extra: {}, result } });
  // Shown at once, although the load is still open.
  expect(item().reactions).toHaveLength(1);
  await service.control('POST', 'release', {});
  await loaded;
  // The service never stored reaction 9999, so its list comes without it, and the entry has to go.
  await vi.waitFor(() => expect(item().reactions).toEqual([]));
});

// The status is that of the second edit: `NONE` when it is accepted and `FAILED` when it is
// refused.
test.each([
  ['arrives', { delay_ms: 1 }, 'NONE'],
  ['fails', REFUSAL, 'FAILED'],
])('the later of two edits stays, though the first is slower and it %s', async (_, how, status) => {
  const { store, chatUuid, id, item, load, disturbEdit } = await openChat();
  // Two faults for two edits: the first is to take 200 ms, the second either 1 ms or a refusal, so
  // the answers come in the reverse order of the edits.
  await disturbEdit({ delay_ms: 200 });
  await disturbEdit(how);
  const shown = new Set<unknown>();
  // A set keeps the order of first sight, so the original `Fvr` coming back in between would show
  // as a third entry.
  onTestFinished(store.subscribe(() => shown.add(item().message)));
  const edit = (message: string) =>
    new Promise<void>((alwaysCallback) => {
      store.dispatch(chatActions.updateChatItem({ chatUuid, itemId: id, data: { message }, alwaysCallback }));
    });
  const first = edit('Fevr');
  await vi.waitFor(async () =>
    expect(await service.control('GET', 'log')).toContainEqual(expect.objectContaining({ method: 'PUT' })),
  );
  await Promise.all([first, edit('Fever')]);
  await load();
  // In the failing row the service refused `Fever`, yet the text outlasts the load and is marked
  // as failed, so the user doesn't lose it.
  expect(item()).toMatchObject({ message: 'Fever', status });
  expect([...shown]).toEqual(['Fevr', 'Fever']);
});

test('an edit is saved once the chat was told of it, also when its answer is lost', async () => {
  const { store, chatUuid, id, item, disturbEdit } = await openChat();
  // The refusal takes 200 ms, which leaves time for the event below to arrive first.
  await disturbEdit({ ...REFUSAL, delay_ms: 200 });
  const [successCallback, failureCallback] = [vi.fn(), vi.fn()];
  const data = { message: 'Fever' };
  // One second past the item's present `updatedAt`, so that the told edit is the newer one.
  const at = new Date(Number(item().updatedAt) + 1000).toISOString();
  store.dispatch(
    chatActions.updateChatItem({ chatUuid, itemId: id, data, successCallback, failureCallback }),
  );
  const result = { id, chat_uuid: chatUuid, message: 'Fever', created_at: at, updated_at: at, edited_at: at };
  store.dispatch({ type: types.UPDATE_CHAT_ITEM.RESPONSE, payload: { extra: {}, result } });
  await vi.waitFor(() => expect(successCallback).toHaveBeenCalled());
  // The event carried the same text, which proves that the edit was saved; the late refusal must
  // not be reported on top.
  expect(failureCallback).not.toHaveBeenCalled();
  expect(item()).toMatchObject({ message: 'Fever', status: 'NONE' });
});

test('what happened to a message that was still being loaded shows once it is there', async () => {
  const { store, chatUuid } = await openChat();
  const at = (minute: number) => new Date(Date.UTC(2026, 0, 1, 12, minute)).toISOString();
  const told = { id: 9999, chat_uuid: chatUuid, message: 'Potassium is 5.1', created_at: at(0) };
  const result = { ...told, updated_at: at(2), edited_at: at(2) };
  // Message 9999 isn't in the store yet, so the edit has to be kept until the message arrives.
  store.dispatch({ type: types.UPDATE_CHAT_ITEM.RESPONSE, payload: { extra: {}, result } });
  // The loaded copy dates from minute 0 and the told edit from minute 2, so 5.1 has to win over
  // 6.1.
  const loaded = ChatItem.fromApiData({ ...told, message: 'Potassium is 6.1', updated_at: at(0) });
  store.dispatch(chatActions.appendOrUpdateItems(chatUuid, [loaded]));
  store.dispatch({ type: types.GET_MORE_CHAT_ITEMS.SUCCESS });
  const { message } = chatSelectors.chatItemForId(store.getState(), { chatUuid, id: told.id }) ?? {};
  expect(message).toBe(result.message);
});

test('the first message that comes to a chat that was never opened here counts as new', async () => {
  const store = await startSignedIn(service);
  const chatUuid = 'ward';
  const result = { id: 9999, message: 'Fvr', created_by_isrl: isrlText('user', 41), chat_item_type: 'N' };
  // The chat is named in `extra` and not in the result, and nothing has loaded `ward` into the
  // store before.
  store.dispatch({
    type: types.CREATE_CHAT_ITEM.RESPONSE,
    payload: { extra: { chat_uuid: chatUuid }, result },
  });
  await vi.waitFor(() => expect(chatSelectors.newChatItemsCount(store.getState(), { chatUuid })).toBe(1));
});
