import type { IconType } from '../iconTypes';

/**
 * What a pictogram is made of, as SVG path data.
 * All stand on a canvas of 24 by 24 with round joins and lines 2 wide, unless they say otherwise.
 */
export interface Drawing {
  lines?: string;
  /** Three quarters as wide as the other lines: digits and other small things. */
  thinLines?: string;
  /** Filled and outlined, so that it reaches as far as the same shape in lines; overlaps are holes. */
  body?: string;
  /** Filled only: dots. */
  dots?: string;
  /** Lines left open in all of the above. */
  gaps?: string;
  /** A square that can be rounded by the caller. */
  box?: { from: number; edge: number; radius: number; isFilled?: boolean };
  /** The caller may fill what the lines enclose. */
  takesFill?: boolean;
  strokeWidth?: number;
  canvas?: string;
}

export const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 1 ${2 * radius} 0a${radius} ${radius} 0 1 1 ${-2 * radius} 0z`;

/** A rectangle with rounded corners. */
export const box = (x: number, y: number, width: number, height: number, radius: number) => {
  const corner = (dx: number, dy: number) => `a${radius} ${radius} 0 0 1 ${dx * radius} ${dy * radius}`;
  const [across, down] = [width - 2 * radius, height - 2 * radius];
  return `M${x + radius} ${y}h${across}${corner(1, 1)}v${down}${corner(-1, 1)}h${-across}${corner(-1, -1)}v${-down}${corner(1, -1)}z`;
};

export type Drawings = Partial<Record<IconType, Drawing>>;
