import { useEffect, useState } from 'react';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { Text, type Props as TextProps } from '@/ui/text/Text';

interface Props extends TextProps {
  maxDots?: number;
  /** Between two steps, in milliseconds. */
  animationDuration?: number;
}

/** Dots that grow in number and start again, while something is under way. */
export const CyclingEllipsesText = ({
  maxDots = 3,
  animationDuration = DEFAULT_TRANSITION_ANIMATION_DURATION,
  ...rest
}: Props) => {
  const [count, setCount] = useState(maxDots);
  useEffect(() => {
    const timer = setInterval(() => setCount((before) => (before + 1) % (maxDots + 1)), animationDuration);
    return () => clearInterval(timer);
  }, [maxDots, animationDuration]);
  return (
    <Text aria-hidden {...rest}>
      {'.'.repeat(count)}
    </Text>
  );
};
