import { type RefObject, useState } from 'react';
import { Animated, PanResponder } from 'react-native';
import { truncateIntoRange } from '@/base/numbers';
import { useSyncedRef } from '@/ui/hooks/refs';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';

/** Where the actions lie: a swipe to the right uncovers the leading ones. */
export type SwipeSide = 'leading' | 'trailing';

export const SWIPE_DURATION = 200;
/** Points sideways before a movement counts as a swipe, and not as a press or the start of scrolling. */
const SLACK = 10;
/** The share of the row's width beyond which letting go does the side's main action. */
const FULL = 0.6;

interface Options {
  /** In points: how much of the row the actions of each side take. */
  reach: Record<SwipeSide, number>;
  isEnabled: boolean;
  onStart?(): void;
  onFull?(side: SwipeSide): void;
}

const sideOf = (offset: number): SwipeSide => (offset > 0 ? 'leading' : 'trailing');
const towards = (side: SwipeSide, way: number) => (side === 'leading' ? way : -way);

const createSwipe = (options: RefObject<Options>, show: (side?: SwipeSide, isFull?: boolean) => void) => {
  const offset = new Animated.Value(0);
  const row = { width: 0, rest: 0 };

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
    const { leading, trailing } = options.current.reach;
    return truncateIntoRange(row.rest + dx, trailing ? -row.width : 0, leading ? row.width : 0);
  };
  const isFull = (at: number) => Boolean(options.current.onFull) && Math.abs(at) > row.width * FULL;

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) =>
      options.current.isEnabled && Math.abs(dx) > Math.max(SLACK, 2 * Math.abs(dy)),
    onPanResponderGrant: () => options.current.onStart?.(),
    onPanResponderMove: (_, { dx }) => {
      const at = offsetAfter(dx);
      offset.setValue(at);
      show(sideOf(at), isFull(at));
    },
    onPanResponderRelease: (_, { dx }) => {
      const at = offsetAfter(dx);
      const side = sideOf(at);
      const reach = options.current.reach[side];
      if (isFull(at)) complete(side, () => options.current.onFull?.(side));
      else if (Math.abs(at) > reach / 2) glideTo(towards(side, reach));
      else cancel();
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
