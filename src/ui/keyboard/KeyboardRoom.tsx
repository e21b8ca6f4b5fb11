import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useKeyboardHeight } from './useIsKeyboardShowing';

/**
 * Android leaves a window that is drawn behind the system's bars as large as it is when the keyboard comes, so what
 * the window holds makes room itself. Elsewhere those do who need it.
 */
export const KeyboardRoom = ({ children }: { children?: ReactNode }) =>
  Platform.OS === 'android' ? <SmallerWindow>{children}</SmallerWindow> : children;

const SmallerWindow = ({ children }: { children?: ReactNode }) => (
  <View style={[styles.window, { paddingBottom: useKeyboardHeight() }]}>{children}</View>
);

const styles = StyleSheet.create({ window: { flex: 1 } });
