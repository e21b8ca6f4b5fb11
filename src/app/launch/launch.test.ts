/*
 * Drives the whole store against a running test service, from launch through sign-in to logout,
 * with links, shares and pushes coming in between. Navigation is replaced by fakes that keep the
 * list `screens`, so a test reads from it what a person would see. `launch` builds a new store and
 * waits for the start to finish; `identify` and `verify` send one request each and resolve to a
 * word that tells how it ended, and `signIn` joins the two. `service.control` reads the codes and
 * the log of the service, changes its people, or makes coming requests fail.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { setBadgeCount } from '@/base/device/badge';
import * as updates from '@/base/device/updates';
import { SHORT_LINK_ROOT_URL } from '@/base/settings';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { feedSelectors, MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { finishOnboarding } from '@/domain/onboarding/actions';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { tutorialSelectors } from '@/domain/tutorial/selectors';
import type { RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { didFinishLaunch, launchData } from '@/runtime/appInfo/selectors';
import { authActions, initialize } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { onFailure } from '@/runtime/callbacks';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { phoneNumberOf } from '../../../service/seed/people';
import { serveApp, startWholeStore } from '../../../service/testApp';
import { receiveLink, receiveShare } from '../links/incoming';
import { receivePush } from '../push/workflow';

// No test waits for a silent service as long as a person would.
vi.mock('@/runtime/requests/callWithRetry', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  SHORT_HTTP_TIMEOUT: 1500,
}));

const MEMBER = phoneNumberOf(7);
/**
 * This and the next one name the requests that a fault is to hit.
 */
const VERIFY = 'POST /apps/cases/api/v3/verify.json';
const IDENTIFY = 'POST /apps/cases/api/v3/login/phone-number.json';

const service = await serveApp();
let app: ReturnType<typeof startWholeStore>;
/** The open screens, the topmost one last, and what each was opened with. */
let screens: { name: string; params?: unknown }[];

const names = () => screens.map(({ name }) => name);
const state = () => app.store.getState();
const dispatch = (action: UnknownAction) => app.store.dispatch(action);
const TABS = 'HomeTabNavScreen';

const fakeNavigation = () => {
  // Stands for three ways of opening a screen, each of which adds one on top; `reset` replaces the
  // whole list.
  const open = async (name: RouteName, params?: unknown) => void screens.push({ name, params });
  const reset = async (routes: string[], params: unknown[] = []) => {
    screens = routes.map((name, index) => ({ name, params: params[index] ?? undefined }));
  };
  const fakes = {
    waitForReady: async () => undefined,
    navigate: open,
    beginAtTab: open,
    push: open,
    // Keeps the lowest screen and drops all above it.
    popToTop: async () => void screens.splice(1),
    resetToRouteNames: reset,
    resetToRouteName: (name: string) => reset([name]),
    getCurrentRoute: () => screens.at(-1),
    hasRouteWithName: (name: string) => names().includes(name),
    setInitialTab: async () => undefined,
    // The tab names are known only while somebody is logged in, so code that looks for the tabs
    // sees them come and go with the login.
    getRootState: () => ({
      key: 'stack',
      routes: [],
      routeNames: loggedIn(state()) ? [TABS, 'HomeTab', 'InboxTab'] : [],
    }),
  };
  // Spies rather than plain replacements, so that a test can make a single call fail or wait and
  // find the usual fake again afterwards.
  for (const [name, fake] of Object.entries(fakes)) {
    vi.spyOn(MainNavigationService, name as keyof typeof fakes).mockImplementation(fake as never);
  }
};

const until = vi.waitFor;

const launch = async (...reasons: UnknownAction[]) => {
  app = startWholeStore();
  // What was saved must be back in the store before the start, or a stored login would be missed.
  await app.restored;
  dispatch(initialize({}));
  // Links and shares given here arrive after the start was requested but before the launch flow,
  // like those that opened the app.
  reasons.forEach(dispatch);
  dispatch(authActions.startLaunchFlow());
  await until(() => expect(didFinishLaunch(state())).toBe(true));
};

