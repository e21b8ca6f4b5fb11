/*
 * Collects the code in `code` and submits it from an effect once it is complete, after a short
 * pause. `isBusy` allows one login request at a time, and `submitted` remembers what was last
 * sent, so the end of a request doesn't send the same code again. When a request ends, the effect
 * runs once more and picks up a code that was corrected meanwhile. Resending runs apart from this,
 * through its own hook.
 */
import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { CvnNavOption } from '@/navigation/options';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions } from '@/runtime/auth/actions';
import { hasVerifiedEmail, identifier, loggedIn } from '@/runtime/auth/selectors';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { PrimarySecondaryCTARow, TertiaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { useSyncedRef } from '@/ui/hooks/refs';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { AboveCard } from './AboveCard';
import { OtpInput, type OtpInputHandle } from './inputs/OtpInput';
import { PromptCard } from './PromptCard';
import { useLeaving } from './useLeaving';
import { useResendCode } from './useResendCode';
import { useStaffTitle } from './useStaffTitle';

/**
 * Sets both the number of boxes and the length at which a code is submitted; the two must agree.
 */
const CODE_LENGTH = 6;
/** Lets the last digit be seen, and corrected, before the code is on its way. */
const SUBMIT_DELAY = 300;

export interface VerificationParams {
  userId: number;
  /** Comes along only for staff who sign in as somebody else, and in development. */
  code?: string;
  /**
   * Besides going along with resend requests, it sets the staff title and lets a code be submitted
   * although somebody is already signed in.
   */
  autoVerify?: boolean;
  /** Given beside the address that the code went to. */
  phoneNumber?: string | null;
}

/**
 * Adds both routes to the app's shared parameter types; sign-in and sign-up take the same
 * parameters.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    VerificationCodeScreenSignIn: VerificationParams;
    VerificationCodeScreenSignUp: VerificationParams;
  }
}

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<{ screen: VerificationParams }>;
}

/** Takes the code that was sent, and signs in with its last digit. */
export const VerificationCodeScreen = ({ navigation, route }: Props) => {
  const { userId, autoVerify = false, phoneNumber } = route.params;
  const dispatch = useDispatch();
  const sentTo = useSelector(identifier) ?? '';
  const canSendByEmail = useSelector(hasVerifiedEmail);
  const isLoggedIn = useSelector(loggedIn);
  // A code from the route fills the state at once, so a complete one is submitted without any
  // typing.
  const [code, setCode] = useState(route.params.code ?? '');
  const [isBusy, setIsBusy] = useState(false);
  // The failure callback runs long after its render and needs the code that stands there by then.
  const latestCode = useSyncedRef(code);
  // A ref, because a change to it must not render or run the effect again.
  const submitted = useRef<string>(undefined);
  const boxes = useRef<OtpInputHandle>(null);

  useStaffTitle(autoVerify, 'verification_auto_verify_title');
  // The screen is held only while a login is pending. Once signed in it may be left, even if
  // `isBusy` has not been reset yet.
  useLeaving(isBusy && !isLoggedIn, () => {
    if (isLoggedIn && !autoVerify) navigation.setOptions({ [CvnNavOption.SHOW_LEFT]: false });
  });

  const resend = useResendCode({
    isSignUp: (route.name as string) === NAVIGATOR_ROUTE_NAMES.VERIFICATION_CODE_SCREEN_SIGNUP,
    identifier: sentTo,
    autoVerify,
    phoneNumber,
  });

  // After a login the effect must not submit again, except in the staff flow, which can begin
  // while signed in.
  const maySubmit = !isLoggedIn || autoVerify;
  useEffect(() => {
    // Each condition stops a different case: a request under way, a user already signed in, an
    // incomplete code, and one that was just sent.
    if (isBusy || !maySubmit || code.length !== CODE_LENGTH || code === submitted.current) return;
    const tellWhy = (errors?: ServiceError[]) => {
      // Corrected meanwhile: the new code goes out at once, and the old one is of no interest any more.
      if (latestCode.current.length === CODE_LENGTH && latestCode.current !== submitted.current) return;
      // Only the first error is shown. Without one, or without its title, the general wording for
      // a wrong code stands in.
      const [error] = errors ?? [];
      CvnAlertModal.alert(error?.title || t('verify_wrong_code'), error?.desc, [
        { title: t('okay'), onPress: CvnAlertModal.dismiss },
      ]);
    };
    const timer = setTimeout(() => {
      // Noted before the request starts, so `tellWhy` can tell a corrected code from the one it is
      // about.
      submitted.current = code;
      setIsBusy(true);
      // The last callback frees the effect: an unchanged code stops at `submitted`, while "123457"
      // typed over a sent "123456" goes out after the usual pause.
      dispatch(authActions.logIn(userId, code, tellWhy, undefined, () => setIsBusy(false)));
    }, SUBMIT_DELAY);
    // Every change starts the pause anew: a digit corrected after 200 ms puts the submission at
    // 500 ms, and the earlier code is not sent.
    return () => clearTimeout(timer);
  }, [code, isBusy, maySubmit, userId, dispatch, latestCode]);

  const takeCode = (typed: string) => {
    // With no request running, typing forgets the last code, so deleting a digit and entering it
    // again sends the same code once more. During a request it is kept, or the same code would go
    // out twice.
    if (!isBusy) submitted.current = undefined;
    setCode(typed);
  };

  return (
    <BackgroundScreen>
      <AboveCard>
        <Text type={TextClass.h4} role="heading">
          {t('verification_header')}
        </Text>
        <Text type={TextClass.p3}>
          {t(isEmail(sentTo) ? 'verification_first_para_email' : 'verification_first_para')}
        </Text>
      </AboveCard>
      <PromptCard onFocus={() => boxes.current?.focus()}>
        <Text type={TextClass.p3} isBold>
          {`${t('verify_digit_code')} ${sentTo}:`}
        </Text>
        <OtpInput
          ref={boxes}
          numInputs={CODE_LENGTH}
          autoFocus={false}
          value={route.params.code}
          onChangeText={takeCode}
        />
        <PrimarySecondaryCTARow
          primaryProps={{ title: t('verify_resend_code'), isDisabled: isBusy }}
          secondaryProps={{ title: t('verify_send_via_email'), isDisabled: isBusy }}
          SecondaryButton={canSendByEmail ? TertiaryCTA : null}
          onPrimaryPress={() => resend(false)}
          onSecondaryPress={() => resend(true)}
        />
      </PromptCard>
    </BackgroundScreen>
  );
};
