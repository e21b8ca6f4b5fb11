/*
 * Tests the chat view together with a service that runs for the tests. Each test makes a chat
 * there, opens it with a signed-in store, acts by the texts and labels on the screen, and then
 * checks the screen, the store or the service's own records. `open` may be given an earlier store:
 * after `cleanup`, that amounts to leaving the chat and coming back. Requests that are held,
 * refused or dropped bring about the states in between, such as a message still on its way.
 */
import { NavigationContext } from '@react-navigation/native';
import type { Store } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, renderHook, screen, waitFor, within } from '@testing-library/react';
import { type ComponentProps, Fragment, type Ref, useEffect, useImperativeHandle } from 'react';
import { Provider } from 'react-redux';
import { DateTime } from '@/base/dateTime';
import { emitDeviceEvent } from '@/base/device/events';
import { caseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { inboxActions } from '@/domain/inbox/actions';
import { setMediaMap } from '@/domain/media/actions';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import { ChatItem as ChatItemRecord } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { MediaItem } from '@/models/media';
import { MainNavigationService } from '@/navigation/service';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { connectionChange } from '@/runtime/store/connectivity';
import type { AppState } from '@/runtime/store/state';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { addItem, type ChatItem, changeItem, emptied, talkOf } from '../../../service/areas/chats/records';
import { caseOfChat } from '../../../service/areas/chats/shown';
import { addOrder, countFulfilment } from '../../../service/areas/economy/orders';
import { isrlText } from '../../../service/isrl';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startAgain, startSignedIn } from '../../../service/testApp';
import type { ChatList } from './ChatList';
import { ChatView } from './ChatView';
import type { ChatViewProps } from './chatViewProps';
import { useChatInSight } from './useChatInSight';

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory can use only what exists
 * by then. It answers true, as the list does when it could move, and its last call tells which row
 * was wanted.
 */
const scrollToKey = vi.hoisted(() => vi.fn((_key: string) => true));
// The real list draws only the rows that a browser has measured.
vi.mock('./ChatList', () => ({
  // Draws each row it is given and reports all their keys as visible, so whatever is in the window
  // counts as in sight. It never calls `onOldestNear`, so no test here widens the window by
  // scrolling.
  ChatList: ({
    ref,
    oldestFirst,
    renderRow,
    onViewableKeys,
    belowNewest,
  }: ComponentProps<typeof ChatList>) => {
    // The list claims to be at its end at all times, as it has no real scroll position.
    useImperativeHandle(ref, () => ({ isAtEnd: () => true, scrollToKey }) as never);
    // biome-ignore lint/correctness/useExhaustiveDependencies: told of new rows only
    useEffect(() => onViewableKeys(oldestFirst.map((item) => item.clientGeneratedId)), [oldestFirst]);
    const rows = oldestFirst.map((item) => (
      <Fragment key={item.clientGeneratedId}>{renderRow({ item })}</Fragment>
    ));
    return [...rows, <Fragment key="end">{belowNewest}</Fragment>];
  },
}));

/**
 * What the note editor answers is set by the test that needs it; otherwise the call gives
 * undefined.
 */
const addFinding = vi.hoisted(() => vi.fn());
// This editor draws nothing and offers `addFinding` alone through its ref, which is enough to see
// what the composer hands over.
vi.mock('@/features/notes/editor/NoteEditor', () => ({
  NoteEditor: ({ ref }: { ref: Ref<object> }) => {
    useImperativeHandle(ref, () => ({ addFinding }));
    return null;
  },
}));

/**
 * One service for the whole file: its cases, its log and its pending faults outlive a single test.
 * Hence each test has its own chat, and faults are matched by that chat's id where possible.
 */
const service = await serveApp();
beforeAll(() => fakeLayout({ width: 390, height: 844 }));
// Puts back what a test may have changed for all: faked timers, spies and feature flags. Timers
// come first, so that nothing after them runs on a clock that stands still.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  act(() => emitDeviceEvent('flags', {}));
});

/**
 * Has two lines on purpose: as a finding, the first becomes the title and the second the body.
 * User 7 is the one who is signed in, so this is a message of their own.
 */
const FEVER = { by: 7, text: 'Fever\n39 since noon' };
/**
 * Spread into a fault, this makes the service answer with an error. The title is what a test can
 * look for on the screen.
 */
const REFUSAL = { errors: [{ code: 'CVN-CHAT-ERR-1', title: 'Refused', desc: '', level: 'error' }] };

/**
 * As little navigation as the view needs: it is in focus, and `addListener` returns a function,
 * which callers use to unsubscribe.
 */
const navigation = { isFocused: () => true, getState: () => ({}), addListener: () => () => {} };

/** A chat of the signed-in user's own, not yet opened. */
const makeChat = async (fields: JsonRecord = { talk: [FEVER] }) => {
  // The given fields replace those of the ward. The default with the fever message holds only when
  // no argument is passed at all: `makeChat()` has one message, `makeChat({})` has none.
  const ward = { title: 'Ward', item_type: 'D', creator_id: 7, members: [{ user_id: 12, role: 'COL' }] };
  const made = await service.control('POST', 'cases', { ...ward, ...fields });
  const { chat_uuid: chatUuid } = made;
  return {
    chatUuid,
    noteUuid: made.note_uuid,
    // Looked up at each call, so it gives the first message as the service has it at that moment,
    // after any edit or deletion.
    first: () => talkOf(service.getState(), chatUuid).messages[0] as ChatItem,
    add: (item: JsonRecord) => addItem(service.getState(), chatUuid, isrlText('user', 7), item),
    // Refuses a request of this method to this chat's messages. The tests count on the refusal
    // being used up by one request, since they try the same thing again and expect it to succeed.
    refuse: (method: string) =>
      service.control('POST', 'fault', { match: `${method} /api/v2/${chatUuid}/messages`, ...REFUSAL }),
    // With `known` the chat opens on an earlier store and finds the drafts in it; without,
    // somebody signs in anew. By default it waits for a first row, so a test that expects none
    // must pass another `appears`, or it waits in vain.
    async open(
      flags: Partial<FeatureFlags> = {},
      host: ChatViewProps = {},
      known?: Store<AppState>,
      appears: () => Promise<unknown> = () => screen.findAllByTestId('ChatRow'),
    ) {
      emitDeviceEvent('flags', flags as Record<string, boolean>);
      const store = known ?? (await startSignedIn(service));
      const itemIsrl = isrlUtils.fromString(made.isrl);
      // The view is rendered only after the case has been entered, which is known by the callback.
      await new Promise<void>((alwaysCallback) => {
        store.dispatch(caseActions.enterCase({ sagasUuid: 'screen', itemIsrl, alwaysCallback }));
      });
      render(
        <Provider store={store}>
          <NavigationContext value={navigation as never}>
            <CvnSuperimposerProvider>
              <ChatView chatUuid={chatUuid} contextIsrl={itemIsrl} autoFocus={false} {...host} />
            </CvnSuperimposerProvider>
          </NavigationContext>
        </Provider>,
      );
      await appears();
      return store;
    },
  };
};

