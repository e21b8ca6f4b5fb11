/*
 * Draws a placeholder block with a band of light passing over it, or just the still block when
 * motion is reduced. It is hidden from assistive technology, and clips the light at its edges.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { isMotionReduced } from '@/ui/motion/driver';
import { useTheme } from '@/ui/theme/useTheme';
import { ShimmerLight } from './ShimmerLight';

interface Props {
  /** In ms. */
  shimmerDuration?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** Stands where something is about to appear. The style gives it its size. */
export const ShimmerBar = ({ shimmerDuration = 1200, color, style }: Props) => {
  const { gray, grayDarker } = useTheme().colors;
  // Also the first and last color of the light, whose edges thus blend into the bar.
  const outer = color ?? gray;
  return (
    <View aria-hidden style={[styles.bar, { backgroundColor: outer }, style]}>
      {!isMotionReduced() && <ShimmerLight colors={[outer, grayDarker, outer]} duration={shimmerDuration} />}
    </View>
  );
};

const styles = StyleSheet.create({ bar: { overflow: 'hidden', marginBottom: 0 } });
