import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';
import { NATIVE_DRIVER } from './driver';

export interface FadeProps {
  opacity: number;
  /** What a change of the opacity takes, in ms. */
  duration: number;
  /** Before a change begins, in ms. */
  delay?: number;
  /** The curve of a native fade; browsers have their own "ease". */
  easing?: (value: number) => number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const Fade = ({ opacity, duration, delay = 0, easing = Easing.ease, style, children }: FadeProps) => {
  const [value] = useState(() => new Animated.Value(opacity));
  useEffect(() => {
    if (duration === 0) value.setValue(opacity);
    else
      Animated.timing(value, {
        toValue: opacity,
        duration,
        delay,
        easing,
        useNativeDriver: NATIVE_DRIVER,
      }).start();
  }, [value, opacity, duration, delay, easing]);
  return <Animated.View style={[style, { opacity: value }]}>{children}</Animated.View>;
};