/** How a screen sees its request end. */
const ask = (
  request: (ends: Record<'failed' | 'succeeded' | 'ended', (reason?: unknown) => void>) => UnknownAction,
) =>
  new Promise<unknown>((resolve) => {
    // Remains the answer when a request ends with neither success nor failure, as one does that is
    // cancelled or ignored.
    let answer: unknown = 'dropped';
    dispatch(
      request({
        failed: (errors) => {
          // The title of the first error, or `refused` when there is none.
          answer = (errors as { title?: string }[] | undefined)?.[0]?.title ?? 'refused';
        },
        succeeded: () => {
          answer = 'ok';
        },
        // Resolves only at the end, so this relies on success or failure being told before the
        // closing callback.
        ended: () => resolve(answer),
      }),
    );
  });

const identify = (phone: string, isResend = false) =>
  ask(({ failed, succeeded, ended }) =>
    authActions.loginViaPhoneNumber(phone, false, isResend, false, onFailure(failed), succeeded, ended),
  );
const verify = (userId: number, code: string) =>
  ask(({ failed, succeeded, ended }) => authActions.logIn(userId, code, onFailure(failed), succeeded, ended));
const codeFor = async (phone: string): Promise<string> =>
  (await service.control('GET', `code?identifier=${encodeURIComponent(phone)}`)).code;

/**
 * Returns when the code is accepted, which can be before the screens have settled. Tests therefore
 * wait with `shows` afterwards.
 */
const signIn = async (userId: number) => {
  const phone = phoneNumberOf(userId);
  expect(await identify(phone)).toBe('ok');
  expect(await verify(userId, await codeFor(phone))).toBe('ok');
};
/**
 * Compares the complete list in order, so an extra screen fails as surely as a missing one.
 */
const shows = (...expected: string[]) => until(() => expect(names()).toEqual(expected));
const logOut = async () => {
  dispatch(authActions.logout());
  await until(() => expect(loggedIn(state())).toBe(false));
};

// The time limits of calls stand still while a busy machine lets this process wait.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true }));
afterEach(() => void vi.useRealTimers());

// Each test begins without the login, the screens or the one-time navigation faults of the one
// before.
beforeEach(() => {
  storage.setString(STORAGE_KEYS.AUTH_TOKEN, '');
  screens = [];
  fakeNavigation();
});

/**
 * The `ciid=5` of a link must arrive at the case as the number 5.
 */
const CASE = { name: 'CaseScreen', params: expect.objectContaining({ navigateToChatItemId: 5 }) };

test('signs a member in, opens the tabs, and after a logout the start screen for the next one', async () => {
  const fetchUpdate = vi.spyOn(updates, 'syncUpdate');
  await launch();
  // The start asks for a sync and the watcher carries it out, once for one launch.
  expect(fetchUpdate).toHaveBeenCalledOnce();
  expect(names()).toEqual(['WelcomeScreen']);

  expect(await identify(MEMBER)).toBe('ok');
  // The code stays empty because `autoVerify` is false, so it has to be fetched from the service
  // below.
  expect(screens.at(-1)).toMatchObject({
    name: 'VerificationCodeScreenSignIn',
    params: { userId: 7, code: '', autoVerify: false },
  });
  expect(await verify(7, await codeFor(MEMBER))).toBe('ok');
  await shows(TABS, 'HomeTab');
  expect(storage.getString(STORAGE_KEYS.AUTH_TOKEN)).toBeTruthy();
  // By its hours the service chooses when to remind somebody.
  await until(() => expect(service.getState().users.get(7)?.timezone).toBeTruthy());
  // The button of the inbox tells of news before anybody has been there.
  await until(() =>
    expect(feedSelectors.feed(state(), { feedName: MAIN_INBOX_FEED_NAME })).toMatchObject({
      numUnread: expect.any(Number),
    }),
  );
  // What was seen on another device isn't explained again.
  expect(tutorialSelectors.hasShownSetGoalsModal(state())).toBe(true);

  await logOut();
  // Checked without waiting: the start screen must already be there when the store says that
  // nobody is logged in.
  expect(names()).toEqual(['WelcomeScreen']);
  expect(storage.getString(STORAGE_KEYS.AUTH_TOKEN)).toBeNull();
  // What is for this member must not go on to whoever has the device next.
  await until(() => expect([...service.getState().tokens.values()]).not.toContain(7));
  expect(await service.control('GET', 'log')).toContainEqual(
    expect.objectContaining({
      path: expect.stringContaining('/devices/'),
      body: expect.objectContaining({ user_logged_in: false }),
    }),
  );
  await signIn(8);
  // Member 7 began at the home tab and member 8 begins at the inbox, so the first tab is chosen
  // anew for each login.
  await shows(TABS, 'InboxTab');
});

