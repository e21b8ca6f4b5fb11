import { LayoutAnimation, type View } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { motionDuration } from './driver';

const { easeInEaseOut } = LayoutAnimation.Types;

/**
 * Lets a bar along an edge of its column change its height smoothly. To be called right before the change;
 * returns what is to be called once the change has been drawn.
 */
export const glideBar = (_bar: View | null, _edge: 'top' | 'bottom'): (() => void) => {
  const duration = motionDuration(DEFAULT_TRANSITION_ANIMATION_DURATION);
  LayoutAnimation.configureNext({ duration, update: { type: easeInEaseOut } });
  return () => {};
};
