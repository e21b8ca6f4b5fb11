/*
 * Drives ChatInput through the rendered field and buttons, with a real store behind it and one
 * served app that takes the requests. Each test calls open, which signs in, makes a case through
 * the service, enters it in the store and draws the composer. The returned functions redraw or
 * remove the composer and read its drafts, files and dispatched actions back from the store. What
 * the composer hands to its host collects in sent, so a test can tell text that was submitted from
 * text that only stands in the field or in a draft. Faults and delays have to be set up before the
 * press that is to meet them.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { DateTime } from '@/base/dateTime';
import { emitDeviceEvent } from '@/base/device/events';
import { itemMembershipActions } from '@/domain/access/actions';
import { memberSelectors } from '@/domain/access/members';
import { caseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { editedIn, type ForChat, setMediaMap, uploadMediaItemSuccess } from '@/domain/media/actions';
import { selectedMediaMap } from '@/domain/media/selectors';
import { orderActions } from '@/domain/orders/actions';
import { ChatItem } from '@/models/chatItem';
import { isrlUtils } from '@/models/isrl';
import { MediaItem, UploadStatus } from '@/models/media';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { ChatInput } from './ChatInput';
import type { ChatInputHandle, ChatInputProps } from './types';

/**
 * All tests in here share this one service, so each makes a case of its own in open instead of
 * counting on what an earlier test left behind.
 */
const service = await serveApp();

beforeAll(() => fakeLayout({ width: 300, height: 20 }));
// Runs after failing tests too: fake timers would otherwise stall the awaits of the next test, and
// flags switched on for rich text would change how its field behaves.
afterEach(() => {
  vi.useRealTimers();
  act(() => emitDeviceEvent('flags', {}));
});

/**
 * The creator has the id with which a later test signs in to read a note back. The view-only test
 * spreads this case and puts another creator in, which makes the signed-in user a stranger.
 */
const OWN_CASE = {
  title: 'Fever',
  item_type: 'D',
  status: 'DR',
  creator_id: 7,
  members: [{ user_id: 41, role: 'COL' }],
};

/**
 * The steps depend on each other: the case must exist before it can be entered, and it must be
 * entered before the first drawing. The given props stay in force for the whole test, as each
 * later redraw is laid over them.
 */
const open = async (given: ChatInputProps = {}, written: typeof OWN_CASE = OWN_CASE) => {
  const store = await startSignedIn(service);
  const { isrl, uuid, chat_uuid: chatUuid, note_uuid } = await service.control('POST', 'cases', written);
  const contextIsrl = isrlUtils.fromAny(isrl) ?? undefined;
  // Holds the test until entering the case has called back. Drawn earlier, the composer could meet
  // a store that does not know the case yet and show the view-only text instead of a field.
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(caseActions.enterCase({ sagasUuid: 'screen', itemIsrl: contextIsrl, alwaysCallback }));
  });
  // The files go to the store as well as into the props: the composer draws from the props, while
  // files() below reads the store.
  if (given.selectedMediaMap) store.dispatch(setMediaMap(given.selectedMediaMap, chatUuid));
  // Spied on only now, so that count leaves out the actions of the setup, but before the drawing,
  // so that the components get the spied dispatch from the store.
  const dispatch = vi.spyOn(store, 'dispatch');
  const sent: ChatItem[] = [];
  const ref = createRef<ChatInputHandle>();
  // With null the providers stay and only the composer is unmounted, as when its author leaves the
  // chat. The next props mount a new one, which can know only what the store has kept. Later
  // spreads win, so a test may replace even chatUuid.
  const draw = (props: ChatInputProps | null) => (
    <Provider store={store}>
      <CvnSuperimposerProvider>
        {props && (
          <ChatInput
            {...{ ref, chatUuid, contextIsrl }}
            onSubmit={({ submittedChatItem }) => sent.push(submittedChatItem)}
            {...given}
            {...props}
          />
        )}
      </CvnSuperimposerProvider>
    </Provider>
  );
  const { rerender } = render(draw({}));
  return {
    store,
    chatUuid,
    contextIsrl,
    ref,
    sent,
    caseUuid: uuid,
    noteUuid: note_uuid,
    // Props do not add up over several calls: redraw({}) after redraw({ editingChatItem }) ends
    // the edit, since only the props given to open are laid under the new ones.
    redraw: (props: ChatInputProps | null) => rerender(draw(props)),
    // Reads the chat's own files unless another owner is named; editedIn(chatUuid) names the files
    // of an edit in that chat. A file that is still uploading shows up as null, because its
    // original is not known yet.
    files: (owner: ForChat = chatUuid) =>
      Object.values(selectedMediaMap(store.getState(), owner)).map(({ original }) => original),
    // Plays the end of an upload by hand. The url must be the key under which the running file
    // stands in the chat's map.
    endUpload: (url: string, file: MediaItem) =>
      act(() => void store.dispatch(uploadMediaItemSuccess(url, file, chatUuid))),
    draft: () => chatSelectors.draftMessage(store.getState(), { chatUuid }),
    // Counts from the first drawing on, whether or not the action changed anything in the store.
    count: (type: string) => dispatch.mock.calls.filter(([action]) => action.type === type).length,
  };
};