test('what was held for one person does not open for the next', async () => {
  await launch();
  await signIn(11);
  // Member 11 is on the waitlist, so neither the share nor the link can open, and both are held.
  dispatch(receiveShare([{ text: 'Of the first' }]));
  dispatch(receiveLink(`${service.url}/o/abc`, false));
  await until(() => expect(launchData(state())).toBeTruthy());
  await logOut();
  expect(launchData(state())).toBeNull();
  dispatch(receiveShare([{ text: 'Of the second' }]));
  await signIn(7);
  const composer = {
    name: 'NewItemScreenModal',
    params: expect.objectContaining({ defaultInputText: 'Of the second' }),
  };
  // The first two entries are the tabs and the chosen tab. Exactly one composer may follow, with
  // the text of the second share.
  await until(() => expect(screens.slice(2)).toEqual([composer]));
});

test('a start with a stored login goes straight to the tabs, and to the inbox when something is unread', async () => {
  await launch();
  await signIn(7);
  await shows(TABS, 'HomeTab');
  // The next launch builds a new store, which knows only what has been written out by now.
  await app.persistor.flush();
  // Forgets the calls of the first launch, so that the check for the start screen speaks only of
  // the second.
  vi.clearAllMocks();
  // Set by hand, as the navigator stands when the app starts with a login.
  screens = [{ name: TABS }];
  await launch();
  expect(MainNavigationService.resetToRouteName).not.toHaveBeenCalledWith('WelcomeScreen');
  await shows(TABS, 'HomeTab');

  await setBadgeCount(1);
  // The badge outlives the store, and left at 1 it could send later tests to the inbox.
  onTestFinished(() => setBadgeCount(0));
  screens = [{ name: TABS }];
  await launch();
  await shows(TABS, 'InboxTab');
});

test('a message that another app began is gone on with after a restart, unless that is for a new one', async () => {
  await launch();
  await signIn(7);
  await shows(TABS, 'HomeTab');
  // Kept as a draft and written out below, so the next launch has a message to go on with.
  dispatch(chatActions.updateDraft({ chatUuid: 'draft-1', message: 'K <3.5' }));
  await app.persistor.flush();
  screens = [{ name: TABS }];
  await launch();
  await shows(TABS, 'HomeTab', 'NewItemScreenModal');

  screens = [{ name: TABS }];
  // Now a new share comes with the start. It takes the place of the kept draft, and only one
  // composer opens.
  await launch(receiveShare([{ text: 'Na 128' }]));
  await until(() => expect(screens.slice(2)).toMatchObject([{ params: { defaultInputText: 'Na 128' } }]));
  await logOut();
});

// The last column is the word that `ask` resolves to: the title given by the service, `refused`
// when it gave none, or a general text when no usable reply came.
test.each<[string, object, string]>([
  ['refuses', { errors: [{ title: 'Not now' }] }, 'Not now'],
  ['refuses without a reason', { body: { result: { logged_in: false } } }, 'refused'],
  ['says nothing that can be understood', { body: {} }, 'Request errored out'],
  ['breaks the connection', { drop: true }, 'Request errored out'],
  ['never answers', { hang: true }, 'Request timed out'],
])('when the service %s, the code can be sent again', async (_, fault, reason) => {
  await launch();
  await identify(MEMBER);
  expect(await verify(7, '000000')).toBe('Incorrect code');
  // One request uses up the fault. The first try with the right code meets it, and the second
  // passes with the very same code, which shows that a failed call does not spoil it.
  await service.control('POST', 'fault', { match: VERIFY, ...fault });
  const code = await codeFor(MEMBER);
  expect(await verify(7, code)).toBe(reason);
  expect(await verify(7, code)).toBe('ok');
  await shows(TABS, 'HomeTab');
});

test('a code typed while a new one is asked for signs in, also when there is no new one', async () => {
  await launch();
  await identify(MEMBER);
  const code = await codeFor(MEMBER);
  await service.control('POST', 'fault', { match: IDENTIFY, errors: [{ title: 'Too many' }] });
  // Keeps the login under way long enough for the refusal of the new code to arrive in the middle
  // of it.
  await service.control('POST', 'fault', { match: VERIFY, delay_ms: 250 });
  // All three start in the same turn. The first resend is refused by the service, the second is
  // ignored because one is already running, and the login goes on untouched by either.
  const answers = [identify(MEMBER, true), identify(MEMBER, true), verify(7, code)];
  expect(await Promise.all(answers)).toEqual(['Too many', 'dropped', 'ok']);
  await shows(TABS, 'HomeTab');
});

