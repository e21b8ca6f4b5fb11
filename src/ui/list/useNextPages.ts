import { useEffect, useRef, useState } from 'react';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

/** In ms, from one try to the next when the list has not grown, as on a line that is gone. */
const PAUSE = 4000;

/**
 * Decides when a list asks for its next page: as soon as it can, for as long as its end is in sight.
 * Gives what the list has to call when that comes into sight.
 */
export const useNextPages = (count: number, canAsk: boolean, ask: () => void) => {
  const [countAtEnd, setCountAtEnd] = useState<number>();
  const last = useRef({ count: -1, time: 0 });
  const isWanted = canAsk && countAtEnd === count;
  const askNow = useStableCallback(() => {
    last.current = { count, time: performance.now() };
    ask();
  });
  useEffect(() => {
    if (!isWanted) return;
    const pause = last.current.count === count ? last.current.time + PAUSE - performance.now() : 0;
    const timer = setTimeout(askNow, pause);
    return () => clearTimeout(timer);
  }, [isWanted, count, askNow]);
  return useStableCallback(() => setCountAtEnd(count));
};
