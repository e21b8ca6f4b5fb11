import type { LayoutAnimationConfig, View } from 'react-native';
import { motionDuration } from './driver';

// Looks like the springs of the phones, which are damped so strongly that they hardly overshoot.
const SPRING = 'cubic-bezier(0.22, 0.9, 0.3, 1)';

/**
 * Animates the change of layout that the caller is about to make. Returns what is to be called once that
 * change has been drawn.
 */
export const animateHeight = (
  view: View | null,
  config: LayoutAnimationConfig,
  onEnd: () => void,
): (() => void) => {
  const element = view as unknown as HTMLElement | null;
  const before = element?.getBoundingClientRect().height ?? 0;
  const duration = motionDuration(config.duration);
  return () => {
    const after = element?.getBoundingClientRect().height ?? 0;
    // The end comes at the same time whether or not there is anything to see.
    setTimeout(onEnd, duration);
    if (duration === 0 || Math.abs(after - before) < 1) return;
    element?.animate?.([{ height: `${before}px` }, { height: `${after}px` }], { duration, easing: SPRING });
  };
};
