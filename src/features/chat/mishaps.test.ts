/*
 * Drives chat sessions against a locally served service and checks what the user sees when loads,
 * sends, edits and deletions are refused, delayed, left hanging or overtaken by other events.
 * `openChat` creates a chat on the service, follows it with a session and returns that session
 * with helpers to write, reload and read rows. A test registers its faults first, then acts, then
 * polls the rows or the store until the outcome shows. `openDraft` builds on this for questions
 * that may become an order. The service and its request log are shared between the tests, so
 * faults and log queries are narrowed by the uuid of the chat.
 */
import { emitDeviceEvent } from '@/base/device/events';
import { caseActions } from '@/domain/cases/actions';
import { chatActions, chatActionTypes as types } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { setMediaMap } from '@/domain/media/actions';
import { BASE_FEATURE_FLAGS as flags } from '@/domain/myUser/featureFlags';
import { orderActions } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { ChatItem } from '@/models/chatItem';
import { CVN_AI_AGENT_ISRL } from '@/models/fixedAgents';
import { MediaItem } from '@/models/media';
import { errorSelectors } from '@/runtime/errorDialog/selectors';
import { connectSocketSuccess } from '@/runtime/socket/actions';
import { socketTiming } from '@/runtime/socket/timing';
import * as failures from '@/ui/overlay/failures';
import { addItem } from '../../../service/areas/chats/records';
import { isrlText } from '../../../service/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { deleteChatMedia } from './chatMedia';
import type { ChatViewProps } from './chatViewProps';
import { followChat } from './following';
import { interact } from './interacting';
import { setContext, setReplyTarget } from './replyTargets';
import { createChatSession, type Surroundings } from './session';

/**
 * Started once for the whole file. Tests stay apart because `openChat` creates a new chat for
 * itself, not because the service is reset between them.
 */
const service = await serveApp();
/**
 * The default answer of `disturb`. A send or an edit that meets it ends with the status `FAILED`,
 * and a load that meets it sets `hasFailed`.
 */
const REFUSAL = { errors: [{ code: 'CVN-CHAT-ERR-1', title: 'Refused', desc: '', level: 'error' }] };

/**
 * `fields` is spread over the defaults, so a test can replace the title or the members as well as
 * add messages or talk. The chat is created by user 7, with user 12 as the other member, which is
 * why tests speak for a colleague by signing in as 12.
 */
const openChat = async (fields: object = {}, host: ChatViewProps = {}) => {
  const store = await startSignedIn(service);
  const made = { title: 'Ward', item_type: 'D', creator_id: 7, members: [{ user_id: 12, role: 'COL' }] };
  const { chat_uuid: chatUuid } = await service.control('POST', 'cases', { ...made, ...fields });
  const input = {
    setMessage: vi.fn(),
    setChatItemContentType: vi.fn(),
    // An empty value stands for an idle composer. Tests in which something has been typed replace
    // this function, because whether text is waiting decides if a reply target may move.
    getValue: () => '',
    focus() {},
    blur() {},
  };
  // Holds no more than the host, the flags and a workspace that swallows errors, hence the cast. A
  // test that needs more replaces `surroundings.current`, as `openDraft` does.
  const surroundings = { host, flags, workspace: { setErrors() {} } } as unknown as Surroundings;
  const session = createChatSession({
    store,
    chatUuid,
    surroundings: { current: surroundings },
    body: { current: null },
    input: { current: input as never },
  });
  // A function rather than a value, because the rows in the state are replaced as the chat changes
  // and a captured array would go stale.
  const rows = () => session.state.get().rows;
  // Registered before the chat is followed, so that row changes during the very first load are
  // counted too.
  const rowsBuilt = vi.fn();
  session.onRowsChange(rowsBuilt);
  // `followChat` returns the function that ends the following. Handing it to `onTestFinished` ends
  // it even when the test fails halfway.
  onTestFinished(followChat(session));
  // Waits for the first load to finish. Without this, a fault that a test registers next could be
  // used up by the opening load instead of the request it is meant for.
  await vi.waitFor(() => expect(session.select(chatSelectors.chatItemsLastRetrievedAt)).toBeTruthy());

  const submit = (item: ChatItem) => interact(session, { interactionType: 'SUBMIT', chatItem: item });
  return {
    ...session,
    session,
    input,
    rows,
    rowsBuilt,
    submit,
    // The rows run from the newest to the oldest, so index 0 is the latest message. The cast hides
    // that an empty chat gives undefined here.
    newest: () => rows()[0] as ChatItem,
    /** The oldest first. */
    texts: () =>
      rows()
        .map(({ message }) => message)
        .reverse(),
    // Submits without waiting for the service, so several calls in a row put several messages on
    // their way at once. `more` is spread last and can add media or instruction messages.
    write: (message: string, more: object = {}) =>
      submit(
        ChatItem.fromJS({
          message,
          chatUuid,
          createdAt: new Date().toISOString(),
          updatedAt: new Date().toISOString(),
          ...more,
        }),
      ),
    // Registers a fault for a method and a path within this chat. Tests register one fault for
    // each request they want to hit, in the order of the requests: delays of 1 and 300 apply to
    // the first and the second post, and a third goes through untouched. `times` stretches one
    // fault over several requests.
    disturb: (method: string, path: string, how: object = REFUSAL) =>
      service.control('POST', 'fault', { match: `${method} /api/v2/${chatUuid}${path}`, ...how }),
    // Polls, since a row passes through other states first, such as `SENDING` before `SENT`. The
    // match is partial, so fields that are not named may have any value.
    newestIs: (wanted: object) => vi.waitFor(() => expect(rows()[0]).toMatchObject(wanted)),
    // Setting `refreshing` starts the load, and its return to false marks the end. That happens
    // after a failed load as well, so a test must look at `hasFailed` or the rows to learn how it
    // went.
    async reload() {
      session.state.set({ refreshing: true });
      await vi.waitFor(() => expect(session.state.get().refreshing).toBe(false));
    },
  };
};

