/*
 * Passes the theme's colours on to the status bar, the Android navigation bar and the page, and
 * does so again when the theme changes. It also listens to the navigator, so that the status bar
 * is set anew when the current route changes.
 */
import { useEffect, useState } from 'react';
import { StatusBar } from 'react-native';
import { useSelector } from 'react-redux';
import { colorPage, keepScheme } from '@/base/device/pageColor';
import { MainNavigationService } from '@/navigation/service';
import { DarkMode } from '@/runtime/appInfo/actions';
import { darkMode } from '@/runtime/appInfo/persistedSelectors';
import { setAndroidNavBarColors } from '@/ui/theme/androidNavBarColors';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';

/** Keeps the system's own bars in the colours of the theme. */
export const AppStatusBar = () => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const [route, setRoute] = useState<string>();
  const { primaryBackground } = theme.colors;

  useEffect(() => {
    setAndroidNavBarColors({ color: isDark ? primaryBackground : '#ffffff', isDark });
    colorPage(primaryBackground, isDark);
  }, [primaryBackground, isDark]);

  const isChosen = useSelector(darkMode) !== DarkMode.AUTO;
  const scheme = isDark ? 'dark' : 'light';
  // A scheme is handed over only if the user has chosen one; with AUTO it is null, even though
  // isDark still has a value.
  useEffect(() => keepScheme(isChosen ? scheme : null), [isChosen, scheme]);

  // The effect returns what addListener gives back, the function that unsubscribes, so the
  // listener goes with the component.
  useEffect(
    () =>
      MainNavigationService.getNavigator().addListener('state', () =>
        setRoute(MainNavigationService.getCurrentRoute()?.key),
      ),
    [],
  );

  // A new route key makes React mount a new StatusBar, which applies its colours again even if
  // they are the same as before.
  return (
    <StatusBar
      // Screens of the system, such as its photo picker, leave the bar in their own colours.
      key={route}
      backgroundColor={isDark ? '#000000' : '#ffffff'}
      barStyle={isDark ? 'light-content' : 'dark-content'}
    />
  );
};