/**
 * Gives an empty list where there is no row. A query that throws could not be used to check that
 * all rows have gone.
 */
const rows = () => screen.queryAllByTestId('ChatRow');
/**
 * Waits for the text to appear before the click, and the asynchronous `act` lets work that the
 * click sets off settle before the test goes on.
 */
const press = async (text: string) => {
  const control = await screen.findByText(text);
  await act(async () => fireEvent.click(control));
};
/**
 * Opens the first menu on the screen. Rows stand oldest first, so without a choice of row this
 * acts on the topmost message.
 */
const choose = async (entry: string) => {
  fireEvent.click(screen.getAllByLabelText('More actions')[0] as HTMLElement);
  await press(entry);
};

/** What the AIs got with the last question. */
const askedAbout = (ids: unknown[], message = 'Yes, at once') =>
  waitFor(async () => {
    // Takes the latest message sent to any chat, and `waitFor` asks for the log again until it
    // fits. The ids must match in number and order, so an empty list proves that the question went
    // out with no context.
    const calls: { method?: string; path?: string; body: JsonRecord }[] = await service.control('GET', 'log');
    const question = calls.findLast(
      ({ method, path }) => method === 'POST' && path?.endsWith('/messages'),
    )?.body;
    expect(question?.data).toMatchObject({
      message,
      instruction_messages: [{ data: { selected_chat_item_ids: ids } }],
    });
  });

describe('converting a message', () => {
  const FLAGS = { CHAT_ITEM_CONVERT_TO_ITEM: true, CHAT_INPUT_NOTE: true };

  test('into an item makes a case of it, to which the message then leads', async () => {
    const chat = await makeChat({ talk: [{ by: 12, text: 'Bed 4 has a rash' }] });
    await chat.open(FLAGS);
    await choose('Convert into item');
    await screen.findByText('Converted into item');
    // Replaced so that the press leads nowhere and its destination can be read from the call.
    const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
    await press('View full item');

    // A map keeps the order of insertion, so the last case is the one just made.
    const made = [...service.getState().cases.values()].at(-1);
    expect(made?.note.title).toBe('Bed 4 has a rash');
    expect(navigate).toHaveBeenCalledWith('CaseScreen', expect.objectContaining({ itemIsrlStr: made?.isrl }));
    await waitFor(() =>
      expect(chat.first().instruction_messages).toMatchObject([{ item_isrl_str: made?.isrl }]),
    );
  });

  test('into a note makes its first line a title', async () => {
    const chat = await makeChat();
    await chat.open(FLAGS, { noteInteractions: { addNewFinding: () => null } });
    await choose('Convert into note');
    await screen.findByText(/^LAST SAVED/);
    // The title and the body must be two elements. Each search matches the whole text of one
    // element, so both lines in a single element would not be found at all.
    expect(screen.getByText('Fever')).not.toBe(screen.getByText('39 since noon'));
    expect(chat.first().instruction_messages).toMatchObject([
      {
        instruction_type: 'SHOW_FINDING',
        data: { finding_id: expect.stringContaining(`${chat.noteUuid}:`) },
      },
    ]);
  });

  test('into a note, while it is still being made an item, leads to both', async () => {
    const chat = await makeChat();
    await chat.open(FLAGS, { noteInteractions: { addNewFinding: () => null } });
    // Holds the first conversion back while the second is made. After the release the message must
    // carry both instructions, so neither may overwrite the other.
    await service.control('POST', 'fault', { match: `POST /api/v2/${chat.chatUuid}/messages`, hold: true });
    await choose('Convert into item');
    await choose('Convert into note');
    await screen.findByText(/^LAST SAVED/);
    await service.control('POST', 'release', {});
    await waitFor(() => expect(chat.first().instruction_messages).toHaveLength(2));
  });

  test('through the editor shows the finding as it stands in the note', async () => {
    const chat = await makeChat({ talk: [FEVER], findings: ['Cough', 'Fever, as the note has it'] });
    // The editor answers with the id of the second finding, whose text differs from the message.
    // The row can show that text only if it reads the finding from the note.
    const addNewFinding = vi.fn(() => service.getState().notes.get(chat.noteUuid)?.findings[1]?.id);
    await chat.open({ ...FLAGS, CHAT_INPUT_NOTE_EDITOR: true }, { noteInteractions: { addNewFinding } });
    await choose('Convert into note');
    await waitFor(() => expect(rows()[0]?.textContent).toBe('Fever, as the note has it'));
    expect(addNewFinding).toHaveBeenCalledWith(FEVER.text, {});
  });

  test("asks the composer's editor while the host's is closed", async () => {
    const chat = await makeChat({ talk: [FEVER], findings: ['Fever, as the note has it'] });
    addFinding.mockResolvedValue(service.getState().notes.get(chat.noteUuid)?.findings[0]?.id);
    // Undefined says that the host has no editor open, and the composer's own is asked instead.
    // The two are called differently: the host gets text and media as separate arguments, the
    // composer's editor gets one object.
    const noteInteractions = { addNewFinding: () => undefined };
    await chat.open({ ...FLAGS, CHAT_INPUT_NOTE_EDITOR: true }, { noteInteractions });
    await choose('Convert into note');
    await waitFor(() => expect(rows()[0]?.textContent).toBe('Fever, as the note has it'));
    expect(addFinding).toHaveBeenCalledWith({ entityText: FEVER.text, media: {} });
  });

  // Both failures are set up in each run, but each kind meets its own: the item is refused by the
  // service, the note by the rejecting editor. An unused refusal does no harm later, as it names
  // this chat alone.
  test.each(['item', 'note'])('into its %s may fail, which is said and changes nothing', async (kind) => {
    const alert = vi.spyOn(CvnAlertModal, 'alert');
    const chat = await makeChat();
    const addNewFinding = () => Promise.reject(new Error('No editor'));
    await chat.open({ ...FLAGS, CHAT_INPUT_NOTE_EDITOR: true }, { noteInteractions: { addNewFinding } });
    await chat.refuse('POST');
    await choose(`Convert into ${kind}`);
    await waitFor(() => expect(alert.mock.lastCall?.[0]).toBe(`Failed to convert into ${kind}`));
    expect(rows()[0]?.textContent).toContain(FEVER.text);
    expect(chat.first().instruction_messages).toEqual([]);
  });
});

describe('a finding', () => {
  // The text before the first line break is the title and the rest the body. So `Fever` lacks a
  // body, and a text that begins with a line break lacks a title.
  const finding = (message: string) => ({
    message,
    instruction_messages: [{ instruction_type: 'SHOW_FINDING', data: { finding_id: 'note:1' } }],
  });

  test('says which of its two parts it lacks', async () => {
    const chat = await makeChat({});
    chat.add(finding('Fever'));
    chat.add(finding('\nSince noon'));
    await chat.open();
    const texts = rows().map((row) => row.textContent);
    expect(texts).toContainEqual(expect.stringMatching(/^Fever.*Body text\.\.\./));
    expect(texts).toContainEqual(expect.stringMatching(/^Untitled.*Since noon/));
  });

  test('is edited in place, unsaved until the composer sends it, and sent again where that failed', async () => {
    const chat = await makeChat({});
    chat.add(finding(FEVER.text));
    await chat.open({ CHAT_ITEM_INLINE_EDITING: true });
    const body = screen.getByDisplayValue('39 since noon');
    act(() => body.focus());
    fireEvent.change(body, { target: { value: '40 since noon' } });
    await screen.findByText(/UNSAVED CHANGES/);
    // Set just before sending, so that it meets the save of this edit. Pressing the failure notice
    // then sends the same text again, with the refusal used up.
    await chat.refuse('PUT');
    fireEvent.click(screen.getByRole('button', { name: /^(Send|Save)/ }));
    await press('Send failed.');
    await waitFor(() => expect(chat.first().message).toBe('Fever\n40 since noon'));
    expect(screen.queryByText(/UNSAVED CHANGES/)).toBeNull();
  });
});

