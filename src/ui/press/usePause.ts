import { useRef } from 'react';
import { timeOfPress } from './doublePress';

/** In ms: longer than a double press takes, and than a card takes to slide away. */
const PAUSE = 700;

/** On a fast line a step is over before the second half of a double press comes, which must not begin another. */
export const usePause = () => {
  const end = useRef(0);
  return {
    begin: (onEnd?: () => void) => {
      end.current = performance.now() + PAUSE;
      if (onEnd) setTimeout(onEnd, PAUSE);
    },
    isOn: () => timeOfPress() < end.current,
  };
};