/**
 * A note has two fields, the title at 0 and the body at 1; in the other modes used here, 0 is the
 * only one.
 */
const field = (index = 0) =>
  screen.getAllByTestId<HTMLTextAreaElement>('Input')[index] as HTMLTextAreaElement;
/**
 * Replaces the whole value at once, so typing "K 2" after "K " stands for adding the 2. The change
 * event alone does not tell where the caret went, so the selection is announced separately
 * afterwards.
 */
const type = (value: string, index = 0) => {
  act(() => field(index).focus());
  fireEvent.change(field(index), { target: { value } });
  fireEvent(field(index), new Event('selectionchange'));
};
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const isOff = (name: string) => screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';
/**
 * The menu is drawn only after the press, hence the waiting search for its entry.
 */
const choose = async (from: string, to: string) => {
  press(from);
  fireEvent.click(await screen.findByRole('menuitem', { name: to }));
};

/**
 * A media map with one finished picture. The key and the id are both "a"; fields can turn it into
 * a running or failed upload, with original set to null.
 */
const picture = (fields: Partial<MediaItem> = {}) => ({
  a: MediaItem.fromJS({ id: 'a', urlOrigin: 'a', original: 'https://example.org/a.jpg', ...fields }),
});
/**
 * An item whose text carries markup. Edited, it reads "K <3.5, low" in the field: the tags become
 * formatting, while the lone "<" is text and has to survive.
 */
const older = ChatItem.fromJS({
  id: 5,
  message: 'K <3.5, <b>low</b>',
  status: 'DELIVERED',
  createdAt: new DateTime(),
  media: picture(),
});

it('keeps a draft when it is left at once, and ends it with the send', async () => {
  const { redraw, sent, draft } = await open();
  type('pulse <low>, Na >140');
  // Nothing is awaited between typing and leaving, so a draft that is saved with some delay must
  // still be saved when the composer is unmounted.
  redraw(null);
  redraw({});
  expect(field().value).toBe('pulse <low>, Na >140');
  press('Send');
  expect(sent).toMatchObject([
    { message: 'pulse <low>, Na >140', status: 'SENDING', contentType: 'MESSAGE' },
  ]);
  expect([field().value, draft() || '']).toEqual(['', '']);
});

it('goes on with an edit when another mode is chosen for what is written next', async () => {
  const { ref, redraw } = await open();
  redraw({ editingChatItem: older });
  // The chosen mode applies to the next item. Were it applied to the edit, the text of the older
  // item would be lost from the field.
  act(() => ref.current?.setChatItemContentType('QUESTION'));
  expect(field().value).toBe('K <3.5, low');
});

