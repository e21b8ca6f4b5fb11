import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import { Animated, type PanResponderGestureState, StyleSheet, View } from 'react-native';
import { clipped } from '@/ui/motion/webStyles';
import { pansUpAndDown } from './sidewaysDrag';
import { useSwipe } from './useSwipe';

export interface SwipeActionRowHandle {
  cancel(): void;
}

interface Props {
  ref?: Ref<SwipeActionRowHandle>;
  disabled?: boolean;
  /** What a drag to the right uncovers; drawn only then. */
  swipeRightActionViews: ReactNode;
  actionsWidth: number;
  /** Asked before a closed row takes a drag. */
  shouldHandle?(of: { gesture: PanResponderGestureState }): boolean;
  onSwipeStart?(): void;
  /** The row was let go far beyond its actions, and closes. */
  onSwipeResolveTriggered?(): void;
  children?: ReactNode;
}

/** A row that is dragged to the right for its actions. They must be in reach in another way too. */
export const SwipeActionRow = ({ ref, actionsWidth, ...props }: Props) => {
  const { swipe, side } = useSwipe({
    reach: { leading: actionsWidth, trailing: 0 },
    isEnabled: !props.disabled,
    springsBack: true,
    sparesContent: true,
    shouldHandle: (gesture) => gesture.dx > 0 && (props.shouldHandle?.({ gesture }) ?? true),
    onStart: props.onSwipeStart,
    onFull: props.onSwipeResolveTriggered,
  });
  useImperativeHandle(ref, () => swipe, [swipe]);
  return (
    <View {...swipe.panHandlers} style={[pansUpAndDown, side && [styles.window, clipped]]}>
      <Animated.View style={side && { transform: [{ translateX: swipe.offset }] }}>
        {side && <View style={[styles.actions, { width: actionsWidth }]}>{props.swipeRightActionViews}</View>}
        {props.children}
      </Animated.View>
    </View>
  );
};

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  actions: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: '100%',
    flexDirection: 'row',
    alignItems: 'center',
  },
});
