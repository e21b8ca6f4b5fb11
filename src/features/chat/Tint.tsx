import { useDeferredValue } from 'react';
import { Fade } from '@/ui/motion/Fade';
import { TINT_FADE, type TintProps } from './tintProps';

/** A colour behind a row. It is clear at first, and fades in and out. */
export const Tint = ({ isOn, style }: TintProps) => {
  const isDrawn = useDeferredValue(true, false);
  return <Fade {...TINT_FADE} opacity={isDrawn && isOn ? 1 : 0} style={style} />;
};
