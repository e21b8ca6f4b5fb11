import { useEffect } from 'react';

const pressableAt = (target: EventTarget | null) =>
  (target instanceof Element && target.closest('a, button, input, [role], [tabindex]')) || target;

/** What lies beside a dialog hears of a press before there is a click. */
const EVENTS = ['mousedown', 'click'] as const;

/**
 * Many people press twice with a mouse. When the first half has opened or closed a dialog or a screen, the second
 * one would hit whatever has come to lie there.
 */
export const useStrayPresses = () =>
  useEffect(() => {
    let last: EventTarget | null = null;
    const onPress = (event: MouseEvent) => {
      const pressed = pressableAt(event.target);
      // The count goes on only at the same place, and is 0 for the keyboard.
      if (event.detail > 1 && pressed !== last) {
        event.preventDefault();
        event.stopPropagation();
      } else if (event.type === 'click') last = pressed;
    };
    for (const type of EVENTS) document.addEventListener(type, onPress, true);
    return () => {
      for (const type of EVENTS) document.removeEventListener(type, onPress, true);
    };
  }, []);
