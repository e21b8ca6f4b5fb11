/*
 * Gives back a function that requests another verification code. The shape of the identifier and
 * isSignUp together choose one of four auth actions, and each gets the same three callbacks:
 * failure, success, and one that lets the next press through.
 */
import { useRef } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { authActions } from '@/runtime/auth/actions';
import { CvnToast, ToastPosition, ToastType } from '@/ui/overlay/CvnToast';
import { showFailure } from '@/ui/overlay/failures';

interface Options {
  isSignUp: boolean;
  /** Where the code went. */
  identifier: string;
  autoVerify: boolean;
  phoneNumber?: string | null;
}

/** Has a new code sent, by email when asked to; a second press does nothing while that runs. */
export const useResendCode = ({ isSignUp, identifier, autoVerify, phoneNumber }: Options) => {
  const dispatch = useDispatch();
  // A ref rather than state: a second press before the next render already reads true.
  const isRunning = useRef(false);

  return (byEmail: boolean) => {
    if (isRunning.current) return;
    isRunning.current = true;
    // The order matters, since the callbacks are spread as the last arguments. The tuple type
    // keeps their number fixed, which the spread needs to type-check. Only the third lowers the
    // flag.
    const callbacks = [
      (errors) => showFailure(errors, t('verify_message_resent_error')),
      () =>
        new CvnToast({
          type: ToastType.SUCCESS,
          pos: ToastPosition.TOP,
          title: t('verify_message_resent'),
        }).show(),
      () => {
        isRunning.current = false;
      },
    ] satisfies [typeof showFailure, () => void, () => void];

    // byEmail is passed on for phone numbers only; an email identifier gets its code through the
    // email actions whatever its value.
    if (!isEmail(identifier)) {
      const request = isSignUp ? authActions.signUpViaPhoneNumber : authActions.loginViaPhoneNumber;
      dispatch(request(identifier, autoVerify, true, byEmail, ...callbacks));
    } else if (isSignUp) {
      dispatch(authActions.signUpViaEmail(identifier, phoneNumber, autoVerify, true, ...callbacks));
    } else {
      dispatch(authActions.loginViaEmail(identifier, autoVerify, true, ...callbacks));
    }
  };
};
