import { useState } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { Size } from './sizes';

type ScrollStop = Pick<ScrollViewProps, 'onLayout' | 'onContentSizeChange' | 'tabIndex'>;

/** For a scroll view: what scrolls along the edge must be within reach of the keyboard. */
export const useScrollStop = (edge: keyof Size): ScrollStop => {
  const [room, setRoom] = useState(0);
  const [needed, setNeeded] = useState(0);
  return {
    onLayout: ({ nativeEvent }) => setRoom(nativeEvent.layout[edge]),
    onContentSizeChange: (width, height) => setNeeded(edge === 'width' ? width : height),
    tabIndex: needed > room + 1 ? 0 : undefined,
  };
};
