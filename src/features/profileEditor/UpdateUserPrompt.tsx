/*
 * Edits one profile field in a card and sends it to the service when the user saves. Saving first
 * lets the input finish work of its own, if it has any, then trims, asks the caller's hook,
 * validates and sends; the busy flag and the progress bar cover both waits. Cancelling isn't
 * blocked by that flag: it raises a counter, and each waiting step compares the counter with its
 * own earlier reading, so a late answer no longer leads the user on.
 */
import { type ComponentProps, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { User } from '@/models/user';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { PromptCard } from '@/ui/card/PromptCard';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { useIsMounted } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { hideError, showError, showFailure } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { type ApiField, type FieldValue, getUserFieldTitle, withUserFieldValue } from './fields';
import { type FieldInputHandle, ProfileFieldInput, type ProfileFieldInputProps } from './ProfileFieldInput';
import { useFieldEdit } from './useFieldEdit';
import { useUpdateUserField, useValidateUserValue } from './useUserFields';

export interface UpdateUserPromptProps {
  user: User;
  apiField: ApiField;
  /** "Edit" and the name of the field when absent; an empty one leaves no room. */
  title?: string;
  /**
   * Spread last over the button row, so an `onPrimaryPress` or `primaryProps` given here replaces
   * the card's own.
   */
  CTAProps?: ComponentProps<typeof PrimarySecondaryCTARow>;
  /**
   * With `autoFocus` set to false, the card also stops passing its own focus on to the input.
   */
  inputProps?: ProfileFieldInputProps['inputProps'];
  /** The value is saved only when this gives true. */
  onPrimaryPrePressHook?(value: FieldValue): boolean | undefined;
  /**
   * Any answer but true, undefined included, keeps the edit open and counts as no cancellation.
   */
  onSecondaryPrePressHook?(value: FieldValue): boolean | undefined;
  /** Hears of the value once the service has accepted it. */
  onPrimaryPress?(value: FieldValue): void;
  onSecondaryPress?(value: FieldValue): void;
}

/**
 * Only strings are trimmed; objects and lists pass through as they are.
 */
const clean = (value: FieldValue) => (typeof value === 'string' ? value.trim() : value);

export const editorTitleOf = (field: ApiField) =>
  `${t('edit')} ${(getUserFieldTitle(field) ?? '').toLowerCase()}`.trim();

/** The card that edits one field of the signed-in user's profile. */
export const UpdateUserPrompt = ({
  user,
  apiField,
  title = editorTitleOf(apiField),
  CTAProps,
  inputProps,
  onPrimaryPrePressHook,
  onSecondaryPrePressHook,
  onPrimaryPress,
  onSecondaryPress,
}: UpdateUserPromptProps) => {
  const dispatch = useDispatch();
  const updateUserField = useUpdateUserField();
  const validate = useValidateUserValue();
  const { begun, edit, latest, change, end: endEdit, settle } = useFieldEdit(apiField, user);
  const [isBusy, setIsBusy, isBusyRef] = useStateAndRef(false);
  const input = useRef<FieldInputHandle>(null);
  const isMounted = useIsMounted();
  // A count rather than a flag, so nothing has to be reset before the next attempt: a step that
  // began at 1 sees a cancellation once the count is 2.
  const cancellations = useRef(0);
  /** Gives whether somebody has cancelled since. A step that was skipped can be come back to, and tried again. */
  const watchCancel = () => {
    const before = cancellations.current;
    return () => cancellations.current !== before;
  };

  const start = () => {
    setIsBusy(true);
    dispatch(showProgressBar());
  };
  const end = () => {
    dispatch(hideProgressBar());
    setIsBusy(false);
  };

  // The hook and the validation both get the trimmed value, in that order, and either can stop the
  // save before anything turns busy.
  const submit = (edited: FieldValue) => {
    const newValue = clean(edited);
    if (onPrimaryPrePressHook && onPrimaryPrePressHook(newValue) !== true) return;
    const [message] = validate(apiField, newValue);
    if (message) return showError(message);
    hideError();
    start();
    const isCancelled = watchCancel();
    updateUserField({
      apiField,
      newValue,
      before: latest.current.before,
      // The edit is settled even after a cancellation, because the service holds the new value by
      // then; only the caller's callback is held back.
      successCallback: () => {
        settle(newValue);
        // A late answer must not lead away somebody who has left, and corrects the value by now.
        if (isMounted.current && !isCancelled()) onPrimaryPress?.(newValue);
      },
      failureCallback: ({ errors }) => isCancelled() || showFailure(errors),
      alwaysCallback: end,
    });
  };

  const save = async () => {
    // The ref is read because a handler from an earlier render would still see that render's
    // `isBusy`, and a second press could send twice.
    if (isBusyRef.current) return;
    const finishing = input.current?.finish?.();
    // Without pending work the save goes on at once, with the latest value.
    if (!finishing) return submit(latest.current.value);
    start();
    const isCancelled = watchCancel();
    const finished = await finishing;
    // Ends the first busy period before `submit` starts its own. An empty result of `finish` saves
    // nothing and leaves the card open.
    end();
    // Nothing is saved for somebody who cancelled meanwhile.
    if (finished && isMounted.current && !isCancelled()) submit(finished);
  };

  const leave = () => {
    const current = clean(latest.current.value);
    if (onSecondaryPrePressHook && onSecondaryPrePressHook(current) !== true) return;
    // Counted only after the hook has agreed, so a refused cancel lets a running save carry on as
    // before.
    cancellations.current += 1;
    endEdit();
    onSecondaryPress?.(current);
  };

  return (
    <PromptCard onFocus={inputProps?.autoFocus === false ? undefined : () => input.current?.focus()}>
      <View style={styles.content}>
        {title ? (
          <Text type={TextClass.p3} isBold>
            {title}
          </Text>
        ) : null}
        <ProfileFieldInput
          ref={input}
          user={begun ? withUserFieldValue(apiField, user, begun.value) : user}
          apiField={apiField}
          value={edit.value}
          onChange={change}
          disabled={isBusy}
          onSubmit={save}
          inputProps={inputProps}
        />
        <PrimarySecondaryCTARow
          onPrimaryPress={save}
          onSecondaryPress={leave}
          primaryProps={{ title: t('save') }}
          secondaryProps={{ title: t('cancel') }}
          {...CTAProps}
        />
      </View>
    </PromptCard>
  );
};

const styles = StyleSheet.create({ content: { gap: spacingScale.standard } });
