/*
 * Joins a label, the common frame and an email field into one input. The frame gives up its
 * padding and the field takes over its height and corners, so the whole box belongs to the field.
 */
import type { Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import { EmailInput, type TextEntryInputHandle, type TextEntryInputProps } from '@/ui/input/TextEntryInput';
import { TestId } from '@/ui/testId';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { FieldLabel, FRAME_HEIGHT, useFrameStyle } from './FieldFrame';

interface LabeledEmailInputProps {
  /**
   * Also names the field for assistive technology; if it is missing or empty, the general word for
   * email does so.
   */
  label?: string;
  onSubmit?(): void;
  containerStyle?: StyleProp<ViewStyle>;
  textInputRef?: Ref<TextEntryInputHandle>;
  /**
   * Spread last, so these win over the props set here. An onSubmitEditing among them replaces the
   * one that calls onSubmit, and autoFocus can be turned off this way.
   */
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
      <View style={[frame, styles.frame, containerStyle]} testID={TestId.EMAIL}>
        <EmailInput
          aria-label={label || t('email')}
          autoCorrect={false}
          autoExpand={false}
          autoFocus
          defaultValue={defaultValue}
          placeholder={t('edit_profile_email_hint')}
          onSubmitEditing={() => onSubmit?.()}
          submitBehavior="submit"
          textInputRef={textInputRef}
          customStyle={styles.field}
          style={styles.box}
          {...textInputProps}
        />
      </View>
    </View>
  );
};

// The field fills the frame.
const styles = {
  frame: { paddingHorizontal: 0, paddingVertical: 0 },
  box: { borderRadius: BORDER_RADIUS_MEDIUM },
  field: { minHeight: FRAME_HEIGHT, borderRadius: BORDER_RADIUS_MEDIUM },
};
