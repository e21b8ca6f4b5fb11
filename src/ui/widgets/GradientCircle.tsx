/*
 * Draws a circle filled with the theme's primary gradient and centres its children. The radius is
 * half of `size`, so 32 gives 16.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  size: number;
  /**
   * Comes last in the list, so it can override the size, the radius and the gradient.
   */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A disc in the theme's first gradient, with its content in the middle. */
export const GradientCircle = ({ size, style, children }: Props) => {
  const [first, second] = useTheme().colors.primaryGradient;
  return (
    <View
      style={[
        styles.circle,
        { width: size, height: size, borderRadius: size / 2 },
        gradientStyle([`${first} 10%`, `${second} 70%`]),
        style,
      ]}
    >
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  circle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});
