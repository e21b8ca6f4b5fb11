/*
 * Tells where a view lies, within its parent and on the screen, by joining its layout event with a
 * measurement taken at that moment.
 */
import { type RefObject, useCallback, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

interface ComponentMeasurement {
  /** Within the parent. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** On the screen. */
  pageX: number;
  pageY: number;
}

export const useComponentMeasure = (
  ref: RefObject<Pick<View, 'measure'> | null>,
): [ComponentMeasurement | null, (event: LayoutChangeEvent) => void] => {
  const [measurement, setMeasurement] = useState<ComponentMeasurement | null>(null);
  const onLayout = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { x, y, width, height } = nativeEvent.layout;
      // The answer comes through a callback, so the result is null until the first one; with no
      // view mounted, the last measurement stands.
      ref.current?.measure?.((_x, _y, _width, _height, pageX, pageY) =>
        setMeasurement({ x, y, width, height, pageX, pageY }),
      );
    },
    [ref],
  );
  return [measurement, onLayout];
};
