import { useEffect, useId } from 'react';
import { createObservable, useObserved } from '@/ui/hooks/observable';

/** The upper one last. */
const openWindows = createObservable({ ids: [] as readonly string[] });

/** For what is drawn in a window. Gives whether that is the upper one. */
export const useOpenWindow = () => {
  const id = useId();
  useEffect(() => {
    openWindows.set({ ids: [...openWindows.get().ids, id] });
    return () => openWindows.set({ ids: openWindows.get().ids.filter((other) => other !== id) });
  }, [id]);
  return useObserved(openWindows, ({ ids }) => ids.at(-1) === id);
};

export const useIsWindowOpen = () => useObserved(openWindows, ({ ids }) => ids.length > 0);