// A look for what is new takes the place of what was just sent. Whoever tests those looks says so.
beforeEach(() => void Object.assign(socketTiming, { fetchPause: 600_000 }));

// If pages hold the 100 items that the next test finds after a first page, 1500 messages take
// about fifteen of them. One build for each would go well beyond the limit of 8.
test('a long chat comes whole, and its rows are not built anew for each page', async () => {
  const chat = await openChat({ messages: 1500 });
  expect(chat.rows()).toHaveLength(1500);
  expect(chat.rowsBuilt.mock.calls.length).toBeLessThan(8);
});

test('a reload that breaks off after its first page is made whole by the next load', async () => {
  const chat = await openChat({ messages: 150 });
  // Counted in the store before the reload, to be compared with the store again after the
  // recovery.
  const whole = chat.select(chatSelectors.chatItems).length;
  // The reload begins with `/initialize`, which is left alone, so it is a later page that gets
  // refused. The store then holds the 100 items of the first page, while the rows still show the
  // 150 from before: a broken reload must not shorten what is on the screen.
  await chat.disturb('GET', '/messages');
  await chat.reload();
  expect(chat.select(chatSelectors.chatItems)).toHaveLength(100);
  expect(chat.rows()).toHaveLength(150);
  expect(chat.state.get().hasFailed).toBe(true);

  // Following the same session once more is the next load. Nothing refuses it, so it both
  // completes the store and clears `hasFailed`.
  onTestFinished(followChat(chat.session));
  await vi.waitFor(() => expect(chat.select(chatSelectors.chatItems)).toHaveLength(whole));
  await vi.waitFor(() => expect(chat.state.get().hasFailed).toBe(false));
});

/** A connection over which nothing comes. */
const SILENT = { connected: true, on() {}, off() {}, emit() {}, hasListeners: () => true, disconnect() {} };

// Each case supplies the event that should set off a new load. `SILENT` counts as connected but
// delivers nothing, so in the first case the recovery has to come from a load and not from
// messages over the socket.
test.each<[string, (chat: Awaited<ReturnType<typeof openChat>>) => unknown]>([
  ['the line is back', ({ store }) => store.dispatch(connectSocketSuccess(SILENT as never))],
  ['somebody looks at the app again', () => emitDeviceEvent('appState', 'active')],
  [
    'the service asks for it',
    ({ store, chatUuid }) => {
      // The response names the chat in `chat_uuid`; it carries no messages, so these still have to
      // be fetched.
      const payload = { extra: {}, result: { chat_uuid: chatUuid } };
      store.dispatch({ type: types.REFRESH_ITEM.RESPONSE, payload });
    },
  ],
])('a chat that could not be loaded is loaded once %s', async (_, happen) => {
  const chat = await openChat({ messages: 1 });
  // Refuses the first request of the load, so the reload fails before it has brought anything. The
  // fault is then spent, and the load that the event sets off can succeed.
  await chat.disturb('GET', '/initialize');
  await chat.reload();
  expect(chat.state.get().hasFailed).toBe(true);
  happen(chat);
  await vi.waitFor(() => expect(chat.state.get().hasFailed).toBe(false));
});

test.each([
  ['without a connection', undefined],
  ['while its room does not answer', SILENT],
])('an open chat has what is new also %s', async (_, connection) => {
  // Undoes the long pause set before each test. With 600 000 ms between looks the message would
  // not be found within the test; with 50 ms it soon is.
  Object.assign(socketTiming, { fetchPause: 50 });
  const chat = await openChat();
  if (connection) chat.store.dispatch(connectSocketSuccess(connection as never));
  chat.store.dispatch(chatActions.joinRoom(chat.chatUuid));
  const data = { client_generated_id: 'a', message: 'Stop the heparin' };
  // Posted directly to the service as user 12. The session is told nothing of it and must find the
  // message by looking for itself.
  await service.call('POST', `/api/v2/${chat.chatUuid}/messages`, { data }, await service.signIn({ id: 12 }));
  await chat.newestIs({ message: 'Stop the heparin' });
  // The message counts once as new, even though the chat may look several times before the check
  // runs.
  expect(chat.select(chatSelectors.newChatItemsCount)).toBe(1);
  chat.store.dispatch(chatActions.leaveRoom(chat.chatUuid));
});

// The pause must grow with repeated refusals, so that many open chats do not press on a service
// that is already in trouble.
test('an open chat whose news are refused asks for them ever more seldom', async () => {
  Object.assign(socketTiming, { fetchPause: 50 });
  const chat = await openChat();
  await chat.disturb('GET', '/initialize', { ...REFUSAL, times: 99 });
  // Remembers the length of the log, so that the loads of `openChat` are left out and the first
  // request counted is one made after joining the room.
  const { length: before } = await service.control('GET', 'log');
  chat.store.dispatch(chatActions.joinRoom(chat.chatUuid));
  const times = await vi.waitFor(async () => {
    const log: { path?: string; at: string }[] = await service.control('GET', 'log');
    const asked = log.slice(before).filter(({ path }) => path?.includes(`${chat.chatUuid}/initialize`));
    // Five requests are needed to measure the gap between the fourth and the fifth. Until then
    // `expect.fail` throws, which makes `waitFor` try again.
    return asked[4] ? asked.map(({ at }) => Date.parse(at)) : expect.fail();
  });
  // A steady pause would leave about 50 ms between these two requests. More than 700 ms is
  // fourteen times that, too much to be explained by a slow machine alone.
  expect((times[4] ?? 0) - (times[3] ?? 0)).toBeGreaterThan(700);
  chat.store.dispatch(chatActions.leaveRoom(chat.chatUuid));
});

