import { laterWatchers } from '@/app/laterWatchers';
import { persistConfig } from '@/app/persistConfig';
import { startStore } from '@/app/store';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { myUserActions } from '@/domain/myUser/actions';
import { authActions } from '@/runtime/auth/actions';
import { restoreSlices } from '@/runtime/persistence/actions';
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
  beforeEach(async () => {
    await service.control('POST', 'reset');
    // Its records begin anew, and this device has neither changed nor paid for any of them.
    const { OWN_STEPS, UNANSWERED_WISHES, SENT_PAYMENTS } = STORAGE_KEYS;
    for (const key of [OWN_STEPS, UNANSWERED_WISHES, SENT_PAYMENTS]) await storage.removeItem(key);
  });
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
  store.dispatch(restoreSlices({ FORMS: {} }));
  store.dispatch(authActions.setToken(await service.signIn({ id: 7 })));
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(myUserActions.getUser({ alwaysCallback }));
  });
  return store;
};

/** The app ends, with all that it still does, and is started anew with what the device has kept. */
export const startAgain = async () => {
  await StoreSingletons.persistor?.flush();
  StoreSingletons.persistor?.pause();
  const { store, restored } = startWholeStore();
  await restored;
  return store;
};

/** Knows nothing of what the store before it has kept so far. */
export const startOnAnotherDevice = async (service: TestService) => {
  StoreSingletons.persistor?.pause();
  await storage.removeItem(persistConfig.key);
  return startSignedIn(service);
};
