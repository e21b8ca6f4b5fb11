/*
 * Tests the parts of the new-item feature that work without its screen: who is offered as an
 * addressee, how a title is cut, how addressing events change the state, and what becomes of a
 * first chat item. All but the last group call functions directly, without a store. The last group
 * signs in a store of its own for each test, against the one service started for the whole file.
 * It posts or resends a chat item, loads its chat, and polls the store, because the answers arrive
 * later.
 */
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { mergeContacts } from '@/domain/myUser/deviceContacts';
import { createOrUpdateChatItem } from '@/features/composer/createOrUpdateChatItem';
import type { Agent } from '@/models/agent';
import { createAgentIsrl } from '@/models/agent';
import { ChatItemStatus } from '@/models/chatItem';
import { Contact } from '@/models/contact';
import type { ISRL } from '@/models/isrl';
import { getChatUuidsFromItemStructure, Item } from '@/models/item';
import { MediaItem } from '@/models/media';
import { User } from '@/models/user';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { type AddressingEvent, addressing, startAddressing } from './addressing';
import { _cleanQueryForTitle, postFirstChatItem } from './firstChatItem';
import { getOrCreateItemWithProgress } from './itemCalls';
import { findCollaborators, findRecipients } from './people';

const service = await serveApp();

test('contacts with an account are offered, as they come from the merged address book', async () => {
  const emails = [{ email: 'oskar@example.org' }];
  // Contact 1 shares its email with the system contact that carries user 50, so Oskar is expected
  // exactly once. Contact 2 has no user, and both finders have to leave it out.
  const contacts = await mergeContacts({
    deviceContacts: Contact.fromJSList([
      { id: 1, emails },
      { id: 2, fullName: 'No account' },
    ]),
    systemContacts: Contact.fromJSList([{ emails, user: User.fromJS({ id: 50, fullName: 'Oskar' }) }]),
  });
  const sources = { contacts, query: '' };
  expect(findRecipients(sources, []).contacts).toMatchObject([{ fullName: 'Oskar' }]);
  expect(findCollaborators(sources)).toMatchObject([{ fullName: 'Oskar' }]);
});

// Runs of spaces shrink to one, and the text after the first line break is dropped. A line of 70 +
// 1 + 7 = 78 characters stays whole, while one of 79 loses its last word and gets " ..." in its
// place. An empty first line gives an empty title.
test.each([
  ['  Chest   pain\nnext', 'Chest pain'],
  [`${'a'.repeat(70)} ${'b'.repeat(7)}`, `${'a'.repeat(70)} ${'b'.repeat(7)}`],
  [`${'a'.repeat(70)} ${'b'.repeat(8)}`, `${'a'.repeat(70)} ...`],
  ['\nnext', ''],
])('the title of %j is %j', (query, title) => expect(_cleanQueryForTitle({ query })).toBe(title));

describe('addressing', () => {
  // Only the `isrl` is filled in, and the cast lets such a stub pass as an agent.
  const agent = { isrl: createAgentIsrl(0, 12) } as Agent;
  const another = { isrl: createAgentIsrl(0, 13) } as Agent;
  const itemIsrl = Item.isrlFromTopLevelItemId('a'.repeat(32)) as ISRL;
  // Replays events on a fresh state, one after the other, as the hook does when it tells the
  // reducer of them.
  const after = (...events: AddressingEvent[]) => events.reduce(addressing, startAddressing());

  // Answers carry the turn in which they were asked for. In the third row the add makes turn 1 and
  // the pick turn 2, so `picked` with 2 counts, and the late `found` with 1 must not undo it. The
  // expected states are partial: a row names just the fields it is about.
  test.each<[string, AddressingEvent[], object]>([
    [
      'whoever is added joins those who were there',
      [
        { type: 'add', agent },
        { type: 'add', agent: another },
      ],
      { recipients: [agent, another] },
    ],
    [
      'a removal outlasts the lookup',
      [
        { type: 'add', agent },
        { type: 'remove', agent },
        { type: 'found', turn: 1, itemIsrl },
      ],
      { itemIsrl: undefined, recipients: [] },
    ],
    [
      'a pick outlasts the lookup',
      [
        { type: 'add', agent },
        { type: 'pick' },
        { type: 'picked', turn: 2, itemIsrl },
        { type: 'found', turn: 1 },
      ],
      { itemIsrl, recipients: [], showsTitle: true },
    ],
    [
      'a person outlasts the pick',
      [{ type: 'pick' }, { type: 'add', agent }, { type: 'picked', turn: 1, itemIsrl }],
      { itemIsrl: undefined, recipients: [agent], isPicking: false },
    ],
    [
      'searching forgets the addressee',
      [
        { type: 'add', agent },
        { type: 'found', turn: 1, itemIsrl },
        { type: 'contentType', contentType: 'SEARCH' },
      ],
      { itemIsrl: undefined, recipients: [], showsToField: false },
    ],
    [
      'a person found by searching is written to',
      [
        { type: 'contentType', contentType: 'SEARCH' },
        { type: 'add', agent },
      ],
      { contentType: 'MESSAGE', showsToField: true },
    ],
  ])('%s', (_, events, state) => expect(after(...events)).toMatchObject(state));
});

