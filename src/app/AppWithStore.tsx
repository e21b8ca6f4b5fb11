/*
 * Starts the app in this tab and shows it once its store exists. On mount, createStore claims the
 * live tab, opens the storage and makes the store, which then goes to the Provider. The departure
 * object lets another tab take over: its callbacks switch this component to the restart screen and
 * flush or stop the store. A failed start is reported and shows a restart screen too.
 */
import { useEffect, useRef, useState } from 'react';
import { Provider } from 'react-redux';
import { becomeLiveTab, type Departure } from '@/base/device/liveTab';
import { captureException, setupSentry } from '@/base/reports';
import { VERSION } from '@/base/settings';
import { closeStorage, openStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { t } from '@/base/strings';
import { CrashBoundary } from './CrashBoundary';
import type { LaunchProperties } from './launchProperties';
import { loadScreens } from './navigators/lazyScreen';
import { getOpeningPlace } from './navigators/openingPlace';
import { screens } from './navigators/screens';
import { StartAgain } from './StartAgain';
import { fillSlots } from './slots';
import { flushStore, getOrCreateStore, stopStore } from './store';
import { ThemedApp } from './ThemedApp';

// Runs as the module loads, before a component renders or a store is made.
fillSlots();

type Store = ReturnType<typeof getOrCreateStore>;

/** They come while the kept state is read. */
const loadFirstScreens = () => {
  const isSignedIn = storage.getString(STORAGE_KEYS.AUTH_TOKEN);
  const names = isSignedIn ? ['InboxTab', 'HomeTab', getOpeningPlace()] : ['SignInScreen', 'SignUpScreen'];
  // Names without an entry in screens are dropped. The load is not awaited, so the store does not
  // wait for it.
  loadScreens(...names.flatMap((name) => screens[name as keyof typeof screens] ?? []));
};

/** The store reads the login as it is made, so the encrypted store has to be open by then. */
const createStore = async ({ handOver, leave }: Departure) => {
  setupSentry(VERSION);
  let hasLeft = false;
  await becomeLiveTab({
    handOver,
    // Wraps the caller's leave to note the departure, which can come during either of the awaits
    // below.
    leave() {
      hasLeft = true;
      leave();
    },
  });
  await openStorage();
  // Of several tabs that open together, one may have to leave before it has begun.
  if (hasLeft) return void closeStorage();
  const store = getOrCreateStore();
  loadFirstScreens();
  return store;
};

export const AppWithStore = (properties: LaunchProperties) => {
  const [store, setStore] = useState<Store>();
  const [hasFailed, setHasFailed] = useState(false);
  const [isElsewhere, setIsElsewhere] = useState(false);
  // Holds the resolve function of a running handOver until the screens are gone.
  const onScreensClosed = useRef<() => void>(undefined);

  useEffect(() => {
    // Effects run after React has committed the restart screen, so by now the app's screens are
    // unmounted and handOver may go on to flush.
    if (isElsewhere) onScreensClosed.current?.();
  }, [isElsewhere]);

  useEffect(() => {
    const departure: Departure = {
      async handOver() {
        // Screens give the store what was typed into them as they close.
        await new Promise<void>((resolve) => {
          onScreensClosed.current = resolve;
          setIsElsewhere(true);
        });
        // Has to follow the wait above: flushed earlier, the store would lack what the closing
        // screens give it.
        await flushStore();
      },
      leave() {
        stopStore();
        setIsElsewhere(true);
      },
    };
    // A tab that left early resolves with undefined, which keeps the store unset; leave has
    // already switched the screen by then.
    createStore(departure).then(setStore, (error) => {
      captureException(error);
      setHasFailed(true);
    });
  }, []);

  // Comes before the other two checks, so a tab that had to leave says so even if its start failed
  // or never finished.
  if (isElsewhere) return <StartAgain reason={t('other_tab_title')} action={t('other_tab_use_here')} />;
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
