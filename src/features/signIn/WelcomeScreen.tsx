/*
 * Connects the welcome pages to sign-in, sign-up and the video. As long as the cover store says
 * that the pages are drawn already, nothing is drawn here; when that changes, Welcome mounts and
 * goes on from the page that takePage gives. Android adds its own status bar, a browser a button
 * for the menu.
 */
import { type NavigationProp, type ParamListBase, useFocusEffect } from '@react-navigation/native';
import { useCallback, useState, useSyncExternalStore } from 'react';
import { Platform, StatusBar, StyleSheet, View } from 'react-native';
import { isCovered, onCoverChange, takePage } from '@/base/device/cover';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useBlockAndroidHardwareBack } from '@/features/gates/useBlockAndroidHardwareBack';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { useFocusEffectCustomAndroidNavBarColor } from '@/ui/card/useFocusEffectCustomAndroidNavBarColor';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useInsets } from '@/ui/hooks/useInsets';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { useTheme, useThemeOptionIsDark } from '@/ui/theme/useTheme';
import { introductionVideo } from './introductionVideo';
import { BAR_HEIGHT, WelcomeView } from './WelcomeView';

const { SIGNIN_SCREEN, SIGNUP_SCREEN, VIEW_MEDIA_MODAL } = NAVIGATOR_ROUTE_NAMES;
/**
 * Colours the status bar and Android's navigation bar alike, whatever the theme.
 */
const BLACK = '#000000';

interface Props {
  navigation: NavigationProp<ParamListBase>;
}

/** The system redraws its bar in its own colours at times; a new key draws ours again. */
const DarkStatusBar = () => {
  const isDark = useThemeOptionIsDark();
  // The first focus makes it 1, and a change of theme then turns the key from "1-false" into
  // "1-true", which also mounts the bar anew.
  const [visits, setVisits] = useState(0);
  // The callback must stay the same between drawings. A new one would run the effect again, which
  // sets state and so draws again, without end.
  useFocusEffect(useCallback(() => setVisits((before) => before + 1), []));
  return <StatusBar key={`${visits}-${isDark}`} barStyle="light-content" backgroundColor={BLACK} />;
};

/** Phones open the menu with a swipe from the edge, which belongs to the browser in one. */
const MenuButton = () => {
  const { black } = useTheme().colors;
  return (
    <CvnPressableOpacity
      testID={TestId.NAV_SIDEBAR}
      aria-label={t('tab_settings_title')}
      hitSlop={EXTRA_LARGE_HIT_SLOP}
      onPress={MainNavigationService.openDrawer}
      style={[styles.menu, { top: useInsets().top }]}
    >
      <Icon type={IconType.MENU} iconSize={20} color={black} />
    </CvnPressableOpacity>
  );
};

/**
 * Apart from WelcomeScreen so that takePage waits until the cover is gone. As state of
 * WelcomeScreen the page would be taken while people can still turn pages on the cover.
 */
const Welcome = ({ navigation }: Props) => {
  // Called at mount; later drawings keep the page that was taken.
  const [initialPage] = useState(takePage);
  return (
    <WelcomeView
      initialPage={initialPage}
      onLogIn={() => navigation.navigate(SIGNIN_SCREEN)}
      onSignUp={() => navigation.navigate(SIGNUP_SCREEN)}
      onPlayVideo={(address) => MainNavigationService.navigate(VIEW_MEDIA_MODAL, introductionVideo(address))}
    >
      {Platform.OS === 'android' && <DarkStatusBar />}
    </WelcomeView>
  );
};

/** What people see who are not signed in. */
export const WelcomeScreen = ({ navigation }: Props) => {
  // These hooks stand before the early return, as React needs the same hooks in the same order in
  // each drawing.
  useBlockAndroidHardwareBack();
  useFocusEffectCustomAndroidNavBarColor({ color: BLACK });
  // The one that is seen at the start gives its place to this one.
  const isDrawnAlready = useSyncExternalStore(onCoverChange, isCovered, isCovered);
  // Keeps a second copy of the pages from being mounted under the first. The store's reader is
  // also given for drawing on a server, so both start from the same source.
  if (isDrawnAlready) return null;
  return (
    <View style={styles.screen}>
      <Welcome navigation={navigation} />
      {Platform.OS === 'web' && <MenuButton />}
    </View>
  );
};

/**
 * The menu button is as high as the bar of WelcomeView and starts below the top inset, with its
 * icon centred in that height.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  menu: {
    position: 'absolute',
    left: spacingScale.standard,
    height: BAR_HEIGHT,
    justifyContent: 'center',
  },
});