describe('the card of a linked case', () => {
  // One expert has answered in both runs. Of a panel of 3 that leaves 2 to wait for; a panel of 1
  // is complete, and the wording changes from waiting to viewing.
  test.each([
    [3, /last generated from 3 AIs on .+\.Waiting on 2 \(of 3\) community expert responses/],
    [1, /generated from 3 AIs & 1 expert on .+\.View/],
  ])('tells how far its %i experts have come', async (panelSize, progress) => {
    const answers = [{ by: 40, terms: ['Gout'] }];
    const linked = await service.control('POST', 'cases', {
      title: 'A hot toe',
      item_type: 'CC',
      creator_id: 7,
      panelSize,
      questions: [{ title: 'Diagnosis?', synthesis: 'Most likely gout.', answers }],
    });
    // The instruction is borrowed from the linked case's own chat and given another type, so that
    // it points to a real case.
    const asked = talkOf(service.getState(), linked.chat_uuid).messages.flatMap(
      (one) => one.instruction_messages,
    );
    const chat = await makeChat({});
    chat.add({
      message: 'Its former title',
      instruction_messages: [{ ...asked[0], instruction_type: 'SHOW_CASE_DEFAULT_PAGE' }],
    });
    await chat.open({ CHAT_ITEM_MESSAGE_ITEM_SHOW_QUESTION_AND_SYNTHESIS: true });
    await waitFor(() => {
      // `textContent` joins neighbouring elements without a space, which is why the words run into
      // each other here. The title is that of the case, not the outdated one in the message.
      expect(rows()[0]?.textContent).toContain(
        'ItemA hot toeQuestionDiagnosis?SynthesisGoutMost likely gout.',
      );
      expect(rows()[0]?.textContent).toMatch(progress);
    });
  });
});

test('a synthesis tells how many experts it still waits for, also after one has answered', async () => {
  const chat = await makeChat({});
  // Two answers are asked for and none is in yet, so the first count is 2.
  const terms = { order_type: 'Q', status: 'A', num_fulfilled_offers_requested: 2 } as const;
  const { uuid } = caseOfChat(service.getState(), chat.chatUuid);
  const order = addOrder(service.getState(), 7, uuid, terms);
  const data = { order_isrl: order.isrl };
  chat.add({ instruction_messages: [{ instruction_type: 'SHOW_SYNTHESIS', data }] });
  const store = await chat.open();
  await screen.findByText(/^Waiting on 2 community expert responses/);

  // The order is counted up in the service before the answer reaches the app, so that there is a
  // new number to show by then.
  countFulfilment(order);
  const answer = ChatItemRecord.fromJS({
    id: 9999,
    createdByIsrl: isrlText('user', 12),
    createdAt: new Date().toISOString(),
    instructionMessages: [{ instructionType: 'SHOW_INSIGHT', data: {} }],
  });
  act(() => void store.dispatch(chatActions.appendOrUpdateItem(chat.chatUuid, answer)));
  // The word boundary after the singular matters: without it the plural would match too.
  await screen.findByText(/^Waiting on 1 community expert response\b/);
});

test('the answers to a question can be put away, and its synthesis is one press off', async () => {
  const answers = [{ by: 12, terms: ['Endocarditis'] }];
  const questions = [{ title: 'Why the fever?', synthesis: 'Endocarditis.', answers }];
  const chat = await makeChat({ item_type: 'CC', questions });
  const { messages } = talkOf(service.getState(), chat.chatUuid);
  const synthesis = messages.at(-1) as ChatItem;
  // The defaults keep the destructuring from failing where the synthesis has no instruction or the
  // instruction has no data.
  const [{ data = {} } = {}] = synthesis.instruction_messages;
  chat.add({
    message: 'One more has answered',
    parent_id: synthesis.parent_id,
    instruction_messages: [{ instruction_type: 'JUMP_TO_SYNTHESIS', data }],
  });
  await chat.open();
  // The question, one answer, its synthesis and the message added above. Hiding takes away the
  // answer alone, which leaves 3, and showing it again brings back the fourth.
  expect(rows()).toHaveLength(4);
  expect(rows()[0]?.textContent).toContain('Why the fever?');
  await press('Hide responses');
  expect(rows()).toHaveLength(3);
  await press('Show 1 response');
  expect(rows()).toHaveLength(4);
  await press('View synthesis');
  // Rows are keyed by the id that the client made, so the list is asked to scroll to that and not
  // to the service's id.
  await waitFor(() => expect(scrollToKey.mock.lastCall?.[0]).toBe(synthesis.client_generated_id));
});

test('a nested reply stands below its message, of which only the place is left once it is deleted', async () => {
  const chat = await makeChat();
  await chat.open();
  // The button for the nested reply is there once the usual one has the focus.
  fireEvent.focus(screen.getByText('Reply'));
  await press('Nested reply');
  fireEvent.change(screen.getByTestId('Input'), { target: { value: 'Cultures?' } });
  fireEvent.click(screen.getByLabelText('Send'));
  const { messages } = talkOf(service.getState(), chat.chatUuid);
  await waitFor(() =>
    expect(messages[1]).toMatchObject({ message: 'Cultures?', parent_id: chat.first().id }),
  );
  // Deletes the message that has a reply below it, so its place must stay. A message without
  // replies leaves no row at all when it is deleted, as the test of unfinished edits shows.
  await choose('Delete');
  await waitFor(() => expect(rows()[0]?.textContent).toContain('This item has been deleted.'));
  expect(rows()[0]?.textContent).not.toContain('Fever');
});

test('a finger that drags a message aside finds both kinds of reply', async () => {
  await (await makeChat()).open();
  for (const [reply, heading] of [
    ['Nested reply', /^NESTED REPLY TO:$/],
    ['Reply', /^REPLY TO:$/],
  ] as const) {
    // The message is the first child of the row's indented area. This holds only while neither a
    // tint nor a thread line is drawn before it, as with a single message of one's own.
    const row = rows()[0]?.firstElementChild?.firstElementChild as HTMLElement;
    fireEvent.mouseDown(row, { clientX: 100 });
    // Goes from 100 by way of 120 to 180, so the drag consists of several moves, as with a real
    // finger.
    for (const clientX of [120, 180]) fireEvent.mouseMove(row, { clientX });
    fireEvent.mouseUp(row);
    // Before the one that stands below every message.
    const [uncovered] = await screen.findAllByRole('button', { name: reply });
    fireEvent.click(uncovered as HTMLElement);
    await screen.findByText(heading);
  }
});

