/*
 * Shows the user's own photo in the header, and a press on it opens the profile. The outer
 * component decides whether there is a photo; the inner one reads the user and draws.
 */
import { useSelector } from 'react-redux';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { openProfile } from '@/features/agents/openProfile';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { User } from '@/models/user';
import { loggedIn } from '@/runtime/auth/selectors';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useTheme } from '@/ui/theme/useTheme';
import { NAV_USER_IMAGE_SIZE } from './headerSizes';

/**
 * Kept apart so that the user is selected from the store just while the photo is shown.
 */
const Photo = () => {
  const user = useSelector(myUserSelectors.getUser);
  const { black, white } = useTheme().colors;
  return (
    <AgentPhoto
      agent={user}
      size={NAV_USER_IMAGE_SIZE}
      border={User.hasJoinedPilot(user)}
      altTextColor={white}
      altTextBackgroundColor={black}
      hitSlop={LARGE_HIT_SLOP}
      onPress={() => openProfile(user.id, User.getPreferredName({ user }))}
    />
  );
};

/** The way to the own profile, for those whose header has one. */
export const HeaderPhoto = () => {
  const { HEADER_SHOW_PROFILE } = useFeatureFlags();
  const isLoggedIn = useSelector(loggedIn);
  const isInFirstSteps = useSelector(isOnboarding);
  // All three must hold: the flag is on, the user is logged in, and onboarding is over.
  return HEADER_SHOW_PROFILE && isLoggedIn && !isInFirstSteps ? <Photo /> : null;
};
