/*
 * Shows the phone step: the heading with its progress, and a prompt that starts with the user's
 * primary number. Once the prompt reports success, the keyboard is closed and the next onboarding
 * screen is asked for.
 */
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { UpdateUserIdentifierPrompt } from '@/features/profileEditor/UpdateUserIdentifierPrompt';
import { API_FIELDS, User } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions } from '@/runtime/auth/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { OnboardingMainContent } from './OnboardingMainContent';
import { useCurrentUser } from './useCurrentUser';

/**
 * Names this step twice, for its progress and as the place to move on from, so both must stay the
 * same route.
 */
const ROUTE = NAVIGATOR_ROUTE_NAMES.PHONE_SCREEN;

/** Asks for a phone number that answers: who signed up by email has not proved theirs yet. */
export const PhoneScreen = () => {
  const dispatch = useDispatch();
  const user = useCurrentUser();
  return (
    <BackgroundScreen>
      <OnboardingMainContent routeName={ROUTE} title={t('phone_header')} />
      <UpdateUserIdentifierPrompt
        apiField={API_FIELDS.PHONE_NUMBER}
        initialValue={User.getPrimaryPhoneString(user)}
        allowNoChange
        onSuccess={() => {
          // The keyboard is put away first, so that it is not still up when the next screen comes.
          Keyboard.dismiss();
          dispatch(authActions.moveToNextOnboardingScreen(ROUTE));
        }}
      />
    </BackgroundScreen>
  );
};
