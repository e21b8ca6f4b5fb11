/*
 * Layout animation settings that fade new views in while views already there move to their new
 * frames by a spring or the keyboard's curve. None has a `delete` part, so removed views go
 * without animation.
 */
import { LayoutAnimation, type LayoutAnimationConfig } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';

const { Types, Properties } = LayoutAnimation;

const fadeIn = { type: Types.easeInEaseOut, property: Properties.opacity };
/**
 * Lower damping swings further past the target: 0.75 overshoots more than 0.82.
 */
const spring = (springDamping: number) => ({ type: Types.spring, springDamping });

/** For the next change of layout. */
export const CustomPresets = {
  smallSpring: { duration: 500, create: fadeIn, update: spring(0.75) },
  updateSpring: { duration: 500, create: { ...fadeIn, delay: 100 }, update: spring(0.75) },
  cardSpring: { duration: DEFAULT_TRANSITION_ANIMATION_DURATION, create: fadeIn, update: spring(0.82) },
  keyboard: {
    duration: DEFAULT_TRANSITION_ANIMATION_DURATION,
    create: { type: Types.keyboard, property: Properties.opacity },
    update: { type: Types.keyboard },
  },
} satisfies Record<string, LayoutAnimationConfig>;
