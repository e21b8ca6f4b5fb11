import type { UnknownAction } from '@reduxjs/toolkit';
import type { Database } from '@/base/device/database';
import { openStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteActions } from '@/domain/notes/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { holdsOwnText } from '@/domain/unsent/ownText';
import { ChatItem, ChatItemStatus } from '@/models/chatItem';
import { Insight } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { createItemIsrl } from '@/models/itemIsrl';
import { Rationale } from '@/models/rationale';
import { User } from '@/models/user';
import { appInfoActions, DarkMode } from '@/runtime/appInfo/actions';
import { darkMode } from '@/runtime/appInfo/persistedSelectors';
import { rehydrated } from '@/runtime/appInfo/selectors';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn, token } from '@/runtime/auth/selectors';
import { storeReducer } from './rootReducer';
import { startStore } from './store';

/** What the browser would keep. Its changes fail for as long as `failure` is set. */
const profile = vi.hoisted(() => ({ entries: new Map<string, unknown>(), failure: null as Error | null }));

vi.mock('@/base/device/vault', async (importOriginal) => {
  const { createVault } = await importOriginal<typeof import('@/base/device/vault.web')>();
  const change = async (act: () => void) => {
    if (profile.failure) throw profile.failure;
    act();
  };
  const database: Database = {
    get: async (name) => profile.entries.get(name) as never,
    put: (values) =>
      change(() => {
        for (const [name, value] of Object.entries(values)) profile.entries.set(name, value);
      }),
    clear: () => change(() => profile.entries.clear()),
  };
  return { openVault: () => createVault(database) };
});

type App = Awaited<ReturnType<typeof startApp>>;
let apps: App[] = [];

const startApp = async () => {
  await openStorage();
  const app = startStore(Promise.resolve([]));
  await app.restored;
  return app;
};

/** The app is closed the way phones do it: hidden first, then gone without a word. */
const restart = async (app?: App) => {
  await app?.persistor.flush();
  app?.persistor.pause();
  const started = await startApp();
  apps.push(started);
  return started;
};

const ada = User.fromJS({ id: 7, fullName: 'Ada Example', emails: [{ email: 'ada@example.org' }] });

const signIn = ({ store }: App, user: User, newToken: string) => {
  store.dispatch(myUserActions.getUserSuccess(user));
  store.dispatch(authActions.setToken(newToken));
};

beforeEach(() => {
  vi.stubGlobal('fetch', async () => new Response('here'));
  localStorage.clear();
  profile.entries.clear();
  profile.failure = null;
});

afterEach(() => {
  for (const { persistor } of apps) persistor.pause();
  apps = [];
});

test('a restart brings back the login, the user and the settings of the device', async () => {
  const app = await restart();
  expect(loggedIn(app.store.getState())).toBe(false);
  signIn(app, ada, 'token-of-ada');
  expect(storage.getString(STORAGE_KEYS.AUTH_TOKEN)).toBe('token-of-ada');
  app.store.dispatch(appInfoActions.setDarkMode(DarkMode.LIGHT));

  const state = (await restart(app)).store.getState();
  expect(rehydrated(state)).toBe(true);
  expect(token(state)).toBe('token-of-ada');
  expect(darkMode(state)).toBe(DarkMode.LIGHT);
  expect(myUserSelectors.email(state)).toBe('ada@example.org');
  expect(myUserSelectors.isrl(state)).toEqual(ada.isrl);
});

test('a logout leaves the settings of the device, and nothing of the user, here or on the disk', async () => {
  const app = await restart();
  signIn(app, ada, 'token-of-ada');
  app.store.dispatch(appInfoActions.setDarkMode(DarkMode.DARK));
  await app.persistor.flush();
  const stolen = new Map(profile.entries);

  app.store.dispatch({ type: USER_LOGOUT.SUCCESS });
  expect(storage.getString(STORAGE_KEYS.AUTH_TOKEN)).toBeNull();
  expect(token(app.store.getState())).toBeNull();
  await vi.waitFor(() => expect(profile.entries.has('root')).toBe(true));

  const { store } = await restart(app);
  expect(myUserSelectors.fullName(store.getState())).toBe('');
  expect(darkMode(store.getState())).toBe(DarkMode.DARK);

  // What was written under the old key can't be read under the new one.
  for (const [name, value] of stolen) if (name !== 'keys') profile.entries.set(name, value);
  await expect(storage.getStringAsync('root')).rejects.toThrow();
});

