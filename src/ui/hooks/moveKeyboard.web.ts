import type { View } from 'react-native';
import { RESTING_PLACE } from './useFocusNet';

/** Only until the focus moves on: a box that can be focused would take it from clicks into its lists. */
export const restOn = (box: HTMLElement) => {
  if (!box.hasAttribute('tabindex')) {
    const resting = new AbortController();
    const { outline } = box.style;
    const leave = () => {
      resting.abort();
      box.removeAttribute('tabindex');
      box.removeAttribute(RESTING_PLACE);
      box.style.outline = outline;
    };
    box.tabIndex = -1;
    box.setAttribute(RESTING_PLACE, '');
    box.style.outline = 'none';
    for (const type of ['blur', 'pointerdown']) box.addEventListener(type, leave, { signal: resting.signal });
  }
  box.focus({ preventScroll: true });
  // The browser may put its caret there, too, and would look for it at each move of the mouse.
  const selection = window.getSelection();
  if (selection?.isCollapsed) selection.removeAllRanges();
};

/** For a view in which something has opened: whoever did that by keyboard goes on there. */
export const moveKeyboardTo = (view: View | null) => {
  const box = view as HTMLElement | null;
  const opener = document.activeElement;
  const isByKeyboard = opener?.matches(':focus-visible:not(input, textarea)');
  if (box && isByKeyboard && !box.contains(opener)) restOn(box);
};
