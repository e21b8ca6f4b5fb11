/*
 * Works out how a view follows a finger and whether letting go sends it away. The hide triggers
 * and the animation are first reduced to one way out, an axis with or without a fixed direction.
 * The slide ranges give the distance along that axis, by which a drag becomes a progress between
 * hidden and shown. That progress, along with the speed, then decides on hiding, and the trigger
 * to report follows from the same way.
 */
import { captureException } from '@/base/reports';
import type { Size } from '@/ui/hooks/sizes';
import type { KeyboardInfo } from '@/ui/keyboard/useKeyboardInfo';
import {
  SuperimposedViewAnimation as Animation,
  type SuperimposedViewHideTriggerConfig as HideTriggerConfig,
  hasTrigger,
  type SuperimposedViewOffset as Offset,
  SuperimposedViewHideTrigger as Trigger,
} from './vocabulary';

export interface PanGesture {
  dx: number;
  dy: number;
  /** Points per ms. */
  vx: number;
  vy: number;
  /** The latest touch, from the screen's top left corner. */
  moveX: number;
  moveY: number;
}

interface Hiding {
  hideTrigger: number;
  animation?: Animation;
}

export interface Surroundings {
  viewSize?: Partial<Size>;
  offset?: Offset;
  windowSize: Size;
  keyboardInfo?: Pick<KeyboardInfo, 'keyboardHeight'>;
}

/** Where the view stands along one axis when hidden and when shown. */
export type SlideRange = [hidden: number, shown: number];

export const getVerticalRange = ({
  hideTrigger,
  animation,
  viewSize,
  offset,
  windowSize,
  keyboardInfo,
}: Hiding & Surroundings): SlideRange => {
  const top = offset?.top ?? 0;
  if (animation === Animation.SLIDE_TOP || hasTrigger(hideTrigger, Trigger.VIEW_SWIPE_UP)) {
    // Hidden is just above the upper edge: top 700 and height 60 give [-60, 700]. The minimum
    // keeps a view that already stands higher from sliding down to hide.
    return [Math.min(-(viewSize?.height ?? 0), top), top];
  }
  if (animation === Animation.SLIDE_BOTTOM || hasTrigger(hideTrigger, Trigger.VIEW_SWIPE_DOWN)) {
    // The keyboard's upper edge counts as the bottom. With a window of 800 and a keyboard of 300,
    // a view at 700 is already below 500, so both ends are 700.
    return [Math.max(windowSize.height - (keyboardInfo?.keyboardHeight ?? 0), top), top];
  }
  return [0, 0];
};

export const getHorizontalRange = ({
  hideTrigger,
  animation,
  viewSize,
  offset,
  windowSize,
}: Hiding & Surroundings): SlideRange => {
  const left = offset?.left ?? 0;
  if (animation === Animation.SLIDE_LEFT || hasTrigger(hideTrigger, Trigger.VIEW_SWIPE_LEFT)) {
    return [Math.min(-(viewSize?.width ?? 0), left), left];
  }
  if (animation === Animation.SLIDE_RIGHT || hasTrigger(hideTrigger, Trigger.VIEW_SWIPE_RIGHT)) {
    return [Math.max(windowSize.width, left), left];
  }
  return [0, 0];
};

/** A way out of view: along an axis, towards one edge (`toward` is the sign of that movement) or either. */
interface Way {
  axis: 'x' | 'y';
  toward?: -1 | 1;
}

/**
 * The order matters where several triggers are set: the first row that matches gives the way.
 */
const sides = [
  { animation: Animation.SLIDE_TOP, trigger: Trigger.VIEW_SWIPE_UP, way: { axis: 'y', toward: -1 } },
  { animation: Animation.SLIDE_BOTTOM, trigger: Trigger.VIEW_SWIPE_DOWN, way: { axis: 'y', toward: 1 } },
  { animation: Animation.SLIDE_LEFT, trigger: Trigger.VIEW_SWIPE_LEFT, way: { axis: 'x', toward: -1 } },
  { animation: Animation.SLIDE_RIGHT, trigger: Trigger.VIEW_SWIPE_RIGHT, way: { axis: 'x', toward: 1 } },
] as const;

