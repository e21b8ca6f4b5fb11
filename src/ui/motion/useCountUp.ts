import { useEffect, useState } from 'react';
import { useSyncedRef } from '@/ui/hooks/refs';
import { motionDuration } from './driver';

const evenly = (part: number) => part;

interface Options {
  /** Where the first count begins. */
  from?: number;
  /** In ms. */
  duration?: number;
  /** From the part of the time that has passed to the part of the way; evenly by default. */
  easing?(part: number): number;
  /** In ms, before each count. */
  delay?: number;
  /** Holds the next count back. */
  isPaused?: boolean;
  onComplete?(): void;
}

/** A number that runs to each new value of `target`, from wherever it stands. */
export const useCountUp = (
  target: number,
  { from = 0, duration = 1000, easing = evenly, delay = 0, isPaused = false, onComplete }: Options = {},
): number => {
  const [value, setValue] = useState(from);
  const latest = useSyncedRef({ value, duration, easing, delay, onComplete });

  useEffect(() => {
    const { value: start, duration: wanted, delay: pause } = latest.current;
    if (isPaused || start === target) return;
    const length = motionDuration(wanted);
    let frame = 0;
    let began: number | undefined;
    const step = (now: number) => {
      began ??= now;
      const part = length > 0 ? Math.min((now - began) / length, 1) : 1;
      setValue(part < 1 ? start + (target - start) * latest.current.easing(part) : target);
      if (part < 1) frame = requestAnimationFrame(step);
      else latest.current.onComplete?.();
    };
    const timer = setTimeout(() => {
      frame = requestAnimationFrame(step);
    }, pause);
    return () => {
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
  }, [target, isPaused, latest]);

  return value;
};
