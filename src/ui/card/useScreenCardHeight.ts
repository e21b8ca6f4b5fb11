import { useMemo, useState } from 'react';

/** The screen's side of a card's height: the setter goes to the card as `onHeightFinishedChanging`. */
export const useScreenCardHeight = (initialHeight = 0): [number, (height: number) => void] => {
  const [height, setHeight] = useState(initialHeight);
  return useMemo(() => [height, setHeight], [height]);
};
