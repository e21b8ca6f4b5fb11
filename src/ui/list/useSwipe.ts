import { type RefObject, useState } from 'react';
import { Animated, PanResponder, type PanResponderGestureState } from 'react-native';
import { truncateIntoRange } from '@/base/numbers';
import { useSyncedRef } from '@/ui/hooks/refs';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { dropSelection, isMeantForContent, swallowClick } from './sidewaysDrag';

/** Where the actions lie: a swipe to the right uncovers the leading ones. */
export type SwipeSide = 'leading' | 'trailing';

const SWIPE_DURATION = 200;
/** Points sideways before a movement counts as a swipe, and not as a press or the start of scrolling. */
const SLACK = 10;
/** The share of the row's width beyond which letting go does the side's main action. */
const FULL = 0.6;
/** How far beyond its actions a row that springs back is dragged for the main one. */
const STRETCH = 48;
/** The share of a drag that such a row follows from there on: that is how one feels the point. */
const GIVE = 0.2;

interface Options {
  /** In points: how much of the row the actions of each side take. */
  reach: Record<SwipeSide, number>;
  isEnabled: boolean;
  /** A full swipe is a short one, after which the row returns instead of sliding out. */
  springsBack?: boolean;
  /** The row holds text to select, fields or strips that scroll: drags on these stay theirs. */
  sparesContent?: boolean;
  /** Asked before a row at rest takes a drag. */
  shouldHandle?(gesture: PanResponderGestureState): boolean;
  onStart?(): void;
  onFull?(side: SwipeSide): void;
}

const sideOf = (offset: number): SwipeSide => (offset > 0 ? 'leading' : 'trailing');
const towards = (side: SwipeSide, way: number) => (side === 'leading' ? way : -way);

const createSwipe = (options: RefObject<Options>, show: (side?: SwipeSide, isFull?: boolean) => void) => {
  const offset = new Animated.Value(0);
  const row = { width: 0, rest: 0, isDragForContent: false };

  const glideTo = (toValue: number, onEnd?: () => void) => {
    row.rest = toValue;
    const timing = { toValue, duration: motionDuration(SWIPE_DURATION), useNativeDriver: NATIVE_DRIVER };
    Animated.timing(offset, timing).start(({ finished }) => finished && onEnd?.());
  };
  const cancel = () => glideTo(0, show);
  const complete = (side: SwipeSide, onEnd?: () => void) => {
    show(side, true);
    glideTo(towards(side, row.width), onEnd);
  };
  const offsetAfter = (dx: number) => {
    const { reach, springsBack } = options.current;
    const furthest = springsBack ? Infinity : row.width;
    return truncateIntoRange(row.rest + dx, reach.trailing ? -furthest : 0, reach.leading ? furthest : 0);
  };
  const beyondFull = (at: number) => {
    const { reach, springsBack, onFull } = options.current;
    const full = springsBack ? reach[sideOf(at)] + STRETCH : row.width * FULL;
    return onFull ? Math.max(Math.abs(at) - full, 0) : 0;
  };

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture: (event) => {
      row.isDragForContent = Boolean(options.current.sparesContent) && isMeantForContent(event);
      return false;
    },
    onMoveShouldSetPanResponderCapture: (_, gesture) => {
      const { isEnabled, shouldHandle } = options.current;
      const isSideways = Math.abs(gesture.dx) > Math.max(SLACK, 2 * Math.abs(gesture.dy));
      if (!isEnabled || row.isDragForContent || !isSideways) return false;
      return row.rest !== 0 || (shouldHandle?.(gesture) ?? true);
    },
    onPanResponderGrant: () => options.current.onStart?.(),
    onPanResponderMove: (_, { dx }) => {
      const { springsBack, sparesContent } = options.current;
      if (sparesContent) dropSelection();
      const at = offsetAfter(dx);
      const beyond = beyondFull(at);
      offset.setValue(springsBack ? at - towards(sideOf(at), beyond * (1 - GIVE)) : at);
      show(sideOf(at), beyond > 0);
    },
    onPanResponderRelease: (_, { dx }) => {
      const { reach, springsBack, sparesContent } = options.current;
      if (sparesContent) swallowClick();
      const at = offsetAfter(dx);
      const side = sideOf(at);
      const tellFull = () => options.current.onFull?.(side);
      if (beyondFull(at) === 0) {
        if (Math.abs(at) > reach[side] / 2) glideTo(towards(side, reach[side]));
        else cancel();
      } else if (springsBack) {
        cancel();
        tellFull();
      } else complete(side, tellFull);
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate: cancel,
  });

  const setWidth = (width: number) => {
    row.width = width;
  };
  return { offset, panHandlers, cancel, complete, setWidth };
};

/** Follows a finger or the mouse sideways. `side` is unset while the row rests in its place. */
export const useSwipe = (options: Options) => {
  const latest = useSyncedRef(options);
  const [side, setSide] = useState<SwipeSide>();
  const [isFull, setIsFull] = useState(false);
  const [swipe] = useState(() =>
    createSwipe(latest, (shown, full = false) => {
      setSide(shown);
      setIsFull(full);
    }),
  );
  return { swipe, side, isFull };
};
