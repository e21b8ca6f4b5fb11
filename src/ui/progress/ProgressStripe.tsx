/*
 * Moves a stripe from left to right in an endless loop on the native driver, which keeps it going
 * while the JavaScript thread is busy.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useWindowWidth } from '@/ui/hooks/sizes';

const STRIPE_CYCLE = 1400;
const STRIPE_PART = 0.4;

/** Runs along the bar while nobody knows how long the work will take. */
export const ProgressStripe = ({ color }: { color: string }) => {
  const width = useWindowWidth();
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const run = Animated.loop(
      Animated.timing(progress, { toValue: 1, duration: STRIPE_CYCLE, useNativeDriver: true }),
    );
    run.start();
    return () => run.stop();
  }, [progress]);
  // In a window 400 wide the stripe goes from -160 to 400, so in a bar as wide as the window it
  // enters and leaves completely.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-STRIPE_PART * width, width] });
  return <Animated.View style={[styles.stripe, { backgroundColor: color, transform: [{ translateX }] }]} />;
};

const styles = StyleSheet.create({ stripe: { height: '100%', width: `${100 * STRIPE_PART}%` } });
