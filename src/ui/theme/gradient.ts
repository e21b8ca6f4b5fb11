import type { ViewStyle } from 'react-native';
import type { Gradient } from './themes';

/** Degrees as in CSS: 90 runs from the left edge to the right one. Stops stand at even distances. */
export const gradientStyle = (colors: Gradient, angle = 90): ViewStyle => ({
  experimental_backgroundImage: `linear-gradient(${angle}deg, ${colors.join(', ')})`,
});