// One run never types here and the other does, since either composer could overwrite the newer
// draft with its own text when it is unmounted.
it.each(['', 'Stop'])(
  'leaves alone what was written on in another composer of the same chat',
  async (text) => {
    const { store, chatUuid, redraw, draft } = await open();
    if (text) type(text);
    // Lets this composer's own draft reach the store first, so that the update below is surely the
    // later one. Without text the condition holds at once.
    await waitFor(() => expect(draft() ?? '').toBe(text));
    act(() => void store.dispatch(chatActions.updateDraft({ chatUuid, message: 'Stop the heparin' })));
    redraw(null);
    expect(draft()).toBe('Stop the heparin');
  },
);

it('leaves no draft, and no edit, of a case that is gone for its writer', async () => {
  const { store, chatUuid, caseUuid, redraw } = await open();
  // Collects the chat's draft and the draft of the edit and drops the empty ones, so the length
  // tells how many are left.
  const drafts = () => {
    const state = store.getState();
    const begun = [
      chatSelectors.draftMessage(state, { chatUuid }),
      chatSelectors.editDraft(state, { chatUuid }, older),
    ];
    return begun.filter(Boolean);
  };
  type('half a');
  redraw({ editingChatItem: older });
  type('Na');
  redraw(null);
  expect(drafts()).toHaveLength(2);
  act(() => void store.dispatch(itemMembershipActions.deleteAuthData(caseUuid)));
  expect(drafts()).toEqual([]);
});

it('does not fall into asking, which costs, while the members are unknown', async () => {
  const { store, sent, caseUuid } = await open();
  // Takes the memberships out of the store while the composer is drawn. A mode derived from them
  // then has nothing to go by and must stay MESSAGE.
  act(() => void store.dispatch(itemMembershipActions.deleteAuthData(caseUuid)));
  type('hello');
  press('Send');
  expect(sent).toMatchObject([{ contentType: 'MESSAGE' }]);
});

// Both buttons must lead back to the same message and file; they differ only in whether the edited
// item is handed over.
it.each(['Cancel edit', 'Save edit'])(
  'brings a half-written message and its file back after "%s"',
  async (button) => {
    const uploading = picture({ original: null, uploadStatus: UploadStatus.STARTED });
    const { redraw, sent, draft, files, endUpload, chatUuid } = await open({
      selectedMediaMap: { b: uploading.a },
    });
    type('half a');
    // Drawn first with the chat's file still in the props and then with the item's own picture, as
    // a host may take two steps to begin an edit. The two sets of files must stay apart.
    redraw({ editingChatItem: older });
    redraw({ editingChatItem: older, selectedMediaMap: picture() });
    expect([field().value, files(editedIn(chatUuid))]).toEqual(['K <3.5, low', [older.media?.a?.original]]);
    // The chat's upload ends while the edit is open. Its result belongs to the chat's map under
    // "b" and must not land among the files of the edit.
    endUpload('b', picture({ original: 'https://example.org/b.jpg' }).a);
    type('K <3.5, low!');
    press(button);
    redraw({});
    expect([field().value, draft(), files()]).toEqual(['half a', 'half a', ['https://example.org/b.jpg']]);
    // The exclamation mark was typed right behind the bold "low" and so comes out inside the tag.
    // The item keeps its id, client id and status, which makes it a change and not a new message.
    const edits = [
      {
        id: 5,
        clientGeneratedId: older.clientGeneratedId,
        status: 'DELIVERED',
        message: 'K <3.5, <b>low!</b>',
      },
    ];
    // Arrays must agree in length here, so the empty one proves that a cancelled edit sends
    // nothing.
    expect(sent).toMatchObject(button === 'Save edit' ? edits : []);
  },
);

// The given text counts only until something is typed. From then on the draft wins over
// defaultMessage, both after an edit and in a newly mounted composer, although the prop is still
// passed.
it('begins with the text that it is given, and goes on with what was made of it', async () => {
  const { redraw } = await open({ defaultMessage: 'K 6.9' });
  expect(field().value).toBe('K 6.9');
  type('K 6.9 in bed 7');
  redraw({ editingChatItem: older });
  press('Cancel edit');
  redraw({});
  expect(field().value).toBe('K 6.9 in bed 7');
  redraw(null);
  redraw({});
  expect(field().value).toBe('K 6.9 in bed 7');
});

