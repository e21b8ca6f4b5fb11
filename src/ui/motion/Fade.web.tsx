import { View, type ViewStyle } from 'react-native';
import type { FadeProps } from './Fade';

/** Browsers fade by themselves: the toolkit's animations are too large for the first screen. */
export const Fade = ({ opacity, duration, delay, style, children }: FadeProps) => {
  const fade = {
    opacity,
    transitionProperty: 'opacity',
    transitionDuration: `${duration}ms`,
    transitionDelay: delay && `${delay}ms`,
  } as ViewStyle;
  return <View style={[style, fade]}>{children}</View>;
};
