/**
 * Turns whole numbers into English ordinals, in words or as digits with a suffix.
 */
const BELOW_TWENTY = [
  'zeroth',
  'first',
  'second',
  'third',
  'fourth',
  'fifth',
  'sixth',
  'seventh',
  'eighth',
  'ninth',
  'tenth',
  'eleventh',
  'twelfth',
  'thirteenth',
  'fourteenth',
  'fifteenth',
  'sixteenth',
  'seventeenth',
  'eighteenth',
  'nineteenth',
];
/**
 * The stems lack their y, so that either "ieth" or "y-" can follow. The list starts at twenty,
 * hence the 2 taken off the tens digit.
 */
const TENS = ['twent', 'thirt', 'fort', 'fift', 'sixt', 'sevent', 'eight', 'ninet'];

/** In words, for 0 to 99: "forty-second". */
export const numberToOrdinal = (number: number) => {
  if (number < 20) return BELOW_TWENTY[number];
  const stem = TENS[Math.floor(number / 10) - 2];
  return number % 10 === 0 ? `${stem}ieth` : `${stem}y-${BELOW_TWENTY[number % 10]}`;
};

const SUFFIXES = ['th', 'st', 'nd', 'rd'];

/** In digits: "42nd". */
export const numberToOrdinalMixed = (number: number) => {
  // 112 leaves 12, whose tens digit is 1, so it gets "th" and not "nd".
  const isTeen = Math.floor((number % 100) / 10) === 1;
  // Final digits from 4 to 9 lie past the end of the list and fall back to "th".
  return `${number}${(!isTeen && SUFFIXES[number % 10]) || 'th'}`;
};