test('nobody waits for a new code with the one that came meanwhile', async () => {
  await launch();
  await identify(MEMBER);
  await service.control('POST', 'fault', { match: IDENTIFY, hang: true });
  const resent = identify(MEMBER, true);
  expect(await verify(7, await codeFor(MEMBER))).toBe('ok');
  // The accepted code ends the hanging resend, so it is dropped rather than left to run into its
  // time limit.
  expect(await resent).toBe('dropped');
  await shows(TABS, 'HomeTab');
  // The cancelled request must take its progress bar away too, or the count would stay above zero
  // over the tabs.
  expect(state().PROGRESS?.main.progressBarCounter).toBe(0);
});

test('a number that is corrected while a new code for the wrong one is asked for gets its own', async () => {
  await launch();
  screens.push({ name: 'SignInScreen' });
  await identify(phoneNumberOf(8));
  await service.control('POST', 'fault', { match: IDENTIFY, hang: true });
  const resent = identify(phoneNumberOf(8), true);
  // The log must show both the first request and the resend before going on. Otherwise the cancel
  // could come too early, and the fault would be left to hit the corrected number.
  await until(async () => {
    const calls: { path?: string }[] = await service.control('GET', 'log');
    expect(calls.filter(({ path }) => path?.includes('phone-number'))).toHaveLength(2);
  });
  // Plays the person going back from the code screen to correct the number.
  screens.pop();
  dispatch(authActions.cancel());
  expect(await Promise.all([resent, identify(MEMBER)])).toEqual(['dropped', 'ok']);
  expect(screens.at(-1)?.params).toMatchObject({ userId: 7 });
  // After the cancel, a resend for the new number must work like any other.
  expect(await identify(MEMBER, true)).toBe('ok');
});

test('a login that the device cannot keep is told, whatever the screen then says of its code', async () => {
  await launch();
  await identify(MEMBER);
  const { setString } = storage;
  // Drops just the write of the token, without an error, and passes on the rest. The login has to
  // notice by itself that nothing was kept.
  const refuseToken = vi.spyOn(storage, 'setString').mockImplementation((key, value) => {
    if (key !== STORAGE_KEYS.AUTH_TOKEN) setString(key, value);
  });
  expect(await verify(7, await codeFor(MEMBER))).toBe('refused');
  refuseToken.mockRestore();
  // What a code screen says after a failure. The message about the login was there first and must
  // stay.
  CvnAlertModal.alert('Incorrect code, please try again.');
  expect(state().ERROR?.error?.title).toBe('Unknown login error');
});

test('a screen or a navigator that stumbles does not end the way in', async () => {
  await launch();
  // Serves as all three callbacks, so each way of telling the screen throws.
  const stumble = () => {
    throw new Error('screen is gone');
  };
  vi.mocked(MainNavigationService.navigate).mockRejectedValueOnce(new Error('no such route'));
  dispatch(
    authActions.loginViaPhoneNumber(MEMBER, false, false, false, onFailure(stumble), stumble, stumble),
  );
  await until(() => expect(MainNavigationService.navigate).toHaveBeenCalled());
  // Back at zero, although both the callbacks and the navigation failed.
  await until(() => expect(state().PROGRESS?.main.progressBarCounter).toBe(0));

  // These two make the way in fail once, after the code was accepted, when the login already
  // exists.
  vi.mocked(MainNavigationService.popToTop).mockRejectedValueOnce(new Error('no navigator'));
  vi.mocked(MainNavigationService.hasRouteWithName).mockReturnValueOnce(true);
  await signIn(7);
  await until(() => expect(state().ERROR?.error?.title).toBe('Unknown error occurred!'));
  // The first button of the message leads out to a logout, from where a new sign-in works.
  state().ERROR?.error?.buttons[0]?.onPress?.();
  await until(() => expect(loggedIn(state())).toBe(false));
  await signIn(7);
  await shows(TABS, 'HomeTab');
});

test('who is on the waitlist sees nothing else, whatever is opened', async () => {
  await launch();
  await signIn(11);
  await shows('EmptyBackgroundScreen', 'WaitlistModal');
  dispatch(receiveLink('https://corvana.example/o/AbC12', false));
  // The link is kept in the store instead of opening over the waitlist.
  await until(() => expect(launchData(state())).toBe('https://corvana.example/o/AbC12'));
  await logOut();
  expect(names()).toEqual(['WelcomeScreen']);
});

