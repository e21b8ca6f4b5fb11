/*
 * Rebuilds PNG and WebP pictures from the chunks whose names are listed and leaves out the others.
 * Both functions collect slices and join them into a new array, so the input stays unchanged.
 */
import { join, textAt, viewOf } from './bytes';

/** A capital letter marks the picture itself; the others here say how it is drawn. */
const IN_PNG = /^([A-Z]|tRNS|gAMA|cHRM|sRGB|iCCP|cICP|sBIT|pHYs|bKGD|acTL|fcTL|fdAT)/;

export const cleanPng = (bytes: Uint8Array) => {
  const view = viewOf(bytes);
  const parts = [bytes.subarray(0, 8)];
  for (let at = 8, type = ''; at + 12 <= bytes.length && type !== 'IEND'; ) {
    // Length, name and checksum take 4 bytes each around the data.
    const end = at + 12 + view.getUint32(at);
    type = textAt(bytes, at + 4);
    if (IN_PNG.test(type)) parts.push(bytes.subarray(at, end));
    at = end;
  }
  return join(parts);
};

const IN_WEBP = /^(VP8|ALPH|ANIM|ANMF|ICCP)/;

export const cleanWebp = (bytes: Uint8Array) => {
  const view = viewOf(bytes);
  const parts = [bytes.subarray(0, 12)];
  for (let at = 12; at + 8 <= bytes.length; ) {
    const length = view.getUint32(at + 4, true);
    // An odd length is followed by a filler byte it does not count: 5 makes 14 in all.
    const end = at + 8 + length + (length % 2);
    if (IN_WEBP.test(textAt(bytes, at))) parts.push(bytes.subarray(at, end));
    at = end;
  }
  const clean = join(parts);
  // The size in the head excludes its own first 8 bytes and must match what was kept.
  viewOf(clean).setUint32(4, clean.length - 8, true);
  // The head says which notes would follow.
  if (textAt(clean, 12) === 'VP8X') clean[20] = (clean[20] ?? 0) & ~0b1100;
  return clean;
};
