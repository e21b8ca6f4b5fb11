/*
 * Describes a tint that is on or off, and the timing of its fade.
 */
import type { ViewStyle } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';

export interface TintProps {
  isOn: boolean;
  style: ViewStyle;
}

export const TINT_FADE = { delay: 50, duration: DEFAULT_TRANSITION_ANIMATION_DURATION };
