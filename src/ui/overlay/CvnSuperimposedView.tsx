/*
 * Draws one view over its host and moves it in and out with a single animated value, which runs
 * between START for out and END for in place. The owner decides through isVisible; an effect turns
 * that into a move, and the status follows when the move ends. Presses on the view or the overlay,
 * Escape and swipes merely report a trigger to the owner. A new size of the content runs the
 * effect again, so that the view settles anew.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, type LayoutChangeEvent, Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { InputRange } from '@/ui/hooks/checks';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useComponentSize, useWindowSize } from '@/ui/hooks/sizes';
import { useLayer } from '@/ui/hooks/useLayer';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { contentWidth, outOfReach, ownTouches } from '@/ui/motion/webStyles';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { commonStyles } from '@/ui/theme/commonStyles';
import { getAnimationStyle } from './animationStyle';
import { calcPanAnimValue, canPan, getTriggerFromPanGesture, shouldPanHideView } from './pan';
import { SettledContext } from './settled';
import { usePanResponder } from './usePanResponder';
import {
  type AnimationTimingConfig,
  DEFAULT_SUPERIMPOSED_VIEW_ANIMATION_DURATION,
  DEFAULT_SUPERIMPOSED_VIEW_SWIPE_HIDE_VELOCITY_THRESHOLD,
  hasTrigger,
  type SuperimposedViewAnimation,
  SuperimposedViewHideTrigger,
  type SuperimposedViewHideTriggerConfig,
  type SuperimposedViewOffset,
  SuperimposedViewStatus,
} from './vocabulary';

interface Props {
  offset?: SuperimposedViewOffset;
  useOverlay?: boolean;
  overlayColor?: string;
  /** Unset until the view is asked to show for the first time. */
  isVisible?: boolean;
  /**
   * Flags joined with |, so that one number can allow several ways of hiding.
   */
  hideTrigger?: number;
  hideTriggerConfig?: Partial<SuperimposedViewHideTriggerConfig>;
  /**
   * Without one the view jumps to its place, and the end of the move is reported at once.
   */
  animation?: SuperimposedViewAnimation;
  animationTimingConfig?: AnimationTimingConfig;
  /** The user asks for the view to go; whether it does is the owner's decision. */
  onTriggeredHide?(args: { trigger: SuperimposedViewHideTrigger }): void;
  /** After every completed show or hide. */
  onVisibilityChanged?(args: { isVisible: boolean }): void;
  /**
   * Goes to the pressable around the children, not to the moving view that carries the position.
   */
  style?: ViewStyle;
  children?: ReactNode;
}

const { START, END } = InputRange;

/**
 * Without an earlier layout, x is compared with undefined, so the first report counts as new. The
 * comparison is exact, with no tolerance for fractions.
 */
const isSamePlace = (one: Layout | undefined, other: Layout) =>
  one?.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height;

type Layout = LayoutChangeEvent['nativeEvent']['layout'];