it('keeps the changes to an item when something else takes their place, until the edit is cancelled', async () => {
  const { chatUuid, files, redraw } = await open();
  // Begins the edit with the item's original picture each time and returns what the composer makes
  // of it: the text first, then the files kept for the edit.
  const begin = () => {
    redraw({ editingChatItem: older, selectedMediaMap: picture() });
    return [field().value, ...files(editedIn(chatUuid))];
  };
  const untouched = begin();
  type('K 3.6');
  press('Remove attachment');
  redraw({});
  // The array is filled from left to right: the field is read while no edit is open and is empty,
  // and only then does begin() open the edit again. One entry in its result means that the removed
  // picture stayed removed, though the props offer it anew.
  expect([field().value, begin()]).toEqual(['', ['K 3.6']]);
  press('Cancel edit');
  redraw({});
  // Cancelling, unlike merely leaving, throws the changes away, so the item comes back with its
  // first text and picture.
  expect(begin()).toEqual(untouched);
});

it('keeps the half-written message from the second half of a double press on "Save edit"', async () => {
  const { redraw, sent } = await open();
  type('half a');
  redraw({ editingChatItem: older });
  press('Save edit');
  redraw({});
  // After the redraw the Send button stands ready with "half a" in the field. This press is the
  // second half of the double press and must be ignored, so only item 5 is in sent.
  press('Send');
  expect([field().value, sent]).toMatchObject(['half a', [{ id: 5 }]]);
});

// The last column says whether sending must be impossible. It is checked twice, on the button and
// on what Enter really does, because Enter does not go through a press on the button. An upload
// that is running or has failed blocks even a message with text.
it.each([
  ['nothing', '', {}, true],
  ['blanks', ' \n ', {}, true],
  ['an uploaded picture', '', picture(), false],
  ['text and a running upload', 'x', picture({ original: null, uploadStatus: UploadStatus.STARTED }), true],
  ['text and a failed upload', 'x', picture({ original: null, uploadStatus: UploadStatus.ERROR }), true],
])('with %s, only what is whole can be sent', async (_, text, media, expected) => {
  const { sent } = await open({ selectedMediaMap: media });
  type(text);
  fireEvent.keyDown(field(), { key: 'Enter' });
  expect([isOff('Send'), sent.length === 0]).toEqual([expected, expected]);
});

it('says which file could not be uploaded', async () => {
  await open({ selectedMediaMap: picture({ original: null, uploadStatus: UploadStatus.ERROR }) });
  expect(screen.getByRole('alert').textContent).toBe('Error');
});

it('sends what stands in the field, also when that was not drawn yet', async () => {
  const { sent } = await open();
  act(() => field().focus());
  // One turn of the event loop, as between the end of a dictation and Enter.
  act(() => {
    fireEvent.change(field(), { target: { value: 'Stop the heparin' } });
    fireEvent.keyDown(field(), { key: 'Enter' });
  });
  expect([sent, field().value]).toMatchObject([[{ message: 'Stop the heparin' }], '']);
  // A second message shows that the early Enter left nothing behind that would hold up the next
  // send.
  type('now');
  fireEvent.keyDown(field(), { key: 'Enter' });
  expect(sent[1]?.message).toBe('now');
});

