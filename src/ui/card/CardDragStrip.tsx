/*
 * Lays an unseen strip over a card's top edge and turns what happens on it into calls to its
 * owner. A finger yields a start, moves and an end, while arrow keys and screen reader actions
 * yield single steps up or down. It moves nothing itself: the owner works out the new position and
 * passes it back in.
 */
import { useState } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP_SIZE } from '@/ui/dimensions';
import { useSyncedRef } from '@/ui/hooks/refs';
import { ownTouches } from '@/ui/motion/webStyles';
import type { CardPosition } from './position';
import type { FlingDirection } from './useFling';

interface Props {
  position: CardPosition;
  /** `y` is the finger's distance from the top of the screen. */
  onStart(y: number): void;
  onMove(y: number): void;
  onEnd(): void;
  /** By keyboard or screen reader. */
  onStep(direction: FlingDirection): void;
}

/**
 * Keys of the keyboard and names of accessibility actions share this table, as both end in the
 * same step.
 */
const steps: Record<string, FlingDirection | undefined> = {
  ArrowUp: 'up',
  ArrowDown: 'down',
  increment: 'up',
  decrement: 'down',
};

/** The invisible handle along a card's top edge. */
export const CardDragStrip = ({ position, ...handlers }: Props) => {
  // The responder is made once, so that a new drawing in mid-drag does not replace it. It
  // therefore reads the handlers through this ref; captured directly, they would stay those of the
  // first drawing.
  const latest = useSyncedRef(handlers);
  const [responder] = useState(() => {
    // Serves release and termination alike, so that a drag which the system takes away still ends.
    const end = () => latest.current.onEnd();
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderGrant: ({ nativeEvent }) => latest.current.onStart(nativeEvent.pageY),
      onPanResponderMove: ({ nativeEvent }) => latest.current.onMove(nativeEvent.pageY),
      // A quick drag is no fling: the card stays with the finger.
      onPanResponderTerminationRequest: () => false,
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    });
  });
  // Tells whether the name was known, so that Tab and other keys keep their usual effect.
  const step = (name: string) => {
    const direction = steps[name];
    if (direction) handlers.onStep(direction);
    return direction !== undefined;
  };
  // Known to browsers only.
  const byKeyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      if (step(event.key)) event.preventDefault();
    },
  };

  // The value runs against the position: 0 reads as 100, the highest, and 1 reads as 0.
  return (
    <View
      {...responder.panHandlers}
      {...byKeyboard}
      role="slider"
      aria-label={t('card_height')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={100 * (1 - position)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName)}
      tabIndex={0}
      style={[styles.strip, ownTouches]}
    />
  );
};

const styles = StyleSheet.create({
  strip: { position: 'absolute', top: -LARGE_HIT_SLOP_SIZE, left: 0, right: 0, height: 44, zIndex: 2 },
});
