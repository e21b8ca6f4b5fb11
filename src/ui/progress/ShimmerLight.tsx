/*
 * Slides a gradient over its parent in an endless native loop, using its own measured width as the
 * distance.
 */
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Gradient } from '@/ui/theme/themes';

/** Runs across its parent again and again. */
export const ShimmerLight = ({ colors, duration }: { colors: Gradient; duration: number }) => {
  // Zero until the first layout, so the light does not move before then.
  const [width, setWidth] = useState(0);
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const run = Animated.loop(Animated.timing(progress, { toValue: 1, duration, useNativeDriver: true }));
    run.start();
    return () => run.stop();
  }, [progress, duration]);
  // At a width of 200 it goes from -200 to 200: from just outside the left edge to just outside
  // the right.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-width, width] });
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[commonStyles.fullAbsolute, gradientStyle(colors), { transform: [{ translateX }] }]}
    />
  );
};
