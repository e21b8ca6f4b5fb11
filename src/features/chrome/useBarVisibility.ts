import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { glideBar } from '@/ui/motion/glideBar';

interface Wish<Visibility> {
  /** What the page in view asks for; nothing when it has no wish. */
  wanted?: Visibility;
  /** Keeps the bar as it is, whatever is asked for. */
  isFixed?: boolean;
}

interface Options {
  edge: 'top' | 'bottom';
  bar: RefObject<View | null>;
  /** Without a wish a bar may take its usual form at once. */
  jumpsWithoutWish?: boolean;
}

/** The form of a bar that follows its page's parameters, with a smooth change from one to the next. */
export const useBarVisibility = <Visibility extends string>(
  { wanted, isFixed }: Wish<Visibility>,
  usual: Visibility,
  { edge, bar, jumpsWithoutWish = false }: Options,
) => {
  const next = wanted ?? usual;
  const [visibility, setVisibility] = useState(next);
  const afterLayout = useRef<(() => void) | null>(null);

  useLayoutEffect(() => {
    if (isFixed || next === visibility) return;
    if (wanted || !jumpsWithoutWish) afterLayout.current = glideBar(bar.current, edge);
    setVisibility(next);
  }, [isFixed, next, visibility, wanted, jumpsWithoutWish, bar, edge]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once the new form has been drawn
  useLayoutEffect(() => {
    afterLayout.current?.();
    afterLayout.current = null;
  }, [visibility]);

  return visibility;
};
