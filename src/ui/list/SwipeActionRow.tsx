import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  PanResponder,
  type PanResponderGestureState,
  StyleSheet,
  View,
} from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { clipped } from '@/ui/motion/webStyles';
import { dropSelection, isMeantForContent, pansUpAndDown, swallowClick } from './sidewaysDrag';

const LEAST_DISTANCE = 10;
/** How far beyond its actions a row is dragged to carry out the main one. */
const RESOLVE_DISTANCE = 48;
const SETTLE_DURATION = 180;

export interface SwipeActionRowHandle {
  cancel(): void;
}

interface Props {
  ref?: Ref<SwipeActionRowHandle>;
  disabled?: boolean;
  /** What a drag to the right uncovers; drawn only then. */
  swipeRightActionViews: ReactNode;
  /** Asked before a closed row takes a drag. */
  shouldHandle?(of: { gesture: PanResponderGestureState }): boolean;
  onSwipeStart?(): void;
  /** The row was let go far beyond its actions, and closes. */
  onSwipeResolveTriggered?(): void;
  children?: ReactNode;
}

const createSwipe = (latest: { current: Props }, setIsEngaged: (isEngaged: boolean) => void) => {
  const shift = new Animated.Value(0);
  let actionsWidth = 0;
  let restsAt = 0;
  let isForContent = false;

  const settle = (toValue: number) => {
    restsAt = toValue;
    const duration = motionDuration(SETTLE_DURATION);
    Animated.timing(shift, { toValue, duration, useNativeDriver: NATIVE_DRIVER }).start(({ finished }) => {
      if (finished && toValue === 0) setIsEngaged(false);
    });
  };

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture: (event) => {
      isForContent = isMeantForContent(event);
      return false;
    },
    onMoveShouldSetPanResponder: (_, gesture) => {
      const { disabled, shouldHandle } = latest.current;
      const isSideways = Math.abs(gesture.dx) > Math.max(LEAST_DISTANCE, 2 * Math.abs(gesture.dy));
      if (disabled || isForContent || !isSideways) return false;
      return restsAt > 0 || (gesture.dx > 0 && (shouldHandle?.({ gesture }) ?? true));
    },
    onPanResponderGrant: () => {
      shift.stopAnimation();
      setIsEngaged(true);
      latest.current.onSwipeStart?.();
    },
    onPanResponderMove: (_, { dx }) => {
      dropSelection();
      const wanted = Math.max(restsAt + dx, 0);
      // Past the point where it resolves, the row holds back: that is how one feels the point.
      const beyond = Math.max(wanted - actionsWidth - RESOLVE_DISTANCE, 0);
      shift.setValue(wanted - beyond * 0.8);
    },
    onPanResponderRelease: (_, { dx }) => {
      swallowClick();
      const reached = restsAt + dx;
      const isResolved = reached > actionsWidth + RESOLVE_DISTANCE;
      settle(!isResolved && reached > actionsWidth / 2 ? actionsWidth : 0);
      if (isResolved) latest.current.onSwipeResolveTriggered?.();
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate: () => settle(0),
  });

  return {
    panHandlers,
    cancel: () => settle(0),
    shifted: { transform: [{ translateX: shift }] },
    measureActions: ({ nativeEvent }: LayoutChangeEvent) => {
      actionsWidth = nativeEvent.layout.width;
    },
  };
};

/** A row that is dragged to the right for its actions. They must be in reach in another way too. */
export const SwipeActionRow = ({ ref, ...props }: Props) => {
  const latest = useSyncedRef(props);
  const [isEngaged, setIsEngaged] = useState(false);
  const [swipe] = useState(() => createSwipe(latest, setIsEngaged));
  useImperativeHandle(ref, () => swipe, [swipe]);
  return (
    <View {...swipe.panHandlers} style={[pansUpAndDown, isEngaged && [styles.window, clipped]]}>
      <Animated.View style={isEngaged && swipe.shifted}>
        {isEngaged && (
          <View onLayout={swipe.measureActions} style={styles.actions}>
            {props.swipeRightActionViews}
          </View>
        )}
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
