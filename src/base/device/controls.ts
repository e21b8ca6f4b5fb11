import { countLettersAfter, placeBeforeLetters } from './caret';

/** For browsers: a screen that takes the place of an equal one has the same controls under the same names. */
export const nameOfControl = (control: Element | null | undefined) =>
  control?.getAttribute('aria-label') ?? control?.textContent?.replaceAll('\u00a0', ' ');

/** A screen may hold a second one, out of reach, as on a card that isn't shown. */
export const findControl = (name: string | null | undefined) =>
  name
    ? Array.from(document.querySelectorAll<HTMLElement>('a, input, [tabindex="0"]')).find(
        (control) => nameOfControl(control) === name && getComputedStyle(control).visibility !== 'hidden',
      )
    : undefined;

const readSelection = (control: Element | null) => {
  if (!(control instanceof HTMLInputElement)) return undefined;
  const { value, selectionStart, selectionEnd } = control;
  if (selectionStart === null || selectionEnd === null) return undefined;
  return [selectionStart, selectionEnd].map((place) => countLettersAfter(value, place));
};

/** Gives how to move the focus, and the caret, to the control of the same name that stands first in the page. */
export const rememberFocus = () => {
  const { activeElement, body } = document;
  const name = activeElement === body ? undefined : nameOfControl(activeElement);
  const selection = readSelection(activeElement);
  return () => {
    const control = findControl(name);
    control?.focus({ preventScroll: true });
    if (!selection || !(control instanceof HTMLInputElement)) return;
    const [start = 0, end = 0] = selection.map((count) => placeBeforeLetters(control.value, count));
    control.setSelectionRange(start, end);
  };
};
