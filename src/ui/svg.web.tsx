import type { ComponentType, PropsWithChildren } from 'react';
// @ts-expect-error The toolkit's browser form has it; the shared types don't tell.
import { unstable_createElement as createElement } from 'react-native';
import type * as shapes from 'react-native-svg';

export type { SvgProps } from 'react-native-svg';

/** Browsers draw these by themselves, and a tag serves as well as a component. */
const shape = <Props,>(tag: string) => tag as unknown as ComponentType<Props>;

/** The only one that may have styles and names of the toolkit's kind. */
export const Svg = (props: shapes.SvgProps) => createElement('svg', props);
export const Circle = shape<shapes.CircleProps>('circle');
export const Defs = shape<PropsWithChildren>('defs');
export const Ellipse = shape<shapes.EllipseProps>('ellipse');
export const G = shape<shapes.GProps>('g');
export const LinearGradient = shape<shapes.LinearGradientProps>('linearGradient');
export const Mask = shape<shapes.MaskProps>('mask');
export const Path = shape<shapes.PathProps>('path');
export const Rect = shape<shapes.RectProps>('rect');
export const Stop = shape<shapes.StopProps>('stop');
