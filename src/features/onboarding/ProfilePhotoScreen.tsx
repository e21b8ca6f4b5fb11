import { Image, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { useGetAgentPhotoUrl } from '@/features/agents/useGetAgentPhotoUrl';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions } from '@/runtime/auth/actions';
import { generalSelectors } from '@/runtime/general/selectors';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { SOURCE_IMAGE_AVATAR_BLUE } from '@/ui/background/sources';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { OnboardingMainContent } from './OnboardingMainContent';
import { ProfileImageUploadPrompt } from './ProfileImageUploadPrompt';
import { useCurrentUser } from './useCurrentUser';

const ROUTE = NAVIGATOR_ROUTE_NAMES.PROFILE_PHOTO_SCREEN;
const PHOTO_SIZE = 200;
/** In a lower window the card would hide a photo that has room around it. */
const HIGH_WINDOW = 700;

export const ProfilePhotoScreen = () => {
  const dispatch = useDispatch();
  const url = useGetAgentPhotoUrl({ agent: useCurrentUser() });
  // In a window 650 high the area is 200, just the photo. At 700 or more it is 400, and the
  // centred photo has 100 free above and below.
  const height = useWindowHeight() < HIGH_WINDOW ? PHOTO_SIZE : 2 * PHOTO_SIZE;
  // The photo waits until the card has come in. Its area has a fixed height from the start, so
  // nothing moves when the photo appears.
  const isCardIn = useSelector(generalSelectors.cardDoneAnimatingIn);
  const moveOn = () => dispatch(authActions.moveToNextOnboardingScreen(ROUTE));
  return (
    <BackgroundScreen>
      <OnboardingMainContent
        routeName={ROUTE}
        title={t('profile_photo_header')}
        bodyTextList={[t('profile_photo_first_para'), t('profile_photo_second_para')]}
      >
        <View style={[styles.area, { height }]}>
          {isCardIn && (
            <Image
              source={url ? { uri: url } : SOURCE_IMAGE_AVATAR_BLUE}
              alt={t('profile_photo_alt')}
              style={styles.photo}
            />
          )}
        </View>
      </OnboardingMainContent>
      <ProfileImageUploadPrompt onSkip={moveOn} onContinue={moveOn} />
    </BackgroundScreen>
  );
};

/**
 * Half of 200 is a radius of 100, which makes the square photo a circle; width and height must
 * stay equal for that.
 */
const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center' },
  photo: { width: PHOTO_SIZE, height: PHOTO_SIZE, borderRadius: PHOTO_SIZE / 2 },
});
