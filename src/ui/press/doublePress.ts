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

/** When the press was made: a busy browser hands it over late, as while it draws what the one before did. */
export const timeOfPress = () => (globalThis as { event?: Event }).event?.timeStamp ?? performance.now();

/** For a row that leaves its list when pressed: the second half of a double press would hit the one that moves up. */
export const useSinglePress = <Args extends unknown[]>(onPress: (...args: Args) => void) => {
  const takenAt = useRef(Number.NEGATIVE_INFINITY);
  return (...args: Args) => {
    if (timeOfPress() - takenAt.current < DOUBLE_PRESS) return;
    takenAt.current = performance.now();
    onPress(...args);
  };
};