it('sends a question as it was at the press, and only once its note is made', async () => {
  const { sent, store } = await open({
    defaultChatItemContentType: 'QUESTION',
    selectedMediaMap: picture(),
    chatItemsSelected: [{ item: older, reason: 'MULTISELECT' }],
  });
  store.dispatch(orderActions.getOrderPricing());
  // Waits for the price to be drawn, since the order further down has to carry the same 4 as
  // expectedPrice.
  await screen.findByText('4');
  // The first press uses this fault up; the second one gets through. After the failure nothing has
  // been submitted and the text is still there to be sent again.
  await service.control('POST', 'fault', { match: 'POST /api/v1/128/', errors: [{ title: 'Not now' }] });
  type('Why?');
  press('Send');
  await screen.findByText('Not now');
  expect([sent, field().value]).toEqual([[], 'Why?']);

  press('Send');
  // The Send button is gone while the note is being made, which keeps the question from being sent
  // twice. The field stays open, and what is typed now belongs to the next item.
  expect(screen.queryByRole('button', { name: 'Send' })).toBeNull();
  type('Why? And the next');
  await waitFor(() => expect(sent).toHaveLength(1));
  const data = sent[0]?.processedInstMsgData?.questionInstMsg?.data;
  // The question has the text of the press and not the later one, which is still in the field
  // afterwards.
  expect(data).toMatchObject({
    question: { title: 'Why?' },
    order: { expectedPrice: 4, numMachinesDesired: 3 },
    selectedChatItemIds: [5],
  });
  expect(field().value).toBe('Why? And the next');
  await screen.findByRole('button', { name: 'Send' });
  // Read back from the service, to see what was stored and not just what was submitted. The first
  // finding holds the picture without text, the second the selected item with its markup.
  const note = await service.call(
    'GET',
    `/api/v1/${data?.noteIsrl?.objectUuid}`,
    undefined,
    await service.signIn({ id: 7 }),
  );
  expect(note.result.value.findings).toMatchObject([{ text: '', media: [{}] }, { text: older.message }]);
});

it('shows a question’s context until it is sent or hidden, also when the field is left meanwhile', async () => {
  await open({
    defaultChatItemContentType: 'QUESTION',
    hasChatItems: true,
    chatItemsSelected: [{ item: older, reason: 'MULTISELECT' }],
  });
  act(() => field().focus());
  press('Show context');
  act(() => field().blur());
  // With no text and no files the toolbar goes away together with the focus. The choice to show
  // the context must outlive that, which the "Hide context" button proves on return.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Send' })).toBeNull());
  act(() => field().focus());
  await screen.findByRole('button', { name: 'Hide context' });
  type('Why?');
  press('Send');
  // Sending resets the choice, so the next question starts without its context shown.
  await screen.findByRole('button', { name: 'Show context' });
});

// The same text is taken for the question that was sent and is cleared; any other text counts as
// written since and stays. "Why?" therefore ends as an empty field and draft, "Why? And the next"
// is left whole in both.
it.each(['Why?', 'Why? And the next'])(
  'clears a question also in the composer to which its author has come back, unless it was written on: %s',
  async (written) => {
    const { sent, redraw, draft } = await open({
      defaultChatItemContentType: 'QUESTION',
      chatItemsSelected: [{ item: older, reason: 'MULTISELECT' }],
    });
    // The delay leaves time to leave, come back and type before the note is made. The new composer
    // did not send the question itself, yet it must know that one is on its way.
    await service.control('POST', 'fault', { match: 'POST /api/v1/128/', delay_ms: 1000 });
    type('Why?');
    press('Send');
    redraw(null);
    redraw({});
    expect(screen.queryByRole('button', { name: 'Send' })).toBeNull();
    type(written);
    // The new text must be in the store before the send ends, since the draft is compared there as
    // well.
    await waitFor(() => expect(draft()).toBe(written));
    await waitFor(() => expect(sent).toHaveLength(1));
    const left = written === 'Why?' ? '' : written;
    expect([field().value, draft() ?? '']).toEqual([left, left]);
  },
);

it('gives back the picture of a question that failed when its author had left', async () => {
  const { redraw, files } = await open({
    defaultChatItemContentType: 'QUESTION',
    selectedMediaMap: picture(),
  });
  await service.control('POST', 'fault', { match: 'POST /api/v1/128/', errors: [{ title: 'Not now' }] });
  type('Is this a STEMI?');
  press('Send');
  // Leaves while the request is still under way, so the failure is dealt with when no composer is
  // mounted. The picture must be back in the chat's files all the same.
  redraw(null);
  await waitFor(() => expect(files()).toEqual(['https://example.org/a.jpg']));
});

