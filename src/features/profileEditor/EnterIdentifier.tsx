/*
 * Takes a new phone number or email address, checks it and asks for a code to be sent there. The
 * method chooses the input, its ref, the check and the action. The text stays in the input and is
 * read through the ref when needed. A submit is dropped while another runs, counts as cancelling
 * if nothing changed, and is refused if the value is malformed; only then is the request sent, and
 * onSent passes the value on.
 */
import { useRef } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { myUserActions } from '@/domain/myUser/actions';
import { LabeledEmailInput } from '@/features/signIn/inputs/LabeledEmailInput';
import { PhoneNumberInput, type PhoneNumberInputHandle } from '@/features/signIn/inputs/PhoneNumberInput';
import { USER_IDENTIFIER_METHOD } from '@/runtime/auth/actions';
import { onFailure } from '@/runtime/callbacks';
import { PromptCard } from '@/ui/card/PromptCard';
import { PrimarySecondaryCTARow, TertiaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { useIsMounted } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import type { TextEntryInputHandle } from '@/ui/input/TextEntryInput';
import type { TextInputProps } from '@/ui/input/TextInput';
import { alertFailure, alertOkay } from '@/ui/overlay/failures';

/**
 * The ref and the value are left out because the inputs here hold their own text and this
 * component needs the ref to read it.
 */
export type IdentifierInputProps = Omit<TextInputProps, 'ref' | 'value'>;

interface Props {
  method: USER_IDENTIFIER_METHOD;
  /**
   * Kept apart from unchangedValue, since the text to start with need not be the one that is
   * already in force.
   */
  defaultValue: string;
  /** Submitting this very value means that nothing should change. */
  unchangedValue?: string;
  inputProps: IdentifierInputProps;
  onRunningChange(isRunning: boolean): void;
  onEdit?(value: string): void;
  onCancel?(): void;
  onSent(identifier: string): void;
}

/** Takes the new phone number or email address, and has a code sent to it. */
export const EnterIdentifier = ({
  method,
  defaultValue,
  unchangedValue,
  inputProps: { autoFocus = true, ...inputProps },
  onRunningChange,
  onEdit,
  onCancel,
  onSent,
}: Props) => {
  const dispatch = useDispatch();
  // The state disables the button, while submit reads the ref, because the inputs can submit as
  // well without going through the button.
  const [isBusy, setIsBusy, isBusyRef] = useStateAndRef(false);
  const phone = useRef<PhoneNumberInputHandle>(null);
  const email = useRef<TextEntryInputHandle>(null);
  const isPhone = method === USER_IDENTIFIER_METHOD.PHONE;
  const isMounted = useIsMounted();
  // Empty while the input isn't mounted. The phone input's onChange goes through here too, so
  // onEdit hears the number in the form in which it would be submitted.
  const getValue = () => (isPhone ? phone : email).current?.getValue() ?? '';

  // The two must change together: one is for this card's button, the other for the owner.
  const setRunning = (isRunning: boolean) => {
    setIsBusy(isRunning);
    onRunningChange(isRunning);
  };

  const submit = () => {
    if (isBusyRef.current) return;
    const value = getValue();
    if (value.trim() === unchangedValue?.trim()) {
      onCancel?.();
      return;
    }
    // A phone input that isn't there yields undefined, which counts as invalid.
    if (!(isPhone ? phone.current?.isValidNumber() : isEmail(value))) {
      alertOkay(t(isPhone ? 'phone_validation_error_title' : 'email_validation_error_title'));
      return;
    }
    setRunning(true);
    const change = isPhone ? myUserActions.changeUserPhone : myUserActions.changeUserEmail;
    // onSent gets the value as it was on submitting, since the field can be edited while the
    // request runs and the code goes to the submitted one. The last callback ends the running
    // state, so it is needed after a failure too.
    dispatch(
      change(
        value,
        // Who has cancelled is doing something else by then.
        onFailure(
          (errors) =>
            isMounted.current && alertFailure(errors, t('generic_error_title'), t('generic_error_desc')),
        ),
        () => onSent(value),
        () => setRunning(false),
      ),
    );
  };

  // The card gives the focus through its onFocus. That is why autoFocus is taken out of inputProps
  // above and is false on the email input. Without onCancel there is no second button.
  return (
    <PromptCard onFocus={autoFocus ? () => (isPhone ? phone : email).current?.focus() : undefined}>
      {isPhone ? (
        <PhoneNumberInput
          ref={phone}
          label={t('edit_profile_phone_number')}
          initialValue={defaultValue}
          onChange={() => onEdit?.(getValue())}
          textInputProps={inputProps}
          onSubmit={submit}
        />
      ) : (
        <LabeledEmailInput
          textInputRef={email}
          label={t('edit_profile_email')}
          defaultValue={defaultValue}
          textInputProps={{ onChangeText: onEdit, ...inputProps, autoFocus: false }}
          onSubmit={submit}
        />
      )}
      <PrimarySecondaryCTARow
        primaryProps={{ title: t('continue_word'), isDisabled: isBusy }}
        secondaryProps={{ title: t('cancel') }}
        SecondaryButton={onCancel ? TertiaryCTA : null}
        onPrimaryPress={submit}
        onSecondaryPress={onCancel}
      />
    </PromptCard>
  );
};
