/*
 * Puts the shared `TextInput` into a rounded, filled box and offers presets of it for names,
 * emails and a longer text about oneself. Props go down through `rest`, and edits come back
 * through `onChangeText`. On the way each edit is noted in a ref, so that the handle can tell the
 * text even where the caller passes no `value`.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { t } from '@/base/strings';
import { TestId } from '@/ui/testId';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { boxedField } from './boxedField';
import {
  AutoCapitalize,
  KeyboardType,
  TextInput,
  type TextInputHandle,
  type TextInputProps,
} from './TextInput';

export interface TextEntryInputHandle {
  focus(): void;
  blur(): void;
  /** The text as typed, whoever holds it. */
  getValue(): string;
  readonly value: string;
}

export interface TextEntryInputProps extends Omit<TextInputProps, 'ref'> {
  textInputRef?: Ref<TextEntryInputHandle>;
}

/** A text field in a filled box. */
export const TextEntryInput = ({
  textInputRef,
  maximumHeight = 85,
  autoExpand = true,
  autoCorrect = false,
  autoFocus = true,
  onChangeText,
  style,
  ...rest
}: TextEntryInputProps) => {
  const { colors } = useTheme();
  const field = useRef<TextInputHandle>(null);
  const text = useRef(rest.value ?? rest.defaultValue ?? '');
  // A string from the caller replaces the noted text on each render, so a corrected text is told
  // as corrected.
  if (typeof rest.value === 'string') text.current = rest.value;

  // The empty dependencies hold because each member reads its ref when it is used, not when the
  // handle is made.
  useImperativeHandle(
    textInputRef,
    () => ({
      focus: () => field.current?.focus(),
      blur: () => field.current?.blur(),
      getValue: () => text.current,
      get value() {
        return text.current;
      },
    }),
    [],
  );

  return (
    <View style={[styles.box, { backgroundColor: colors.inputBackground }, style]}>
      <TextInput
        testID={`${TestId.INPUT}-SearchSingle`}
        {...rest}
        ref={field}
        maximumHeight={maximumHeight}
        autoExpand={autoExpand}
        autoCorrect={autoCorrect}
        autoFocus={autoFocus}
        onChangeText={(typed) => {
          // Noted first, so that a caller who reads the handle within `onChangeText` finds the new
          // text.
          text.current = typed;
          onChangeText?.(typed);
        }}
        customStyle={[boxedField, rest.customStyle]}
        textStyle={[{ color: colors.primaryText }, rest.textStyle]}
      />
    </View>
  );
};

/**
 * `props` come last, so a caller can replace what the preset chose.
 */
export const NameInput = (props: TextEntryInputProps) => (
  <TextEntryInput autoCapitalize={AutoCapitalize.WORDS} autoComplete="name" {...props} />
);

export const EmailInput = (props: TextEntryInputProps) => (
  <TextEntryInput
    keyboardType={KeyboardType.EMAIL}
    textContentType="emailAddress"
    autoCapitalize={AutoCapitalize.NONE}
    autoComplete="email"
    {...props}
  />
);

/**
 * `autoExpand` has to be off here: `TextInput` applies `maximumHeight` only to a field that does
 * not grow.
 */
export const UserAboutMeInput = (props: TextEntryInputProps) => (
  <TextEntryInput
    placeholder={t('edit_profile_about_hint')}
    multiline
    autoExpand={false}
    maximumHeight={140}
    {...props}
  />
);

const styles = { box: { borderRadius: BORDER_RADIUS_DEFAULT } };
