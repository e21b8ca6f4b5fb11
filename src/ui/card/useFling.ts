import { useState } from 'react';
import { type GestureResponderEvent, PanResponder, type PanResponderGestureState } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { scrollsItself } from '@/ui/motion/scrollsItself';

export type FlingDirection = 'up' | 'down';

const LEAST_DISTANCE = 20;
/** Points per ms. */
const LEAST_SPEED = 0.7;

const getDirection = ({ dx, dy, vy }: PanResponderGestureState): FlingDirection | undefined => {
  const isFling = Math.abs(dy) >= LEAST_DISTANCE && Math.abs(dy) > 2 * Math.abs(dx) && dy * vy > 0;
  if (!isFling || Math.abs(vy) < LEAST_SPEED) return undefined;
  return dy > 0 ? 'down' : 'up';
};

/** A mouse selects text with the same movement, and has the card's notch to drag. */
const isByMouse = ({ nativeEvent }: GestureResponderEvent) =>
  String((nativeEvent as { type?: string }).type).startsWith('mouse');

/** Recognises quick vertical swipes anywhere on a view, unless they scroll what it holds. */
export const useFling = (onFling: (direction: FlingDirection) => void) => {
  const latest = useSyncedRef(onFling);
  const [responder] = useState(() => {
    // The toolkit begins to count anew when it grants the touch.
    let direction: FlingDirection | undefined;
    const recognise = (event: GestureResponderEvent, gesture: PanResponderGestureState) => {
      direction = getDirection(gesture);
      return direction !== undefined && !isByMouse(event) && !scrollsItself(event.target, direction);
    };
    return PanResponder.create({
      onMoveShouldSetPanResponder: recognise,
      onPanResponderGrant: () => direction && latest.current(direction),
    });
  });
  return responder.panHandlers;
};