export const CvnSuperimposedView = ({
  offset,
  useOverlay,
  overlayColor = 'transparent',
  isVisible,
  hideTrigger = SuperimposedViewHideTrigger.DEFAULT,
  hideTriggerConfig,
  animation,
  animationTimingConfig,
  onTriggeredHide,
  onVisibilityChanged,
  style,
  children,
}: Props) => {
  // How far the view is in, shared by the effect, the swipe and the animation style. The ref keeps
  // the first instance through later renders.
  const animValueRef = useRef(new Animated.Value(START));
  // Undefined until the first show, which is treated like UNMOUNTED below: hidden, untouchable and
  // out of reach, yet laid out and measured.
  const [viewStatus, setViewStatus] = useState<SuperimposedViewStatus>();
  const [viewSize, onSize] = useComponentSize();
  const lastLayout = useRef<Layout>(undefined);
  const windowSize = useWindowSize();
  const keyboardInfo = useIsKeyboardShowing();
  // Lets the effect and the end of a move use the newest props without a change in them starting a
  // new move.
  const latest = useSyncedRef({ animation, animationTimingConfig, onVisibilityChanged });

  const moveTo = (toValue: number, onEnd?: () => void) => {
    const { animation: isAnimated, animationTimingConfig: timing } = latest.current;
    if (!isAnimated) {
      animValueRef.current.setValue(toValue);
      onEnd?.();
      return;
    }
    const { duration = DEFAULT_SUPERIMPOSED_VIEW_ANIMATION_DURATION, ...rest } = timing ?? {};
    // The caller's timing is spread first, so it can set things like the easing or a delay, but
    // not the target or the driver. Its duration passes through motionDuration.
    const config = { ...rest, toValue, duration: motionDuration(duration), useNativeDriver: NATIVE_DRIVER };
    Animated.timing(animValueRef.current, config).start(onEnd);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: a view that was laid out anew settles anew
  useEffect(() => {
    // Not asked to show yet: there is no move, and the owner hears nothing.
    if (isVisible === undefined) return;
    if (isVisible) setViewStatus(SuperimposedViewStatus.MOUNTED);
    // The status changes only when the move ends. While hiding it therefore stays POSITIONED,
    // which keeps the view visible on its way out; UNMOUNTED at once would make it transparent
    // before it had moved.
    moveTo(isVisible ? END : START, () => {
      setViewStatus(isVisible ? SuperimposedViewStatus.POSITIONED : SuperimposedViewStatus.UNMOUNTED);
      latest.current.onVisibilityChanged?.({ isVisible });
    });
  }, [isVisible, viewSize]);

  const onLayout = (event: LayoutChangeEvent) => {
    const { layout } = event.nativeEvent;
    // Settling hides the view for a moment, so it must not follow from a report of what is known.
    if (isSamePlace(lastLayout.current, layout)) return;
    // Remembered before the size is passed on, so that the same report coming again after the next
    // render stops at the check above.
    lastLayout.current = layout;
    onSize(event);
  };

  // Handed to the pan calculation and to the animation style alike, so that the finger and the
  // drawn position are reckoned from the same measures.
  const surroundings = { viewSize, offset, windowSize, keyboardInfo };
  const isPannable = canPan({ hideTrigger, animation });
  const panHandlers = usePanResponder({
    disabled: !isPannable,
    computeNewAnimatedValue: ({ gesture }) =>
      calcPanAnimValue({ gesture, hideTrigger, animation, ...surroundings }),
    // Sets the animated value directly, so that following the finger needs no new render.
    onMove: ({ newAnimatedValue }) => animValueRef.current.setValue(newAnimatedValue),
    onRelease: ({ newAnimatedValue, gesture }) => {
      const velocityThreshold =
        hideTriggerConfig?.velocityThreshold ?? DEFAULT_SUPERIMPOSED_VIEW_SWIPE_HIDE_VELOCITY_THRESHOLD;
      const hides = shouldPanHideView({
        gesture,
        newAnimatedValue,
        hideTrigger,
        hideTriggerConfig: { velocityThreshold },
        animation,
      });
      // The swipe was not enough, so the view returns from wherever the finger left it.
      if (!hides) return moveTo(END);
      const trigger = getTriggerFromPanGesture({ gesture, hideTrigger, animation });
      // The view moves out first and the owner is told afterwards. When it then sets isVisible to
      // false, the effect finds the value at START already and has just the status to finish.
      moveTo(START, () => onTriggeredHide?.({ trigger }));
    },
  });

  const { OVERLAY_PRESS_IN, DEFAULT, VIEW_TAP } = SuperimposedViewHideTrigger;
  const isOut = viewStatus === undefined || viewStatus === SuperimposedViewStatus.UNMOUNTED;
  const isSettled = viewStatus === SuperimposedViewStatus.POSITIONED;
  const hidesOnTap = hasTrigger(hideTrigger, VIEW_TAP);
  const hidesOnOverlay = hasTrigger(hideTrigger, DEFAULT | OVERLAY_PRESS_IN);

  useLayer({
    // What is fading away leaves the key to whatever it has opened. A phone's back button is for what comes in from the
    // first moment on; in a browser the layer has to lie above that of the content, which comes when all is settled.
    isActive: Boolean(useOverlay && isVisible && hidesOnOverlay) && (isSettled || Platform.OS !== 'web'),
    // Escape is reported as a press on the overlay, so an owner handles both in the same way.
    onEscape: () => onTriggeredHide?.({ trigger: OVERLAY_PRESS_IN }),
  });

  // The overlay claims touches even when a press on it hides nothing, so that they do not reach
  // what lies below. Without VIEW_TAP the pressable gets no handler and an activeOpacity of 1, so
  // a press on it does not dim the content. The children learn from SettledContext when the view
  // is in place.
  return (
    <View
      aria-hidden={isOut || undefined}
      style={[
        commonStyles.fullAbsolute,
        isOut ? styles.untouchable : styles.lettingThrough,
        !isSettled && styles.transparent,
        isOut && outOfReach,
      ]}
    >
      {useOverlay && (
        <View
          style={[commonStyles.fullAbsolute, { backgroundColor: overlayColor }]}
          onStartShouldSetResponder={() => true}
          onResponderGrant={() => hidesOnOverlay && onTriggeredHide?.({ trigger: OVERLAY_PRESS_IN })}
        />
      )}
      <Animated.View
        {...panHandlers}
        onLayout={onLayout}
        style={[
          styles.moving,
          contentWidth,
          isPannable && ownTouches,
          getAnimationStyle({ animation, animValueRef, hideTrigger, viewStatus, ...surroundings }),
        ]}
      >
        <CvnPressableOpacity
          activeOpacity={hidesOnTap ? undefined : 1}
          onPress={hidesOnTap ? () => onTriggeredHide?.({ trigger: VIEW_TAP }) : undefined}
          style={style}
        >
          <SettledContext.Provider value={isSettled}>{children}</SettledContext.Provider>
        </CvnPressableOpacity>
      </Animated.View>
    </View>
  );
};

/**
 * Opacity hides the view without taking it out of the layout; its size would otherwise be unknown
 * before the first show.
 */
const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  // Browsers know it only as a rule of a style sheet: inline it would take the touches from the view itself.
  lettingThrough: { pointerEvents: 'box-none' },
  transparent: { opacity: 0 },
  moving: { position: 'absolute' },
});
