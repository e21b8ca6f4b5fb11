/*
 * Draws a row of dots whose opacity runs between faint and full in a loop. Each dot has its own
 * animated value, and the effect chains fades over these values and stops the loop on unmount.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { isMotionReduced, NATIVE_DRIVER } from '@/ui/motion/driver';
import { useTheme } from '@/ui/theme/useTheme';

const FAINT = 0.3;

const fade = (toValue: number) => (dot: Animated.Value) =>
  Animated.timing(dot, {
    toValue,
    duration: DEFAULT_TRANSITION_ANIMATION_DURATION,
    useNativeDriver: NATIVE_DRIVER,
  });

/** Dots that light up one after another, and go out again the same way. */
export const AnimatedDots = ({ dotsCount, color }: { dotsCount: number; color?: string }) => {
  const { black } = useTheme().colors;
  // Made once, so a later change of dotsCount does not alter the number of dots.
  const [dots] = useState(() => Array.from({ length: dotsCount }, () => new Animated.Value(FAINT)));
  useEffect(() => {
    // With reduced motion the dots are drawn but stay at FAINT.
    if (isMotionReduced()) return;
    // Three dots give six steps: each lights up in turn, then each fades in turn. The end equals
    // the start, so the loop repeats without a jump.
    const sweep = Animated.loop(Animated.sequence([...dots.map(fade(1)), ...dots.map(fade(FAINT))]));
    sweep.start();
    return () => sweep.stop();
  }, [dots]);
  return (
    <View style={styles.row}>
      {dots.map((opacity, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: dots never change places
        <Animated.View key={index} style={[styles.dot, { opacity }]}>
          <Icon type={IconType.CIRCLE} size={SIZES.TINY} color={color ?? black} fill={color ?? black} />
        </Animated.View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  dot: { marginHorizontal: 2 },
});
