import { useDeferredValue } from 'react';
import type { ViewStyle } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { Fade } from '@/ui/motion/Fade';

const DELAY = 50;

/** A colour behind a row. It is clear at first, and fades in and out. */
export const Tint = ({ isOn, style }: { isOn: boolean; style: ViewStyle }) => {
  const isDrawn = useDeferredValue(true, false);
  return (
    <Fade
      opacity={isDrawn && isOn ? 1 : 0}
      delay={DELAY}
      duration={DEFAULT_TRANSITION_ANIMATION_DURATION}
      style={style}
    />
  );
};