test('a load that hangs as its chat is left does not hold up the next visit, which finds all messages', async () => {
  const chat = await openChat({ messages: 3, daysAgo: 1 });
  const before = chat.texts();
  // The hanging request belongs to the visit started on the next line, since the opening load is
  // already over.
  await chat.disturb('GET', '/messages', { hang: true });
  const leave = followChat(chat.session);
  const calls = async () => JSON.stringify(await service.control('GET', 'log'));
  // Leaves once the log shows the request, so that the visit ends while the load is under way and
  // not before it began.
  await vi.waitFor(async () => expect(await calls()).toContain(`${chat.chatUuid}/messages`));
  leave();
  const data = { client_generated_id: 'a', message: 'Written meanwhile' };
  await service.call('POST', `/api/v2/${chat.chatUuid}/messages`, { data }, await service.signIn({ id: 12 }));
  onTestFinished(followChat(chat.session));
  await chat.newestIs({ message: 'Written meanwhile' });
  // Compares the whole list, which would show a message that was lost, doubled or put in the wrong
  // place by the abandoned load.
  expect(chat.texts()).toEqual([...before, 'Written meanwhile']);
});

test('messages stand in the order in which they were sent, though one is slower', async () => {
  const chat = await openChat();
  // The first post takes 1 ms, the second 300 ms and the third is not delayed. Sent side by side,
  // "now" would reach the service before "the heparin"; the reload then shows the order that the
  // service has stored.
  for (const delay_ms of [1, 300]) await chat.disturb('POST', '/messages', { delay_ms });
  for (const message of ['Stop', 'the heparin', 'now']) chat.write(message);
  await chat.newestIs({ message: 'now', status: 'SENT' });
  await chat.reload();
  expect(chat.rows().map(({ message }) => message)).toEqual(['now', 'the heparin', 'Stop']);
});

test('what was just confirmed changes neither places with what is still on its way, nor what the next one answers', async () => {
  const chat = await openChat();
  // The first message is confirmed after about 300 ms while the second still has 600 ms ahead of
  // it. That leaves a stretch in which a confirmed message and one on its way stand next to each
  // other and could swap.
  for (const delay_ms of [300, 600]) await chat.disturb('POST', '/messages', { delay_ms });
  const texts = ['Bed 4: stop heparin', 'Bed 7: give heparin', 'Dose 5000 units'];
  // Collects every distinct arrangement the rows pass through, oldest first. A swap that lasted
  // for a single change would still leave its own entry here, which a look at the final rows would
  // miss.
  const shown = new Set<string>();
  onTestFinished(chat.session.onRowsChange(() => shown.add(chat.texts().join())));
  for (const text of texts.slice(0, 2)) chat.write(text);
  // `at(-1)` is the oldest row, the first message. The third is written at this moment, while the
  // second is still unconfirmed.
  await vi.waitFor(() => expect(chat.rows().at(-1)?.status).toBe('SENT'));
  chat.write(texts[2] ?? '');
  await chat.newestIs({ message: texts[2], status: 'SENT' });
  await chat.reload();
  // Exactly three arrangements may occur: the first text, the first two, then all three. Any other
  // order adds an entry and fails the comparison, and so does a message that vanishes for a
  // moment.
  expect([...shown]).toEqual([1, 2, 3].map((count) => texts.slice(0, count).join()));
});

/**
 * Plays a list that stands at its newest message and can scroll, the position in which an idle
 * composer moves on to whatever comes in.
 */
const AT_NEWEST = { isItemIndexViewable: () => true, scrollToIndex: () => true };
const HEPARIN = { by: 7, text: 'Stop heparin?' };

// The columns are the case, the talk so far, the text in the composer, the way the target was
// chosen, and the text of the message that should be answered in the end. A null choice means that
// the target was set by `setReplyTarget` and not picked by the user.
test.each([
  ['a typed answer keeps its target', [HEPARIN], 'Yes', null, HEPARIN.text],
  ['a chosen target stays before anything is typed', [HEPARIN], '', 'REPLY_AUTO', HEPARIN.text],
  [
    'a typed answer goes on with its thread',
    [{ ...HEPARIN, replies: [{ by: 7, text: 'For the biopsy' }] }],
    'Yes',
    null,
    'Lunch?',
  ],
  [
    'a nested answer stays below its message',
    [{ ...HEPARIN, replies: [{ by: 7, text: 'For the biopsy' }] }],
    'Yes',
    'REPLY_NESTED',
    'For the biopsy',
  ],
  ['an idle composer follows the conversation', [HEPARIN], '', null, 'Lunch?'],
  ['an idle composer that cannot see it answers nobody', [HEPARIN], '', null, undefined],
])('when a message comes, %s', async (_, talk, typed, chosen, expected) => {
  const chat = await openChat({ talk });
  const { session, store, chatUuid } = chat;
  const target = chat.newest();
  if (chosen) interact(session, { interactionType: chosen as 'REPLY_AUTO', chatItem: target });
  else setReplyTarget(session, target);
  chat.input.getValue = () => typed;
  // A case without an expected target is the one where the newest row is out of sight, so a single
  // value decides both the visibility and the outcome.
  session.body.current = { ...AT_NEWEST, isItemIndexViewable: () => Boolean(expected) } as never;
  const at = new Date().toISOString();
  // The newcomer gets the parent of the target and so becomes its sibling. With a plain message
  // that means the top level; with the reply "For the biopsy" it means the same thread below "Stop
  // heparin?", which is why a typed answer there moves on to "Lunch?".
  const result = { id: 9999, message: 'Lunch?', chat_item_type: 'N', parent_id: target.parentId };
  const told = { ...result, chat_uuid: chatUuid, created_at: at, updated_at: at };
  // Dispatched as if the service had announced it. No request is made, so the reaction can be
  // checked without a load in between.
  store.dispatch({ type: types.CREATE_CHAT_ITEM.RESPONSE, payload: { extra: {}, result: told } });
  await chat.newestIs({ message: 'Lunch?' });
  expect(chat.state.get().chatItemsSelected.map(({ item }) => item.message)).toEqual(
    expected ? [expected] : [],
  );
});

