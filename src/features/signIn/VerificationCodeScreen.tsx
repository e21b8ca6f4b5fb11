/*
 * Takes a code for the user in the route params and logs in with it. Digits go from the boxes to
 * takeCode, and useCodeEntry calls submit, which dispatches logIn with one callback for failure
 * and one for the end. A failure that is to be told empties the boxes and shows why. Sending the
 * code again leads back to the boxes.
 */
import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useRef } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { CvnNavOption } from '@/navigation/options';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions } from '@/runtime/auth/actions';
import { hasVerifiedEmail, identifier, loggedIn } from '@/runtime/auth/selectors';
import { onFailure } from '@/runtime/callbacks';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { PromptCard } from '@/ui/card/PromptCard';
import { PrimarySecondaryCTARow, TertiaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { alertFailure } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { AboveCard } from './AboveCard';
import { CodeBoxes } from './CodeBoxes';
import type { OtpInputHandle } from './inputs/OtpInput';
import { useCodeEntry } from './useCodeEntry';
import { useLeaving } from './useLeaving';
import { useResendCode } from './useResendCode';
import { useStaffTitle } from './useStaffTitle';

/** Lets the last digit be seen, and corrected, before the code is on its way. */
const SUBMIT_DELAY = 300;

interface VerificationParams {
  userId: number;
  /** Comes along only for staff who sign in as somebody else, and in development. */
  code?: string;
  /**
   * Counts as false when left out.
   */
  autoVerify?: boolean;
  /** Given beside the address that the code went to. */
  phoneNumber?: string | null;
}

/**
 * One component serves both routes. Their names tell them apart, which matters for sending the
 * code again.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    VerificationCodeScreenSignIn: VerificationParams;
    VerificationCodeScreenSignUp: VerificationParams;
  }
}

interface Props {
  navigation: NavigationProp<ParamListBase>;
  /**
   * The params are required here, unlike on the screens before, since there is no login without a
   * userId.
   */
  route: RouteProp<{ screen: VerificationParams }>;
}

/** Takes the code that was sent, and signs in with its last digit. */
export const VerificationCodeScreen = ({ navigation, route }: Props) => {
  const { userId, autoVerify = false, phoneNumber } = route.params;
  const dispatch = useDispatch();
  // The fallback gives isEmail and the line above the boxes a string when no identifier is stored.
  const sentTo = useSelector(identifier) ?? '';
  const canSendByEmail = useSelector(hasVerifiedEmail);
  const isLoggedIn = useSelector(loggedIn);
  const boxes = useRef<OtpInputHandle>(null);

  // Entry ends once somebody is logged in, except with autoVerify, where staff may be logged in
  // already: logged in without autoVerify gives false, with it true.
  const { isBusy, takeCode } = useCodeEntry({
    initialCode: route.params.code,
    isEnabled: !isLoggedIn || autoVerify,
    delay: SUBMIT_DELAY,
    // The entry hook lends fail and finish to each attempt, so that it learns how the attempt
    // ended.
    submit: (code, { fail, finish }) => {
      const tellWhy = (errors?: ServiceError[]) => {
        // If fail returns false, this failure is passed over: the digits stay and no alert comes.
        if (!fail(errors)) return;
        boxes.current?.startOver();
        alertFailure(errors, t('verify_wrong_code'));
      };
      // The finish callback is the fifth argument, so the fourth has to be filled with undefined.
      dispatch(authActions.logIn(userId, code, onFailure(tellWhy), undefined, finish));
    },
  });

  useStaffTitle(autoVerify, 'verification_auto_verify_title');
  // The condition holds while a request runs and nobody is logged in, so it stays false for staff
  // who already are.
  useLeaving(isBusy && !isLoggedIn, () => {
    // After an ordinary login the left item of the header is hidden; staff keep theirs.
    if (isLoggedIn && !autoVerify) navigation.setOptions({ [CvnNavOption.SHOW_LEFT]: false });
  });

  // The cast is needed because the type of the prop knows the route by the name "screen" alone,
  // which could not equal the constant.
  const sendAgain = useResendCode({
    isSignUp: (route.name as string) === NAVIGATOR_ROUTE_NAMES.VERIFICATION_CODE_SCREEN_SIGNUP,
    identifier: sentTo,
    autoVerify,
    phoneNumber,
  });
  const resend = (byEmail: boolean) => {
    sendAgain(byEmail);
    // The press may have taken the focus, and the new code is to be typed next.
    boxes.current?.focus();
  };

  // The boxes and useCodeEntry start from the same code of the route, so what is seen is what
  // would be sent. The button for email is drawn only if canSendByEmail is true.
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
        <CodeBoxes ref={boxes} value={route.params.code} onChangeText={takeCode} />
        <PrimarySecondaryCTARow
          primaryProps={{ title: t('verify_resend_code'), isDisabled: isBusy }}
          secondaryProps={{ title: t('verify_send_via_email'), isDisabled: isBusy }}
          SecondaryButton={canSendByEmail ? TertiaryCTA : null}
          primaryButtonStyle={half}
          secondaryButtonStyle={half}
          onPrimaryPress={() => resend(false)}
          onSecondaryPress={() => resend(true)}
        />
      </PromptCard>
    </BackgroundScreen>
  );
};

/** Both titles are long. */
const half = { width: '45%', flexGrow: 1 } as const;
