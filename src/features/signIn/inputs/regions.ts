import { systemLocale } from '@/base/device/locale';
import { regionName } from './regionName';

/** Two letters, as in "US". */
export type Region = string;

export const language = systemLocale?.split('@')[0]?.replaceAll('_', '-');

export const countryName = (region: Region): string => regionName(region, language) ?? region;

const FIRST_FLAG_LETTER = 0x1f1e6;

/** Two letters of the flag alphabet make a flag. */
export const flagOf = (region: Region): string =>
  Array.from(region, (letter) =>
    String.fromCodePoint(FIRST_FLAG_LETTER + letter.charCodeAt(0) - 'A'.charCodeAt(0)),
  ).join('');