it('does not bring a question and its picture back after an edit that was begun before it was sent', async () => {
  const asking = { defaultChatItemContentType: 'QUESTION' as const };
  const { store, chatUuid, sent, redraw, files } = await open({ ...asking, selectedMediaMap: picture() });
  act(() => void store.dispatch(setMediaMap(picture(), chatUuid)));
  await service.control('POST', 'fault', { match: 'POST /api/v1/128/', delay_ms: 500 });
  type('Why?');
  press('Send');
  // The edit begins while the question is still waiting. What was set aside for the chat then
  // includes a text that is about to be sent, and it must not return when the edit closes.
  redraw({ editingChatItem: { ...older, media: {} } });
  type('K 3.5');
  await waitFor(() => expect(sent).toHaveLength(1));
  expect(field().value).toBe('K 3.5');
  redraw({});
  expect([field().value, files()]).toEqual(['', []]);
});

it('goes on asking when the AIs that have answered join the case before the follow-up is typed', async () => {
  const { ref, store, sent, caseUuid, contextIsrl } = await open({
    chatItemsSelected: [{ item: older, reason: 'REPLY_THREADED', isChosen: true }],
  });
  act(() => ref.current?.setChatItemContentType('QUESTION'));
  // Copied into a new array, so that the memberships arrive as a fresh load although the entries
  // are the same. The mode chosen by hand must not be worked out anew from them.
  const itemMemberships = [...(memberSelectors.itemMemberships(store.getState(), { contextIsrl }) ?? [])];
  const joined = itemMembershipActions.getItemMembershipsSuccess({ itemObjectId: caseUuid, itemMemberships });
  act(() => void store.dispatch(joined));
  type('And with a GFR of 20?');
  press('Send');
  expect(sent).toMatchObject([{ contentType: 'QUESTION' }]);
});

it('shows what a link is about before it is sent', async () => {
  await open();
  // The address has no scheme in front and must still be recognised as a link while the text is
  // only being typed.
  type('See guidelines.example/sepsis');
  await screen.findByText(/Sepsis & septic shock/);
});

it('turns a mention of the AI into a question without it', async () => {
  const { sent } = await open();
  type('Is this MI @cv');
  fireEvent.click(await screen.findByRole('option', { name: 'CVn AI' }));
  press('Send');
  expect(sent).toMatchObject([{ message: 'Is this MI', contentType: 'QUESTION' }]);

  type('Or @cv');
  await screen.findByRole('option', { name: 'CVn AI' });
  // Sends with the list of mentions still open; the list must close with the text it belonged to.
  press('Send');
  await waitFor(() => expect(screen.queryByRole('option')).toBeNull());
});

it('offers members who are loaded only after the mention was begun', async () => {
  const { store, caseUuid, contextIsrl } = await open();
  // Taken before the memberships are deleted, and all given one name, so that the late arrivals
  // can be counted by that name.
  const itemMemberships = memberSelectors
    .itemMemberships(store.getState(), { contextIsrl })
    ?.map((membership) => ({ ...membership, isAnonymous: true, memberName: 'Somebody' }));
  act(() => void store.dispatch(itemMembershipActions.deleteAuthData(caseUuid)));
  type('Thanks @');
  await screen.findByRole('option', { name: 'CVn AI' });
  const loaded = { itemObjectId: caseUuid, itemMemberships };
  act(() => void store.dispatch(itemMembershipActions.getItemMembershipsSuccess(loaded)));
  // Read without waiting and without another key press: the open list has to follow the store by
  // itself.
  expect(screen.getAllByRole('option', { name: 'Somebody' })).toHaveLength(2);
});

