import { countLettersAfter, placeBeforeLetters, placeBehindLetter } from '@/base/device/caret';

/**
 * Browsers put the caret at the end of a text that the app has corrected while somebody typed in its middle.
 * Call it in the change event: it puts the caret back between the same letters.
 */
export const keepCaret = (field: HTMLInputElement, event: Event) => {
  const typed = field.value;
  const caret = field.selectionStart;
  if (caret === null || caret === typed.length) return;
  const lettersAfter = countLettersAfter(typed, caret);

  // By then React has written the corrected text.
  queueMicrotask(() => {
    const text = field.value;
    if (text === typed || document.activeElement !== field) return;
    const place = placeBeforeLetters(text, lettersAfter);
    const isDeleting = (event as InputEvent).inputType?.startsWith('delete');
    const position = isDeleting ? placeBehindLetter(text, place) : place;
    field.setSelectionRange(position, position);
  });
};
