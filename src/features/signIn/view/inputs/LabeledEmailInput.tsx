/*
 * Renders an email field under a label, inside the shared field frame. Presets for focus,
 * correction, placeholder and submit reach the EmailInput first; textInputProps is spread after
 * them, so whatever a caller puts there wins, even over defaultValue, style or the submit handler.
 */
import type { Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import {
  EmailInput,
  type TextEntryInputHandle,
  type TextEntryInputProps,
} from '@/features/profileEditor/view/TextEntryInput';
import { TestId } from '@/ui/testId';
import { FieldLabel, useFrameStyle } from './FieldFrame';

export interface LabeledEmailInputProps {
  /**
   * Also the field's accessible name. When it is missing or empty, the translated word for email
   * is used for that instead.
   */
  label?: string;
  /**
   * Not called if textInputProps brings its own onSubmitEditing.
   */
  onSubmit?(): void;
  containerStyle?: StyleProp<ViewStyle>;
  textInputRef?: Ref<TextEntryInputHandle>;
  textInputProps?: TextEntryInputProps;
  defaultValue?: string;
}

export const LabeledEmailInput = ({
  label,
  onSubmit,
  containerStyle,
  textInputRef,
  textInputProps,
  defaultValue = '',
}: LabeledEmailInputProps) => {
  const frame = useFrameStyle();
  return (
    <View>
      <FieldLabel>{label}</FieldLabel>
      <View style={[frame, containerStyle]} testID={TestId.EMAIL}>
        <EmailInput
          aria-label={label || t('email')}
          autoCorrect={false}
          autoExpand={false}
          autoFocus
          defaultValue={defaultValue}
          placeholder={t('edit_profile_email_hint')}
          onSubmitEditing={() => onSubmit?.()}
          textInputRef={textInputRef}
          style={bare}
          {...textInputProps}
        />
      </View>
    </View>
  );
};

/** The frame around it is the box here. */
const bare = { padding: 0 };
