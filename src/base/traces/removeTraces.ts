import { cleanBoxes } from './boxes';
import { textAt } from './bytes';
import { cleanPng, cleanWebp } from './chunks';
import { cleanJpeg } from './jpeg';

/**
 * A picture or film without what it tells of its making: place, time, owner, device. Nothing for other files. The way up
 * and the colours stay. The given bytes are used up: a film may be too large to be held twice.
 */
export const removeTraces = (bytes: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer> | undefined => {
  if (textAt(bytes, 0, 3) === '\xff\xd8\xff') return cleanJpeg(bytes);
  if (textAt(bytes, 1, 3) === 'PNG') return cleanPng(bytes);
  if (textAt(bytes, 0) === 'RIFF' && textAt(bytes, 8) === 'WEBP') return cleanWebp(bytes);
  // A film without this may be an old one of Apple's.
  if (['ftyp', 'moov', 'wide', 'mdat'].includes(textAt(bytes, 4))) return cleanBoxes(bytes);
  return undefined;
};
