import type { ComponentType, PropsWithChildren } from 'react';
// @ts-expect-error The toolkit's browser form has it; the shared types don't tell.
import { unstable_createElement as createElement } from 'react-native';
import type * as shapes from 'react-native-svg';

export type { SvgProps } from 'react-native-svg';

/** Browsers draw these by themselves. All that has to be done is to read the toolkit's styles. */
const shape = <Props,>(tag: string): ComponentType<Props> => {
  return (props) => createElement(tag, props);
};

export const Svg = shape<shapes.SvgProps>('svg');
export const Circle = shape<shapes.CircleProps>('circle');
export const Defs = shape<PropsWithChildren>('defs');
export const Ellipse = shape<shapes.EllipseProps>('ellipse');
export const G = shape<shapes.GProps>('g');
export const LinearGradient = shape<shapes.LinearGradientProps>('linearGradient');
export const Mask = shape<shapes.MaskProps>('mask');
export const Path = shape<shapes.PathProps>('path');
export const Rect = shape<shapes.RectProps>('rect');
export const Stop = shape<shapes.StopProps>('stop');
