import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from './CvnPressableOpacity';

/** The space bar presses buttons by itself, but not what is only drawn as a box to tick. */
const pressedWithSpace = (onPress: () => void) =>
  Platform.OS === 'web' && {
    onKeyDownCapture: (event: KeyboardEvent) => {
      if (event.key !== ' ') return;
      event.preventDefault();
      onPress();
    },
  };

interface Props extends Omit<CvnPressableOpacityProps, 'onPress' | 'role'> {
  isOn?: boolean;
  /** Of several radios one is on. A link has no state, but may turn into a box without losing the focus. */
  role?: 'checkbox' | 'radio' | 'link';
  onPress(): void;
}

/** Whatever is on or off and changes with a press. */
export const Tickable = ({ isOn, role = 'checkbox', onPress, ...rest }: Props) => (
  <CvnPressableOpacity
    {...rest}
    role={role}
    aria-checked={isOn}
    onPress={onPress}
    {...pressedWithSpace(onPress)}
  />
);
