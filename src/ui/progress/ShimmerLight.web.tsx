import { StyleSheet, View, type ViewStyle } from 'react-native';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Gradient } from '@/ui/theme/themes';

/** Runs across its parent again and again: the browser moves it, however busy we are. */
export const ShimmerLight = ({ colors, duration }: { colors: Gradient; duration: number }) => (
  <View style={[styles.light, gradientStyle(colors), { animationDuration: `${duration}ms` } as ViewStyle]} />
);

const styles = StyleSheet.create({
  light: {
    height: '100%',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
    animationKeyframes: {
      from: { transform: 'translateX(-100%)' },
      to: { transform: 'translateX(100%)' },
    },
  } as ViewStyle,
});