test('a newcomer is led through every first step, and welcomed', async () => {
  await launch();
  await signIn(23);
  await shows('NameScreen');
  expect(isOnboarding(state())).toBe(true);
  dispatch(authActions.moveToNextOnboardingScreen('NameScreen'));
  await shows('NameScreen', 'EmailScreen');
  // A late answer to the step before.
  dispatch(authActions.moveToNextOnboardingScreen('NameScreen'));
  await shows('NameScreen', 'EmailScreen');
  dispatch(finishOnboarding());
  // Finishing leaves none of the steps behind: the list holds the tabs, the inbox and the welcome
  // alone.
  await shows(TABS, 'InboxTab', 'NewUserWelcomeModal');
});

test('who lacks one answer is asked for it on top of the earlier steps', async () => {
  // Gives member 7 an association without a role, so that one required answer is missing.
  await service.control('POST', 'users', {
    id: 7,
    // Nobody has to answer this one.
    specialties: [],
    current_affiliation: { association: { id: 1 }, role: null },
  });
  await launch();
  await signIn(7);
  // The missing role is on top, and the steps before it lie beneath, so that one can go back
  // through them.
  await shows(
    'NameScreen',
    'CommunityScreen',
    'SpecialtiesScreen',
    'AffiliationAssociationScreen',
    'AffiliationRoleScreen',
  );
  dispatch(authActions.moveToNextOnboardingScreen('AffiliationRoleScreen'));
  await until(() => expect(names().at(-1)).toBe('AccountCreationConfirmScreen'));
});

test('who leaves while a link is still being fetched can sign in again', async () => {
  await launch();
  dispatch(receiveLink('https://corvana.example/o/case1', true));
  // The address `/o/case1` is looked up by a request to `/i/case1`, which is made to hang.
  await service.control('POST', 'fault', { match: 'GET /i/case1', hang: true });
  await signIn(7);
  // The logout must fall into the time of the request, so the test waits until the service has
  // seen it.
  await until(async () => expect(JSON.stringify(await service.control('GET', 'log'))).toContain('/i/case1'));
  await logOut();
  await signIn(7);
  // Only the tabs: the unfinished link of the first login is not taken up by the second.
  await shows(TABS, 'HomeTab');
});

test('a link opened before the sign-in leads to its case afterwards, and only once', async () => {
  await launch();
  dispatch(receiveLink('https://corvana.example/o/case1?ciid=5', true));
  await signIn(7);
  // The case lies directly on the tabs, with no separate entry for a tab between them.
  await until(() => expect(screens).toEqual([{ name: TABS }, CASE]));
  await logOut();
  await signIn(7);
  // The same person signs in again, and the link is not followed a second time.
  await shows(TABS, 'HomeTab');
});

test('a link that comes while the way in takes long opens at its end', async () => {
  await launch();
  let goOn = () => {};
  // Holds the way in at the point where it waits for the navigator, until the test calls `goOn`.
  const held = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  vi.mocked(MainNavigationService.waitForReady).mockReturnValueOnce(held);
  await signIn(7);
  await until(() => expect(MainNavigationService.waitForReady).toHaveBeenCalled());
  dispatch(receiveLink('https://corvana.example/o/case1?ciid=5', false));
  // Twenty seconds pass on the fake clock, and the link must still be waiting after them.
  await vi.advanceTimersByTimeAsync(20_000);
  goOn();
  await shows(TABS, 'CaseScreen');
});

test('a link that hangs is followed anew over the tabs, and another one is not kept waiting by it', async () => {
  await launch();
  dispatch(receiveLink('https://corvana.example/o/case1?ciid=5', true));
  await service.control('POST', 'fault', { match: 'GET /i/case1', hang: true });
  await signIn(7);
  // The tabs open although the first lookup hangs. That lookup used up the fault, so the new try
  // gets through and the case follows on top.
  await shows(TABS, 'HomeTab', 'CaseScreen');
  expect(screens.at(-1)).toEqual(CASE);

  await service.control('POST', 'fault', { match: 'GET /i/case2', hang: true });
  // The second case hangs while the first is asked for again. Just one more screen appears, and it
  // is the one of the later link.
  dispatch(receiveLink('https://corvana.example/o/case2', false));
  dispatch(receiveLink('https://corvana.example/o/case1?ciid=5', false));
  await shows(TABS, 'HomeTab', 'CaseScreen', 'CaseScreen');
  expect(screens.at(-1)).toEqual(CASE);
});

