import type { View } from 'react-native';

const SMALLEST_PART = 0.75;

/** Makes the one line of text in the holder smaller until it fits, as far as it can still be read. */
export const shrinkToFit = (holder: View | null) => {
  const text = (holder as unknown as HTMLElement | null)?.firstElementChild as HTMLElement | null | undefined;
  if (!text?.textContent) return;
  text.style.fontSize = '';
  const part = text.clientWidth / text.scrollWidth;
  if (!(part < 1)) return;
  const size = Number.parseFloat(getComputedStyle(text).fontSize);
  text.style.fontSize = `${size * Math.max(part, SMALLEST_PART)}px`;
};
