import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { t } from '@/base/strings';
import { CvnNavOption, type CvnNavOptions, canNavGoBack } from '@/navigation/options';
import { getPropsFromNavOptions, NavHeader } from './chrome';

/** A screen's options: those of the stack, and those that the app's own header reads. */
export type ScreenOptions = NativeStackNavigationOptions & Omit<CvnNavOptions, 'title'>;

export type ScreenRoute = RouteProp<ParamListBase>;

interface Screen {
  navigation: NavigationProp<ParamListBase>;
  route: ScreenRoute;
}

export const drawHeader = (route: ScreenRoute, options: CvnNavOptions) => (
  <NavHeader route={route} {...getPropsFromNavOptions(options)} />
);

export const buildDefaultNavigationOptions = ({
  navigation,
  route,
  isModal,
}: Screen & { isModal?: boolean }): ScreenOptions => ({
  gestureEnabled: IS_PLATFORM_IOS,
  // iOS would otherwise go back with a swipe that is meant for a slider or a message.
  fullScreenGestureEnabled: false,
  headerShown: true,
  header: ({ options }) =>
    drawHeader(route, {
      [CvnNavOption.SHOW_LEFT]: canNavGoBack(navigation),
      [CvnNavOption.IS_MODAL]: isModal,
      ...options,
    }),
});

/** The way back is fixed when a step is shown: what comes before it may change while it is filled in. */
export const onboardingScreenOptions = ({ navigation, route }: Screen): ScreenOptions => {
  const showLeft = canNavGoBack(navigation);
  return {
    title: t('onboarding_title'),
    header: ({ options }) => drawHeader(route, { [CvnNavOption.SHOW_LEFT]: showLeft, ...options }),
  };
};

/** From the top of the screen, in points. A drag that begins further down belongs to what the screen holds. */
const REACH_OF_CLOSING_GESTURE = 135;

/** A fresh record, to be merged last: a modal moves and closes like one whatever else its options say. */
export const getModalTransitionPreset = (): ScreenOptions => ({
  animation: IS_PLATFORM_IOS ? 'slide_from_bottom' : 'fade_from_bottom',
  gestureEnabled: IS_PLATFORM_IOS,
  gestureDirection: 'vertical',
  fullScreenGestureEnabled: true,
  gestureResponseDistance: { bottom: REACH_OF_CLOSING_GESTURE },
  [CvnNavOption.IS_MODAL]: true,
});
