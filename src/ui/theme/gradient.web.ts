/*
 * Draws gradients in browsers, through the standard CSS field.
 */
import type { ViewStyle } from 'react-native';
import type { Gradient } from './themes';

/**
 * The cast admits `backgroundImage`, which is not among the fields of `ViewStyle`.
 */
export const gradientStyle = (colors: Gradient, angle = 90): ViewStyle =>
  ({ backgroundImage: `linear-gradient(${angle}deg, ${colors.join(', ')})` }) as ViewStyle;
