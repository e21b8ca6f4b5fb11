import { laterWatchers } from '@/app/laterWatchers';
import { startStore } from '@/app/store';
import { myUserActions } from '@/domain/myUser/actions';
import { authActions } from '@/runtime/auth/actions';
import { startTestService } from './testing';

type TestService = Awaited<ReturnType<typeof startTestService>>;

/** For the tests of one file: the service that the app's own calls reach, as new before each test. */
export const serveApp = async (): Promise<TestService> => {
  const service = await startTestService();
  const send = fetch;
  vi.stubGlobal('fetch', (url: string, options?: RequestInit) =>
    send(url.replace(window.location.origin, service.url), options),
  );
  beforeEach(() => service.control('POST', 'reset'));
  afterAll(() => service.close());
  return service;
};

/** With all of its workflows at once. */
export const startWholeStore = () => startStore(Promise.resolve(laterWatchers));

/** A store of its own, with a seeded professional signed in. */
export const startSignedIn = async (service: TestService) => {
  const { store, restored } = startWholeStore();
  await restored;
  store.dispatch(authActions.setToken(await service.signIn({ id: 7 })));
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(myUserActions.getUser({ alwaysCallback }));
  });
  return store;
};
