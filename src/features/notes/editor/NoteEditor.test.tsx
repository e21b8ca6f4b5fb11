/*
 * Runs the note editor in its browser form against a served app and plays the part of the page
 * inside the frame. `open` signs in, renders the editor and returns both ends of the conversation:
 * `told` gives what the page was sent, and `say` sends what the page would answer. The tests then
 * follow loading, the keyboard toolbar, the login, reloading and links. The last one leaves the
 * component out and runs the scripts for a native web view directly.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { emitDeviceEvent } from '@/base/device/events';
import { ClassId } from '@/base/enums';
import { rootUrl } from '@/base/settings';
import { noteActions } from '@/domain/notes/actions';
import { createItemIsrl } from '@/models/itemIsrl';
import { MainNavigationService } from '@/navigation/service';
import { fakeLayout } from '@/ui/fakeLayout';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { serveApp, startSignedIn } from '../../../../service/testApp';
import { EDITOR_ORIGIN } from './frame';
import { NoteEditor } from './NoteEditor';
import type { Message } from './protocol';
import { _getInjectableJsMessage, _getWebviewParams } from './scripts';
import type { NoteEditorHandle } from './types';

/**
 * The service is shared by the tests, while each call of `open` signs in with a store of its own.
 */
const service = await serveApp();
beforeAll(() => fakeLayout({ width: 390, height: 844 }));
const NOTE = '0b0e7b1c-5f0e-4f0a-9d55-3c1f6f1f0a11';

/**
 * The order matters: the spy is set before rendering and the listener before the load event, so
 * what is dispatched or sent in response is not missed.
 */
const open = async () => {
  const store = await startSignedIn(service);
  const dispatch = vi.spyOn(store, 'dispatch');
  const ref = createRef<NoteEditorHandle>();
  const { unmount } = render(
    <Provider store={store}>
      <CvnSuperimposerProvider>
        <NoteEditor ref={ref} noteIsrl={createItemIsrl(ClassId.NOTE, NOTE)} />
      </CvnSuperimposerProvider>
    </Provider>,
  );
  // The frame appears once there is a login and a note id, so it has to be waited for.
  const frame = await screen.findByTitle<HTMLIFrameElement>('Note editor');
  const heard: Message[] = [];
  // In a browser the frame's `post` dispatches its events on this document, not on the window.
  frame.contentDocument?.addEventListener('message', (event) => heard.push((event as MessageEvent).data));
  fireEvent.load(frame);
  const page = frame.contentWindow as Window & { ReactNativeWebView: { postMessage(text: string): void } };
  return {
    editor: ref.current as NoteEditorHandle,
    unmount,
    /** Since the last look. */
    told: () => heard.splice(0),
    // The page sends JSON text, as it would on a phone. `act` applies the state changes that
    // follow before the test goes on.
    say: (data: unknown) => act(() => page.ReactNativeWebView.postMessage(JSON.stringify(data))),
    page,
    // Counts matching actions over the store's whole life, so later expectations are totals.
    processings: () =>
      dispatch.mock.calls.filter(([action]) => noteActions.processSlateForNote.match(action)).length,
  };
};

const names = (messages: Message[]) => messages.map(({ name }) => name);

it('opens the note, holds a finding back until it is open, and has it processed at the end', async () => {
  const { editor, told, say, unmount, processings } = await open();
  // Not awaited yet: the promise stays open until the case is loaded, and waiting for it here
  // would hang the test.
  const added = editor.addFinding({ entityText: 'Fever' });
  // Lets work that is already pending finish, so the messages sent on loading have arrived.
  await act(async () => {});
  // Just the last four names are compared. The switch of the case comes last, which shows that the
  // finding has not been sent after it.
  expect(names(told()).slice(-4)).toEqual([
    'EDITOR:SET_SPOTLIGHT_FINDING_ONLY',
    'UPDATE_IS_DARK',
    'AUTH:UPDATE_TOKEN',
    'EDITOR:SWITCH_CASE',
  ]);
  screen.getByText('Loading note editor');

  say({ name: 'EDITOR:CASE_LOADED' });
  const id = await added;
  expect(id).toMatch(`${NOTE}:`);
  // The finding goes out under the id that the caller receives, and a save follows it.
  expect(told()).toEqual([
    { name: 'EXTERNAL:ADD_FINDING', payload: { id, text: 'Fever' } },
    { name: 'EDITOR:SAVE_NOTE' },
  ]);
  expect(screen.queryByText('Loading note editor')).toBeNull();

  await vi.waitFor(() => expect(processings()).toBe(1));
  // Going to the background blurs the page and then makes it read-only; coming back asks for the
  // case again.
  act(() => emitDeviceEvent('appState', 'background'));
  act(() => emitDeviceEvent('appState', 'active'));
  expect(names(told())).toEqual(['KBT:BLUR', 'ITEM:SET_READONLY', 'EDITOR:RELOAD_CASE']);
  unmount();
  // Unmounting adds a second processing to the one from the save, and does so without a wait.
  expect(processings()).toBe(2);
});

