/*
 * Draws a pressable row with an optional title above an optional value, a chevron at the end and
 * room for children below. Title and value are also joined into the label that the row passes on,
 * while colours follow the theme and the `disabled` look. Whatever else the caller gives goes on
 * to `PressableRow` untouched.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Icon, IconType } from '@/ui/icons/Icon';
import { PressableRow, type PressableRowProps } from '@/ui/list/PressableRow';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';

/**
 * `label` is left out because it is made from title and value, so a caller cannot give one that
 * says something else than the row shows. `children` is left out to be declared again as optional.
 */
interface EditableTextFieldProps extends Omit<PressableRowProps, 'label' | 'children'> {
  title?: string;
  value?: string;
  /** Only the look: presses are still told. */
  disabled?: boolean;
  titleStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
  /** Under title and value; may hold controls of its own. */
  children?: ReactNode;
}

/** A row that shows a value and leads to where it is changed. */
export const EditableTextField = ({
  title,
  value,
  disabled,
  titleStyle,
  valueStyle,
  style,
  children,
  ...rest
}: EditableTextFieldProps) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { colors } = theme;
  const titleColor = isDark ? colors.gray : colors.grayDarkest;
  const mutedGround = isDark ? colors.secondaryBackground : colors.grayLightest;
  // With title "Role" and value "Nurse" the label is "Role: Nurse"; with the value alone it is
  // "Nurse", without a stray colon. `disabled` was taken out of `rest`, so `PressableRow` never
  // hears of it. The caller's `style` comes last and can override the ground colour.
  return (
    <PressableRow
      {...rest}
      label={[title, value].filter(Boolean).join(': ')}
      style={[styles.row, { backgroundColor: disabled ? mutedGround : colors.primaryBackground }, style]}
    >
      <View style={styles.line}>
        <View style={styles.texts}>
          {title ? (
            <Text type={TextClass.p4} style={[{ color: titleColor }, titleStyle]}>
              {title}
            </Text>
          ) : null}
          {value ? (
            <Text type={TextClass.p3} style={[{ color: colors.primaryText }, valueStyle]}>
              {value}
            </Text>
          ) : null}
        </View>
        {!disabled && <Icon type={IconType.CHEVRON_RIGHT} color={colors.blue} />}
      </View>
      {children}
    </PressableRow>
  );
};

/**
 * The texts take all the width that is left, which wraps long values and keeps the chevron at the
 * right edge.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: spacingScale.standard, paddingVertical: spacingScale[3] },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  texts: { flex: 1 },
});