const COLLEAGUE = isrlText('user', 12);

// The columns are the case, the author of the new message, its instruction type and the texts
// still selected afterwards. Without a type it is a plain message.
test.each([
  ['answers nobody after a message', COLLEAGUE, undefined, []],
  ['answers nobody after a question to the AIs', COLLEAGUE, 'SHOW_QUESTION', []],
  ["answers nobody after a colleague's answer", COLLEAGUE, 'SHOW_INSIGHT', []],
  [
    "goes on answering the message before an AI's answer",
    isrlText('machine', 1),
    'SHOW_INSIGHT',
    [HEPARIN.text],
  ],
])('whoever comes back to a chat %s', async (...[, author, instruction_type, expected]) => {
  const chat = await openChat({ talk: [HEPARIN] });
  // A target is set beforehand, so an empty selection at the end shows that it was dropped, not
  // that there was none.
  setReplyTarget(chat.session, chat.newest());
  // Written straight into the records of the service. The session learns of it when the app
  // becomes active, just as after a time away.
  addItem(service.getState(), chat.chatUuid, author, {
    message: 'And the potassium?',
    instruction_messages: instruction_type ? [{ instruction_type, data: {} }] : [],
  });
  emitDeviceEvent('appState', 'active');
  await chat.newestIs({ message: 'And the potassium?' });
  expect(chat.state.get().chatItemsSelected.map(({ item }) => item.message)).toEqual(expected);
});

test('neither opening a long chat nor loading it anew chooses a message to answer', async () => {
  const chat = await openChat({ messages: 250 });
  const { session, state } = chat;
  // Puts the list at its newest message, the position most likely to make the composer pick a
  // target. Loaded messages must not be taken for newly arrived ones.
  session.body.current = AT_NEWEST as never;
  const chosen = new Set<unknown>();
  // Records the number of selected items at every change of state. A target chosen briefly and
  // cleared again would leave a 1 beside the 0.
  onTestFinished(state.subscribe(() => chosen.add(state.get().chatItemsSelected.length)));
  await chat.reload();
  expect([...chosen]).toEqual([0]);
});

// In the first case the service gets the message but its answer is withheld; in the second the
// request is not even passed on. The sender cannot tell the two apart and must go on after a
// limited wait in both.
test.each([
  ['arrives without an answer', true],
  ['hangs on its way', false],
])('a message that %s holds up the next one for a few seconds only', async (_, arrives) => {
  const chat = await openChat();
  // Keeps the real function before the spy takes its place. Calling `fetch` inside the mock would
  // lead back into the mock.
  const send = fetch;
  const hanging = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, options) => {
    const hangs = `${options?.body}`.includes('Good morning');
    // Slows "Stop" by 300 ms, so "the heparin" would overtake it if giving up on the first message
    // also gave up the order of the rest.
    if (`${options?.body}`.includes('Stop')) await new Promise((resolve) => setTimeout(resolve, 300));
    const answer = hangs && !arrives ? undefined : await send(url, options);
    return hangs || !answer ? new Promise<never>(() => {}) : answer;
  });
  onTestFinished(() => hanging.mockRestore());
  for (const message of ['Good morning', 'Stop', 'the heparin']) chat.write(message);
  await chat.newestIs({ message: 'the heparin', status: 'SENT' });
  await chat.reload();
  // Compares just the two newest rows, because whether "Good morning" was stored depends on the
  // case.
  expect(chat.rows().slice(0, 2)).toMatchObject([{ message: 'the heparin' }, { message: 'Stop' }]);
});

test('a question whose price has risen goes out once its author agrees to the new one', async () => {
  const chat = await openChat();
  chat.store.dispatch(orderActions.getOrderPricing());
  // The prices must be in the store before the question goes out, since the dialog further down
  // names one.
  await vi.waitFor(() => expect(orderSelectors.genericOrderPricing(chat.store.getState())).toBeTruthy());
  // An expected price of 2 is too low for three machines, so the question is refused. The dialog
  // then names 4, the same price with which `ask` gets its questions through.
  const data = { question: { title: 'Why?' }, order: { expectedPrice: 2, numMachinesDesired: 3 } };
  chat.write('Why?', { instructionMessages: [{ instructionType: 'SHOW_QUESTION', data }] });
  await chat.newestIs({ status: 'FAILED' });

  interact(chat.session, { interactionType: 'RESEND', chatItem: chat.newest() });
  const dialog = errorSelectors.error(chat.store.getState());
  expect(dialog?.message).toContain('4 Impact');
  // The last button is the one that agrees. Pressing it sends the question again, this time with
  // success.
  dialog?.buttons.at(-1)?.onPress?.();
  await chat.newestIs({ status: 'SENT' });
});

/** A chat in which questions can be asked, and what stands in the order form after "Request experts". */
const openDraft = async (options?: Parameters<typeof openChat>[0]) => {
  const chat = await openChat(options);
  const setPrompt = vi.fn();
  const { current } = chat.session.surroundings;
  const itemIsrl = chat.select(chatSelectors.chatContextIsrl);
  const workspace = { ...current.workspace, setPrompt };
  // Replaces the object behind the reference instead of changing it. The session reads
  // `surroundings.current` when it needs it, so the new prompt and context take effect although
  // the session already exists.
  chat.session.surroundings.current = { ...current, host: { contextIsrl: itemIsrl }, workspace };
  // Holds the test until entering the case has ended, which `alwaysCallback` reports. Questions
  // asked earlier could meet a case that is not in the store yet.
  await new Promise<void>((alwaysCallback) => {
    chat.store.dispatch(caseActions.enterCase({ sagasUuid: 'screen', itemIsrl, alwaysCallback }));
  });
  // With the default price a question is accepted; with 2 it is refused. `about` lists the ids of
  // the messages the question refers to.
  const ask = (message: string, { expectedPrice = 4, picture = '', about = [] as number[] } = {}) => {
    const order = { expectedPrice, numMachinesDesired: 3 };
    const data = { question: { title: 'Why?' }, order, selectedChatItemIds: about };
    const original = `https://media.example/${picture}.jpg`;
    chat.write(message, {
      instructionMessages: [{ instructionType: 'SHOW_QUESTION', data }],
      ...(picture && { media: { [picture]: { id: picture, name: picture, media_type: 1, original } } }),
    });
  };
  // The order form is the second argument of the latest `setPrompt` call, and undefined as long as
  // there was none.
  const orderForm = () => setPrompt.mock.lastCall?.[1];
  const requestExperts = async () => {
    const question = () => chat.rows().find(({ contentType }) => contentType === 'QUESTION');
    // The question must have its `questionIsrl` before experts can be requested for it. As rows
    // run newest first, `find` picks the latest question.
    await vi.waitFor(() => expect(question()?.processedInstMsgData?.questionIsrl).toBeTruthy());
    interact(chat.session, { interactionType: 'REQUEST_EXPERTS', chatItem: question() });
    return orderForm();
  };
  return { ...chat, ask, requestExperts, orderForm };
};

