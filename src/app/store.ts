import { configureStore, isAnyOf, type Middleware, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { captureException } from '@/base/reports';
import { IS_DEV, pingServerUrl } from '@/base/settings';
import { clearAndReinitializeStorage, closeStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { gatherOwnText, takeOwnText } from '@/domain/unsent/ownText';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { authActions, isLogout, logout } from '@/runtime/auth/actions';
import { loggedIn, token } from '@/runtime/auth/selectors';
import { restoreSlices } from '@/runtime/persistence/actions';
import { createPersistor } from '@/runtime/persistence/persistor';
import type { Persistor } from '@/runtime/persistence/types';
import { getSocketCheckerInstance } from '@/runtime/socket/checker';
import { close as closeSocket } from '@/runtime/socket/client';
import { atRest, edited, ownSteps, stepTaken } from '@/runtime/steps/slice';
import {
  checkInternetConnection,
  connectionChange,
  createConnectivityMiddleware,
} from '@/runtime/store/connectivity';
import { StoreSingletons } from '@/runtime/store/handles';
import type { AppState } from '@/runtime/store/state';
import { tellOfChanges } from '@/runtime/store/tellOfChanges';
import type { Watcher } from '@/runtime/watchers';
import { comingWatchers } from './loadLaterWatchers';
import { persistConfig } from './persistConfig';
import { bringsAnotherUser, storeReducer, userIdBroughtBy } from './rootReducer';
import { rootSaga } from './rootSaga';

/** Everything else in the small store is the user's, and goes with them. What others have written waits for them. */
const OF_THE_DEVICE: readonly string[] = [
  STORAGE_KEYS.AUTH_TOKEN,
  STORAGE_KEYS.CLOCK_DIFFERENCE,
  STORAGE_KEYS.DEVICE_ID,
  STORAGE_KEYS.IS_MOBILE_WEBVIEW_ANDROID,
  STORAGE_KEYS.IS_MOBILE_WEBVIEW_IOS,
  STORAGE_KEYS.OWN_TEXT,
  STORAGE_KEYS.SESSION_UUID,
  STORAGE_KEYS.USER_AGENT,
];

const forgetUser = () =>
  Promise.all(
    Object.values(STORAGE_KEYS)
      .filter((key) => !OF_THE_DEVICE.includes(key))
      .map((key) => storage.removeItem(key)),
  );

/** The text is there again at once: whoever has a password manager may be back before the wipe ends. */
const wipe = (ownText: string | null) => {
  const wiped = clearAndReinitializeStorage();
  if (ownText) storage.setString(STORAGE_KEYS.OWN_TEXT, ownText);
  return wiped;
};

const bringsStep = isAnyOf(edited, stepTaken);

/** At once, so that a step is on the device before its call goes out. What still runs of an earlier store writes no more. */
const createStepKeeping =
  (getPersistor: () => Persistor): Middleware<object, AppState> =>
  ({ getState }) =>
  (next) =>
  (action) => {
    // Screens may close only after a logout. What they hold is kept by then, and is not for the next user.
    if (bringsStep(action) && !loggedIn(getState())) return action;
    const before = ownSteps(getState());
    const result = next(action);
    const steps = ownSteps(getState());
    if (steps !== before && StoreSingletons.persistor === getPersistor())
      storage.setMap(STORAGE_KEYS.OWN_STEPS, steps);
    return result;
  };

/** What the device keeps of a user goes in the same moment in which the state forgets them. */
const createForgetting =
  (getPersistor: () => Persistor): Middleware<object, AppState> =>
  ({ getState, dispatch }) =>
  (next) =>
  (received) => {
    const action = received as UnknownAction;
    const before = getState();
    if (bringsAnotherUser(before, action)) void getPersistor().renew(forgetUser);
    const result = next(action);
    if (isLogout(action)) {
      const ownText = gatherOwnText(before, action.payload?.keepsText);
      void getPersistor().renew(() => wipe(ownText));
    }
    const userId = userIdBroughtBy(action);
    const own = userId == null ? undefined : takeOwnText(Number(userId));
    if (own) {
      const { CHATS, IMAGES, INSIGHT, OWN_STEPS } = getState();
      dispatch(
        restoreSlices({
          CHATS: { ...own.CHATS, ...CHATS },
          IMAGES: { ...own.IMAGES, ...IMAGES },
          INSIGHT: { ...own.INSIGHT, ...INSIGHT },
          OWN_STEPS: { ...own.OWN_STEPS, ...OWN_STEPS },
        }),
      );
    }
    return result;
  };

type AppStore = ReturnType<typeof createStore>['store'];

/** The stored token is written first and wins: it is what service calls are made with. */
const checkToken = ({ dispatch, getState }: AppStore) => {
  let userId: number | null = null;
  try {
    userId = storage.getInt(STORAGE_KEYS.USER_ID);
    const stored = storage.getString(STORAGE_KEYS.AUTH_TOKEN) || null;
    const isSame = () => (token(getState()) || null) === stored;
    if (!isSame()) dispatch(authActions.setToken(stored));
    if (!isSame()) throw new Error("Store doesn't match storage token. Logging out automatically.");
  } catch (error) {
    captureException(new Error('Loading auth token failed. Logging out automatically.'), { userId, error });
    dispatch(logout());
  }
  dispatch(appInfoLaunchActions.setRehydrated());
};

const createStore = () => {
  const sagas = createSagaMiddleware({
    onError: (error, errorInfo) => captureException(error, { errorInfo }),
  });
  const store = configureStore({
    reducer: storeReducer,
    // Neither checks nor thunks: actions carry callbacks, and workflows do the work.
    middleware: () =>
      new Tuple(
        createConnectivityMiddleware(),
        sagas,
        createForgetting(() => persistor),
        createStepKeeping(() => persistor),
      ),
    enhancers: (standard) => standard().concat(tellOfChanges),
    devTools: IS_DEV,
  });
  const persistor = createPersistor(store, persistConfig);
  return { store, persistor, sagas };
};

/** Creates a store, starts its workflows and gives it what was kept. The encrypted store has to be open. */
export const startStore = (laterWatchers: Promise<Watcher[]>) => {
  const { store, persistor, sagas } = createStore();
  StoreSingletons.store = store;
  StoreSingletons.persistor = persistor;
  const workflows = sagas.run(rootSaga, laterWatchers);
  const restored = persistor.restore().then(async () => {
    store.dispatch(restoreSlices({ OWN_STEPS: atRest(storage.getMap(STORAGE_KEYS.OWN_STEPS)) }));
    checkToken(store);
    store.dispatch(connectionChange(await checkInternetConnection(pingServerUrl)));
  });
  /** For good: the store neither calls, listens nor writes from here on. */
  const stop = () => {
    persistor.pause();
    workflows.cancel();
    getSocketCheckerInstance().stop();
    closeSocket();
  };
  return { store, persistor, restored, stop };
};

let only: ReturnType<typeof startStore> | undefined;

export const getOrCreateStore = () => {
  only ??= startStore(comingWatchers);
  return only.store;
};

/** Writes what still waits to be written. */
export const flushStore = async () => only?.persistor.flush();

export const stopStore = () => {
  closeStorage();
  only?.stop();
};

export const getPersistor = () => StoreSingletons.persistor;