it('has its tools above the keyboard for as long as that is up', async () => {
  const viewport = Object.assign(new EventTarget(), { height: window.innerHeight, scale: 1 });
  vi.stubGlobal('visualViewport', viewport);
  // The keyboard is simulated by what it takes from the viewport: in a window 768 high,
  // `cover(300)` leaves 468.
  const cover = (height: number) => {
    viewport.height = window.innerHeight - height;
    act(() => void viewport.dispatchEvent(new Event('resize')));
  };
  const { told, say } = await open();
  for (const name of ['EDITOR:CASE_LOADED', 'EDITOR:ON_FOCUS']) say({ name });
  // Focus alone is not enough; without a covered viewport the toolbar stays away.
  expect(screen.queryByLabelText('Dismiss keyboard')).toBeNull();
  cover(300);
  // Undo is disabled until the page reports that there is something to undo.
  say({ name: 'KEYBOARD:ON_CHANGE', payload: { keyboardFlags: { hasUndos: true } } });
  told();
  // The page's own toolbar in a browser has an Undo button too. The last one found is that of the
  // toolbar above the keyboard.
  fireEvent.click(screen.getAllByLabelText('Undo').at(-1) as HTMLElement);
  fireEvent.click(screen.getByLabelText('Dismiss keyboard'));
  expect(names(told())).toEqual(['KBT:UNDO', 'KBT:BLUR']);
  cover(0);
  await vi.waitFor(() => expect(screen.queryByLabelText('Dismiss keyboard')).toBeNull());
});

it('gives the page its parameters before it loads and the login whenever it asks, and keeps none of them in the browser', async () => {
  const { page, say, told } = await open();
  // At least twenty word characters in a row stand for a real token, without fixing its value.
  expect(page.localStorage.getItem('AUTH_TOKEN')).toMatch(/\w{20}/);
  expect(page.localStorage.getItem('IS_DARK')).toBe('false');
  // The frame has a storage object of its own, so the app's real storage must not contain the
  // token.
  expect(window.localStorage.getItem('AUTH_TOKEN')).toBeNull();
  told();
  say({ name: 'AUTH:REQUEST_UPDATE_TOKEN' });
  expect(told()).toMatchObject([{ name: 'AUTH:UPDATE_TOKEN', payload: { userId: 7 } }]);
});

it('fetches a page again that says nothing, and gives it more time than before', async () => {
  // Just the interval functions are faked; timeouts keep running, so the waiting inside `open`
  // still works.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  await open();
  // A reload gives the iframe a new key, and so a new element. Comparing the elements therefore
  // shows whether the page was fetched again.
  const isFetchedWithin = (seconds: number) => {
    const page = screen.getByTitle('Note editor');
    act(() => void vi.advanceTimersByTime(seconds * 1000));
    return screen.getByTitle('Note editor') !== page;
  };
  // The first page is replaced within 30 seconds. The second is still there after 59 and gone
  // after one more, so its limit is 60.
  expect([30, 59, 1].map(isFetchedWithin)).toEqual([true, false, true]);
});

it('does nothing for a script address or nonsense', async () => {
  const { told, say } = await open();
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockImplementation(async () => {});
  told();
  say({ name: 'EDITOR:OPEN_URL', payload: { url: 'javascript:alert(1)' } });
  // null and 5 carry no name, 'constructor' is a name that plain objects inherit, and the last
  // message lacks its payload.
  for (const nonsense of [null, 5, { name: 'constructor' }, { name: 'IMAGE_MODAL:SHOW' }]) say(nonsense);
  expect([told(), navigate.mock.calls]).toEqual([[], []]);
});

it('opens the case to which a link in a note leads, as one in a message does', async () => {
  const { say } = await open();
  // The reset drops calls that an earlier test may have left on the same spy.
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockReset().mockResolvedValue();
  say({ name: 'EDITOR:OPEN_URL', payload: { url: `${rootUrl}/case/CAEQ` } });
  await vi.waitFor(() =>
    expect(navigate.mock.calls).toMatchObject([['CaseScreen', { itemIsrlStr: 'CAEQ' }]]),
  );
});

it('writes scripts for a web view that carry any character, and act in no other page', () => {
  // A quote, a backslash, a line break and a closing script tag would each be trouble if the token
  // were pasted into a script unescaped.
  const authToken = 'a"b\\c\n</script>';
  const runAt = (origin: string) => {
    const [stored, heard] = [new Map(), [] as unknown[]];
    const scripts = [
      _getWebviewParams({ userId: 7, authToken, userAgent: 'x', isDark: true }),
      _getInjectableJsMessage({ data: { name: 'KBT:UNDO' } }),
    ];
    // The parameters shadow the globals of the same names, so the scripts see the given origin and
    // write into the test's own map and list.
    new Function('location', 'localStorage', 'document', scripts.join('\n'))(
      { origin },
      { setItem: (key: string, value: string) => stored.set(key, value) },
      { dispatchEvent: ({ data }: MessageEvent) => heard.push(data) },
    );
    return [stored.size, stored.get('AUTH_TOKEN'), stored.get('sentryUrl'), heard];
  };
  // All 12 parameters are stored and the token comes back unchanged. A parameter without a value
  // is stored as the text 'undefined'.
  expect(runAt(EDITOR_ORIGIN)).toEqual([12, authToken, 'undefined', [{ name: 'KBT:UNDO' }]]);
  // On a foreign origin neither script leaves a trace: nothing is stored and no message is heard.
  expect(runAt('https://foreign.example')).toEqual([0, undefined, undefined, []]);
});
