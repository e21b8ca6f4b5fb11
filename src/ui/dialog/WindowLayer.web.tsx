import { useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { Animated, StyleSheet } from 'react-native';
import { LayerLevel } from '@/ui/hooks/layers';
import { useEndWithScreen } from '@/ui/hooks/useEndWithScreen';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { WindowTop } from '@/ui/overlay/AboveWindows';
import type { WindowLayerProps } from './WindowLayer';

const FADE_DURATION = 200;

/** A window above all screens. Layers of a higher level lie above the others, whichever opened first. */
export const WindowLayer = ({
  visible = true,
  animationType = 'none',
  level = LayerLevel.WINDOW,
  onRequestClose,
  children,
}: WindowLayerProps) => {
  useEndWithScreen(visible, onRequestClose as (() => void) | undefined);
  const [isMounted, setIsMounted] = useState(visible);
  const [opacity] = useState(() => new Animated.Value(animationType === 'none' ? 1 : 0));
  if (visible && !isMounted) setIsMounted(true);

  useEffect(() => {
    const duration = animationType === 'none' ? 0 : motionDuration(FADE_DURATION);
    const fade = Animated.timing(opacity, {
      toValue: visible ? 1 : 0,
      duration,
      useNativeDriver: NATIVE_DRIVER,
    });
    fade.start(({ finished }) => {
      if (finished && !visible) setIsMounted(false);
    });
    return () => fade.stop();
  }, [visible, animationType, opacity]);

  if (!isMounted) return null;
  return createPortal(
    <Animated.View
      style={[styles.window, { opacity, zIndex: 10000 + level, pointerEvents: visible ? 'auto' : 'none' }]}
    >
      {children}
      {/* What a window that fades away held on top goes on below it, and an alert lies above everything. */}
      {visible && level !== LayerLevel.ALERT && <WindowTop />}
    </Animated.View>,
    document.body,
  );
};

const styles = StyleSheet.create({
  // The window stays in place when the page below it scrolls.
  window: { position: 'fixed' as 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
});
