export const SuperimposedViewStatus = {
  /** Asked to be visible, not settled yet. */
  MOUNTED: 'MOUNTED',
  POSITIONED: 'POSITIONED',
  UNMOUNTED: 'UNMOUNTED',
} as const;
export type SuperimposedViewStatus = keyof typeof SuperimposedViewStatus;

export const SuperimposedViewAnimation = {
  FADE: 'FADE',
  SLIDE_TOP: 'SLIDE_TOP',
  SLIDE_BOTTOM: 'SLIDE_BOTTOM',
  SLIDE_LEFT: 'SLIDE_LEFT',
  SLIDE_RIGHT: 'SLIDE_RIGHT',
} as const;
export type SuperimposedViewAnimation = keyof typeof SuperimposedViewAnimation;

/** Bits that combine. `DEFAULT` is a press on the overlay, and a drag towards the edge that the view slid from. */
export enum SuperimposedViewHideTrigger {
  NONE = 0,
  DEFAULT = 1,
  OVERLAY_PRESS_IN = 2,
  VIEW_TAP = 4,
  VIEW_SWIPE_UP = 8,
  VIEW_SWIPE_DOWN = 16,
  VIEW_SWIPE_LEFT = 32,
  VIEW_SWIPE_RIGHT = 64,
}

export const hasTrigger = (triggers: number, bits: number) => (triggers & bits) !== 0;

/** Both the part of its way that a dragged view must have left to stay, and a fling's speed (points per ms). */
export const DEFAULT_SUPERIMPOSED_VIEW_SWIPE_HIDE_VELOCITY_THRESHOLD = 0.65;
export const DEFAULT_SUPERIMPOSED_VIEW_ANIMATION_DURATION = 150;

export interface SuperimposedViewHideTriggerConfig {
  velocityThreshold: number;
}

/** Points from the host's top left corner. */
export interface SuperimposedViewOffset {
  top?: number;
  left?: number;
}

export interface AnimationTimingConfig {
  duration?: number;
  easing?: (value: number) => number;
}
