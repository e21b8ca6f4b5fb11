import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button, type ButtonProps } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';

export const PrimaryCTA = (props: ButtonProps) => (
  <Button title={t('continue_word')} type={ButtonClass.primary} containerStyle={styles.growing} {...props} />
);

export const TertiaryCTA = (props: ButtonProps) => (
  <Button title={t('skip')} type={ButtonClass.tertiary} containerStyle={styles.growing} {...props} />
);

interface Props {
  PrimaryButton?: ComponentType<ButtonProps>;
  /** Null leaves the slot out. */
  SecondaryButton?: ComponentType<ButtonProps> | null;
  onPrimaryPress?(): void;
  onSecondaryPress?(): void;
  primaryProps?: ButtonProps;
  secondaryProps?: ButtonProps;
  /** Both equally wide, or the lesser one only as wide as its title. */
  widths?: 'even' | 'fitted';
  primaryButtonStyle?: StyleProp<ViewStyle>;
  secondaryButtonStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** The buttons of a dialog or prompt: the main one on the right, a lesser one on the left. */
export const PrimarySecondaryCTARow = ({
  PrimaryButton = PrimaryCTA,
  SecondaryButton = TertiaryCTA,
  onPrimaryPress,
  onSecondaryPress,
  primaryProps,
  secondaryProps,
  widths,
  primaryButtonStyle,
  secondaryButtonStyle,
  style,
}: Props) => (
  <View style={[styles.row, style]}>
    {SecondaryButton && (
      <View
        style={[
          styles.secondary,
          widths && styles[widths],
          widths === 'fitted' && styles.title,
          secondaryButtonStyle,
        ]}
      >
        <SecondaryButton onPress={onSecondaryPress} containerStyle={styles.filling} {...secondaryProps} />
      </View>
    )}
    <View style={[styles.primary, widths && styles[widths], primaryButtonStyle]}>
      <PrimaryButton onPress={onPrimaryPress} containerStyle={styles.filling} {...primaryProps} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  growing: { flexGrow: 1 },
  row: { flexDirection: 'row', flexGrow: 1 },
  secondary: { width: '30%', flexGrow: 1, flexShrink: 1, marginRight: spacingScale.standard },
  primary: { width: '60%', flexGrow: 2, flexShrink: 1 },
  even: { width: 'auto', flexBasis: 0, flexGrow: 1 },
  fitted: { width: 'auto', flexGrow: 1 },
  title: { flexGrow: 0, flexShrink: 0 },
  filling: { width: '100%' },
});
