import { spacingScale } from '@/base/spacing';
import type { Size } from '@/ui/hooks/sizes';

/** Bits; `TOP | BOTTOM` leaves the choice to the space that there is. */
export enum TooltipPosition {
  TOP = 1,
  BOTTOM = 2,
  LEFT = 4,
  RIGHT = 8,
}

export const TooltipAlignment = { START: 'START', CENTER: 'CENTER', END: 'END' } as const;
export type TooltipAlignment = keyof typeof TooltipAlignment;

/** The side of the bubble that carries the arrow. */
export const ArrowPosition = {
  TOP: 'top',
  RIGHT: 'right',
  BOTTOM: 'bottom',
  LEFT: 'left',
  NONE: 'none',
} as const;
export type ArrowPosition = (typeof ArrowPosition)[keyof typeof ArrowPosition];

export const ARROW_SIZE = 16;

export interface Offset {
  top: number;
  left: number;
}

/** In window coordinates. */
export interface Anchor extends Size {
  x: number;
  y: number;
}

const { TOP, BOTTOM, LEFT, RIGHT } = TooltipPosition;

const arrowSides: Partial<Record<number, ArrowPosition>> = {
  [TOP]: ArrowPosition.BOTTOM,
  [BOTTOM]: ArrowPosition.TOP,
  [LEFT]: ArrowPosition.RIGHT,
  [RIGHT]: ArrowPosition.LEFT,
};

export const getArrowPosition = (position: TooltipPosition) => arrowSides[position] ?? ArrowPosition.NONE;

export const assertPosition = (position: number) => {
  if (position === (TOP | BOTTOM) || position in arrowSides) return;
  throw new Error(
    `Tooltip pos ${position} not yet implemented - only top|bottom, top, or bottom positions are currently supported.`,
  );
};

interface Surroundings {
  position: number;
  anchor: Anchor;
  windowHeight: number;
  keyboardHeight: number;
  headerHeight: number;
}

export const computePosition = ({
  position,
  anchor,
  windowHeight,
  keyboardHeight,
  headerHeight,
}: Surroundings): TooltipPosition => {
  if (position !== (TOP | BOTTOM)) return position;
  const usableHeight = windowHeight - keyboardHeight - headerHeight;
  const spaceBelow = usableHeight - (anchor.y + anchor.height);
  return spaceBelow < usableHeight / 2 ? TOP : BOTTOM;
};

interface Bubble {
  anchor: Anchor;
  bubble: Size;
  position: TooltipPosition;
  alignment: TooltipAlignment;
  windowSize: Size;
  hasArrow: boolean;
}

const leftEdges: Record<TooltipAlignment, (anchor: Anchor, width: number) => number> = {
  START: ({ x }) => x,
  CENTER: (anchor, width) => anchor.x + anchor.width / 2 - width / 2,
  END: (anchor, width) => anchor.x + anchor.width - width,
};

/** The place of the bubble's top left corner in the window. */
export const computeBubbleOffset = ({
  anchor,
  bubble,
  position,
  alignment,
  windowSize,
  hasArrow,
}: Bubble): Offset => {
  if (position !== TOP && position !== BOTTOM) {
    throw new Error(
      `Tooltip pos ${position} not yet implemented - only top or bottom positions are currently supported for a computed position.`,
    );
  }
  const gap = hasArrow ? 0 : spacingScale[1];
  const margin = spacingScale.standard;
  const farthest = windowSize.width - bubble.width - margin;
  const wanted = position === TOP ? anchor.y - bubble.height - gap : anchor.y + anchor.height + gap;
  // On a phone held sideways there may be no room for a menu on either side, and it would lose rows.
  const top = Math.max(Math.min(wanted, windowSize.height - bubble.height), 0);
  // It then stands beside its anchor, where the second half of a double press does not hit it.
  const beside = [anchor.x - bubble.width, anchor.x + anchor.width];
  const free = top === wanted ? undefined : beside.find((left) => left >= margin && left <= farthest);
  const left = free ?? Math.min(Math.max(leftEdges[alignment](anchor, bubble.width), margin), farthest);
  return { top, left };
};

interface Arrow {
  anchor: Anchor;
  bubbleWidth: number;
  bubbleLeft: number;
  /** From corner to corner. */
  arrowSize: number;
  borderRadius: number;
}

/** How far the arrow stands from the middle of its side: at the anchor's middle, but clear of the corners. */
export const computeArrowOffset = ({
  anchor,
  bubbleWidth,
  bubbleLeft,
  arrowSize,
  borderRadius,
}: Arrow): Offset => {
  const wanted = anchor.x + anchor.width / 2 - (bubbleLeft + bubbleWidth / 2);
  const reach = bubbleWidth / 2 - arrowSize / 2 - borderRadius;
  return { top: 0, left: Math.min(Math.max(wanted, -reach), reach) };
};
