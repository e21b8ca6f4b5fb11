import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button, type ButtonProps } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { useIsNarrow } from '@/ui/hooks/sizes';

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
  /** The main one wider, both equally wide, or the lesser one only as wide as its title. */
  widths?: keyof typeof slots;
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
  widths = 'unequal',
  primaryButtonStyle,
  secondaryButtonStyle,
  style,
}: Props) => {
  const isNarrow = useIsNarrow();
  return (
    <View style={[isNarrow ? styles.column : styles.row, style]}>
      {SecondaryButton && (
        <View style={!isNarrow && [styles.secondary, slots[widths].secondary, secondaryButtonStyle]}>
          <SecondaryButton onPress={onSecondaryPress} containerStyle={styles.filling} {...secondaryProps} />
        </View>
      )}
      <View style={!isNarrow && [slots[widths].primary, primaryButtonStyle]}>
        <PrimaryButton onPress={onPrimaryPress} containerStyle={styles.filling} {...primaryProps} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  growing: { flexGrow: 1 },
  row: { flexDirection: 'row', flexGrow: 1 },
  column: { gap: spacingScale[2] },
  secondary: { marginRight: spacingScale.standard },
  filling: { width: '100%' },
});

const even: ViewStyle = { flexBasis: 0, flexGrow: 1, flexShrink: 1 };

const slots = {
  unequal: {
    // In a narrow dialog a title takes more than its share, rather than being broken within a word.
    secondary: { minWidth: '30%', maxWidth: '50%', flexGrow: 1, flexShrink: 0 },
    primary: { width: '60%', flexGrow: 2, flexShrink: 1 },
  },
  even: { secondary: even, primary: even },
  fitted: { secondary: { flexShrink: 0 }, primary: { flexGrow: 1, flexShrink: 1 } },
} satisfies Record<string, Record<'primary' | 'secondary', ViewStyle>>;