const PICTURE = { media: [{ original: 'https://media.example/a.jpg' }] };

test('experts are asked by the words of a question, without the tags of its mentions, and see its picture, but not the chat around it', async () => {
  const members = [
    [12, 'COL'],
    [40, 'S'],
    [41, 'COM'],
  ];
  const chat = await openDraft({ members, talk: [{ by: 12, text: 'Lunch?' }] });
  // The tag of the mention has to go, while the "<" in "K <3.5?" has to stay. Cutting from any "<"
  // onwards would lose the potassium value, which gives the question its meaning.
  chat.ask('<agent isrl="CAEQABgAIAw=" ovh="">@Samuel</agent>, K <3.5?', { picture: 'a' });
  expect(await chat.requestExperts()).toMatchObject({
    title: '@Samuel, K <3.5?',
    ownTitle: 'Ward',
    createNewItem: true,
    initialFindings: [PICTURE],
    // Whoever writes the case, and the AIs.
    collaboratorIsrls: [{ objectId: 7 }, { objectId: 12 }, CVN_AI_AGENT_ISRL],
  });

  // A draft is posted with all its questions, but not with one that was refused.
  chat.ask('Who is it?', { picture: 'b', expectedPrice: 2 });
  // This question carries picture b and is refused. The later match on `initialFindings` demands
  // exactly one entry, so picture b would fail it if it were posted along.
  await chat.newestIs({ status: 'FAILED' });
  const about = chat.rows().flatMap(({ id, message }) => (message === 'Lunch?' ? (id ?? []) : []));
  // Refers to "Lunch?" by its id. The findings must still hold just the picture of the first
  // question, which also shows that earlier questions stay part of the draft.
  chat.ask('And then?', { about });
  await chat.newestIs({ status: 'SENT' });
  expect(await chat.requestExperts()).toMatchObject({ initialFindings: [PICTURE] });
});

test('a draft is posted neither for a question that was deleted, though its answers show, nor under its words', async () => {
  // Serves both as the title of the chat and as the text of the question, so the title of the
  // order must come out empty although either could have supplied these words.
  const title = 'What has Mr. Karl Weber?';
  const chat = await openDraft({ title });
  chat.ask(title);
  await chat.newestIs({ contentType: 'QUESTION', status: 'SENT' });
  const asked = chat.newest();
  // The answer keeps the deleted question in the rows, marked by `deletedAt`. Without it there
  // would be no row left to look at.
  interact(chat.session, { interactionType: 'REPLY_NESTED', chatItem: asked });
  chat.write('He is 75.');
  await chat.newestIs({ message: 'He is 75.', status: 'SENT' });
  interact(chat.session, { interactionType: 'DELETE', chatItem: asked });
  const deleted = () => chat.rows().find(({ deletedAt }) => deletedAt);
  await vi.waitFor(() => expect(deleted()).toBeTruthy());
  // What a later look at the chat brings of it is no question any more.
  emitDeviceEvent('appState', 'active');
  await vi.waitFor(() => expect(deleted()?.contentType).toBe('MESSAGE'));
  interact(chat.session, { interactionType: 'REQUEST_EXPERTS' });
  expect(chat.orderForm()).toMatchObject({ questionIsrl: undefined, title: '' });
});

test('what is deleted while it waits for the message before it is never sent', async () => {
  const chat = await openChat();
  const warn = vi.spyOn(failures, 'showWarning').mockReturnValue();
  await chat.disturb('POST', '/messages', { delay_ms: 300 });
  for (const message of ['Stop the heparin', 'Wrong chat']) chat.write(message);
  // The row stands there as soon as it is written, so the newest one is "Wrong chat", still
  // waiting behind the delayed first message.
  interact(chat.session, { interactionType: 'DELETE', chatItem: chat.newest() });
  chat.write('now');
  await chat.newestIs({ message: 'now', status: 'SENT' });
  const calls: { method?: string; path?: string; body?: unknown }[] = await service.control('GET', 'log');
  const posts = calls.filter(({ method, path }) => method === 'POST' && path?.includes(chat.chatUuid));
  expect(JSON.stringify(posts)).not.toContain('Wrong chat');
  // The two posts are "Stop the heparin" and "now". The deleted message between them must neither
  // go out nor block the one behind it, nor be reported as a failure.
  expect(posts).toHaveLength(2);
  expect(warn).not.toHaveBeenCalled();
});

