/*
 * Draws a pill with optional elements on both sides of a bold text, either on flat blue or on the
 * theme's light gradient with a border. The content is built once and put into whichever of the
 * two frames `useGradient` selects.
 */
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

interface Props {
  text?: string;
  textClass?: TextClass;
  textStyle?: StyleProp<TextStyle>;
  /** In place of the text. */
  textElement?: ReactNode;
  /**
   * The side elements stay in place when `textElement` replaces the text.
   */
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  useGradient?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const ContentPill = ({
  text,
  textClass = TextClass.p5,
  textStyle,
  textElement,
  leftElement,
  rightElement,
  useGradient = false,
  style,
}: Props) => {
  const styles = useStyles(getStyles);
  const content = (
    <>
      {leftElement}
      {textElement ?? (
        <Text type={textClass} isBold style={[styles.text, textStyle]}>
          {text}
        </Text>
      )}
      {rightElement}
    </>
  );
  // Here `style` lands on the pill itself and can override its colour and padding. With a gradient
  // it lands on the outer view, so padding given there surrounds the pill and its border.
  if (!useGradient) return <View style={[styles.pill, styles.flat, style]}>{content}</View>;
  return (
    <View style={[styles.round, style]}>
      <View style={[styles.pill, styles.gradient]}>{content}</View>
    </View>
  );
};

/**
 * The `as const` marks keep the literal types that the style props ask for; a plain function would
 * widen them to `string`. The radius of 1000 is far beyond half the height, which makes the ends
 * round.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  round: { borderRadius: 1000 },
  pill: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
    alignSelf: 'flex-start' as const,
    borderRadius: 1000,
    padding: spacingScale.tiny,
  },
  flat: { backgroundColor: colors.blue },
  gradient: {
    ...gradientStyle(colors.lightGradient),
    borderWidth: 1.5,
    borderColor: isDark ? colors.green : colors.white,
  },
  text: { color: colors.white },
});
