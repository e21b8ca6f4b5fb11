import { Fragment, type ReactNode, useEffect, useId } from 'react';
import { createObservable, useObserved } from '@/ui/hooks/observable';

const NOTHING: ReadonlyMap<string, ReactNode> = new Map();

/** The open windows, the upper one last, and what lies above them all. */
const layers = createObservable({ windows: [] as readonly string[], above: NOTHING });

/** Android and browsers show each window above all of the app, so the upper one has to draw what lies above all. */
export const AboveWindows = ({ children }: { children: ReactNode }) => {
  const id = useId();
  const isCovered = useObserved(layers, ({ windows }) => windows.length > 0);
  useEffect(() => {
    layers.set({ above: new Map(layers.get().above).set(id, children) });
  }, [id, children]);
  useEffect(
    () => () => layers.set({ above: new Map([...layers.get().above].filter(([other]) => other !== id)) }),
    [id],
  );
  return isCovered ? null : children;
};

/** The last thing that a window draws. */
export const WindowTop = () => {
  const id = useId();
  useEffect(() => {
    layers.set({ windows: [...layers.get().windows, id] });
    return () => layers.set({ windows: layers.get().windows.filter((other) => other !== id) });
  }, [id]);
  const shown = useObserved(layers, ({ windows, above }) => (windows.at(-1) === id ? above : NOTHING));
  return [...shown].map(([key, view]) => <Fragment key={key}>{view}</Fragment>);
};