it('writes a finding as title and body, with formatting, under an id of the note', async () => {
  // Set before open, so that the composer has the flags from its first drawing.
  emitDeviceEvent('flags', { CHAT_INPUT_NOTE: true, CHAT_INPUT_RICH_TEXT_FORMATTING: true });
  const { sent, noteUuid } = await open();
  type('Labs\nK ');
  await choose('Chat', 'Note');
  // The first line break divides the text: "Labs" becomes the title and "K " the body.
  expect([field(0).value, field(1).value]).toEqual(['Labs', 'K ']);
  act(() => field(0).focus());
  fireEvent.keyDown(field(0), { key: 'Enter' });
  await waitFor(() => expect(document.activeElement).toBe(field(1)));
  type('K ', 1);
  press('Bold');
  type('K 2', 1);
  press('Bold');
  type('K 2!', 1);
  press('Send');
  // Bold was on only while the 2 was added, so the tag closes before the exclamation mark. Title
  // and body are joined again by one line break.
  expect(sent[0]?.message).toBe('Labs\nK <b>2</b>!');
  // The id starts with the uuid of the note, followed by a colon and 36 characters more.
  expect(sent[0]?.processedInstMsgData?.findingId).toMatch(new RegExp(`^${noteUuid}:.{36}$`));
});

it('makes a list of the selected lines, which Enter does not send, and lines of the list again', async () => {
  emitDeviceEvent('flags', { CHAT_INPUT_RICH_TEXT_FORMATTING: true, CHAT_ITEM_RICH_TEXT_LISTS: true });
  const { sent } = await open();
  type('Cultures\nFluids');
  // The first round makes the list, in which Enter must not send. The second takes the bullets
  // away again, and then Enter sends the plain lines, so sent grows from 0 to 1.
  for (const text of ['• Cultures\n• Fluids', 'Cultures\nFluids']) {
    field().setSelectionRange(0, field().value.length);
    fireEvent(field(), new Event('selectionchange'));
    press('Bulleted list');
    expect(field().value).toBe(text);
    fireEvent.keyDown(field(), { key: 'Enter' });
    expect(sent).toHaveLength(text.startsWith('•') ? 0 : 1);
  }
});

it('tells of steady typing every three seconds, and of its end', async () => {
  const { count } = await open();
  // Faked only after open, whose requests need the real clock.
  vi.useFakeTimers();
  const notices = () => [
    count(chatActions.agentStartedTyping.type),
    count(chatActions.agentStoppedTyping.type),
  ];
  for (let second = 0; second < 10; second += 1) {
    type('x'.repeat(second + 1));
    act(() => vi.advanceTimersByTime(1000));
  }
  // Typing happens at the seconds 0 to 9, and notices go out at 0, 3, 6 and 9, which makes four.
  // No pause was long enough to count as an end.
  expect(notices()).toEqual([4, 0]);
  act(() => vi.advanceTimersByTime(4000));
  expect(notices()).toEqual([4, 1]);
  type('y');
  type('');
  type('z');
  // Emptying the field ends the typing at once, and the next letter announces it again without
  // waiting for the three seconds: "y" and "z" add two starts, the empty text one stop.
  expect(notices()).toEqual([6, 2]);
});

it('lets a stranger only read, unless the chat is a new one, which keeps its text for the host', async () => {
  const { redraw, ref, sent } = await open(
    {},
    { ...OWN_CASE, item_type: 'TC', status: 'PUB', creator_id: 43 },
  );
  screen.getByText('Input disabled: This chat is in view-only mode.');
  // The customDraftUuid lets the composer through even without the right to comment, as a new chat
  // has no members to ask.
  redraw({ chatUuid: undefined, customDraftUuid: 'new' });
  act(() => {
    ref.current?.setChatItemContentType('SEARCH');
    ref.current?.setMessage('rash');
  });
  expect([field().tagName, field().value, screen.queryByRole('button', { name: 'Send' })]).toEqual([
    'INPUT',
    'rash',
    null,
  ]);
  act(() => ref.current?.setChatItemContentType('QUESTION'));
  press('Send');
  // In such a new chat the question is handed over, but the field is not cleared; the host still
  // finds "rash" in it.
  expect([sent[0]?.contentType, field().value]).toEqual(['QUESTION', 'rash']);
});
