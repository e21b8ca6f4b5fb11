import { useEffect } from 'react';
import { RESTING_PLACE } from './useFocusNet';

/** In ms after a key: late enough for views that know a better place, and again for what waits for an answer. */
const LOOKS = [400, 1000, 3000];
const ACTING_KEYS = ['Enter', ' ', 'Escape', 'Delete', 'Backspace'];

const isShown = (element: HTMLElement) =>
  element.getClientRects().length > 0 && !element.closest('[aria-hidden="true"]');

/** Only until the focus moves on: a box that can be focused would take it from clicks into its lists. */
const restOn = (box: HTMLElement) => {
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
};

/**
 * A control that is used by keyboard may go, be disabled, or be covered by the screen that it opens. The focus
 * then rests on the nearest box around it that is still there, and the keyboard goes on from that.
 */
export const useFocusRescue = () =>
  useEffect(() => {
    let timers: ReturnType<typeof setTimeout>[] = [];
    const forget = () => timers.forEach(clearTimeout);
    const watch = (event: KeyboardEvent) => {
      if (!ACTING_KEYS.includes(event.key) || event.target === document.body) return;
      const boxes = event
        .composedPath()
        .slice(1)
        .filter((box) => box instanceof HTMLDivElement);
      const look = () => {
        const box = document.activeElement === document.body && boxes.find(isShown);
        if (box) restOn(box);
      };
      forget();
      timers = LOOKS.map((delay) => setTimeout(look, delay));
    };
    const listening = new AbortController();
    const options = { capture: true, signal: listening.signal };
    document.addEventListener('keydown', watch, options);
    document.addEventListener('pointerdown', forget, options);
    return () => {
      listening.abort();
      forget();
    };
  }, []);
