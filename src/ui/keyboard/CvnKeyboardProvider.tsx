import { createRef, useEffect, useImperativeHandle, useRef } from 'react';
import { Keyboard as PlatformKeyboard, StyleSheet, TextInput } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useIsKeyboardShowing } from './useIsKeyboardShowing';

interface KeyboardProviderHandle {
  dismiss(): void;
}

const DISMISS_KEYBOARD_TIMEOUT = 50;

export const CVN_KEYBOARD_PROVIDER_REF = createRef<KeyboardProviderHandle>();

/** Closes the keyboard, from anywhere. */
export const Keyboard = {
  dismiss: () => CVN_KEYBOARD_PROVIDER_REF.current?.dismiss(),
};

/**
 * Holds a hidden input that takes the focus before the keyboard closes, so that whatever input had it
 * handles its blur first.
 */
export const CvnKeyboardProvider = () => {
  const input = useRef<TextInput>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isShowing = useSyncedRef(useIsKeyboardShowing().isKeyboardShowing);

  useImperativeHandle(
    CVN_KEYBOARD_PROVIDER_REF,
    () => ({
      dismiss: () => {
        if (!isShowing.current) return;
        input.current?.focus();
        clearTimeout(timer.current);
        timer.current = setTimeout(() => PlatformKeyboard.dismiss(), DISMISS_KEYBOARD_TIMEOUT);
      },
    }),
    [isShowing],
  );
  useEffect(() => () => clearTimeout(timer.current), []);

  return (
    <TextInput ref={input} style={styles.input} aria-hidden tabIndex={-1} showSoftInputOnFocus={false} />
  );
};

const styles = StyleSheet.create({
  // Android gives no focus to a view without a size.
  input: { position: 'absolute', width: 1, height: 1, opacity: 0, padding: 0, borderWidth: 0 },
});
