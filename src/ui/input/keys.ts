import type { TextInputKeyPressEvent } from 'react-native';

/** Phones tell the key alone. */
interface Keystroke {
  key: string;
  shiftKey?: boolean;
  ctrlKey?: boolean;
  metaKey?: boolean;
  isComposing?: boolean;
  keyCode?: number;
}

/** Safari ends a composition before it tells of the key that ended it, and marks that key with this code. */
const KEY_OF_COMPOSITION = 229;

/** Nothing for a key that was dealt with, or that belongs to the composing of a character. */
export const keystrokeOf = (event: TextInputKeyPressEvent): Keystroke | undefined => {
  const stroke: Keystroke = event.nativeEvent;
  const isTaken = stroke.isComposing || stroke.keyCode === KEY_OF_COMPOSITION || event.isDefaultPrevented?.();
  return isTaken ? undefined : stroke;
};
