import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { TINT_FADE, type TintProps } from './tintProps';

/** A transition would have to be drawn clear first, and would tell the page of its every stage. */
export const Tint = ({ isOn, style }: TintProps) => {
  const layer = useRef<View & Partial<Element>>(null);
  useLayoutEffect(() => {
    const opacity = isOn ? [0, 1] : [1, 0];
    layer.current?.animate?.({ opacity }, { ...TINT_FADE, easing: 'ease', fill: 'backwards' });
  }, [isOn]);
  return <View ref={layer} style={[style, { opacity: isOn ? 1 : 0 }]} />;
};
