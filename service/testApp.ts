import { laterWatchers } from '@/app/laterWatchers';
import { persistConfig } from '@/app/persistConfig';
import { startStore } from '@/app/store';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { myUserActions } from '@/domain/myUser/actions';
import { authActions } from '@/runtime/auth/actions';
import { StoreSingletons } from '@/runtime/store/handles';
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
  // Those of the test before, which may have come late.
  await storage.removeItem(STORAGE_KEYS.OWN_STEPS);
  const { store, restored } = startWholeStore();
  await restored;
  store.dispatch(authActions.setToken(await service.signIn({ id: 7 })));
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(myUserActions.getUser({ alwaysCallback }));
  });
  return store;
};

/** Knows nothing of what the store before it has kept so far. */
export const startOnAnotherDevice = async (service: TestService) => {
  StoreSingletons.persistor?.pause();
  await storage.removeItem(persistConfig.key);
  return startSignedIn(service);
};
