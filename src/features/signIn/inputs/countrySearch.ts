import { comparable } from '@/base/comparable';
import type { Country } from './phoneNumbers';

/** What people call a country besides the name in the list. */
const OTHER_NAMES: Record<string, string[] | undefined> = {
  AE: ['uae'],
  CD: ['drc'],
  CI: ['ivory coast'],
  CZ: ['czech republic'],
  GB: ['uk', 'great britain', 'britain', 'england', 'scotland', 'wales', 'northern ireland'],
  NL: ['holland'],
  TR: ['turkey'],
  US: ['us', 'usa', 'united states of america', 'america'],
};

const plain = (text: string) => comparable(text).replaceAll('.', '');

/** By any of its names, by the region's letters or by the calling code; the closest matches come first. */
export const searchCountries = (countries: Country[], query: string) => {
  const wanted = plain(query.trim()).replace(/^\+/, '');
  if (!wanted) return countries;
  const matches: ((country: Country) => boolean | undefined)[] = [
    ({ region }) => OTHER_NAMES[region]?.includes(wanted),
    ({ name }) => plain(name).startsWith(wanted),
    ({ region }) => region.toLowerCase() === wanted,
    ({ name, callingCode }) => plain(name).includes(wanted) || callingCode.startsWith(wanted),
    ({ region }) => OTHER_NAMES[region]?.some((name) => name.startsWith(wanted)),
  ];
  return [...new Set(matches.flatMap((isMatch) => countries.filter(isMatch)))];
};
