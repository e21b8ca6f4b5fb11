import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { useSyncedRef } from '@/ui/hooks/refs';
import { type KeyboardFrameEvent, listenToKeyboard } from './events';

export interface KeyboardInfo {
  isKeyboardShowing: boolean;
  /** 0 while it is hidden. */
  keyboardHeight: number;
  /** Of the last show, in ms. */
  keyboardAnimationDuration: number;
}

export interface KeyboardCallbacks {
  onWillShow?(args: { event: KeyboardFrameEvent }): void;
  onDidShow?(args: { event: KeyboardFrameEvent }): void;
  onWillHide?(): void;
  onDidHide?(): void;
}

/** Lets a component that mounts while the keyboard is up know it at once. */
let lastInfo: KeyboardInfo = { isKeyboardShowing: false, keyboardHeight: 0, keyboardAnimationDuration: 250 };

const update = (next: KeyboardInfo) => {
  const isSame = (Object.keys(next) as (keyof KeyboardInfo)[]).every((key) => next[key] === lastInfo[key]);
  if (!isSame) lastInfo = next;
  return lastInfo;
};

const shown = (event: KeyboardFrameEvent) =>
  update({
    isKeyboardShowing: true,
    keyboardHeight: event.endCoordinates.height,
    keyboardAnimationDuration: event.duration,
  });

const hidden = () => update({ ...lastInfo, isKeyboardShowing: false, keyboardHeight: 0 });

/** Follows the keyboard while the given screen is focused; without one it always does. */
export const useKeyboardInfo = (
  navigation?: NavigationProp<ParamListBase>,
  callbacks: KeyboardCallbacks = {},
): KeyboardInfo => {
  const [info, setInfo] = useState(() => lastInfo);
  const latest = useSyncedRef(callbacks);

  useEffect(() => {
    const whileFocused =
      <Args extends unknown[]>(handle: (...args: Args) => void) =>
      (...args: Args) => {
        if (navigation?.isFocused() ?? true) handle(...args);
      };
    // Android reports only what has happened, so there the did-events stand in for the will-events.
    return listenToKeyboard({
      willShow: whileFocused((event) => {
        setInfo(shown(event));
        if (!IS_PLATFORM_ANDROID) latest.current.onWillShow?.({ event });
      }),
      didShow: whileFocused((event) => {
        setInfo(shown(event));
        if (IS_PLATFORM_ANDROID) latest.current.onWillShow?.({ event });
        latest.current.onDidShow?.({ event });
      }),
      willHide: whileFocused(() => {
        setInfo(hidden());
        if (!IS_PLATFORM_ANDROID) latest.current.onWillHide?.();
      }),
      didHide: whileFocused(() => {
        setInfo(hidden());
        if (IS_PLATFORM_ANDROID) latest.current.onWillHide?.();
        latest.current.onDidHide?.();
      }),
    });
  }, [navigation, latest]);

  // The keyboard may have gone while the screen was out of view, and a card would hang in the air.
  useEffect(() => navigation?.addListener('focus', () => setInfo(lastInfo)), [navigation]);

  return info;
};
