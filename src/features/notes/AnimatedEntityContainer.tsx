/*
 * Wraps its children in an animated view that springs from one screen height below, or one screen
 * width to the right, to its own place. Whether and how it moves is settled at the first render.
 */
import { useEffect, useState } from 'react';
import { Animated, type ViewProps } from 'react-native';
import { getFullScreenHeight, getFullScreenWidth } from '@/ui/dimensions';
import { isMotionReduced, NATIVE_DRIVER } from '@/ui/motion/driver';

export enum AnimationType {
  vertical = 0,
  horizontal = 1,
}

interface Props extends ViewProps {
  animationType?: AnimationType;
  /** In milliseconds. */
  delay?: number;
  shouldAnimate?: boolean;
}

/**
 * On a screen 400 wide, a horizontal slide starts at x 400, y 0.
 */
const startOffset = (type: AnimationType) =>
  type === AnimationType.vertical ? { x: 0, y: getFullScreenHeight() } : { x: getFullScreenWidth(), y: 0 };

/** Slides in from beyond the screen when it appears, and never again. */
export const AnimatedEntityContainer = ({
  animationType = AnimationType.horizontal,
  delay = 0,
  shouldAnimate = true,
  style,
  ...rest
}: Props) => {
  // Kept in state, so later changes to these props neither restart nor redirect the slide. Without
  // motion it is undefined and the view gets no transform.
  const [slide] = useState(() =>
    shouldAnimate && !isMotionReduced()
      ? { offset: new Animated.ValueXY(startOffset(animationType)), delay }
      : undefined,
  );

  useEffect(() => {
    if (!slide) return;
    const spring = Animated.spring(slide.offset, {
      toValue: { x: 0, y: 0 },
      delay: slide.delay,
      speed: 4,
      bounciness: 3,
      useNativeDriver: NATIVE_DRIVER,
    });
    spring.start();
    // Ends the spring if the view goes before it has settled.
    return () => spring.stop();
  }, [slide]);

  return (
    <Animated.View {...rest} style={[style, slide && { transform: slide.offset.getTranslateTransform() }]} />
  );
};
