import { useEffect, useRef, useState } from 'react';
import { useStableCallback } from '@/ui/hooks/useStableCallback';

const SHOWN_FOR = 2000;

/** Whether header and footer are shown: for a moment after the opening, a tap, or a move of the mouse. */
export const useBars = () => {
  const [areShown, setAreShown] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const show = useStableCallback(() => {
    setAreShown(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setAreShown(false), SHOWN_FOR);
  });
  useEffect(() => {
    show();
    return () => clearTimeout(timer.current);
  }, [show]);
  return { areShown, show, toggle: () => (areShown ? setAreShown(false) : show()) };
};
