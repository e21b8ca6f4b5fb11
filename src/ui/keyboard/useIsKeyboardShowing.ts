import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { type KeyboardCallbacks, type KeyboardInfo, useKeyboardInfo } from './useKeyboardInfo';

/** Follows the keyboard while its screen is focused; outside every screen it always does. */
export const useIsKeyboardShowing = (callbacks?: KeyboardCallbacks): KeyboardInfo =>
  useKeyboardInfo(useContext(NavigationContext), callbacks);

export const useKeyboardHeight = () => useIsKeyboardShowing().keyboardHeight;

interface KeyboardShowingComponentProps extends KeyboardCallbacks {
  callback(info: KeyboardInfo): void;
}

/** For components that cannot use hooks. */
export const KeyboardShowingComponent = ({ callback, ...callbacks }: KeyboardShowingComponentProps) => {
  const info = useIsKeyboardShowing(callbacks);
  useEffect(() => {
    callback(info);
  }, [callback, info]);
  return null;
};
