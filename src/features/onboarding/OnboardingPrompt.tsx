import { useIsFocused } from '@react-navigation/native';
import { useRef } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import type { FieldValue } from '@/features/profileEditor/fields';
import { UpdateUserPrompt, type UpdateUserPromptProps } from '@/features/profileEditor/UpdateUserPrompt';
import type { RouteName } from '@/navigation/routes';
import { authActions } from '@/runtime/auth/actions';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { useCurrentUser } from './useCurrentUser';

interface Props extends Omit<UpdateUserPromptProps, 'user' | 'title'> {
  routeName: RouteName;
}

/** The card that takes the answer of a step and, once it is saved, asks for the next one. */
export const OnboardingPrompt = ({
  routeName,
  CTAProps,
  inputProps,
  onPrimaryPress,
  onSecondaryPress,
  ...rest
}: Props) => {
  const dispatch = useDispatch();
  const user = useCurrentUser();
  // Earlier steps wait below the first one that is shown. Their cards come when somebody goes back to them.
  const wasSeen = useRef(false);
  wasSeen.current = useIsFocused() || wasSeen.current;

  const moveOn = (then: ((value: FieldValue) => void) | undefined) => (value: FieldValue) => {
    Keyboard.dismiss();
    dispatch(authActions.moveToNextOnboardingScreen(routeName));
    then?.(value);
  };

  if (!wasSeen.current) return null;
  return (
    <UpdateUserPrompt
      {...rest}
      user={user}
      title=""
      CTAProps={{ SecondaryButton: null, primaryProps: { title: t('continue_word') }, ...CTAProps }}
      inputProps={{ autoFocus: false, ...inputProps }}
      onPrimaryPress={moveOn(onPrimaryPress)}
      onSecondaryPress={moveOn(onSecondaryPress)}
    />
  );
};
