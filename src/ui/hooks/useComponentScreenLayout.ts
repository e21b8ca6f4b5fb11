import { type RefObject, useCallback, useMemo, useRef, useState } from 'react';
import type { LayoutRectangle, View } from 'react-native';

export type Layout = LayoutRectangle;

const UNMEASURED: Layout = { x: 0, y: 0, width: 0, height: 0 };

const isSame = (a: Layout, b: Layout) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

/** Where a view lies on the screen, not within its parent. The view gets the ref and the layout handler. */
export const useComponentScreenLayout = (): [RefObject<View | null>, Layout, () => void] => {
  const ref = useRef<View>(null);
  const [layout, setLayout] = useState(UNMEASURED);
  const onLayout = useCallback(() => {
    ref.current?.measure((_left, _top, width, height, x, y) => {
      const measured = { x, y, width, height };
      setLayout((known) => (isSame(known, measured) ? known : measured));
    });
  }, []);
  return useMemo(() => [ref, layout, onLayout], [layout, onLayout]);
};