test('a short link that cannot be followed yet is followed over the tabs, or says so', async () => {
  const short = `${SHORT_LINK_ROOT_URL}/s1a2b3c4`;
  const target = { status: 200, url: 'https://corvana.example/o/case1?ciid=5' } as Response;
  // Taken one for each try: the first is offline, the second finds the case, and when the list is
  // empty every further try is offline again.
  const answers = [undefined, target];
  // Taken before the spy is set, because the fake passes other addresses on and would otherwise
  // call itself.
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation((...call) => {
    if (call[0] !== short) return fetch(...call);
    const answer = answers.shift();
    return answer ? Promise.resolve(answer) : Promise.reject(new Error('offline'));
  });
  await launch();
  dispatch(receiveLink(short, true));
  await signIn(7);
  await shows(TABS, 'HomeTab', 'CaseScreen');
  expect(screens.at(-1)).toEqual(CASE);
  dispatch(receiveLink(short, false));
  // A try over the open tabs that fails is told to the person, unlike the first one during the
  // sign-in.
  await until(() => expect(state().ERROR?.error?.title).toBe(t('kvo_error_title')));
});

test('who lacks one answer is asked for it on a line that hangs, too', async () => {
  await service.control('POST', 'users', { id: 12, current_affiliation: { association: { id: 1 } } });
  await launch();
  // This request hangs after the sign-in, yet the step for the missing role must open without an
  // error message.
  await service.control('POST', 'fault', { match: 'GET /apps/cases/api/v2/users/-1', hang: true });
  await signIn(12);
  await until(() => expect(names().at(-1)).toBe('AffiliationRoleScreen'));
  expect(state().ERROR?.error).toBeFalsy();
});

test('a message that is opened right after the code leads to its case over the tabs', async () => {
  await launch();
  await signIn(7);
  const instruction = { instruction_type: 'SHOW_CASE_DEFAULT_PAGE', top_level_item_id: 'a' };
  // The instruction is JSON text inside the data of the message, so it is made into a string
  // first.
  const message = { data: { instruction_message: JSON.stringify(instruction) } };
  dispatch(receivePush({ message, how: 'opened' }, 'background'));
  await shows(TABS, 'CaseScreen');
  expect(MainNavigationService.beginAtTab).toHaveBeenCalled();
});

test('the terms are shown to who has not accepted them; without a connection the way out is open', async () => {
  await launch();
  await signIn(10);
  await shows(TABS, 'HomeTab', 'TosModal');
  // Breaks up to nine POST requests, so the logout has to finish without the service hearing of
  // it.
  await service.control('POST', 'fault', { match: 'POST', times: 9, drop: true });
  await logOut();
  expect(names()).toEqual(['WelcomeScreen']);
});

test('staff sign in as somebody else without a code of their own, or change their mind', async () => {
  await launch();
  await signIn(9);
  await shows(TABS, 'HomeTab');
  dispatch(authActions.logInAs());
  await shows(TABS, 'HomeTab', 'SignInScreen');
  // With `autoVerify` set, the code comes back in the reply and is handed to the screen.
  expect(screens.at(-1)?.params).toEqual({ autoVerify: true });
  await identify(MEMBER);
  // Going back and cancelling must leave the way free for a second try with the same number.
  screens.pop();
  dispatch(authActions.cancel());
  expect(await identify(MEMBER)).toBe('ok');
  // Closes all that lies above the tabs. After the cancel the staff member is still logged in.
  screens.splice(2);
  dispatch(authActions.cancel());
  expect(loggedIn(state())).toBe(true);

  // The dispatch is part of what is repeated, so one that has no effect yet is simply sent again.
  await until(() => {
    dispatch(authActions.signUpAs());
    expect(names()).toEqual([TABS, 'HomeTab', 'SignUpScreen']);
  });
  await identify(MEMBER);
  // The code is read from what the screen was opened with, without asking the service for it as
  // `signIn` does.
  const params = screens.at(-1)?.params as { code: string } | undefined;
  expect(await verify(7, params?.code ?? '')).toBe('ok');
  // The login now belongs to member 7, in place of the staff member.
  expect(myUserSelectors.id(state())).toBe(7);
  await shows(TABS, 'HomeTab');
});
