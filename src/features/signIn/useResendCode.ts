/*
 * Returns a function that requests another code through one of three actions, chosen by the kind
 * of identifier and by whether this is a sign-up. The same callbacks go to each: failure, success
 * and end.
 */
import { useRef } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { authActions } from '@/runtime/auth/actions';
import { type FailureFirst, onFailure } from '@/runtime/callbacks';
import { hideError, showFailure, showSuccess } from '@/ui/overlay/failures';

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
  // A ref changes at once, so a second press is stopped even before the next render.
  const isRunning = useRef(false);

  return (byEmail: boolean) => {
    if (isRunning.current) return;
    isRunning.current = true;
    hideError();
    const callbacks: FailureFirst<unknown> = [
      onFailure((errors) => showFailure(errors, t('verify_message_resent_error'))),
      () => showSuccess(t('verify_message_resent')),
      () => {
        // Reopens the way for the next press; without it, one request would block all later ones.
        isRunning.current = false;
      },
    ];

    // Only the phone actions take `byEmail`; for an email address the choice makes no difference.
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
