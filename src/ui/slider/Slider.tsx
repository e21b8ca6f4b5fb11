import { type KeyboardEvent, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  PanResponder,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { truncateIntoRange } from '@/base/numbers';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { motionDuration } from '@/ui/motion/driver';
import { sidewaysTouches } from '@/ui/motion/webStyles';
import { useTheme } from '@/ui/theme/useTheme';

interface SliderProps {
  /** A whole number, as are both ends. */
  value: number;
  minimumValue?: number;
  maximumValue: number;
  /** Without it the slider only shows its value. */
  onValueChange?(value: number): void;
  /** Drawn with its centre on the value. */
  thumb?: ReactNode;
  /** Room before the first and after the last mark, for the thumb to stand in. */
  trackOffset?: number;
  /** Height and corners of the track, of its filled part and of the mark at each value. */
  trackStyle: ViewStyle & { height: number };
  minimumTrackStyle?: ViewStyle;
  graduationStyle?: ViewStyle;
  /** In ms; without it the value jumps. */
  animationDuration?: number;
  onAnimationComplete?(): void;
  style?: StyleProp<ViewStyle>;
  'aria-label'?: string;
  'aria-valuetext'?: string;
}

/** More would merge into a line. */
const MOST_MARKS = 32;

const KEY_STEPS: Record<string, number> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
  End: Infinity,
  Home: -Infinity,
};

/** The share of the track that is filled, as a length. */
const useFill = (share: number, duration?: number, onComplete?: () => void) => {
  const [fill] = useState(() => new Animated.Value(share));
  const shown = useRef(share);
  const latest = useSyncedRef({ duration, onComplete });
  useEffect(() => {
    if (shown.current === share) return;
    shown.current = share;
    const { duration: wanted } = latest.current;
    if (wanted === undefined) return fill.setValue(share);
    Animated.timing(fill, { toValue: share, duration: motionDuration(wanted), useNativeDriver: false }).start(
      ({ finished }) => finished && latest.current.onComplete?.(),
    );
  }, [share, fill, latest]);
  return fill.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });
};

/** In points: how far a finger goes before it is no tap any more, and its way is known. */
const SLACK = 10;

/** Tells where on its view the mouse or a finger is. A finger that sets out up or down is left to the page. */
const useDrag = (onPoint: (x: number) => void) => {
  const listener = useSyncedRef(onPoint);
  const [handlers] = useState(() => {
    let edge = 0;
    let isSideways: boolean | undefined;
    const tell = ({ nativeEvent }: GestureResponderEvent) => listener.current(nativeEvent.pageX - edge);
    const drag = PanResponder.create({
      onStartShouldSetPanResponderCapture: ({ nativeEvent }) => {
        // Known at the start only: later on, Android measures from whatever lies below the finger.
        edge = nativeEvent.pageX - nativeEvent.locationX;
        isSideways = undefined;
        return (nativeEvent as { type?: string }).type === 'mousedown';
      },
      onMoveShouldSetPanResponder: (_, { dx, dy }) => {
        if (Math.hypot(dx, dy) > SLACK) isSideways ??= Math.abs(dx) > Math.abs(dy);
        return isSideways === true;
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: tell,
      onPanResponderMove: tell,
    });
    // For a view of its own: Android asks each just once, as it takes the touch, whether the page may still scroll.
    const tap = {
      onStartShouldSetResponder: () => true,
      onResponderRelease: (event: GestureResponderEvent) => {
        if (isSideways === undefined) tell(event);
      },
    };
    return { drag: drag.panHandlers, tap };
  });
  return handlers;
};

/** A track with a mark at each whole number, to be dragged, pressed, or moved with the arrow keys. */
export const Slider = ({
  value,
  minimumValue = 0,
  maximumValue,
  onValueChange,
  thumb,
  trackOffset = 0,
  trackStyle,
  minimumTrackStyle,
  graduationStyle,
  animationDuration,
  onAnimationComplete,
  style,
  ...labels
}: SliderProps) => {
  const { blue, line, white } = useTheme().colors;
  const [width, onLayout] = useComponentWidth();
  const steps = Math.max(maximumValue - minimumValue, 0);
  const share = steps > 0 ? truncateIntoRange((value - minimumValue) / steps, 0, 1) : 0;
  const filled = useFill(share, animationDuration, onAnimationComplete);
  // The round ends of the track reach beyond the outer marks.
  const cap = trackStyle.height / 2;
  const inset = Math.max(trackOffset, cap);

  const choose = (wanted: number) => {
    const next = truncateIntoRange(Math.round(wanted), minimumValue, maximumValue);
    if (next !== value && !Number.isNaN(next)) onValueChange?.(next);
  };
  const { drag, tap } = useDrag((x) => choose(minimumValue + (steps * (x - inset)) / (width - 2 * inset)));
  const onKeyDown = (event: KeyboardEvent) => {
    const step = KEY_STEPS[event.key];
    if (!step) return;
    event.preventDefault();
    choose(value + step);
  };
  const controls = onValueChange && {
    ...drag,
    tabIndex: 0 as const,
    ...(Platform.OS === 'web'
      ? { onKeyDown }
      : {
          accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
          onAccessibilityAction: ({ nativeEvent }: { nativeEvent: { actionName: string } }) =>
            choose(value + (nativeEvent.actionName === 'increment' ? 1 : -1)),
        }),
  };

  return (
    <View
      accessible
      role={onValueChange ? 'slider' : 'progressbar'}
      aria-valuemin={minimumValue}
      aria-valuemax={maximumValue}
      aria-valuenow={value}
      {...labels}
      {...controls}
      onLayout={onLayout}
      style={[
        styles.slider,
        { paddingHorizontal: inset },
        controls && [styles.movable, sidewaysTouches],
        style,
      ]}
    >
      <View style={styles.rail}>
        <View style={[styles.piece, trackStyle, { left: -cap, right: -cap, backgroundColor: line }]} />
        <Animated.View style={[styles.piece, styles.fill, { width: filled }]}>
          <View style={[trackStyle, minimumTrackStyle, { marginHorizontal: -cap, backgroundColor: blue }]} />
        </Animated.View>
        {Array.from({ length: steps < MOST_MARKS ? steps + 1 : 0 }, (_, step) => step).map((step) => (
          <View key={step} style={[styles.point, { left: `${(100 * step) / (steps || 1)}%` }]}>
            <View style={[{ backgroundColor: white }, graduationStyle]} />
          </View>
        ))}
        {thumb ? <Animated.View style={[styles.point, { left: filled }]}>{thumb}</Animated.View> : null}
      </View>
      {controls && <View {...tap} style={StyleSheet.absoluteFill} />}
    </View>
  );
};

const styles = StyleSheet.create({
  slider: { height: 44 },
  movable: { cursor: 'pointer' },
  // Touches are measured from the slider's own edge, whatever they hit inside.
  rail: { flex: 1, justifyContent: 'center', pointerEvents: 'none' },
  piece: { position: 'absolute' },
  fill: { left: 0 },
  point: { position: 'absolute', width: 0, alignItems: 'center' },
});
