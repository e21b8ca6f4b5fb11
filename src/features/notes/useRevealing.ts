import { useEffect, useState } from 'react';
import type { LayoutRectangle } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { AnimationType } from './AnimatedEntityContainer';

export interface Revealing {
  /** Outside a preview, only these findings are drawn. */
  nodeIdsToShow?: readonly string[] | null;
  shouldScroll?: boolean;
  /** Is told where the newest finding lies within the note. */
  scrollTo?(y: number, height: number, animated: boolean): void;
}

/** Findings that are revealed later come from below, and the host is asked to scroll to them. */
export const useRevealing = ({ nodeIdsToShow, shouldScroll, scrollTo }: Revealing) => {
  const count = nodeIdsToShow?.length;
  // One render late: so a finding that has just been added lies beyond it.
  const [shownBefore, setShownBefore] = useState(count);
  useEffect(() => {
    if (count !== undefined) setShownBefore(count);
  }, [count]);

  const [laidOut, setLaidOut] = useState<ReadonlySet<string | undefined>>(new Set());
  const [target, setTarget] = useState({ y: 0, height: 0 });
  const isReady = Boolean(shouldScroll && scrollTo && count && count > 1 && laidOut.size === count);
  // A host that draws again with a new function must not take the reader from where they have scrolled to.
  const latestScrollTo = useSyncedRef(scrollTo);
  useEffect(() => {
    if (isReady) latestScrollTo.current?.(target.y, target.height, true);
  }, [isReady, target, latestScrollTo]);

  return {
    directionAt: (index: number) =>
      shownBefore !== undefined && index >= shownBefore ? AnimationType.vertical : AnimationType.horizontal,
    onLaidOut: (id: string | undefined, index: number, { y, height }: LayoutRectangle) => {
      if (index + 1 === count)
        setTarget((old) => (old.y === y && old.height === height ? old : { y, height }));
      setLaidOut((ids) => (ids.has(id) ? ids : new Set(ids).add(id)));
    },
  };
};
