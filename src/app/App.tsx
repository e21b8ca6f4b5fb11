/*
 * Builds the root of the app: the navigation container in the theme's colours, with the navigator,
 * keyboard, overlay, link, launch and notification parts inside it and the error dialog beside it.
 * When the container is ready, beginWithFirstScreen starts the screen reports and, on the default
 * logged-out route, takes away splash and cover. Once the splash is hidden, fulfilWish carries out
 * what was pressed on the cover. Later changes of the navigation state go to reportScreenView.
 */
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useMemo } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { isCovered, leaveCover, lowerCover } from '@/base/device/cover';
import { removeSplash } from '@/base/device/splash';
import { DEFAULT_LOGGED_OUT_ROUTE_NAME, type RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import type { InitializePayload } from '@/runtime/auth/actions';
import { token } from '@/runtime/auth/selectors';
import { callbackOnBootsplashIsHidden } from '@/runtime/bootSplash';
import { StoreSingletons } from '@/runtime/store/handles';
import { ErrorDialogContainer } from '@/ui/dialog/ErrorDialogContainer';
import { useFocusRescue } from '@/ui/hooks/useFocusRescue';
import { CvnKeyboardProvider } from '@/ui/keyboard/CvnKeyboardProvider';
import { KeyboardRoom } from '@/ui/keyboard/KeyboardRoom';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { useStrayPresses } from '@/ui/press/useStrayPresses';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { AppStatusBar } from './AppStatusBar';
import { IncomingLinks } from './links/IncomingLinks';
import { CreateAppNavigator } from './navigators/CreateAppNavigator';
import { loadScreens } from './navigators/lazyScreen';
import { screens } from './navigators/screens';
import { useBrowserHistory } from './navigators/useBrowserHistory';
import { useDocumentTitle } from './navigators/useDocumentTitle';
import { useEscapeKey } from './navigators/useEscapeKey';
import { useStrayCaret } from './navigators/useStrayCaret';
import { CvnNotificationProvider } from './push/CvnNotificationProvider';
import { RootEffects } from './RootEffects';
import { reportScreenView, startScreenViews } from './screenViews';

const useNavigationTheme = () => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  // The memo keeps the same theme object until the theme changes; a new one at each render would
  // make everything that reads the navigation theme render again.
  return useMemo(() => {
    const { blue, primaryBackground, primaryText, divider } = theme.colors;
    const colors = {
      primary: blue,
      background: primaryBackground,
      text: primaryText,
      card: primaryBackground,
      border: divider,
      notification: blue,
    };
    // The library's default theme comes first and supplies what is not set here.
    return { ...DefaultTheme, dark: isDark, colors };
  }, [theme, isDark]);
};

/** Who has pressed on the cover finds there what they pressed for, or their half-filled form. */
const fulfilWish = async () => {
  // A load that did not succeed is tried again for as long as the cover stands. Without a cover
  // the loop does not run at all.
  let hasCome = false;
  // An empty screen would take the form's place, and what was pressed there would be lost.
  while (isCovered() && !hasCome) hasCome = await loadScreens(screens.SignInScreen, screens.SignUpScreen);
  // The token is read inside this callback, after the screens have loaded, because the login can
  // change during that wait.
  await leaveCover(async ({ name, params }) => {
    // Somebody may have signed in in another tab meanwhile, and is at home.
    if (token(StoreSingletons.store?.getState())) return;
    // The cover hands over a plain name and parameters, so the casts take the place of the route
    // types: a name without a route would not be noticed by the compiler.
    await MainNavigationService.navigate(name as RouteName, params as never);
  });
};

const beginWithFirstScreen = () => {
  startScreenViews();
  // Registered before the early return below, so that it also holds when the splash is removed
  // from elsewhere later.
  callbackOnBootsplashIsHidden(fulfilWish);
  // Where somebody who is signed in begins is found out behind the launch screen.
  if (MainNavigationService.getCurrentRoute()?.name !== DEFAULT_LOGGED_OUT_ROUTE_NAME) return;
  // Reached on the default logged-out route alone; on another first route, splash and cover are
  // left standing here.
  removeSplash();
  lowerCover();
};

/**
 * The hooks run above NavigationContainer and so cannot use its context; anything that needs
 * useNavigation belongs inside. React runs the effects of siblings in their order, which is why
 * IncomingLinks must stay above RootEffects. The container's own document title is switched off,
 * so that it does not overwrite one set elsewhere. ErrorDialogContainer stands outside the
 * container and has to work without navigation.
 */
export const App = (launch: InitializePayload) => {
  useEscapeKey();
  useStrayPresses();
  useFocusRescue();
  useStrayCaret();
  useDocumentTitle();
  useBrowserHistory();
  return (
    <SafeAreaProvider>
      <NavigationContainer
        navigationInChildEnabled
        ref={MainNavigationService.getNavigator()}
        theme={useNavigationTheme()}
        documentTitle={{ enabled: false }}
        onReady={beginWithFirstScreen}
        onStateChange={reportScreenView}
      >
        <AppStatusBar />
        <CvnSuperimposerProvider>
          <KeyboardRoom>
            <CreateAppNavigator />
          </KeyboardRoom>
        </CvnSuperimposerProvider>
        <CvnKeyboardProvider />
        {/* Before the launch begins: it wants to know what the app was opened with. */}
        <IncomingLinks />
        <RootEffects {...launch} />
        <CvnNotificationProvider />
      </NavigationContainer>
      <ErrorDialogContainer />
    </SafeAreaProvider>
  );
};
