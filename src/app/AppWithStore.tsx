import { useEffect, useState } from 'react';
import { Provider } from 'react-redux';
import { captureException, setupSentry } from '@/base/reports';
import { VERSION } from '@/base/settings';
import { openStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { CrashBoundary } from './CrashBoundary';
import type { LaunchProperties } from './launchProperties';
import { loadScreens } from './navigators/lazyScreen';
import { screens } from './navigators/screens';
import { StartAgain } from './StartAgain';
import { fillSlots } from './slots';
import { getOrCreateStore } from './store';
import { ThemedApp } from './ThemedApp';

fillSlots();

type Store = ReturnType<typeof getOrCreateStore>;

/** The store reads the login as it is made, so the encrypted store has to be open by then. */
const createStore = async () => {
  setupSentry(VERSION);
  await openStorage();
  // The first view of whoever is signed in; it comes while the kept state is read.
  if (storage.getString(STORAGE_KEYS.AUTH_TOKEN)) loadScreens(screens.InboxTab, screens.HomeTab);
  return getOrCreateStore();
};

export const AppWithStore = (properties: LaunchProperties) => {
  const [store, setStore] = useState<Store>();
  const [hasFailed, setHasFailed] = useState(false);

  useEffect(() => {
    createStore().then(setStore, (error) => {
      captureException(error);
      setHasFailed(true);
    });
  }, []);

  if (hasFailed) return <StartAgain />;
  if (!store) return null;
  return (
    <CrashBoundary>
      <Provider store={store}>
        <ThemedApp {...properties} />
      </Provider>
    </CrashBoundary>
  );
};
