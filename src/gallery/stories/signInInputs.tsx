/*
 * Shows the phone, email and one-time code inputs, each stretched across the screen with padding.
 * Submissions and code changes go to the action log.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { LabeledEmailInput } from '@/features/signIn/inputs/LabeledEmailInput';
import { OtpInput } from '@/features/signIn/inputs/OtpInput';
import { PhoneNumberInput } from '@/features/signIn/inputs/PhoneNumberInput';
import { useTheme } from '@/ui/theme/useTheme';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

/**
 * The border colours need the theme hook, which cannot run where the stories' elements are created
 * at load, so they are looked up in this component.
 */
const CodeDemo = () => {
  // The focused style sets only a colour; the border width of 1 comes from the base style.
  const { blue, primaryText } = useTheme().colors;
  return (
    <OtpInput
      onChangeText={action('onChangeText')}
      textInputStyle={{ borderBottomWidth: 1, borderBottomColor: primaryText }}
      textInputFocusedStyle={{ borderBottomColor: blue }}
    />
  );
};

const wide = (input: ReactNode) => () => <View style={styles.wide}>{input}</View>;

const styles = StyleSheet.create({ wide: { alignSelf: 'stretch', padding: spacingScale.standard } });

export const signInInputs: StoryGroup = {
  kind: 'Sign-in inputs',
  decorators: [CenterView],
  stories: {
    PhoneNumberInput: wide(<PhoneNumberInput label="Phone number" onSubmit={action('onSubmit')} />),
    LabeledEmailInput: wide(<LabeledEmailInput label="Email" onSubmit={action('onSubmit')} />),
    OtpInput: wide(<CodeDemo />),
  },
};
