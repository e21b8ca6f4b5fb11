/*
 * Draws a mention as a highlighted label on one line that can be pressed. Its props are shared
 * with the web form of the chip, so a change to them has to be carried out in both.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

export interface MentionChipProps {
  children: string;
  disabled: boolean;
  onPress(): void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textClass?: TextClass;
}

/**
 * `disabled` and `onPress` reach the pressable through `rest`. The caller's `style` follows the
 * background and can replace it.
 */
export const MentionChip = ({ children, style, textStyle, textClass, ...rest }: MentionChipProps) => {
  const { secondaryBackgroundHighlighted } = useTheme().colors;
  return (
    <CvnPressableOpacity
      {...rest}
      hitSlop={DEFAULT_HIT_SLOP}
      style={[styles.chip, { backgroundColor: secondaryBackgroundHighlighted }, style]}
    >
      <Text type={textClass} isBold numberOfLines={1} style={textStyle}>
        {children}
      </Text>
    </CvnPressableOpacity>
  );
};

/**
 * The maximum width, together with the single line, cuts a long name short instead of letting it
 * run out of its container.
 */
const styles = StyleSheet.create({
  chip: { maxWidth: '100%', paddingHorizontal: spacingScale[1], borderRadius: BORDER_RADIUS_SMALL },
});
