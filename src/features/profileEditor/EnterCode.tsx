/*
 * Takes the code that was sent to a new phone number or email address and has it verified. Text
 * goes from the boxes to takeCode, and useCodeEntry calls submit with the code; the outcome comes
 * back through fail, finish and onSuccess. Asking for another code repeats the change action for
 * the same identifier. The owner is told through onRunningChange while either request runs.
 */
import { useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { CodeBoxes } from '@/features/signIn/CodeBoxes';
import type { OtpInputHandle } from '@/features/signIn/inputs/OtpInput';
import { useCodeEntry } from '@/features/signIn/useCodeEntry';
import { USER_IDENTIFIER_METHOD } from '@/runtime/auth/actions';
import { onFailure } from '@/runtime/callbacks';
import { PromptCard } from '@/ui/card/PromptCard';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { alertFailure, alertOkay } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { IdentifierInputProps } from './EnterIdentifier';

interface Props {
  method: USER_IDENTIFIER_METHOD;
  /** Where the code went. */
  identifier: string;
  inputProps: IdentifierInputProps;
  onRunningChange(isRunning: boolean): void;
  onBack(): void;
  onSuccess?(): void;
}

/** Takes the code that proves that a phone number or email address is the user's own. */
export const EnterCode = ({
  method,
  identifier,
  inputProps: { autoFocus = true },
  onRunningChange,
  onBack,
  onSuccess,
}: Props) => {
  const dispatch = useDispatch();
  const boxes = useRef<OtpInputHandle>(null);
  const [isResending, setIsResending] = useState(false);

  const { isBusy, takeCode } = useCodeEntry({
    // finish goes in as the last callback, beside those for failure and success, so the code entry
    // learns that the request is over.
    submit: (code, { fail, finish }) =>
      dispatch(
        myUserActions.verifyUserIdentifier(
          code,
          identifier,
          onFailure((errors) => {
            // fail takes the errors first and answers whether they are still to be told. If not,
            // the boxes keep what is in them and no alert appears.
            if (!fail(errors)) return;
            boxes.current?.startOver();
            alertFailure(errors, t('generic_error_title'), t('generic_error_desc'));
          }),
          () => onSuccess?.(),
          finish,
        ),
      ),
  });

  const isRunning = isBusy || isResending;
  useEffect(() => {
    onRunningChange(isRunning);
    // Without this an owner would go on believing in a running request after the card has gone. It
    // also runs between two values: from idle to busy the owner hears false and then true.
    return () => onRunningChange(false);
  }, [isRunning, onRunningChange]);

  const resend = () => {
    // The button is disabled only while a code is being verified, so a second press during a
    // resend has to be dropped here.
    if (isResending) return;
    setIsResending(true);
    // The press on the button took the focus, and the next thing to type is the new code.
    boxes.current?.focus();
    // Both actions take the same arguments, so the method decides only which one is dispatched.
    const change =
      method === USER_IDENTIFIER_METHOD.PHONE ? myUserActions.changeUserPhone : myUserActions.changeUserEmail;
    // The last callback is the only place where isResending is ended. The actions must therefore
    // call it after a failure as well as after a success, or no further code could be asked for.
    dispatch(
      change(
        identifier,
        onFailure((errors) =>
          alertFailure(errors, t('verify_message_resent_error'), t('generic_error_desc')),
        ),
        () => alertOkay(t('verify_message_resent')),
        () => setIsResending(false),
      ),
    );
  };

  return (
    <PromptCard onFocus={autoFocus ? () => boxes.current?.focus() : undefined}>
      <Text type={TextClass.p3} isBold>
        {`${t('verify_digit_code')} ${identifier}:`}
      </Text>
      <CodeBoxes ref={boxes} onChangeText={takeCode} />
      <PrimarySecondaryCTARow
        primaryProps={{ title: t('verify_resend_code'), isDisabled: isBusy }}
        secondaryProps={{ title: t('back'), isDisabled: isBusy }}
        onPrimaryPress={resend}
        onSecondaryPress={onBack}
      />
    </PromptCard>
  );
};
