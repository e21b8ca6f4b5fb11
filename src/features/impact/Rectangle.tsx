import { useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Gradient } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';

const CHART_BAR_BORDER_RADIUS = 2.5;
const GROWING_TIME = 2000;
const TOP_TO_BOTTOM = 180;

interface Props {
  width: number;
  height: number;
  color?: string | Gradient;
  /** It then rises from its lower edge, once. */
  isAnimated?: boolean;
  /** In ms. */
  animationDelay?: number;
  style?: StyleProp<ViewStyle>;
}

/** One bar of a chart. */
export const Rectangle = ({ width, height, color, isAnimated, animationDelay = 0, style }: Props) => {
  const { grayDarker } = useTheme().colors;
  const [{ size, growth }] = useState(() => {
    const value = new Animated.Value(isAnimated ? 0 : 1);
    const timing = Animated.timing(value, {
      toValue: 1,
      delay: motionDuration(animationDelay),
      duration: motionDuration(GROWING_TIME),
      easing: Easing.bezier(0.25, 0.1, 0.25, 1),
      useNativeDriver: NATIVE_DRIVER,
    });
    return { size: value, growth: isAnimated ? timing : undefined };
  });

  useEffect(() => {
    growth?.start();
    return growth?.stop;
  }, [growth]);

  const paint =
    typeof color === 'object' && color.length > 1
      ? gradientStyle(
          color.map((stop, index) => `${stop} ${(100 * index) / color.length}%`),
          TOP_TO_BOTTOM,
        )
      : { backgroundColor: String(color ?? '') || grayDarker };
  return (
    <Animated.View style={[styles.bar, paint, { width, height, transform: [{ scaleY: size }] }, style]} />
  );
};

const styles = StyleSheet.create({
  bar: { borderRadius: CHART_BAR_BORDER_RADIUS, transformOrigin: 'bottom' },
});
