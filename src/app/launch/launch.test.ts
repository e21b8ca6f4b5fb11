import type { UnknownAction } from '@reduxjs/toolkit';
import { STORAGE_KEYS, storage } from '@/base/storage';
import type { RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { didFinishLaunch, launchData } from '@/runtime/appInfo/selectors';
import { authActions, initialize } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { myUserSelectors } from '@/runtime/myUser/selectors';
import { finishOnboarding } from '@/runtime/onboarding/actions';
import { isOnboarding } from '@/runtime/onboarding/selectors';
import { startTestService } from '../../../service/testing';
import { startStore } from '../store';

// No test waits for a silent service as long as a person would.
vi.mock('@/runtime/requests/callWithRetry', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  SHORT_HTTP_TIMEOUT: 300,
}));

const MEMBER = '+12015550107';
const NEWCOMER = '+12015550123';
const VERIFY = 'POST /apps/cases/api/v3/verify.json';
const IDENTIFY = 'POST /apps/cases/api/v3/login/phone-number.json';

let service: Awaited<ReturnType<typeof startTestService>>;
let app: ReturnType<typeof startStore>;
/** The open screens, the topmost one last, and what each was opened with. */
let screens: { name: string; params?: unknown }[];

const names = () => screens.map(({ name }) => name);
const state = () => app.store.getState();
const dispatch = (action: UnknownAction) => app.store.dispatch(action);
const TABS = 'HomeTabNavScreen';

const fakeNavigation = () => {
  const open = async (name: RouteName, params?: unknown) => void screens.push({ name, params });
  const reset = async (routes: string[], params: unknown[] = []) => {
    screens = routes.map((name, index) => ({ name, params: params[index] ?? undefined }));
  };
  const fakes = {
    waitForReady: async () => undefined,
    navigate: open,
    push: open,
    popToTop: async () => void screens.splice(1),
    resetToRouteNames: reset,
    resetToRouteName: (name: string) => reset([name]),
    hasRouteWithName: (name: string) => names().includes(name),
    setInitialTab: async () => undefined,
    getRootState: () => ({ key: 'stack', routes: [], routeNames: loggedIn(state()) ? [TABS] : [] }),
  };
  for (const [name, fake] of Object.entries(fakes)) {
    vi.spyOn(MainNavigationService, name as keyof typeof fakes).mockImplementation(fake as never);
  }
};

const launch = async () => {
  app = startStore();
  await app.restored;
  dispatch(initialize({}));
  dispatch(authActions.startLaunchFlow());
  await vi.waitFor(() => expect(didFinishLaunch(state())).toBe(true));
};

/** How a screen sees its request end. */
const ask = (
  request: (ends: Record<'failed' | 'succeeded' | 'ended', (reason?: unknown) => void>) => UnknownAction,
) =>
  new Promise<unknown>((resolve) => {
    let answer: unknown = 'dropped';
    dispatch(
      request({
        failed: (errors) => {
          answer = (errors as { title?: string }[] | undefined)?.[0]?.title ?? 'refused';
        },
        succeeded: () => {
          answer = 'ok';
        },
        ended: () => resolve(answer),
      }),
    );
  });

const identify = (phone: string, isResend = false) =>
  ask(({ failed, succeeded, ended }) =>
    authActions.loginViaPhoneNumber(phone, false, isResend, false, failed, succeeded, ended),
  );
const verify = (userId: number, code: string) =>
  ask(({ failed, succeeded, ended }) => authActions.logIn(userId, code, failed, succeeded, ended));
const codeFor = async (phone: string): Promise<string> =>
  (await service.control('GET', `code?identifier=${encodeURIComponent(phone)}`)).code;

const signIn = async (phone: string, userId: number) => {
  expect(await identify(phone)).toBe('ok');
  expect(await verify(userId, await codeFor(phone))).toBe('ok');
};
const logOut = async () => {
  dispatch(authActions.logout());
  await vi.waitFor(() => expect(loggedIn(state())).toBe(false));
};

beforeAll(async () => {
  service = await startTestService();
  const send = fetch;
  vi.stubGlobal('fetch', (url: string, options?: RequestInit) =>
    send(url.replace(window.location.origin, service.url), options),
  );
});
afterAll(() => service.close());

beforeEach(async () => {
  await service.control('POST', 'reset');
  storage.setString(STORAGE_KEYS.AUTH_TOKEN, '');
  screens = [];
  fakeNavigation();
});

test('signs a member in, opens the tabs, and after a logout the start screen for the next one', async () => {
  await launch();
  expect(names()).toEqual(['WelcomeScreen']);

  expect(await identify(MEMBER)).toBe('ok');
  expect(screens.at(-1)).toMatchObject({
    name: 'VerificationCodeScreenSignIn',
    params: { userId: 7, code: '', autoVerify: false },
  });
  expect(await verify(7, await codeFor(MEMBER))).toBe('ok');
  await vi.waitFor(() => expect(names()).toEqual([TABS, 'HomeTab']));
  expect(storage.getString(STORAGE_KEYS.AUTH_TOKEN)).toBeTruthy();

  await logOut();
  expect(names()).toEqual(['WelcomeScreen']);
  expect(storage.getString(STORAGE_KEYS.AUTH_TOKEN)).toBeNull();
  await signIn(MEMBER, 7);
  await vi.waitFor(() => expect(names()).toEqual([TABS, 'HomeTab']));
});
