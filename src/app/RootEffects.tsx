import { CommonActions, TabActions } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { afterPainting } from '@/base/afterPainting';
import { getBadgeCount } from '@/base/device/badge';
import { onDeviceEvent } from '@/base/device/events';
import { AppStateStatusEnum } from '@/base/platform';
import { storageFailure } from '@/base/storage';
import { t } from '@/base/strings';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { isStacked } from '@/navigation/stateTree';
import { AppEnterMethod, appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { authActions, type InitializePayload, initialize } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { callbackOnBootsplashIsHidden } from '@/runtime/bootSplash';
import { appMovedToForeground } from '@/runtime/general/actions';
import { disconnectSocket, verifyConnectionRequest } from '@/runtime/socket/actions';
import { isOffline } from '@/runtime/store/connectivity';
import { usePreviousValueRef, useSelectorAndRef } from '@/ui/hooks/refs';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { useAppStateStatus } from '@/ui/theme/useAppStateStatus';
import { retryPictures } from '@/ui/widgets/pictureRetry';
import { wantLaterWatchers } from './loadLaterWatchers';
import { Sidebar } from './navigators/chrome';
import { loadRemainingScreens, loadScreens } from './navigators/lazyScreen';
import { layoutRoutes } from './navigators/mainScreens';
import { screens } from './navigators/screens';

const { ACTIVE, BACKGROUND } = AppStateStatusEnum;

/** In milliseconds. */
const WARNING_TIME = 10_000;

/** Starts the workflows of the launch. What the app was started with is known before any of them looks for it. */
const useLaunch = (launch: InitializePayload) => {
  const dispatch = useDispatch();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once per process
  useEffect(() => {
    if (launch.launchData) dispatch(appInfoLaunchActions.setLaunchData(launch.launchData));
    dispatch(initialize(launch));
    dispatch(authActions.startLaunchFlow());
    return () => {
      dispatch(disconnectSocket());
    };
  }, []);
};

const openInboxWhenUnread = async () => {
  const count = await getBadgeCount();
  // It would close what lies above the tabs, with all that is being written there.
  if (isStacked(MainNavigationService.getRootState())) return;
  if (count > 0) MainNavigationService.dispatch(TabActions.jumpTo(NAVIGATOR_ROUTE_NAMES.INBOX_TAB));
};

const usePicturesAgain = () => {
  const hasNetwork = !useSelector(isOffline);
  useEffect(() => {
    if (hasNetwork) retryPictures();
  }, [hasNetwork]);
};

const useForegroundAndBackground = () => {
  const dispatch = useDispatch();
  const appState = useAppStateStatus();
  const isLoggedIn = useSelector(loggedIn);
  const [, hasLaunched] = useSelectorAndRef(didFinishLaunch);
  const wasAway = useRef(false);

  useEffect(() => {
    if (!isLoggedIn) return;
    if (appState === ACTIVE) dispatch(verifyConnectionRequest());
    if (appState === BACKGROUND) {
      dispatch(disconnectSocket({ autoReconnect: false, reconnectOnForeground: true }));
    }
  }, [isLoggedIn, appState, dispatch]);

  useEffect(() => {
    // Before the first change, what has opened the app is noted already.
    if (!appState) return;
    if (appState !== ACTIVE) {
      // An iPhone is only inactive while it asks something itself.
      wasAway.current ||= appState === BACKGROUND;
      dispatch(appInfoLaunchActions.setAppEnterMethod(null));
      return;
    }
    dispatch(appMovedToForeground());
    dispatch(appInfoLaunchActions.setAppEnterMethod(AppEnterMethod.LAUNCH));
    if (hasLaunched.current && wasAway.current) openInboxWhenUnread();
    wasAway.current = false;
  }, [appState, dispatch, hasLaunched]);
};

/**
 * Who turns out to be no professional loses tabs, and may be standing on one of them. Nobody may be moved
 * during the first steps, where the answer is given, or by a logout, which makes everybody a consumer.
 */
const useTabsOfConsumers = () => {
  const { APP_CONSUMER: isConsumer } = useFeatureFlags();
  const wasConsumer = usePreviousValueRef(isConsumer);
  const [, isLoggedIn] = useSelectorAndRef(loggedIn);
  const [, isInFirstSteps] = useSelectorAndRef(isOnboarding);
  useEffect(() => {
    const becameConsumer = isConsumer && wasConsumer.current === false;
    if (becameConsumer && isLoggedIn.current && !isInFirstSteps.current) {
      MainNavigationService.resetToRouteName(DEFAULT_LOGGED_IN_ROUTE_NAME);
    }
  }, [isConsumer, wasConsumer, isLoggedIn, isInFirstSteps]);
};

/** Before all other screens: the menu with its way out, what a sign-in goes on to need, what is large and no screen. */
const laterParts = [
  wantLaterWatchers,
  () => loadScreens(Sidebar),
  () => loadScreens(screens.HomeTab, screens.InboxTab),
  () => import('@/base/mobileVerification'),
  () => import('@/ui/text/Markdown'),
];

/** In ms. Until then the first screen, or the one that was pressed for, has the device to itself. */
const SETTLING = 600;

/** Once the first screen stands, the others are fetched: a tap need not wait for the network then. */
const useOtherScreens = () => {
  const hasLaunched = useSelector(didFinishLaunch);
  useEffect(() => {
    if (!hasLaunched) return;
    // One that doesn't arrive is fetched again when it is wanted.
    const load = () => Promise.allSettled(laterParts.map((part) => part())).then(loadRemainingScreens);
    const timer = setTimeout(load, SETTLING);
    return () => clearTimeout(timer);
  }, [hasLaunched]);
};

/** Whoever is signed in may open a case at any moment. */
const useLaterWatchers = () => {
  const isLoggedIn = useSelector(loggedIn);
  useEffect(() => (isLoggedIn ? afterPainting(wantLaterWatchers) : undefined), [isLoggedIn]);
};

/** The app goes on without a store; nobody should learn of that only by what is lost. */
const useStorageWarning = () =>
  useEffect(() => {
    const texts = { title: t('storage_failed_title'), desc: t('storage_failed_desc') };
    const warn = () => new CvnToast({ ...texts, type: ToastType.WARNING, expire: WARNING_TIME }).show();
    storageFailure.then(() => callbackOnBootsplashIsHidden(warn));
  }, []);

/** The device simulator opens screens to which no control leads. */
const useSimulatedMoves = () =>
  useEffect(
    () =>
      onDeviceEvent('navigate', ({ route, params }) => {
        const isDetail = layoutRoutes.some(({ name }) => name === route);
        const pane = isDetail ? activeNavigationService : MainNavigationService;
        void pane.dispatch(CommonActions.navigate(route, params));
      }),
    [],
  );

/** What the app does as a whole, whatever screen is open. Draws nothing, so that nothing is drawn anew for it. */
export const RootEffects = (launch: InitializePayload) => {
  useLaunch(launch);
  useForegroundAndBackground();
  usePicturesAgain();
  useTabsOfConsumers();
  useLaterWatchers();
  useOtherScreens();
  useStorageWarning();
  useSimulatedMoves();
  return null;
};
