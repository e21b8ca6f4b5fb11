import type { CSSProperties } from 'react';
import type { RunProps } from './Run';

/** Lists draw thousands of these, and the toolkit's text costs five times as much as an element. */
export const Run = ({ style: { fontFamily, ...style }, children }: RunProps) => (
  <span style={style as CSSProperties}>{children}</span>
);
