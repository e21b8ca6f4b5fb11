import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';
import { NATIVE_DRIVER } from './driver';

export interface FadeProps {
  opacity: number;
  /** What a change of the opacity takes, in ms. */
  duration: number;
  /** The curve of a native fade; browsers have their own "ease". */
  easing?: (value: number) => number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const Fade = ({ opacity, duration, easing = Easing.ease, style, children }: FadeProps) => {
  const [value] = useState(() => new Animated.Value(opacity));
  useEffect(() => {
    if (duration === 0) value.setValue(opacity);
    else
      Animated.timing(value, { toValue: opacity, duration, easing, useNativeDriver: NATIVE_DRIVER }).start();
  }, [value, opacity, duration, easing]);
  return <Animated.View style={[style, { opacity: value }]}>{children}</Animated.View>;
};
