const isLetter = (character = '') => /[\p{L}\p{N}]/u.test(character);

/**
 * Browsers put the caret at the end of a text that the app has corrected while somebody typed in its middle.
 * Call it in the change event: it puts the caret back between the same letters.
 */
export const keepCaret = (field: HTMLInputElement, event: Event) => {
  const typed = field.value;
  const caret = field.selectionStart;
  if (caret === null || caret === typed.length) return;
  const lettersAfter = Array.from(typed.slice(caret)).filter(isLetter).length;

  // By then React has written the corrected text.
  queueMicrotask(() => {
    const text = field.value;
    if (text === typed || document.activeElement !== field) return;
    let position = text.length;
    for (let left = lettersAfter; left > 0 && position > 0; position -= 1) {
      if (isLetter(text[position - 1])) left -= 1;
    }
    // The next backspace must meet a letter, or it takes away a bracket that comes back at once.
    const isDeleting = (event as InputEvent).inputType?.startsWith('delete');
    while (isDeleting && position > 0 && !isLetter(text[position - 1])) position -= 1;
    field.setSelectionRange(position, position);
  });
};
