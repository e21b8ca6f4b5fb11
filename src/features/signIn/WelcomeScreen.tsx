import { type NavigationProp, type ParamListBase, useFocusEffect } from '@react-navigation/native';
import { useCallback, useState, useSyncExternalStore } from 'react';
import { Platform, StatusBar } from 'react-native';
import { isCovered, onCoverChange, takePage } from '@/base/device/cover';
import { useBlockAndroidHardwareBack } from '@/features/gates/useBlockAndroidHardwareBack';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { useFocusEffectCustomAndroidNavBarColor } from '@/ui/card/useFocusEffectCustomAndroidNavBarColor';
import { useThemeOptionIsDark } from '@/ui/theme/useTheme';
import { introductionVideo } from './introductionVideo';
import { WelcomeView } from './WelcomeView';

const { SIGNIN_SCREEN, SIGNUP_SCREEN, VIEW_MEDIA_MODAL } = NAVIGATOR_ROUTE_NAMES;
const BLACK = '#000000';

interface Props {
  navigation: NavigationProp<ParamListBase>;
}

/** The system redraws its bar in its own colours at times; a new key draws ours again. */
const DarkStatusBar = () => {
  const isDark = useThemeOptionIsDark();
  const [visits, setVisits] = useState(0);
  useFocusEffect(useCallback(() => setVisits((before) => before + 1), []));
  return <StatusBar key={`${visits}-${isDark}`} barStyle="light-content" backgroundColor={BLACK} />;
};

const Welcome = ({ navigation }: Props) => {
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
  useBlockAndroidHardwareBack();
  useFocusEffectCustomAndroidNavBarColor({ color: BLACK });
  // The one that is seen at the start gives its place to this one.
  const isDrawnAlready = useSyncExternalStore(onCoverChange, isCovered, isCovered);
  return isDrawnAlready ? null : <Welcome navigation={navigation} />;
};
