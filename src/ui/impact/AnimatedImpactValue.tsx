import { IS_PLATFORM_IOS } from '@/base/settings';
import { useCountUp } from '@/ui/motion/useCountUp';
import { AnimatedDots } from '@/ui/progress/AnimatedDots';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { getImpactSymbolHeightForTextClass, ImpactValue, type ImpactValueProps } from './ImpactValue';

/** What stands in place of an amount that is not known yet. */
export const LoadingAnimation = { DOTS: 'DOTS', SHIMMER: 'SHIMMER', NONE: 'NONE' } as const;
export type LoadingAnimation = (typeof LoadingAnimation)[keyof typeof LoadingAnimation];

interface Props extends ImpactValueProps {
  /** The amount to show; `val` where absent. */
  endVal?: number | null;
  startVal?: number;
  /** Of a count, in seconds. */
  duration?: number;
  /** In ms, before each count. */
  delayAnimation?: number;
  loadingAnimation?: LoadingAnimation;
  loadingAnimationColor?: string;
  /** Whether the numbers in between are shown. */
  shouldAnimate?: boolean;
  onComplete?(): void;
}

/** A count that nobody sees must not redraw anything on its way. */
const unseen = () => 0;

const Waiting = ({
  loadingAnimation,
  loadingAnimationColor: color,
  textClass = TextClass.p3,
}: Pick<Props, 'loadingAnimation' | 'loadingAnimationColor' | 'textClass'>) => {
  const theme = useTheme();
  if (loadingAnimation === LoadingAnimation.DOTS) return <AnimatedDots dotsCount={3} color={color} />;
  if (loadingAnimation !== LoadingAnimation.SHIMMER) return null;
  const height = getImpactSymbolHeightForTextClass({ theme, textClass });
  return <ShimmerBar color={color} style={{ height, width: 3 * height, borderRadius: height / 2 }} />;
};

/** An amount of Impact that counts from the last one to the new one. */
export const AnimatedImpactValue = ({
  endVal,
  startVal = 0,
  duration = 1,
  delayAnimation = 0,
  loadingAnimation = LoadingAnimation.NONE,
  loadingAnimationColor,
  shouldAnimate = IS_PLATFORM_IOS,
  onComplete,
  ...rest
}: Props) => {
  const amount = endVal ?? rest.val;
  const isKnown = amount !== null && amount !== undefined;
  const counted = useCountUp(amount ?? startVal, {
    from: startVal,
    duration: duration * 1000,
    delay: delayAnimation,
    easing: shouldAnimate ? undefined : unseen,
    isPaused: !isKnown,
    onComplete,
  });
  if (isKnown) return <ImpactValue {...rest} val={shouldAnimate ? counted : amount} />;
  return (
    <Waiting
      loadingAnimation={loadingAnimation}
      loadingAnimationColor={loadingAnimationColor}
      textClass={rest.textClass}
    />
  );
};
