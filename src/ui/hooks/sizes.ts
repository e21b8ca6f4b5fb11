import { useCallback, useMemo, useState } from 'react';
import { type LayoutChangeEvent, Platform, useWindowDimensions } from 'react-native';
import { getFullScreenHeight } from '@/ui/dimensions';

export interface Size {
  width: number;
  height: number;
}

/** Every layout report makes a new record, also one of equal size: effects that list the size run again. */
export const useComponentSize = (): [Size, (event: LayoutChangeEvent) => void] => {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const onLayout = useCallback((event: LayoutChangeEvent) => {
    const { width = 0, height = 0 } = event.nativeEvent?.layout ?? {};
    setSize({ width, height });
  }, []);
  return useMemo(() => [size, onLayout], [size, onLayout]);
};

const useComponentEdge = (edge: keyof Size): [number, (event: LayoutChangeEvent) => void] => {
  const [length, setLength] = useState(0);
  const onLayout = useCallback(
    (event: LayoutChangeEvent) => setLength(event.nativeEvent?.layout?.[edge] ?? 0),
    [edge],
  );
  return useMemo(() => [length, onLayout], [length, onLayout]);
};

/** 0 until the first layout; a layout of the same height draws nothing again. */
export const useComponentHeight = () => useComponentEdge('height');
export const useComponentWidth = () => useComponentEdge('width');

export const useWindowWidth = () => useWindowDimensions().width || 0;

/** As in an enlarged page on a phone, where words that have to share the width would be broken into letters. */
export const useIsNarrow = () => useWindowWidth() < 280;

/** A keyboard lies over the window and takes nothing from its height, though the toolkit for browsers says so. */
export const useWindowHeight = () => {
  const { height } = useWindowDimensions();
  return (Platform.OS === 'web' ? getFullScreenHeight() : height) || 0;
};

export const useWindowSize = (): Size => {
  const width = useWindowWidth();
  const height = useWindowHeight();
  return useMemo(() => ({ width, height }), [width, height]);
};