test('an answer to an item whose responses are collapsed shows them', async () => {
  const nested = { by: 12, text: 'Since when?', replies: [{ by: 7, text: 'Today' }] };
  const chat = await openChat({
    talk: [{ by: 7, text: 'Fever', replies: [nested, { by: 12, text: 'Why?' }] }],
  });
  const messages = () => chat.rows().map(({ message }) => message);
  const asked = chat.rows().find(({ message }) => message === nested.text) as ChatItem;
  // Collapses the responses in the store alone. "Today" disappears from the rows, while "Why?"
  // stays because it answers "Fever" and not the collapsed item.
  chat.store.dispatch(chatActions.updateItem(chat.chatUuid, { ...asked, hideChildren: true }));
  expect(messages()).toEqual(['Why?', 'Since when?', 'Fever']);

  interact(chat.session, { interactionType: 'REPLY_NESTED', chatItem: asked });
  chat.write('39 now');
  // Answers stand before their parent, as the list runs from the newest. "39 now" and "Today"
  // therefore both come ahead of "Since when?", and the collapsed answer is back in view with the
  // new one.
  await vi.waitFor(() => expect(messages()).toEqual(['Why?', '39 now', 'Today', 'Since when?', 'Fever']));
});

test.each([1, 2])(
  'an answer that failed %s levels below a message still shows once that is archived',
  async (depth) => {
    const chat = await openChat({ talk: [{ by: 12, text: 'Fever' }] });
    const chatItem = chat.newest();
    for (let level = 1; level <= depth; level += 1) {
      // The fault is registered for the last level alone. At depth 2 the first answer is sent and
      // the second fails, so a failed message hangs below a sent one.
      if (level === depth) await chat.disturb('POST', '/messages');
      interact(chat.session, { interactionType: 'REPLY_NESTED', chatItem: chat.newest() });
      chat.write('Cultures?');
      await chat.newestIs({ depth: level, status: level === depth ? 'FAILED' : 'SENT' });
    }
    chat.store.dispatch(chatActions.archivedItem(chat.chatUuid, chatItem.id, undefined));
    // At depth 2 the sent answer in between goes with the archived message. The failed one must
    // remain, since its text exists nowhere but here.
    expect(chat.rows()).toMatchObject([{ message: 'Cultures?', status: 'FAILED' }]);
  },
);

test('an edit that failed outlives a reload, and is sent again as an edit', async () => {
  const chat = await openChat();
  chat.write('Fever');
  await chat.newestIs({ status: 'SENT' });
  await chat.disturb('PUT', '/messages');
  // Keeps the id of the sent message, which makes this an edit by `PUT` and not a new message.
  chat.submit({ ...chat.newest(), message: 'Fever of 39' });
  await chat.newestIs({ status: 'FAILED' });
  await chat.reload();
  expect(chat.rows()).toMatchObject([{ message: 'Fever of 39', status: 'FAILED' }]);

  // Sending it as a new message would leave two rows. The single row after the reload, with the
  // status `NONE` as loaded from the service, shows that the stored message was changed.
  interact(chat.session, { interactionType: 'RESEND', chatItem: chat.newest() });
  await chat.newestIs({ status: 'SENT' });
  await chat.reload();
  expect(chat.rows()).toMatchObject([{ message: 'Fever of 39', status: 'NONE' }]);
});

test('an edit that failed can be taken back', async () => {
  const chat = await openChat();
  chat.write('Fever');
  await chat.newestIs({ status: 'SENT' });
  await chat.disturb('PUT', '/messages');
  const media = { a: { id: 'a', name: 'a', media_type: 1, original: 'https://media.example/a.jpg' } };
  chat.submit(ChatItem.fromJS({ ...chat.newest(), message: 'Fever of 39', media }));
  await chat.newestIs({ status: 'FAILED', mediaItems: [{ id: 'a' }] });

  interact(chat.session, { interactionType: 'REVERT', chatItem: chat.newest() });
  // The status may be anything but `FAILED`, as it depends on how the original was brought back.
  // Text and pictures must both return to what they were.
  await chat.newestIs({ message: 'Fever', mediaItems: [], status: expect.not.stringMatching('FAILED') });
  await chat.reload();
  expect(chat.newest()).toMatchObject({ message: 'Fever', mediaItems: [] });
  // The `media` map is checked beside `mediaItems`, because a picture left in the map would
  // outlast the revert unseen.
  expect(Object.keys(chat.newest().media ?? {})).toEqual([]);
});

test('whoever takes back an edit of what was deleted meanwhile is told of that', async () => {
  const chat = await openChat({ messages: 1 });
  await chat.disturb('PUT', '/messages');
  chat.submit({ ...chat.newest(), message: 'Fever of 39' });
  await chat.newestIs({ status: 'FAILED' });
  const { id } = chat.newest();
  const author = await service.signIn({ id: 7 });
  // Deletes the message directly on the service, so the session still takes it for present and
  // finds out only while reverting.
  await service.call('DELETE', `/api/v2/${chat.chatUuid}/messages/${id}/`, undefined, author);
  const tell = vi.spyOn(failures, 'showError').mockReturnValue();
  interact(chat.session, { interactionType: 'REVERT', chatItem: chat.newest() });
  await vi.waitFor(() =>
    expect(tell).toHaveBeenCalledWith('This item has been deleted.', expect.any(String)),
  );
});

test('a newer edit outlasts the answer that would take back the one before', async () => {
  const chat = await openChat();
  chat.write('Fever');
  await chat.newestIs({ status: 'SENT' });
  // One refusal for each of the two edits, so that the newer one is also unsaved and exists in the
  // session alone.
  for (const _ of [1, 2]) await chat.disturb('PUT', '/messages');
  chat.submit({ ...chat.newest(), message: 'Fever of 93' });
  await chat.newestIs({ status: 'FAILED' });

  // Holds back the answer to the revert until `release` is posted. This makes certain that it
  // arrives after the newer edit, which chance timing would not.
  await chat.disturb('GET', '/messages', { hold: true });
  const calls = vi.spyOn(globalThis, 'fetch');
  onTestFinished(() => calls.mockRestore());
  interact(chat.session, { interactionType: 'REVERT', chatItem: chat.newest() });
  // The spy lets calls through and serves to show that the request of the revert has left before
  // the next edit is made.
  await vi.waitFor(() => expect(calls).toHaveBeenCalled());
  chat.submit({ ...chat.newest(), message: 'Fever of 39' });
  await chat.newestIs({ message: 'Fever of 39', status: 'FAILED' });
  await service.control('POST', 'release', {});
  await chat.reload();
  expect(chat.newest()).toMatchObject({ message: 'Fever of 39', status: 'FAILED' });
});

