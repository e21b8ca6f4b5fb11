import { Fragment, type ReactNode, useEffect, useId } from 'react';
import { createObservable, useObserved } from '@/ui/hooks/observable';
import { useIsWindowOpen, useOpenWindow } from './openWindows';

const NOTHING: ReadonlyMap<string, ReactNode> = new Map();

/** What lies above all windows. */
const layers = createObservable({ above: NOTHING });

/** Android and browsers show each window above all of the app, so the upper one has to draw what lies above all. */
export const AboveWindows = ({ children }: { children: ReactNode }) => {
  const id = useId();
  const isCovered = useIsWindowOpen();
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
  const isUpper = useOpenWindow();
  const shown = useObserved(layers, ({ above }) => (isUpper ? above : NOTHING));
  return [...shown].map(([key, view]) => <Fragment key={key}>{view}</Fragment>);
};
