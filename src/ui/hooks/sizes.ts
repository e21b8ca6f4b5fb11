import { useCallback, useMemo, useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';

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

export const useWindowSize = (): Size => {
  const { width, height } = useWindowDimensions();
  return useMemo(() => ({ width: width || 0, height: height || 0 }), [width, height]);
};

export const useWindowWidth = () => useWindowDimensions().width || 0;

export const useWindowHeight = () => useWindowDimensions().height || 0;