describe('a first question with a picture', () => {
  // Prepares a store, an item with no further recipients and a question that is not yet sent.
  // `post` and `held` close over these, so each test chooses the moment of posting and whether the
  // chat is opened.
  const begin = async () => {
    const store = await startSignedIn(service);
    const item = await getOrCreateItemWithProgress(store.dispatch, { recipients: [], createIfNone: true });
    const [chatUuid = ''] = getChatUuidsFromItemStructure(item);
    const chatItem = createOrUpdateChatItem({
      message: 'What is this?',
      media: { rash: MediaItem.fromJS({ original: 'https://atlas.example/rash.jpg', mediaType: 1 }) },
      chatItemContentType: 'QUESTION',
      queryPrice: 4,
      numMachinesDesired: 3,
    });
    const { clientGeneratedId } = chatItem;
    const post = (opensChat: boolean) =>
      postFirstChatItem(
        { store, chatUuid, setErrors: vi.fn() },
        { itemIsrl: Item.isrl(item) as ISRL, chatItem, opensChat },
      );
    // Looks the item up by the id made on the client, which is there before the service has given
    // it an `id`. The state is read anew at each call, so the function can be polled.
    const held = () => chatSelectors.chatItemForId(store.getState(), { chatUuid, clientGeneratedId });
    return { store, chatUuid, chatItem, post, held };
  };

  test('stands in its chat at once, and is posted with its note when the chat is loaded', async () => {
    const { store, chatUuid, post, held } = await begin();
    post(true);
    // There is no await between the post and this check: the item has to be in the store as soon
    // as `post` returns.
    expect(held()?.status).toBe(ChatItemStatus.SENDING);
    store.dispatch(chatActions.initializeChat({ chatUuid }));
    await expect.poll(() => held()?.id).toBeGreaterThan(0);
    expect(held()?.processedInstMsgData?.questionInstMsg?.data?.noteIsrl).toBeTruthy();
  });

  test('stands as failed when its note is refused, and is sent again with one', async () => {
    const { store, chatUuid, chatItem, post, held } = await begin();
    // The fault has to be in place before the post, or the request would go through.
    await service.control('POST', 'fault', {
      match: 'POST /api/v1/128/',
      errors: [{ title: 'No', desc: 'No' }],
    });
    post(false);
    await expect.poll(() => held()?.status).toBe(ChatItemStatus.FAILED);
    store.dispatch(chatActions.initializeChat({ chatUuid }));
    // Loading goes on after the dispatch returns, so the test waits until the chat has its context
    // before it sends again.
    await expect.poll(() => chatSelectors.chatContextIsrl(store.getState(), { chatUuid })).toBeTruthy();
    store.dispatch(chatActions.resendChatItem({ chatUuid, resendChatItem: chatItem }));
    await expect.poll(() => held()?.id).toBeGreaterThan(0);
    expect(held()?.processedInstMsgData?.questionInstMsg?.data?.noteIsrl).toBeTruthy();
  });

  test('is gone after a logout, also when it was being sent again', async () => {
    const { store, chatUuid, chatItem, held } = await begin();
    // Waits for the loading to end, however it ends, so that the fault set below meets the resend
    // and not the loading.
    await new Promise<unknown>((alwaysCallback) =>
      store.dispatch(chatActions.initializeChat({ chatUuid, alwaysCallback })),
    );
    // A request that hangs keeps the resend under way until the logout comes.
    await service.control('POST', 'fault', { match: 'POST /api/v1/128/', hang: true });
    const resent = new Promise<void>((alwaysCallback) =>
      store.dispatch(chatActions.resendChatItem({ chatUuid, resendChatItem: chatItem, alwaysCallback })),
    );
    // The item must have been there first. Otherwise its absence at the end would prove nothing.
    await expect.poll(held).toBeTruthy();
    store.dispatch({ type: USER_LOGOUT.SUCCESS });
    // The service never answers, so this settles only if the logout ends the resend. The check
    // comes afterwards, so an item put back by the ending resend would be noticed.
    await resent;
    expect(held()).toBeUndefined();
  });
});