test('the name above a message leads to its author', async () => {
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  await (await makeChat({ talk: [{ by: 12, text: 'Cultures first' }] })).open();
  fireEvent.click(await screen.findByRole('link'));
  expect(navigate).toHaveBeenCalledWith('ProfileScreenModal', expect.objectContaining({ userId: 12 }));
});

test('a chat whose case is closed can only be read', async () => {
  await (await makeChat({ talk: [FEVER], status: 'CL' })).open();
  expect([screen.queryByTestId('Input'), screen.queryByText('Reply')]).toEqual([null, null]);
});

test('an answer too deep to be indented quotes what it answers', async () => {
  // Makes a chain of seven messages, from depth 0 to depth 6, each answering the one before. The
  // sixth carries a picture, so that it can be seen both in its own row and in the quote below.
  const said = (depth: number): JsonRecord => ({
    by: 12,
    text: `Word ${depth}`,
    files: depth === 5 ? ['ecg_original.jpg'] : [],
    replies: depth < 6 ? [said(depth + 1)] : [],
  });
  await (await makeChat({ talk: [said(0)] })).open();
  // How deep is too deep is known once the list has been measured.
  await waitFor(() => {
    // Collects all the words in each row. The third row has its own alone, while the last one also
    // has that of its parent, which shows that it lies beyond the depth limit.
    const words = rows().map((row) => row.textContent?.match(/Word \d/g));
    expect([words[2], words[6]]).toEqual([['Word 2'], ['Word 5', 'Word 6']]);
  });
  // In a quote, a picture opens nothing.
  const pictureIn = (index: number, role: string) =>
    within(rows()[index] as HTMLElement).queryByRole(role, { name: /^Image/ });
  // Both lookups must have found something: a picture that can be pressed in its own row, and a
  // plain image in the quote.
  expect([pictureIn(5, 'button'), pictureIn(6, 'img')]).not.toContain(null);
});

const picture = MediaItem.fromJS({
  id: 'ecg',
  original: 'https://example.org/ecg.jpg',
  urlOrigin: 'blob:1',
});

test('an edit in whose middle the chat was left stands there again until it ends or its message is gone, and one that was put aside once that is edited anew', async () => {
  const chat = await makeChat({ talk: [{ by: 7, text: 'Fever of 39' }] });
  // Kept for the whole test, because the unfinished edits live in this store.
  const store = await chat.open();
  const field = () => screen.getByTestId<HTMLTextAreaElement>('Input');
  const pressEscape = async () => {
    // The key press must go to a field that has the focus, which comes some time after the edit
    // has begun.
    await waitFor(() => expect(document.activeElement).toBe(field()));
    fireEvent.keyDown(field(), { key: 'Escape' });
  };
  await choose('Edit');
  await waitFor(() => expect(field().value).toBe('Fever of 39'));
  fireEvent.change(field(), { target: { value: 'Fever of 40' } });
  // Unmounts the view and renders it again on the same store: what stands there afterwards can
  // only come from what was kept.
  const comeBack = async () => {
    cleanup();
    await chat.open({}, {}, store);
  };
  await comeBack();
  expect(field().value).toBe('Fever of 40');
  fireEvent.click(screen.getByLabelText('Save edit'));
  await waitFor(() => expect(chat.first().message).toBe('Fever of 40'));
  await comeBack();
  // The edit was saved, so nothing of it may be left in the field.
  expect(field().value).toBe('');

  await choose('Edit');
  await waitFor(() => expect(field().value).toBe('Fever of 40'));
  fireEvent.change(field(), { target: { value: 'Fever of 41' } });
  // Two ways to put an edit aside: beginning a reply, and Escape. After either one the field is
  // empty on return, but editing again brings back the unsent 41 rather than the saved 40.
  for (const putAside of [() => press('Reply'), pressEscape]) {
    await putAside();
    await comeBack();
    expect(field().value).toBe('');
    await choose('Edit');
    await waitFor(() => expect(field().value).toBe('Fever of 41'));
  }
  await comeBack();
  expect(field().value).toBe('Fever of 41');

  await choose('Delete');
  await waitFor(() => expect(rows()).toHaveLength(0));
  // The new message gives `open` a row to wait for, since the only other one has just been
  // deleted.
  chat.add({ message: 'No fever' });
  await comeBack();
  expect(field().value).toBe('');
});

test('"Ask follow-up" asks the AIs also in the middle of an edit', async () => {
  const chat = await makeChat();
  const answer = chat.add({
    message: 'Synthesis',
    instruction_messages: [{ instruction_type: 'ASK_FOLLOW_UP', data: {} }],
  });
  await chat.open();
  await choose('Edit');
  await screen.findByLabelText('Save edit');
  // All at once, as on a busy phone, where presses wait for one another.
  fireEvent.click(screen.getByText('Ask follow-up'));
  fireEvent.change(screen.getByTestId('Input'), { target: { value: 'What now?' } });
  fireEvent.click(screen.getByLabelText('Send'));
  await askedAbout([answer.id], 'What now?');
});

