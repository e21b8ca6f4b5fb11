/*
 * Turns the progress of a view's animation into a style: a slide along one axis, a fade, or just a
 * place. The ranges come from the pan code, so a drag and a slide move the view along the same
 * line.
 */
import type { Animated } from 'react-native';
import { InputRange } from '@/ui/hooks/checks';
import { getHorizontalRange, getVerticalRange, type SlideRange, type Surroundings } from './pan';
import {
  SuperimposedViewAnimation as Animation,
  hasTrigger,
  SuperimposedViewStatus as Status,
  SuperimposedViewHideTrigger as Trigger,
} from './vocabulary';

interface AnimationStyleArgs extends Surroundings {
  animation?: Animation;
  animValueRef: { current: Animated.Value };
  hideTrigger: number;
  viewStatus?: Status;
}

const { START, TWO_THIRDS, END } = InputRange;

/** Place and look of a view for the current progress of its animation. */
export const getAnimationStyle = (args: AnimationStyleArgs) => {
  const { animation, animValueRef, hideTrigger, viewStatus, offset = {} } = args;
  const progress = animValueRef.current;
  // Once in place, a view that can be swiped away leaves along the swipe, whatever brought it there.
  const swipes = viewStatus === Status.POSITIONED ? hideTrigger : Trigger.NONE;
  // Extending lets a view be pulled past its place: for the range [800, 700], a progress of 1.1
  // gives 690.
  const along = (range: SlideRange) =>
    progress.interpolate({ inputRange: [START, END], outputRange: range, extrapolate: 'extend' });
  // Opaque from two thirds on; clamped, since progress may pass the end during a drag.
  const slideOpacity = () =>
    progress.interpolate({
      inputRange: [START, TWO_THIRDS, END],
      outputRange: [0, 1, 1],
      extrapolate: 'clamp',
    });

  if (
    animation === Animation.SLIDE_TOP ||
    animation === Animation.SLIDE_BOTTOM ||
    hasTrigger(swipes, Trigger.VIEW_SWIPE_UP | Trigger.VIEW_SWIPE_DOWN)
  ) {
    // No top here: the translation ends at offset.top, and a top as well would count it twice.
    return {
      left: offset.left ?? 0,
      transform: [{ translateY: along(getVerticalRange(args)) }],
      opacity: slideOpacity(),
    };
  }
  if (
    animation === Animation.SLIDE_LEFT ||
    animation === Animation.SLIDE_RIGHT ||
    hasTrigger(swipes, Trigger.VIEW_SWIPE_LEFT | Trigger.VIEW_SWIPE_RIGHT)
  ) {
    // The mirror case: the translation carries offset.left, so top is the one set as a style.
    return {
      top: offset.top ?? 0,
      transform: [{ translateX: along(getHorizontalRange(args)) }],
      opacity: slideOpacity(),
    };
  }
  const place = {
    ...(offset.top !== undefined && { top: offset.top }),
    ...(offset.left !== undefined && { left: offset.left }),
  };
  return animation === Animation.FADE ? { ...place, opacity: progress } : place;
};
