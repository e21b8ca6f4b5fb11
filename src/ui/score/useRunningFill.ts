import { useEffect, useRef, useState } from 'react';
import { motionDuration } from '@/ui/motion/driver';

/** A value that runs to its target, slowly at first; it sets out from zero, and later from where it stands. */
export const useRunningFill = (target: number, duration: number): number => {
  const [fill, setFill] = useState(0);
  const current = useRef(0);

  useEffect(() => {
    const start = current.current;
    const span = motionDuration(duration);
    let began: number | undefined;
    let frame = requestAnimationFrame(function draw(now) {
      began ??= now;
      const time = span > 0 ? Math.min((now - began) / span, 1) : 1;
      current.current = start + (target - start) * time ** 2;
      setFill(current.current);
      if (time < 1) frame = requestAnimationFrame(draw);
    });
    return () => cancelAnimationFrame(frame);
  }, [target, duration]);

  return fill;
};