test('whoever was removed while writing reads the reason', async () => {
  const chat = await openChat();
  await chat.disturb('POST', '/messages', { errors: [{ title: 'Not authorized', desc: 'You have left.' }] });
  chat.write('Stop the heparin');
  // The reason shown comes from `desc`, not from the title "Not authorized".
  await chat.newestIs({ status: 'FAILED', failure: 'You have left.' });
  expect(chat.state.get().chatItemsSelected).toEqual([]);
});

test('a message that could not be sent is told where its mark is out of sight, unless it was deleted', async () => {
  const warn = vi.spyOn(failures, 'showWarning').mockReturnValue();
  const chat = await openChat();
  for (const _ of [1, 2]) await chat.disturb('POST', '/messages');
  chat.write('Wrong chat');
  interact(chat.session, { interactionType: 'DELETE', chatItem: chat.newest() });
  chat.write('Stop the heparin');
  // Messages go out in order, so by the time the second is reported the fate of the first is
  // settled, and the check that follows is not too early.
  await vi.waitFor(() => expect(warn).toHaveBeenCalledWith(expect.any(String), 'Stop the heparin'));
  expect(warn).not.toHaveBeenCalledWith(expect.any(String), 'Wrong chat');
});

test.each([
  ['that failed', REFUSAL, 'FAILED'],
  ['on its way', { delay_ms: 200 }, 'SENDING'],
])('a message %s can be deleted for good', async (_, how, status) => {
  const chat = await openChat({ messages: 1 });
  await chat.disturb('POST', '/messages', how);
  chat.write('Wrong chat');
  await chat.newestIs({ message: 'Wrong chat', status });
  interact(chat.session, { interactionType: 'DELETE', chatItem: chat.newest() });
  // Waits until nothing is on its way, so that the reloads below do not race with the send itself.
  await vi.waitFor(() =>
    expect(chat.select(chatSelectors.chatItems).map((one) => one.status)).not.toContain('SENDING'),
  );
  // Reloads anew with each attempt, as the deletion may reach the service later than a single
  // reload would. One row, the message from the start, must be left.
  await vi.waitFor(async () => {
    await chat.reload();
    expect(chat.rows()).toHaveLength(1);
  });
});

test('what is written after a message that never arrives goes out all the same', async () => {
  const chat = await openChat({ messages: 1 });
  // Refused after 300 ms, which leaves time to see both messages as `SENDING`. The second waits
  // for the outcome of the first, but does not need it to succeed.
  await chat.disturb('POST', '/messages', { ...REFUSAL, delay_ms: 300 });
  for (const message of ['First', 'Second']) chat.write(message);
  expect(chat.rows().slice(0, 2)).toMatchObject([
    { message: 'Second', status: 'SENDING' },
    { message: 'First', status: 'SENDING' },
  ]);
  await chat.newestIs({ message: 'Second', status: 'SENT' });
  expect(chat.rows()[1]).toMatchObject({ message: 'First', status: 'FAILED' });
});

test('an answer that had to wait for its message leaves alone what is edited meanwhile', async () => {
  const chat = await openChat({ messages: 1 });
  const older = chat.newest();
  await chat.disturb('POST', '/messages', { delay_ms: 500 });
  chat.write('First');
  // "First" is still on its way here, so "Second" has to wait until its parent is known to the
  // service.
  interact(chat.session, { interactionType: 'REPLY_AUTO', chatItem: chat.newest() });
  chat.write('Second');
  interact(chat.session, { interactionType: 'EDIT', chatItem: older });
  await chat.newestIs({ message: 'Second', status: 'SENT' });
  // Sending "Second" late must not bring its target back into the composer, which by now belongs
  // to the edit.
  expect(chat.state.get()).toMatchObject({ editingChatItem: { id: older.id }, chatItemsSelected: [] });
});

/**
 * Completes the action names `archivedItem` and `deletedItem` in the tests below. `as const` keeps
 * the literal types, without which those lookups would not type-check.
 */
const FATES = ['archived', 'deleted'] as const;

test.each(FATES)('an edit of what was %s meanwhile goes back into the composer', async (fate) => {
  const chat = await openChat({ messages: 1 });
  const edited = chat.newest();
  interact(chat.session, { interactionType: 'EDIT', chatItem: edited });
  // The item disappears after the edit has begun, so the submit has nothing left to change. The
  // text must return to the composer exactly once, and the edit must end.
  chat.store.dispatch(chatActions[`${fate}Item`](chat.chatUuid, edited.id, edited.clientGeneratedId, true));
  chat.submit({ ...edited, message: 'Stop the heparin' });
  expect(chat.input.setMessage.mock.calls).toEqual([['Stop the heparin']]);
  expect(chat.state.get().editingChatItem).toBeNull();
});