const hasBoth = (triggers: number, one: Trigger, other: Trigger) =>
  hasTrigger(triggers, one) && hasTrigger(triggers, other);

const getWay = ({ hideTrigger, animation }: Hiding): Way | undefined => {
  // Both triggers of an axis leave the direction open. This has to come before the search, which
  // would settle for one side.
  if (hasBoth(hideTrigger, Trigger.VIEW_SWIPE_UP, Trigger.VIEW_SWIPE_DOWN)) return { axis: 'y' };
  if (hasBoth(hideTrigger, Trigger.VIEW_SWIPE_LEFT, Trigger.VIEW_SWIPE_RIGHT)) return { axis: 'x' };
  // DEFAULT means back the way it came, so it gives a way out for the slides but none for a fade.
  const slidesAway = hasTrigger(hideTrigger, Trigger.DEFAULT);
  return sides.find(
    (side) => (slidesAway && side.animation === animation) || hasTrigger(hideTrigger, side.trigger),
  )?.way;
};

export const canPan = (hiding: Hiding) => getWay(hiding) !== undefined;

/** 1 is the shown place and 0 the hidden one; above 1 the view is pulled past its place, ever more stiffly. */
export const calcPanAnimValue = (args: { gesture: PanGesture } & Hiding & Surroundings): number => {
  const { gesture, hideTrigger, animation, windowSize } = args;
  const way = getWay({ hideTrigger, animation });
  if (!way) {
    // Without a way there is no axis to measure along; the case is reported, and 1 leaves the view
    // in its place.
    captureException(new Error('Unhandled case in calcPanAnimValue.'), { hideTrigger, animation });
    return 1;
  }
  const isVertical = way.axis === 'y';
  const moved = isVertical ? gesture.dy : gesture.dx;
  const [hidden, shown] = isVertical ? getVerticalRange(args) : getHorizontalRange(args);
  // Hidden and shown may coincide, and the division needs at least 1.
  const distance = Math.max(Math.abs(shown - hidden), 1);
  if (!way.toward) return 1 - moved / distance;
  // Along its way the view keeps up with the finger: 35 of 100 points give 0.65. Nothing stops the
  // value at 0.
  if (moved * way.toward >= 0) return 1 - Math.abs(moved) / distance;
  const touch = isVertical ? gesture.moveY : gesture.moveX;
  const length = isVertical ? windowSize.height : windowSize.width;
  // Grows as the finger moves away from the view's own edge. For a view that leaves downwards in a
  // window of 800, a touch at 700 gives 900, so 5 points up yield 1 + 5 / 900.
  const stiffness = way.toward < 0 ? 2 * touch : 2 * length - touch;
  return 1 + Math.abs(moved) / Math.max(stiffness, 1);
};

export const shouldPanHideView = ({
  gesture,
  newAnimatedValue,
  hideTriggerConfig: { velocityThreshold },
  ...hiding
}: {
  gesture: PanGesture;
  newAnimatedValue: number;
  hideTriggerConfig: HideTriggerConfig;
} & Hiding): boolean => {
  const way = getWay(hiding);
  if (!way) return false;
  // One threshold serves two scales: here as a progress, below as a speed in points per ms.
  if (newAnimatedValue <= velocityThreshold) return true;
  const [moved, velocity] = way.axis === 'y' ? [gesture.dy, gesture.vy] : [gesture.dx, gesture.vx];
  const direction = way.toward ?? Math.sign(moved);
  // Movement and speed must both go the way out: a view dragged up by 5 stays, even if the gesture
  // ends in a flick down.
  return Math.abs(velocity) >= velocityThreshold && moved * direction > 0 && velocity * direction > 0;
};

export const getTriggerFromPanGesture = ({
  gesture,
  ...hiding
}: { gesture: PanGesture } & Hiding): Trigger => {
  const way = getWay(hiding);
  const velocity = way?.axis === 'y' ? gesture.vy : gesture.vx;
  const toward = way?.toward ?? (velocity > 0 ? 1 : -1);
  // Without a way the axis is undefined and no row matches, which ends in NONE.
  const side = sides.find((candidate) => candidate.way.axis === way?.axis && candidate.way.toward === toward);
  return side?.trigger ?? Trigger.NONE;
};
