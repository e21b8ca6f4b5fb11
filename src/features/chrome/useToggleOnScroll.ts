import { useCallback, useMemo, useRef, useState } from 'react';
import type { NativeSyntheticEvent } from 'react-native';
import type { ListScroll } from '@/ui/list/useSteadyRows';

/** How much higher a page's window becomes at most without header and tab bar, and enough beyond it to scroll back by. */
export const BARS_ROOM = 160;

/** Points of travel against the present state that turn it. */
const TURNING_TRAVEL = 20;
/** Points within which a movement away from an edge counts as the list springing back. */
const EDGE = 0.5;

interface ScrollState {
  isToggled: boolean;
  /** From where the next change of direction is measured. */
  reference: number;
}

type ScrollPosition = Pick<ListScroll, 'contentOffset' | 'contentSize' | 'layoutMeasurement' | 'isOwn'>;

/** What a scroll event makes of the state; the same record when nothing changes. */
const follow = (state: ScrollState, scroll: ScrollPosition, roomGained: number): ScrollState => {
  const { isToggled, reference } = state;
  const { y } = scroll.contentOffset;
  const range = Math.max(scroll.contentSize.height - scroll.layoutMeasurement.height, 0);
  const turnTo = (next: boolean) => ({ isToggled: next, reference: y });

  // There is nothing left to scroll up by.
  if (y <= EDGE && !isToggled) return turnTo(true);
  const springsBack = (y <= EDGE && y >= reference) || (y >= range - EDGE && y <= reference);
  if (springsBack) return turnTo(isToggled);
  // With hardly anything to scroll, nobody could bring the bars back.
  const isShort = y <= TURNING_TRAVEL + EDGE && range < TURNING_TRAVEL;
  if (isShort && y === reference && !isToggled) return turnTo(true);
  if (scroll.isOwn || (isToggled ? y <= reference : y >= reference)) return turnTo(isToggled);
  // A page that would then fit whole could not be scrolled up again.
  if (y >= reference + TURNING_TRAVEL) return range > roomGained ? turnTo(false) : state;
  if (y < reference - TURNING_TRAVEL) return turnTo(true);
  return state;
};

interface Options {
  toggleFn(args: { toggled: boolean }): void;
  /** By how many points at most the page's window grows when it is turned off. */
  roomGained?: number;
}

/** Turns scrolling into on and off: off on the way down, on again on the way up. */
export const useToggleOnScroll = ({ toggleFn, roomGained = 0 }: Options) => {
  const [isToggled, setShown] = useState(true);
  // Events come faster than the page is drawn.
  const current = useRef<ScrollState>({ isToggled: true, reference: 0 });

  const setIsToggled = useCallback((value: boolean) => {
    current.current = { ...current.current, isToggled: value };
    setShown(value);
  }, []);

  const onScroll = useCallback(
    ({ nativeEvent }: NativeSyntheticEvent<ListScroll>) => {
      const next = follow(current.current, nativeEvent, roomGained);
      const hasTurned = next.isToggled !== current.current.isToggled;
      if (hasTurned) toggleFn({ toggled: next.isToggled });
      current.current = next;
      if (hasTurned) setShown(next.isToggled);
    },
    [toggleFn, roomGained],
  );

  return useMemo(() => ({ isToggled, setIsToggled, onScroll }), [isToggled, setIsToggled, onScroll]);
};
