import { useEffect } from 'react';
import { restOn } from './moveKeyboard.web';

/** In ms after a key: late enough for views that know a better place, and again for what waits for an answer. */
const LOOKS = [400, 1000, 3000];
const ACTING_KEYS = ['Enter', ' ', 'Escape', 'Delete', 'Backspace'];

const isShown = (element: HTMLElement) =>
  element.getClientRects().length > 0 && !element.closest('[aria-hidden="true"]');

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