describe('a half-written answer', () => {
  const field = () => screen.getByTestId<HTMLTextAreaElement>('Input');
  // Ends the login with a payload that keeps the text, and signs in again. The result is another
  // store, with which the test has to go on.
  const endLogin = (store: Store<AppState>) => {
    store.dispatch({ type: USER_LOGOUT.SUCCESS, payload: { keepsText: true } });
    return startSignedIn(service);
  };

  /** To the first of two questions. */
  const begin = async () => {
    const talk = ['Stop heparin in bed 4?', 'Give heparin in bed 7?'].map((text) => ({ by: 7, text }));
    const chat = await makeChat({ talk });
    const store = await chat.open();
    // The first button belongs to the first question, so the second message can later show that
    // the answer did not go there.
    fireEvent.click(screen.getAllByText('Reply')[0] as HTMLElement);
    act(() => void store.dispatch(setMediaMap({ blob1: picture }, chat.chatUuid)));
    fireEvent.change(field(), { target: { value: 'Yes, at once' } });
    const draft = () => chatSelectors.getChatData(store.getState(), chat);
    // Goes on only when the draft has reached the store, where the next `open` has to find it.
    await waitFor(() => expect(draft()).toMatchObject({ draftChatMessage: 'Yes, at once' }));
    const messages = () => talkOf(service.getState(), chat.chatUuid).messages;
    const sent = async () => {
      await waitFor(() => expect(messages().at(-1)).toMatchObject({ message: 'Yes, at once' }));
      return messages().at(-1) as ChatItem;
    };
    return { chat, store, messages, sent };
  };

  // Each entry does something in between and returns the store to go on with: the same one, or a
  // new one after a restart or a new login.
  test.each<[string, (store: Store<AppState>) => Promise<Store<AppState>>]>([
    ['a look elsewhere', async (store) => store],
    ['a restart', startAgain],
    ['a login that the service ended', endLogin],
    [
      'the correction of another message',
      async (store) => {
        await choose('Edit');
        fireEvent.click(screen.getByLabelText('Save edit'));
        return store;
      },
    ],
    [
      'a correction in whose middle the app ended',
      async () => {
        await choose('Edit');
        fireEvent.change(field(), { target: { value: 'Stop it?' } });
        const later = await startAgain();
        cleanup();
        return later;
      },
    ],
  ])('after %s has its picture, and goes to whom it was for', async (_, pass) => {
    const { chat, store, messages, sent } = await begin();
    const later = await pass(store);
    cleanup();
    await chat.open({}, {}, later);
    // An edit is still open only where the app ended in the middle of one. It has to be cancelled
    // before the half-written answer comes back to the field.
    if (screen.queryByLabelText('Cancel edit')) fireEvent.click(screen.getByLabelText('Cancel edit'));
    fireEvent.click(screen.getByLabelText('Send'));
    const { parent_id: thread, media } = await sent();
    // The first message and the answer share a thread, and the second message stands outside it.
    // The check for `thread` keeps two missing parents from passing as equal.
    expect(messages().map(({ parent_id }) => thread && parent_id === thread)).toEqual([true, false, true]);
    expect(Object.values(media)).toMatchObject([{ id: 'ecg' }]);
  });

  test('goes to whom it was for also before the chat is loaded again', async () => {
    const { chat, store, messages, sent } = await begin();
    const later = await endLogin(store);
    cleanup();
    // Keeps the chat from loading for up to nine requests. No row can appear meanwhile, so `open`
    // waits for the send button instead.
    await service.control('POST', 'fault', { match: `GET /api/v2/${chat.chatUuid}`, hold: true, times: 9 });
    await chat.open({}, {}, later, () => screen.findByLabelText('Send'));
    fireEvent.click(screen.getByLabelText('Send'));
    expect((await sent()).parent_id).toBe(messages()[0]?.id);
    await service.control('POST', 'release', {});
  });

  test.each([
    ['while its author was elsewhere', async (store: Store<AppState>) => store],
    ['while nobody was logged in', endLogin],
  ])('to a message that was deleted %s is held back once, and then goes on its own', async (_, pass) => {
    const { chat, store, messages, sent } = await begin();
    cleanup();
    const later = await pass(store);
    // Changed in the service alone, while the view is closed: the app learns of the deletion when
    // it opens the chat again.
    changeItem(service.getState(), chat.first(), emptied());
    const onChatInputSubmit = vi.fn();
    await chat.open({}, { onChatInputSubmit }, later);
    await waitFor(() => expect(rows()).toHaveLength(1));
    fireEvent.click(screen.getByLabelText('Send'));
    await screen.findByText('What you wrote was not sent.');
    // The first press leaves the text in the field and sends nothing. The second press counts as
    // consent, and the message goes out without a parent.
    expect([field().value, messages()]).toMatchObject(['Yes, at once', { length: 2 }]);
    expect(onChatInputSubmit).not.toHaveBeenCalled();
    fireEvent.click(screen.getByLabelText('Send'));
    expect((await sent()).parent_id).toBeFalsy();
  });

  /** To the AIs, with the first of two questions ticked as its context. */
  const ask = async () => {
    fireEvent.click(screen.getByLabelText('Chat'));
    fireEvent.click(await screen.findByText('Ask'));
    fireEvent.click(await screen.findByText('Show context'));
    await screen.findByRole('checkbox', { name: /bed 4/, checked: true });
  };

  test('that became a question comes back from a deleted message with whatever else it refers to', async () => {
    const { chat, store, messages } = await begin();
    await ask();
    fireEvent.click(await screen.findByRole('checkbox', { name: /bed 7/ }));
    const { id, client_generated_id: clientId } = chat.first();
    // Deletes the first message in the app, while the second remains ticked. The first press is
    // held back, and the question then goes out about the second alone.
    act(() => void store.dispatch(chatActions.deletedItem(chat.chatUuid, id, clientId, true)));
    fireEvent.click(screen.getByLabelText('Send'));
    await screen.findByText('What you wrote was not sent.');
    fireEvent.click(screen.getByLabelText('Send'));
    await askedAbout([messages()[1]?.id]);
  });

  test('that became a question keeps its context when "Reply" is pressed once more', async () => {
    const { messages } = await begin();
    await ask();
    // Pressing the button again for the same message must neither add it a second time nor clear
    // the choice: exactly one id is expected.
    fireEvent.click(screen.getAllByText('Reply')[0] as HTMLElement);
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout([messages()[0]?.id]);
  });

  test('that became a question keeps what was taken out of its context, also over a correction', async () => {
    const { chat, store } = await begin();
    await ask();
    fireEvent.click(screen.getByRole('checkbox', { name: /bed 4/ }));
    const kept = () => chatSelectors.draftChoices(store.getState(), chat)?.selection;
    // The correction begins only after the changed choice is in the store, because it has to come
    // back from there when the edit is cancelled.
    await waitFor(() => expect(kept()).toHaveLength(1));
    await choose('Edit');
    fireEvent.click(screen.getByLabelText('Cancel edit'));
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout([]);
  });

  test('that became a question leaves its context to what is written on while its note is made', async () => {
    const { messages } = await begin();
    await ask();
    // Holds the first question back while the second is being written. Both must go out about the
    // same message, so sending the first may not take the context away from the second.
    await service.control('POST', 'fault', { match: 'POST /api/v1/128/', hold: true });
    fireEvent.click(screen.getByLabelText('Send'));
    fireEvent.change(field(), { target: { value: 'And tomorrow?' } });
    await service.control('POST', 'release', {});
    await askedAbout([messages()[0]?.id]);
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout([messages()[0]?.id], 'And tomorrow?');
  });

  test('is the same wherever its chat is open', async () => {
    const { chat, store } = await begin();
    cleanup();
    await chat.open({}, {}, store);
    // Opened twice without a clean-up in between, so that two views on one store stand side by
    // side. Each change made in the first one must show in both.
    await chat.open({}, {}, store);
    const targets = () => screen.getAllByText(/^REPLY TO:$/).length;
    expect(targets()).toBe(2);
    fireEvent.click(screen.getAllByLabelText('Remove from selection')[0] as HTMLElement);
    await waitFor(() => expect(screen.queryByText(/^REPLY TO:$/)).toBeNull());
    fireEvent.click(screen.getAllByText('Reply')[0] as HTMLElement);
    await waitFor(() => expect(targets()).toBe(2));
  });
});

