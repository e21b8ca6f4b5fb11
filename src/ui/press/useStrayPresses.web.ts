import { useEffect } from 'react';

const pressableAt = (target: EventTarget | null) =>
  (target instanceof Element && target.closest('a, button, input, [role], [tabindex]')) || target;

/**
 * Many people press twice with a mouse. When the first half has closed a dialog or opened a screen, the second one
 * would hit whatever has come to lie there.
 */
export const useStrayPresses = () =>
  useEffect(() => {
    let last: EventTarget | null = null;
    const onClick = (event: MouseEvent) => {
      const pressed = pressableAt(event.target);
      // The count goes on only at the same place, and is 0 for the keyboard.
      if (event.detail > 1 && pressed !== last) {
        event.preventDefault();
        event.stopPropagation();
      } else last = pressed;
    };
    document.addEventListener('click', onClick, true);
    return () => document.removeEventListener('click', onClick, true);
  }, []);
