/*
 * Draws a small icon button with an optional title beside the icon, both in one tint. Presses,
 * labels and the disabled state are passed through to the pressable underneath.
 */
import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Icon, type IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

interface Props extends CvnPressableOpacityProps {
  icon: IconType;
  iconSize?: number;
  strokeWidth?: number;
  /**
   * For icon and title alike, but ignored while the button is disabled.
   */
  color?: string;
  /** Beside the icon; without it, give an `aria-label`. */
  title?: string;
}

/** A button of a toolbar. */
export const ToolButton = ({ icon, iconSize = 18, strokeWidth = 2, color, title, style, ...rest }: Props) => {
  const { colors } = useTheme();
  // Disabled is asked first, so that a button with its own colour still looks disabled.
  const tint = rest.disabled ? colors.disabled : (color ?? colors.primaryIcon);
  return (
    <CvnPressableOpacity {...rest} style={[styles.button, style]}>
      <Icon type={icon} iconSize={iconSize} strokeWidth={strokeWidth} color={tint} />
      {title !== undefined && (
        <Text type={TextClass.p5} isBold style={{ color: tint }}>
          {title}
        </Text>
      )}
    </CvnPressableOpacity>
  );
};

/**
 * Minimums rather than fixed sizes, so that a title can widen the button and large text can make
 * it higher.
 */
const styles = StyleSheet.create({
  button: {
    minWidth: 34,
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacingScale[1],
    paddingHorizontal: spacingScale[2],
    borderRadius: BORDER_RADIUS_DEFAULT,
  },
});
