import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { isCovered } from '@/base/device/cover';
import { isSplashShown } from '@/base/device/splash';
import { isMotionReduced } from '@/ui/motion/driver';
import type { EntranceProps } from './Entrance';

/** In a browser the stack swaps its screens at once, so each one brings its own short way in. */
export const Entrance = ({ children, isStill }: EntranceProps) => {
  const [moves] = useState(() => !isStill && !isSplashShown() && !isCovered() && !isMotionReduced());
  return <View style={[styles.fill, moves && styles.moving]}>{children}</View>;
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  moving: {
    animationDuration: '180ms',
    animationTimingFunction: 'ease-out',
    animationKeyframes: { from: { opacity: 0 }, to: { opacity: 1 } },
  } as ViewStyle,
});
