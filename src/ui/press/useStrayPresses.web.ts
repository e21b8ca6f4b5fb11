import { useEffect } from 'react';

const controlAt = (target: EventTarget | null) =>
  target instanceof Element ? target.closest('a, button, input, [role], [tabindex]') : null;

/** What lies beside a dialog hears of a press before there is a click. */
const EVENTS = ['mousedown', 'click'] as const;

/**
 * Many people press twice with a mouse. When the first half has opened or closed a dialog or a screen, the second
 * one would hit whatever has come to lie there. So would a finger under which a list changes.
 */
export const useStrayPresses = () =>
  useEffect(() => {
    let last: EventTarget | null = null;
    let begun: Element | null = null;
    const onDown = (event: PointerEvent) => {
      begun = controlAt(event.target);
    };
    const onPress = (event: MouseEvent) => {
      const pressed = controlAt(event.target) ?? event.target;
      // A mouse has to go down and up on the same control. A finger's click goes to what lies there in the end.
      const isOther =
        (event as PointerEvent).pointerType === 'touch' && begun?.contains(event.target as Node) === false;
      // The count goes on only at the same place, and is 0 for the keyboard.
      if (isOther || (event.detail > 1 && pressed !== last)) {
        event.preventDefault();
        event.stopPropagation();
      } else if (event.type === 'click') last = pressed;
      // The next click may come without a finger.
      if (event.type === 'click') begun = null;
    };
    document.addEventListener('pointerdown', onDown, true);
    for (const type of EVENTS) document.addEventListener(type, onPress, true);
    return () => {
      document.removeEventListener('pointerdown', onDown, true);
      for (const type of EVENTS) document.removeEventListener(type, onPress, true);
    };
  }, []);