describe('in a thread in which others go on writing', () => {
  const write = (value: string) => fireEvent.change(screen.getByTestId('Input'), { target: { value } });
  const begin = async (text?: string) => {
    const chat = await makeChat({ talk: [{ ...FEVER, replies: [{ by: 12, text: 'Rash' }] }] });
    const store = await chat.open();
    if (text) {
      // The last button belongs to the thread, so the text written next is an answer in it.
      fireEvent.click(screen.getAllByText('Reply').at(-1) as HTMLElement);
      write(text);
    }
    const thread = chat.first().parent_id;
    const messages = () => talkOf(service.getState(), chat.chatUuid).messages;
    // Adds the message to the service and then hands its record to the store. Its time lies a
    // second ahead, which makes it the newest. The text must appear twice: the row accounts for
    // one, so the composer has taken it in as well.
    const hear = async (message: string) => {
      const { id, client_generated_id: clientGeneratedId } = chat.add({ message, parent_id: thread });
      const at = new Date(Date.now() + 1000).toISOString();
      const news = { id, clientGeneratedId, message, parentId: thread, createdAt: at, updatedAt: at };
      const record = ChatItemRecord.fromJS({
        ...news,
        createdByIsrl: isrlText('user', 12),
        status: 'DELIVERED',
      });
      act(() => void store.dispatch(chatActions.appendOrUpdateItem(chat.chatUuid, record)));
      await waitFor(() => expect(screen.getAllByText(message)).toHaveLength(2));
    };
    const draft = () => chatSelectors.getChatData(store.getState(), chat);
    // The ids must match in number and order, and the same one may stand in the choice more than
    // once.
    const isKept = (...ids: unknown[]) =>
      waitFor(() =>
        expect(draft()).toMatchObject({
          draftChatMessage: text,
          draftChoices: { selection: ids.map((id) => ({ item: { id } })) },
        }),
      );
    return { chat, store, thread, messages, hear, isKept };
  };
  const ask = async () => {
    fireEvent.click(screen.getByLabelText('Chat'));
    fireEvent.click(await screen.findByText('Ask'));
  };

  test.each(['a correction', 'a look elsewhere'])('an answer keeps its place over %s', async (way) => {
    const { chat, store, thread, messages, hear, isKept } = await begin('Yes, at once');
    await hear('Or CT?');
    // The draft now refers to the newest message of the thread, the third in all. The answer that
    // is sent later becomes the fourth and must still have the thread as its parent.
    await isKept(messages()[2]?.id);
    if (way === 'a correction') {
      await choose('Edit');
      fireEvent.click(screen.getByLabelText('Cancel edit'));
    } else {
      cleanup();
      await chat.open({}, {}, store);
    }
    fireEvent.click(await screen.findByLabelText('Send'));
    await waitFor(() => expect(messages()[3]).toMatchObject({ message: 'Yes, at once', parent_id: thread }));
  });

  test('what follows a message that was refused meanwhile is no answer to it', async () => {
    const { chat, store, messages } = await begin('Yes, at once');
    const match = `POST /api/v2/${chat.chatUuid}/messages`;
    // Held first and refused on release, so the next text is begun while nobody knows how the
    // first will end. The release comes after the view has closed, and the refusal must be noticed
    // all the same on return.
    await service.control('POST', 'fault', { match, hold: true, ...REFUSAL });
    fireEvent.click(await screen.findByLabelText('Send'));
    write('Or tomorrow');
    await screen.findByText(/^REPLY TO:$/);
    cleanup();
    await service.control('POST', 'release', {});
    await chat.open({}, {}, store);
    await screen.findByText('Send failed.');
    await waitFor(() => expect(screen.queryByText(/^REPLY TO:$/)).toBeNull());
    fireEvent.click(screen.getByLabelText('Send'));
    // Third in the service after the fever and the rash: the refused message was never stored.
    await waitFor(() => expect(messages()[2]).toMatchObject({ message: 'Or tomorrow' }));
  });

  test('a question takes in what is written, also after a look elsewhere', async () => {
    const { chat, store, messages, hear, isKept } = await begin('Is it measles?');
    const [fever, rash] = messages().map(({ id }) => id);
    await ask();
    await isKept(rash, fever, rash);
    cleanup();
    await chat.open({}, {}, store);
    // Comes after the question was kept and reopened, so the context must go on growing. The
    // question is then about all three messages in their order.
    await hear('Potassium is 6');
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout([fever, rash, messages()[2]?.id], 'Is it measles?');
  });

  test('a question is about the newest message also when the chat was fetched anew before it came', async () => {
    const { chat, store, messages, hear } = await begin();
    await hear('Potassium is 6');
    fireEvent.focus(screen.getByTestId('Input'));
    await ask();
    await screen.findByText('Show context');
    // The chat is fetched anew, and for a moment the composer refers to nothing. The next message
    // must bring the whole thread back, including what was heard before.
    act(() => void store.dispatch(chatActions.refreshChat(chat)));
    await waitFor(() => expect(screen.queryByText(/^REPLY TO:$/)).toBeNull());
    await hear('Creatinine is 400');
    write('What now?');
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout(
      messages().map(({ id }) => id),
      'What now?',
    );
  });

  test('a question takes in nothing once its author has taken all out', async () => {
    const { hear } = await begin('Is it measles?');
    await ask();
    // Both messages are unticked by hand. From then on the choice is the author's, and unlike in
    // the tests above, a later message is not taken in.
    fireEvent.click(await screen.findByText('Show context'));
    for (const name of [/Fever/, /Rash/])
      fireEvent.click(await screen.findByRole('checkbox', { name, checked: true }));
    await hear('Cultures');
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout([], 'Is it measles?');
  });

  test('a question is also about the message that was still on its way as it was begun', async () => {
    const { chat, messages } = await begin('Potassium is 6');
    const match = `POST /api/v2/${chat.chatUuid}/messages`;
    // The message is held without an id from the service when the question about it begins. After
    // the release the question must name it by the id it got.
    await service.control('POST', 'fault', { match, hold: true });
    fireEvent.click(await screen.findByLabelText('Send'));
    write('What now?');
    await ask();
    await service.control('POST', 'release', {});
    await waitFor(() => expect(messages()).toHaveLength(3));
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout(
      messages().map(({ id }) => id),
      'What now?',
    );
  });
});

// The first word fixes the context. Written before the news, the question is about message 0;
// written after it, about message 1; and what was taken out stays out, even when another message
// is edited in between.
test.each([
  ['the message above it, and not about one that comes meanwhile', ['write', 'hear'], [0]],
  ['what came before its first word', ['hear', 'write'], [1]],
  ['nothing once that was taken out, also over a correction', ['takeOut', 'write', 'correct'], []],
] as const)('a question that answers nobody is about %s', async (_, steps, about) => {
  const chat = await makeChat();
  const store = await chat.open();
  fireEvent.focus(screen.getByTestId('Input'));
  fireEvent.click(screen.getByLabelText('Chat'));
  fireEvent.click(await screen.findByText('Ask'));
  const happen = {
    write: () => fireEvent.change(screen.getByTestId('Input'), { target: { value: 'Why?' } }),
    // Only the service gets the message here. The app finds it by itself when it is told that it
    // has come to the front.
    async hear() {
      chat.add({ message: 'No heparin!' });
      act(() => emitDeviceEvent('appState', 'active'));
      await screen.findByText('No heparin!');
    },
    async takeOut() {
      fireEvent.click(await screen.findByText('Show context'));
      fireEvent.click(await screen.findByRole('checkbox', { checked: true }));
    },
    async correct() {
      await waitFor(() => expect(chatSelectors.draftChoices(store.getState(), chat)).toBeTruthy());
      await choose('Edit');
      fireEvent.click(await screen.findByLabelText('Cancel edit'));
    },
  };
  for (const step of steps) await happen[step]();
  fireEvent.click(await screen.findByLabelText('Send'));
  const { messages } = talkOf(service.getState(), chat.chatUuid);
  await askedAbout(
    about.map((place) => messages[place]?.id),
    'Why?',
  );
});