test.each([
  ['is kept for the same person', true, ada, true],
  ['is hidden from the next person', true, User.fromJS({ id: 8, fullName: 'Bo Example' }), false],
  ['is gone after logging out by oneself', false, ada, false],
])('after the service has ended a login, what was written %s', async (_, keepsText, next, isThere) => {
  const app = await restart();
  signIn(app, ada, 'token-of-ada');
  app.store.dispatch(chatActions.updateDraft({ chatUuid: 'heart', message: 'Half a sentence' }));
  const unsent = ChatItem.fromJS({
    clientGeneratedId: 'one',
    message: 'Not sent',
    status: ChatItemStatus.FAILED,
  });
  const sent = ChatItem.fromJS({ id: 5, message: 'Sent', status: ChatItemStatus.DELIVERED });
  for (const item of [unsent, sent]) app.store.dispatch(chatActions.appendOrUpdateItem('lungs', item));
  const contextIsrl = isrlUtils.toString(createItemIsrl(128, 'case'));
  const of = { contextIsrl, questionInsightId: 5 };
  const answer = { clientGeneratedUuid: 'a', questionInsightId: 5, insightElements: [{ title: 'Sepsis' }] };
  const reason = Rationale.fromJS({ questionInsightId: 5, text: 'A fever' });
  app.store.dispatch(insightActions.setInsightLocal(contextIsrl, Insight.fromJS(answer)));
  app.store.dispatch(insightActions.setRationalesLocal({ contextIsrl, rationales: [reason] }));
  app.store.dispatch(noteActions.writeNoteTitle('note', '', 'A rub'));
  app.store.dispatch({ type: USER_LOGOUT.SUCCESS, payload: { keepsText } });
  // Its screen closes only now.
  app.store.dispatch(noteActions.writeNoteTitle('note', '', 'A rub'));
  expect(app.store.getState().CHATS).toEqual({});
  await vi.waitFor(() => expect(profile.entries.has('root')).toBe(true));
  expect(JSON.stringify(localStorage)).not.toMatch(/Half a sentence|Not sent|Sepsis/);

  const again = await restart(app);
  signIn(again, next, 'token-of-next');
  const state = again.store.getState();
  const texts = (chatUuid: string) =>
    chatSelectors.chatItems(state, { chatUuid }).map(({ message }) => message);
  expect([chatSelectors.draftMessage(state, { chatUuid: 'heart' }), texts('lungs')]).toEqual(
    isThere ? ['Half a sentence', ['Not sent']] : ['', []],
  );
  expect([
    insightSelectors.activeInsightForQuestionInsightId(state, of)?.insightElements?.[0]?.title,
    insightSelectors.getRationalesForQuestionInsightId(state, of)[0]?.text,
    holdsOwnText(state),
  ]).toEqual(isThere ? ['Sepsis', 'A fever', true] : [undefined, undefined, false]);
  expect(noteSelectors.titleForNote(state, { noteUuid: 'note' })).toBe(isThere ? 'A rub' : '');
  expect(Boolean(storage.getString(STORAGE_KEYS.OWN_TEXT))).toBe(next !== ada);
});

test('a dialog that logs out once more, a colleague, and a quick login leave what was written', async () => {
  const app = await restart();
  signIn(app, ada, 'token-of-ada');
  app.store.dispatch(chatActions.updateDraft({ chatUuid: 'heart', message: 'Half a sentence' }));
  for (const _ of [1, 2]) app.store.dispatch({ type: USER_LOGOUT.SUCCESS, payload: { keepsText: true } });
  signIn(app, User.fromJS({ id: 8, fullName: 'Bo Example' }), 'token-of-bo');
  app.store.dispatch({ type: USER_LOGOUT.SUCCESS });
  signIn(app, ada, 'token-of-ada');
  const draft = ({ store }: App) => chatSelectors.draftMessage(store.getState(), { chatUuid: 'heart' });
  expect(draft(app)).toBe('Half a sentence');
  expect(draft(await restart(app))).toBe('Half a sentence');
});

test('a wipe that fails halfway is finished by the next start', async () => {
  const app = await restart();
  signIn(app, ada, 'token-of-ada');
  await app.persistor.flush();

  profile.failure = new Error('disk full');
  app.store.dispatch({ type: USER_LOGOUT.SUCCESS });
  await new Promise((resolve) => setTimeout(resolve, 20));
  app.persistor.pause();
  profile.failure = null;

  const { store } = await restart();
  expect(loggedIn(store.getState())).toBe(false);
  expect(myUserSelectors.id(store.getState())).toBeUndefined();
});

test('when only the token was lost, the next user sees nothing of the one before', async () => {
  const first = await restart();
  signIn(first, ada, 'token-of-ada');
  first.store.dispatch(myUserActions.setLocalContacts({ contacts: [] }));
  first.store.dispatch(myUserActions.setNotificationPreferences([{ name: 'secret' }]));
  first.store.dispatch(noteActions.writeNoteTitle('note', '', 'secret'));
  await first.persistor.flush();
  await storage.removeItem(STORAGE_KEYS.AUTH_TOKEN);

  const second = await restart(first);
  expect(loggedIn(second.store.getState())).toBe(false);
  expect(myUserSelectors.fullName(second.store.getState())).toBe('Ada Example');

  signIn(second, User.fromJS({ id: 8, fullName: 'Bo Example' }), 'token-of-bo');
  // Else it would be sent in the name of the next user.
  expect(noteSelectors.titleForNote(second.store.getState(), { noteUuid: 'note' })).toBe('');
  const third = await restart(second);
  for (const { store } of [second, third]) {
    expect(myUserSelectors.fullName(store.getState())).toBe('Bo Example');
    expect(myUserSelectors.notificationPreferences(store.getState())).toEqual([]);
    expect(token(store.getState())).toBe('token-of-bo');
  }
});

test('a store that cannot read its token logs out, and shows the app', async () => {
  const app = await restart();
  await app.persistor.flush();
  const requests: UnknownAction[] = [];
  vi.spyOn(storage, 'getString').mockImplementationOnce(() => {
    throw new Error('unreadable');
  });
  const broken = startStore(Promise.resolve([]));
  const { dispatch } = broken.store;
  vi.spyOn(broken.store, 'dispatch').mockImplementation((action) => {
    requests.push(action);
    return dispatch(action);
  });
  await broken.restored;
  apps.push(broken as App);
  expect(requests).toContainEqual({ type: USER_LOGOUT.REQUEST, meta: { retry: true } });
  expect(rehydrated(broken.store.getState())).toBe(true);
});

test('an action that concerns no slice leaves the state the same object', () => {
  const state = storeReducer(undefined, { type: 'START' });
  expect(storeReducer(state, { type: 'NOBODY:LISTENS' })).toBe(state);
});
