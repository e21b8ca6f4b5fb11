import { useState } from 'react';
import { type GestureResponderEvent, PanResponder, type PanResponderGestureState } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';

/** The least movement that starts a pan, in points. */
export const PAN_HANDLER_DXY_THRESHOLD = 2;

interface PanArgs {
  event: GestureResponderEvent;
  gesture: PanResponderGestureState;
}

interface PanOptions {
  disabled?: boolean;
  disabledX?: boolean;
  disabledY?: boolean;
  /** May veto a start. */
  shouldHandle?(args: PanArgs): boolean | undefined;
  computeNewAnimatedValue(args: PanArgs): number;
  onMove?(args: PanArgs & { newAnimatedValue: number }): void;
  onRelease?(args: PanArgs & { newAnimatedValue: number }): void;
}

const isPan = ({ dx, dy }: PanResponderGestureState, options: PanOptions) => {
  const { disabled, disabledX, disabledY } = options;
  const [x, y] = [Math.abs(dx), Math.abs(dy)];
  if (disabled || (disabledX && disabledY)) return false;
  if (disabledX) return y > 1.5 * x + PAN_HANDLER_DXY_THRESHOLD;
  if (disabledY) return x > 1.5 * y + PAN_HANDLER_DXY_THRESHOLD;
  return x >= PAN_HANDLER_DXY_THRESHOLD || y >= PAN_HANDLER_DXY_THRESHOLD;
};

/** Pan handlers for a view. A pan is taken from whatever can be pressed inside it; a tap is not. */
export const usePanResponder = (options: PanOptions) => {
  const latest = useSyncedRef(options);
  const [responder] = useState(() => {
    const shouldStart = (event: GestureResponderEvent, gesture: PanResponderGestureState) =>
      isPan(gesture, latest.current) && (latest.current.shouldHandle?.({ event, gesture }) ?? true);
    const report =
      (name: 'onMove' | 'onRelease') => (event: GestureResponderEvent, gesture: PanResponderGestureState) => {
        const newAnimatedValue = latest.current.computeNewAnimatedValue({ event, gesture });
        latest.current[name]?.({ newAnimatedValue, event, gesture });
      };
    return PanResponder.create({
      onMoveShouldSetPanResponder: shouldStart,
      onMoveShouldSetPanResponderCapture: shouldStart,
      onPanResponderMove: report('onMove'),
      onPanResponderRelease: report('onRelease'),
      // When the platform takes the touch away, the view must not stay where it was dragged to.
      onPanResponderTerminate: report('onRelease'),
    });
  });
  return responder.panHandlers;
};