test('each question about the same message has that as its context', async () => {
  const talk = [{ ...FEVER, replies: [{ by: 7, text: 'Cultures' }] }];
  const chat = await makeChat({ talk });
  // The composer begins with questions instead of chat, so the test need not choose the kind each
  // time.
  const host: ChatViewProps = { chatInputDefaultChatItemContentType: 'QUESTION' };
  const store = await chat.open({}, host);
  fireEvent.click(screen.getAllByText('Reply')[0] as HTMLElement);
  const write = (value: string) => fireEvent.change(screen.getByTestId('Input'), { target: { value } });
  write('Why?');
  cleanup();
  await chat.open({}, host, store);
  // The reply button was pressed once, before the view was left. Both questions must still be
  // about that message, so sending the first may not use up the context.
  for (const message of ['Why?', 'Since when?']) {
    write(message);
    fireEvent.click(await screen.findByLabelText('Send'));
    await askedAbout([chat.first().id], message);
  }
});

test('a thread is archived as a whole, and comes back when that is refused', async () => {
  const chat = await makeChat({
    talk: [
      { ...FEVER, replies: [{ by: 12, text: 'Cultures' }] },
      { by: 12, text: 'Lunch?' },
    ],
  });
  await chat.open();
  await chat.refuse('PUT');
  await choose('Archive thread');
  await screen.findByText('Refused');
  await waitFor(() => expect(rows()).toHaveLength(3));

  // The old menu has to be gone first, or the next search could find its entry instead of the new
  // one.
  await waitFor(() => expect(screen.queryByText('Archive thread')).toBeNull());
  await choose('Archive thread');
  // The thread is a record of its own, found by the parent of its first message. Archiving marks
  // that record, and only the message outside the thread remains on the screen.
  const thread = service.getState().chatItems.get(chat.first().parent_id ?? 0);
  await waitFor(() => expect(thread?.archived_at).toBeTruthy());
  await waitFor(() => expect(rows()).toMatchObject([{ textContent: expect.stringContaining('Lunch?') }]));
});

describe('a message that archives itself', () => {
  const HOUR = 3_600_000;
  const openCounting = async () => {
    // The clock stands still, and the waiting for answers goes on.
    vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
    const chat = await makeChat({});
    // More than a day, so the hours must go on counting past 24.
    const item = chat.add({ message: 'Fever', archived_at: new Date(Date.now() + 25 * HOUR).toISOString() });
    await chat.open();
    return { ...chat, item };
  };
  /** Rounded: the service's clock, by which the app goes, does not stand still. */
  const minutesLeft = () => {
    // No countdown gives undefined. 25:00:00 gives 1500, and so does 24:59:59, which is 1499.98
    // before rounding.
    const text = screen.queryByText(/^\d+:\d\d:\d\d$/)?.textContent;
    const [hours = 0, minutes = 0, seconds = 0] = text?.split(':').map(Number) ?? [];
    return text && Math.round(hours * 60 + minutes + seconds / 60);
  };

  test('counts down, and then leaves the chat', async () => {
    await openCounting();
    expect(minutesLeft()).toBe(25 * 60);
    // Leaves 66 seconds, and after one more second 65, which rounds to 1 minute. The second step
    // goes past the end, upon which the row must leave.
    vi.setSystemTime(Date.now() + 25 * HOUR - 66_000);
    act(() => vi.advanceTimersByTime(1000));
    expect(minutesLeft()).toBe(1);
    act(() => vi.advanceTimersByTime(66_000));
    await waitFor(() => expect(rows()).toEqual([]));
  });

  test('can be kept, and goes on counting when that is refused', async () => {
    const chat = await openCounting();
    await chat.refuse('PUT');
    fireEvent.click(screen.getByText('cancel'));
    // The countdown disappears at once, before the service has answered, and comes back when the
    // request is refused.
    expect(minutesLeft()).toBeUndefined();
    await waitFor(() => expect(minutesLeft()).toBe(25 * 60));

    vi.useRealTimers();
    await press('cancel');
    await waitFor(() => expect(chat.item.archived_at).toBeNull());
    expect([rows().length, minutesLeft()]).toEqual([1, undefined]);
  });
});

test('where messages go by themselves, so does one that is sent', async () => {
  const chat = await makeChat({});
  // An empty chat has no row to wait for, so the composer's field tells that it is ready.
  await chat.open({ CHAT_ITEM_AUTO_ARCHIVE: true }, {}, undefined, () => screen.findByTestId('Input'));
  fireEvent.change(screen.getByTestId('Input'), { target: { value: 'Lunch?' } });
  fireEvent.click(screen.getByLabelText('Send'));
  await screen.findByText(/^0:\d\d:\d\d$/);
});

describe('sharing a message', () => {
  // The last part of a short link is its key in the service, by which the full address is found.
  // An unknown key makes `new URL` throw, which fails the test.
  const leadsTo = (url: string) =>
    new URL(service.getState().shortLinks.get(url.split('/').at(-1) ?? '') ?? '');

  test('copies its text, or a bare link to it where the browser has no sheet', async () => {
    const writeText = vi.fn();
    Object.assign(navigator, { clipboard: { writeText } });
    const chat = await makeChat();
    await chat.open();
    await choose('Copy text');
    expect(writeText).toHaveBeenLastCalledWith(FEVER.text);
    await choose('Share');
    await screen.findByText('Link copied to clipboard');
    const copied = writeText.mock.lastCall?.[0];
    // Without any white space: the link alone and no text around it.
    expect(copied).toMatch(/^https?:\S+$/);
    expect(leadsTo(copied).searchParams.get('ciid')).toBe(`${chat.first().id}`);
  });

  test('inside the app begins a new message with the link', async () => {
    const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
    const chat = await makeChat();
    await chat.open({ INTERNAL_SHARE: true });
    await choose('Share');
    await waitFor(() =>
      expect(navigate.mock.lastCall).toMatchObject(['NewItemScreenModal', { mode: 'SHARE' }]),
    );
    const params = navigate.mock.lastCall?.[1] as { defaultInputText: string };
    expect(leadsTo(params.defaultInputText).searchParams.get('ciid')).toBe(`${chat.first().id}`);
  });
});

test('a reaction is changed once the service agrees', async () => {
  const chat = await makeChat({ talk: [{ ...FEVER, reactions: [[7, '👍']] }] });
  const store = await chat.open();
  // `reactions` is the service's own array, taken before the change. The last check sees the new
  // reaction in it because the record is changed in place, and a single entry shows that it was
  // replaced and not added.
  const { id, reactions } = chat.first();
  store.dispatch(chatActions.updateReaction(reactions[0]?.id, id, chat.chatUuid, '❤️'));
  await within(rows()[0] as HTMLElement).findByLabelText('Reactions: ❤️ 1');
  expect(reactions).toMatchObject([{ reaction: '❤️' }]);
});

