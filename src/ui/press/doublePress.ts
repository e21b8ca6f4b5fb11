import { useEffect, useRef, useState } from 'react';

/** In ms. */
const DOUBLE_PRESS = 400;

/** For a screen with a button where the one stood that opened it: false while a double press could still hit that. */
export const useIsPastDoublePress = () => {
  const [isPast, setIsPast] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsPast(true), DOUBLE_PRESS);
    return () => clearTimeout(timer);
  }, []);
  return isPast;
};

/** Only a browser counts presses. Its count holds however late it hands them over, as while it draws what the first did. */
const isSecondHalf = () => {
  const { type, detail = 0 } = (globalThis as { event?: Partial<UIEvent> }).event ?? {};
  return type === 'click' && detail > 0 && detail % 2 === 0;
};

/** For a row that leaves its list when pressed: the second half of a double press would hit the one that moves up. */
export const useSinglePress = <Args extends unknown[]>(onPress: (...args: Args) => void) => {
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);
  return (...args: Args) => {
    if (isSecondHalf() || performance.now() - pressedAt.current < DOUBLE_PRESS) return;
    pressedAt.current = performance.now();
    onPress(...args);
  };
};
