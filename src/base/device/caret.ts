const isLetter = (character = '') => /[\p{L}\p{N}]/u.test(character);

/** Tells a place in a text that stays the same however the letters are grouped. */
export const countLettersAfter = (text: string, position: number) =>
  Array.from(text.slice(position)).filter(isLetter).length;

export const placeBeforeLetters = (text: string, count: number) => {
  let position = text.length;
  for (let left = count; left > 0 && position > 0; position -= 1) {
    if (isLetter(text[position - 1])) left -= 1;
  }
  return position;
};

/** The next backspace must meet a letter, or it takes away a bracket that comes back at once. */
export const placeBehindLetter = (text: string, position: number) => {
  let place = position;
  while (place > 0 && !isLetter(text[place - 1])) place -= 1;
  return place;
};