test('a chat that could not be loaded still says so below what is written there', async () => {
  const chat = await makeChat();
  await service.control('POST', 'fault', { match: `GET /api/v2/${chat.chatUuid}`, times: 99, ...REFUSAL });
  // Not awaited yet: with every load refused, the first row appears only after a message has been
  // written, and `open` waits for that.
  const opened = chat.open();
  await screen.findByText('This could not be loaded.');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Amoxicillin?' } });
  fireEvent.click(await screen.findByLabelText('Send'));
  await opened;
  // With a row on the screen the wording changes from nothing loaded to some messages lacking.
  await screen.findByText('Some messages could not be loaded.');
  // An empty fault takes back the refusals, so that the retry can succeed.
  await service.control('POST', 'fault', {});
  await press('Try again');
  await screen.findByText('39 since noon', { exact: false });
});

test('an answer that could not be fetched is there once the line is back', async () => {
  const answers = [{ by: 12, terms: ['Endocarditis'], reason: 'A new murmur' }];
  const chat = await makeChat({ item_type: 'CC', questions: [{ title: 'Why the fever?', answers }] });
  const disturb = (how: object) =>
    service.control('POST', 'fault', { match: 'GET /api/v1/insight/', ...how });
  // The first request for the answer is refused and the next one is dropped, so a single retry
  // would not be enough.
  await disturb(REFUSAL);
  await disturb({ drop: true });
  const store = await chat.open();
  await waitFor(() => expect(rows()).toHaveLength(2));
  // Goes offline and online again, as it is the return of the line that must bring the answer.
  for (const isConnected of [false, true]) act(() => void store.dispatch(connectionChange(isConnected)));
  for (const text of ['Endocarditis', 'A new murmur']) await screen.findAllByText(text);
});

test('the chat tells that somebody types, until they stop', async () => {
  const chat = await makeChat({ talk: [{ by: 12, text: 'Bed 4 has a rash' }] });
  const store = await chat.open();
  const mark = (isTyping: boolean) => {
    const agentIsrl = isrlUtils.fromString(isrlText('user', 12));
    act(() => void store.dispatch(chatActions.setAgentIsTyping({ ...chat, agentIsrl, isTyping })));
  };
  mark(true);
  await screen.findByLabelText('Typing');
  mark(false);
  expect(screen.queryByLabelText('Typing')).toBeNull();
});

test('a message that comes while another tab is in front stays unread until somebody sees it', async () => {
  const chat = await makeChat();
  const store = await chat.open();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // A row must be in sight for a while before it counts as read, and this lets more than that
  // pass.
  const rest = () => act(() => vi.advanceTimersByTime(1500));
  act(() => emitDeviceEvent('appState', 'background'));
  const news = ChatItemRecord.fromJS({
    id: 9999,
    message: 'Potassium is 6',
    createdByIsrl: isrlText('user', 12),
    createdAt: new Date(Date.now() + 1000).toISOString(),
    updatedAt: new Date(Date.now() + 1000).toISOString(),
  });
  act(() => void store.dispatch(chatActions.appendOrUpdateItem(chat.chatUuid, news)));
  rest();
  // The tint is the first child of an unread row. It stays there after reading and only becomes
  // transparent, so its opacity can be checked both times.
  const tint = () => getComputedStyle(rows()[1]?.firstElementChild as Element).opacity;
  expect([screen.queryByText('1 unread'), tint()]).toEqual([expect.anything(), '1']);
  act(() => emitDeviceEvent('appState', 'active'));
  rest();
  expect([screen.queryByText('1 unread'), tint()]).toEqual([null, '0']);

  // `open` waits in real time and would stand still on faked timeouts.
  vi.useRealTimers();
  cleanup();
  await chat.open({}, {}, store);
  expect(screen.queryByText('1 unread')).toBeNull();
});

test('all that is unread is counted, also what stands above the rows that show at first', async () => {
  const talk = Array.from({ length: 25 }, (_, day) => ({ by: 12, text: `Day ${day}` }));
  const chat = await makeChat({ talk });
  const store = await chat.open();
  cleanup();
  const itemIsrl = chatSelectors.chatContextIsrl(store.getState(), chat);
  // A time before all the messages, which makes each of the 25 unread. The chat was opened once
  // before so that its context is known to the store.
  store.dispatch(inboxActions.setInboxItemLastReadAt({ itemIsrl, readAt: new DateTime(1) }));
  await chat.open({}, {}, store, () => screen.findByText('25 unread'));
});

test('whoever comes to help with a case reads its chat from the beginning', async () => {
  const talk = [FEVER, { by: 12, text: 'Cultures' }];
  // The case belongs to somebody else and has no members, so the signed-in user comes to it from
  // outside.
  const chat = await makeChat({ item_type: 'CC', status: 'PUB', creator_id: 12, members: [], talk });
  // The function is shared by the whole file, and a call from an earlier test must not be taken
  // for one of this chat.
  scrollToKey.mockClear();
  await chat.open();
  await waitFor(() => expect(scrollToKey.mock.lastCall?.[0]).toBe(chat.first().client_generated_id));
});

test('what came to a chat is not new any more once the chat was open', async () => {
  const chat = await makeChat();
  const store = await chat.open();
  const itemIsrl = chatSelectors.chatContextIsrl(store.getState(), chat) as ISRL;
  const receive = (count: number) =>
    act(() => void store.dispatch(chatActions.setNewItemsCount(chat.chatUuid, count)));
  const countNew = () => chatSelectors.newChatItemsCount(store.getState(), chat);
  receive(2);
  // Rendered by itself on the store of the open chat, so that opening and closing can be switched
  // by one value.
  const { rerender } = renderHook(({ isOpen }) => useChatInSight(itemIsrl, isOpen), {
    initialProps: { isOpen: true },
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(countNew()).toBe(0);
  receive(1);
  // The last message came while the chat was open and is cleared when it closes, not only when it
  // opens the next time.
  rerender({ isOpen: false });
  expect(countNew()).toBe(0);
});

test('a link in a message brings a card that tells what its page is about', async () => {
  await (await makeChat({ talk: [{ by: 12, text: 'See guidelines.example/sepsis' }] })).open();
  await screen.findByRole('link', { name: /Sepsis & septic shock/ });
});

test('a list reads as one, without the tags that mark its lines', async () => {
  const list = '<liu depth="1">• Cultures</liu>\n<liu depth="1">• <b>Fluids</b></liu>';
  await (await makeChat({ talk: [{ by: 12, text: list }] })).open();
  expect(rows()[0]?.textContent).toContain('• Cultures\n• Fluids');
});

test('what is said to one person alone says so to them', async () => {
  const chat = await makeChat();
  chat.add({ message: 'You have joined', sent_to_agent_isrl: isrlText('user', 7) });
  // Addressed to somebody else: its row is there, but without the mark, which belongs only to what
  // is said to the signed-in user.
  chat.add({ message: 'Kofi has joined', sent_to_agent_isrl: isrlText('user', 12) });
  await chat.open();
  const areMarked = rows().map(({ textContent }) => textContent?.includes('(only visible to you)'));
  expect(areMarked).toEqual([false, true, false]);
});
