/*
 * Joins two independent gestures into one set of handlers for the list: a pan responder, active
 * only while the keyboard shows, and a pair of touch handlers that compare where a finger came
 * down and where it left.
 */
import { useRef } from 'react';
import { type GestureResponderEvent, Keyboard as SystemKeyboard } from 'react-native';
import type { Layout } from '@/ui/hooks/useComponentScreenLayout';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { usePanResponder } from '@/ui/overlay/usePanResponder';
import type { ListState } from './listState';
import type { ChatSession } from './session';

const LOWER_EDGE = 48;
const FAST = 0.4;
const PULL = 120;

/**
 * When a finger lifts it is listed only among the changed touches, so both ends are read there.
 */
const placeOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0]?.pageY ?? 0;

/** A fast drag down over the list's lower edge puts the keyboard away; a pull up at its end loads the chat anew. */
export const useListGestures = ({ surroundings, state }: ChatSession, { list }: ListState, frame: Layout) => {
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const pulledFrom = useRef<number>(undefined);

  const panHandlers = usePanResponder({
    disabledX: true,
    disabled: !isKeyboardShowing,
    // With a frame at 100 and 600 high, the finger must be below 652 and moving down faster than
    // 0.4.
    shouldHandle: ({ gesture }) => gesture.moveY > frame.y + frame.height - LOWER_EDGE && gesture.vy > FAST,
    computeNewAnimatedValue: ({ gesture }) => gesture.dy,
    onMove: ({ gesture }) => {
      if (gesture.dy > 0)
        (surroundings.current.flags.CHAT_INPUT_NOTE_EDITOR ? Keyboard : SystemKeyboard).dismiss();
    },
  });

  return {
    ...panHandlers,
    onTouchStart: (event: GestureResponderEvent) => {
      // A touch that starts before the end leaves this undefined, so merely scrolling to the end
      // is no pull.
      pulledFrom.current = list.current?.isAtEnd() ? placeOf(event) : undefined;
    },
    onTouchEnd: (event: GestureResponderEvent) => {
      // From 700 up to 560 is 140 and counts; up to 600 is only 100.
      const isPull = (pulledFrom.current ?? 0) - placeOf(event) > PULL;
      if (isPull && surroundings.current.flags.CHAT_BODY_PULL_UP_REFRESH) state.set({ refreshing: true });
    },
  };
};
