import { useState } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { Size } from './sizes';

type ScrollStop = Pick<ScrollViewProps, 'onLayout' | 'onContentSizeChange' | 'tabIndex'>;

/** For a scroll view: what scrolls along the edge must be within reach of the keyboard. */
export const useScrollStop = (edge: keyof Size): ScrollStop => {
  const [room, setRoom] = useState(0);
  const [needed, setNeeded] = useState(0);
  // Under another screen everything measures nothing, which is no reason to draw it again.
  const unlessHidden = (set: typeof setRoom, size: Size) => {
    if (size.width > 0 || size.height > 0) set(size[edge]);
  };
  return {
    onLayout: ({ nativeEvent }) => unlessHidden(setRoom, nativeEvent.layout),
    onContentSizeChange: (width, height) => unlessHidden(setNeeded, { width, height }),
    tabIndex: needed > room + 1 ? 0 : undefined,
  };
};
