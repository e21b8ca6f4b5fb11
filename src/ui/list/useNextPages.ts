import { useEffect, useRef, useState } from 'react';
import type { ViewToken } from 'react-native';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

/** In ms, from one try to the next when the list has not grown, as on a line that is gone. */
const PAUSE = 4000;

/** In rows: so far from its end a list asks for more. */
const AHEAD = 5;

/**
 * Decides when a list asks for its next page: as soon as it can, for as long as its end is in sight. Gives what the
 * list has to call with the rows in view. Its own `onEndReached` would not do: it comes once for each height of the
 * list, which rows in the place of as many placeholders don't change.
 */
export const useNextPages = (count: number, canAsk: boolean, ask: () => void) => {
  /** 0 while the end is far. */
  const [reach, setReach] = useState(0);
  const last = useRef({ count: -1, time: 0 });
  const isWanted = canAsk && reach > 0 && reach >= count;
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
  return useStableCallback(({ viewableItems }: { viewableItems: readonly ViewToken[] }) => {
    const next = (viewableItems.at(-1)?.index ?? -AHEAD) + AHEAD;
    setReach(next >= count ? next : 0);
  });
};
