import { AccessibilityInfo, Platform } from 'react-native';

/** Browsers have no native animation driver, and the toolkit warns when asked for it there. */
export const NATIVE_DRIVER = Platform.OS !== 'web';

let isReduced = false;
AccessibilityInfo.addEventListener('reduceMotionChanged', (next) => {
  isReduced = next;
});
AccessibilityInfo.isReduceMotionEnabled().then((now) => {
  isReduced = now;
});

/** How long a movement may take: none at all for those who asked their system for less motion. */
export const motionDuration = (duration: number) => (isReduced ? 0 : duration);

export const isMotionReduced = () => isReduced;