test.each<[(typeof FATES)[number], ChatViewProps]>([
  ['archived', {}],
  ['deleted', {}],
  ['deleted', { customDraftUuid: 'new-message' }],
])(
  'an answer to what was %s meanwhile goes back into the composer, and then out on its own: %o',
  async (fate, host) => {
    const talk = ['Give heparin to bed 7?', 'Lunch?'].map((text) => ({ by: 7, text }));
    const chat = await openChat({ talk }, host);
    const { store, chatUuid, input } = chat;
    // Takes the second row, the older message. The default `{}` satisfies the types in case there
    // is none.
    const [, { id, clientGeneratedId } = {}] = chat.rows();
    const tell = vi.spyOn(failures, 'showError').mockReturnValue();
    interact(chat.session, { interactionType: 'REPLY_AUTO', chatItem: chat.rows()[1] });
    input.getValue = () => 'Yes, do it';
    store.dispatch(chatActions[`${fate}Item`](chatUuid, id, clientGeneratedId, true));
    chat.write('Yes, do it', { media: { film: { id: 'film' } } });
    // With a `customDraftUuid` the draft belongs to that key and not to the chat, so text and
    // pictures must be found there.
    const draft = { chatUuid: host.customDraftUuid ?? chatUuid };
    expect(chatSelectors.draftMessage(store.getState(), draft)).toBe('Yes, do it');
    expect(chatSelectors.getSelectedMediaMap(store.getState(), draft.chatUuid)).toHaveProperty('film');
    expect(input.setMessage.mock.calls).toEqual([['Yes, do it']]);
    // The first attempt added no row. Once the lost target is cleared, the same text goes out as a
    // message without a parent.
    expect(chat.texts()).toEqual(['Lunch?']);
    expect(tell).toHaveBeenCalledWith(`This item has been ${fate}.`, expect.any(String));
    chat.write('Yes, do it');
    expect(chat.newest()).toMatchObject({ message: 'Yes, do it', parentId: null });
  },
);

test('a question that had to wait for its note answers what it was meant to, and leaves an edit alone', async () => {
  const chat = await openChat({ messages: 2 });
  const [later, earlier] = chat.rows();
  interact(chat.session, { interactionType: 'REPLY_NESTED', chatItem: earlier });
  // Taken before the edit begins, because editing empties the selection. Passed to `interact`
  // later, it tells the question whom it was meant to answer.
  const selectedThen = chat.state.get().chatItemsSelected;
  interact(chat.session, { interactionType: 'EDIT', chatItem: later });
  const chatItem = ChatItem.fromJS({ message: 'Why?', chatUuid: chat.chatUuid });
  interact(chat.session, { interactionType: 'SUBMIT', chatItem }, selectedThen);
  await vi.waitFor(() => expect(chat.tree.find(chatItem)?.parent?.item.id).toBe(earlier?.id));
  expect(chat.state.get().editingChatItem).toBe(later);
});

// Three signs that an answer is under way: a target chosen by the user, typed text, or a picture.
// Any one of them must protect the target from a reload.
test.each<[string, (chat: Awaited<ReturnType<typeof openChat>>, target?: ChatItem) => unknown]>([
  ['begun', ({ session }, chatItem) => interact(session, { interactionType: 'REPLY_AUTO', chatItem })],
  [
    'half written',
    ({ session, input }, target) => {
      setReplyTarget(session, target);
      input.getValue = () => 'Yes';
    },
  ],
  [
    'a picture so far',
    ({ session, store, chatUuid }, target) => {
      setReplyTarget(session, target);
      store.dispatch(setMediaMap({ film: MediaItem.fromJS({ id: 'film' }) }, chatUuid));
    },
  ],
])('an answer that is %s keeps its target while the chat is loaded anew', async (_, begin) => {
  const chat = await openChat({ messages: 2 });
  // The older of two messages, so a reload that simply picked the newest one would be noticed.
  const target = chat.rows()[1];
  begin(chat, target);
  await chat.reload();
  expect(chat.state.get().chatItemsSelected).toMatchObject([{ item: { id: target?.id } }]);
});

test('what a question is about reads as its author has corrected it since', async () => {
  const chat = await openChat({ talk: [{ by: 12, text: 'Give 5000 units' }] });
  const { id, clientGeneratedId, createdAt } = chat.newest();
  interact(chat.session, { interactionType: 'REPLY_AUTO', chatItem: chat.newest() });
  // Adds the same message as context beside the target, so the selection holds it twice. The
  // correction has to reach both entries.
  setContext(chat.session, [chat.newest()]);
  const told = {
    id,
    client_generated_id: clientGeneratedId,
    chat_uuid: chat.chatUuid,
    created_at: createdAt,
  };
  const result = { ...told, message: 'Give 500 units', updated_at: new Date().toISOString() };
  chat.store.dispatch({ type: types.UPDATE_CHAT_ITEM.RESPONSE, payload: { extra: {}, result } });
  await chat.newestIs({ message: 'Give 500 units' });
  const corrected = { item: { message: 'Give 500 units' } };
  expect(chat.state.get().chatItemsSelected).toMatchObject([corrected, corrected]);
});

test('deleting a picture keeps an edit that was made while it was on show', async () => {
  const chat = await openChat({ talk: [{ by: 7, text: 'ECG', files: ['ecg_original.jpg'] }] });
  const opened = chat.newest();
  chat.submit({ ...opened, message: 'ECG of today' });
  await chat.newestIs({ status: 'SENT' });
  // `opened` dates from before the edit, as in a viewer that was opened earlier. Writing it back
  // whole would restore the old text "ECG", so the deletion must build on the current message.
  deleteChatMedia(chat.session, opened, opened.mediaItems?.[0]?.original ?? '');
  await chat.newestIs({ status: 'SENT' });
  await chat.reload();
  expect(chat.rows()).toMatchObject([{ message: 'ECG of today', mediaItems: [] }]);
});

test('a text that is taken away from a picture stays away, and the message goes with its last picture', async () => {
  const chat = await openChat({
    talk: [{ by: 7, text: 'ECG of the wrong patient', files: ['ecg_original.jpg'] }],
  });
  chat.submit({ ...chat.newest(), message: '' });
  await chat.newestIs({ status: 'SENT' });
  await chat.reload();
  expect(chat.rows()).toMatchObject([{ message: '', mediaItems: [{}] }]);
  deleteChatMedia(chat.session, chat.newest(), chat.newest().mediaItems?.[0]?.original ?? '');
  // A message with neither text nor pictures has nothing left to show, so taking the last picture
  // removes its row too.
  await vi.waitFor(() => expect(chat.rows()).toEqual([]));
});
