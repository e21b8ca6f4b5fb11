import { type ComponentProps, useRef, useState } from 'react';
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
import {
  type ApiField,
  type FieldValue,
  getUserFieldTitle,
  getUserFieldValue,
  withUserFieldValue,
} from './fields';
import { type FieldInputHandle, ProfileFieldInput, type ProfileFieldInputProps } from './ProfileFieldInput';
import { useUpdateUserField, useValidateUserValue } from './useUserFields';

export interface UpdateUserPromptProps {
  user: User;
  apiField: ApiField;
  /** "Edit" and the name of the field when absent; an empty one leaves no room. */
  title?: string;
  CTAProps?: ComponentProps<typeof PrimarySecondaryCTARow>;
  inputProps?: ProfileFieldInputProps['inputProps'];
  /** What somebody had made of the value when the editor was taken away. */
  begun?: FieldValue;
  /** Hears of each change, to keep it. */
  onEdit?(value: FieldValue): void;
  /** The value is saved only when this gives true. */
  onPrimaryPrePressHook?(value: FieldValue): boolean | undefined;
  onSecondaryPrePressHook?(value: FieldValue): boolean | undefined;
  /** Hears of the value once the service has accepted it. */
  onPrimaryPress?(value: FieldValue): void;
  onSecondaryPress?(value: FieldValue): void;
}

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
  begun,
  onEdit,
  onPrimaryPrePressHook,
  onSecondaryPrePressHook,
  onPrimaryPress,
  onSecondaryPress,
}: UpdateUserPromptProps) => {
  const dispatch = useDispatch();
  const updateUserField = useUpdateUserField();
  const validate = useValidateUserValue();
  // Not renewed from outside: what arrives from elsewhere meanwhile must not replace what is being typed.
  const [before, setBefore] = useState(getUserFieldValue(apiField, user));
  const [value, setValue, valueRef] = useStateAndRef(begun ?? before);
  const [isBusy, setIsBusy, isBusyRef] = useStateAndRef(false);
  const input = useRef<FieldInputHandle>(null);
  const isMounted = useIsMounted();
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
      before,
      successCallback: () => {
        // The first steps keep their cards: whoever comes back changes what was saved from here.
        setBefore(newValue);
        // A late answer must not lead away somebody who has left, and corrects the value by now.
        if (isMounted.current && !isCancelled()) onPrimaryPress?.(newValue);
      },
      failureCallback: ({ errors }) => isCancelled() || showFailure(errors),
      alwaysCallback: end,
    });
  };

  const save = async () => {
    if (isBusyRef.current) return;
    const finishing = input.current?.finish?.();
    if (!finishing) return submit(valueRef.current);
    start();
    const isCancelled = watchCancel();
    const finished = await finishing;
    end();
    // Nothing is saved for somebody who cancelled meanwhile.
    if (finished && isMounted.current && !isCancelled()) submit(finished);
  };

  const leave = () => {
    const current = clean(valueRef.current);
    if (onSecondaryPrePressHook && onSecondaryPrePressHook(current) !== true) return;
    cancellations.current += 1;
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
          user={begun ? withUserFieldValue(apiField, user, begun) : user}
          apiField={apiField}
          value={value}
          onChange={(next) => {
            setValue(next);
            onEdit?.(next);
          }}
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
