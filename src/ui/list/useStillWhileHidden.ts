import { useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

/**
 * Under another screen a browser measures every row as 0 high: a list that changes there loses its place, or adds rows
 * until React throws. So it shows nothing new until it is displayed again. `frame` is for the view around it.
 */
export const useStillWhileHidden = <Shown>(given: Shown) => {
  'use no memo';
  const box = useRef<View & Partial<Element>>(null);
  const isDisplayed = () => box.current?.checkVisibility?.() !== false;
  const latest = useRef(given);
  const [, redraw] = useState({});
  const before = latest.current;
  const shown = isDisplayed() ? given : before;
  useLayoutEffect(() => {
    latest.current = shown;
  });
  return { shown, before, isDisplayed, frame: { ref: box, onLayout: () => shown !== given && redraw({}) } };
};
