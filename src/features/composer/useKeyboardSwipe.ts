import { Keyboard as PlatformKeyboard } from 'react-native';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { isTouched } from '@/ui/keyboard/isTouched';
import { usePanResponder } from '@/ui/overlay/usePanResponder';

/** In points per millisecond. In the note editor a slower drag is meant to scroll. */
const MIN_SPEED = { field: 0.8, noteEditor: 2 };

/** The platform does not know of a cursor in the editor's page. */
export const dismissKeyboard = (hasNoteEditor: boolean) =>
  (hasNoteEditor ? Keyboard : PlatformKeyboard).dismiss();

/** Handlers by which a quick swipe down closes the keyboard. A mouse that moves so is selecting text. */
export const useKeyboardSwipe = (options: {
  disabled: boolean;
  hasNoteEditor: boolean;
  isInNoteEditor: boolean;
}) =>
  usePanResponder({
    disabled: options.disabled,
    disabledX: true,
    shouldHandle: ({ gesture }) =>
      isTouched() &&
      gesture.dy > 0 &&
      gesture.vy > MIN_SPEED[options.isInNoteEditor ? 'noteEditor' : 'field'],
    computeNewAnimatedValue: ({ gesture }) => gesture.dy,
    onMove: ({ newAnimatedValue }) => {
      if (newAnimatedValue > 0) dismissKeyboard(options.hasNoteEditor);
    },
  });
