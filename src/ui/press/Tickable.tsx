import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';
import { nextByArrow } from './arrowKeys';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from './CvnPressableOpacity';

const otherRadio = ({ currentTarget, key }: KeyboardEvent) => {
  const group = currentTarget.closest('[role="radiogroup"]');
  const radios = group?.querySelectorAll<HTMLElement>('[role="radio"]:not([aria-disabled="true"])');
  return radios && nextByArrow([...radios], currentTarget, key);
};

/** A browser gives these keys to its own boxes and radios, but not to what is only drawn as one. */
const keysOf = (onPress: () => void, isFinal: boolean) =>
  Platform.OS === 'web' && {
    onKeyDownCapture: (event: KeyboardEvent) => {
      const next = otherRadio(event);
      if (!next && event.key !== ' ') return;
      event.preventDefault();
      if (!next) return onPress();
      next.focus();
      if (!isFinal) next.click();
    },
  };

interface Props extends Omit<CvnPressableOpacityProps, 'onPress' | 'role'> {
  isOn?: boolean;
  /** Of several radios one is on. A link has no state, but may turn into a box without losing the focus. */
  role?: 'checkbox' | 'radio' | 'link';
  /** The choice is sent at once, so the arrow keys only move among such radios. */
  isFinal?: boolean;
  onPress(): void;
}

/** Whatever is on or off and changes with a press. */
export const Tickable = ({ isOn, role = 'checkbox', isFinal = false, onPress, ...rest }: Props) => (
  <CvnPressableOpacity
    {...rest}
    role={role}
    aria-checked={isOn}
    onPress={onPress}
    {...(!rest.disabled && keysOf(onPress, isFinal))}
  />
);
