/*
 * Tests, searches, cuts and cleans texts, and writes numbers as text. Lengths and indexes count
 * 16-bit units, but initials and truncated texts are cut only at the borders that CHARACTER finds,
 * so that no emoji or accented letter is torn apart. Removing and adding a prefix both decide
 * through hasPrefix. Amounts go through formatFloat to formatterFor, whose map of formatters is
 * the one thing that calls here share and change.
 */
import { MAX_CURRENCY_DECIMALS } from './constants';
import { getLocale } from './platform';

export { numberToOrdinal, numberToOrdinalMixed } from './ordinals';

export const BULLET_UNICODE = '•';
export const LARGE_BULLET_UNICODE = '●';
export const CONFETTI_EMOJI_UNICODE = '🎉';
export const LOGICAL_NOT_SYMBOL = '¬';

type MaybeText = string | null | undefined;

// Tests

export const isString = (value: unknown): value is string => typeof value === 'string';
export const isEmptyString = (value: unknown): value is '' => value === '';
export const isNonEmptyString = (value: unknown): value is string => isString(value) && value !== '';
export const isEmptyStringOrNotString = (value: unknown) => !isNonEmptyString(value);
export const isNonEmptyStringAfterTrim = (value: unknown): value is string =>
  isString(value) && value.trim() !== '';
export const isEmptyStringOrNotStringAfterTrim = (value: unknown) => !isNonEmptyStringAfterTrim(value);
/**
 * Exactly one ASCII letter, digit or underscore. The word search below is built on this, so a
 * letter such as "é" ends a word there.
 */
export const isWordCharacter = (value: unknown) => isString(value) && /^\w$/.test(value);
/**
 * Characters without a capital form pass as well, and so does an empty text.
 */
export const isCapitalized = (text: string) => text.charAt(0) === text.charAt(0).toUpperCase();

export const endsInAlphabeticalCharacter = (text: unknown, trim = false) =>
  isString(text) && /[a-z]$/i.test(trim ? text.trim() : text);

/** Two words make a name. */
export const isName = (text: MaybeText) => Boolean(text?.split(/\s+/)[1]);

const MAIL_ATOM = String.raw`[^<>()[\]\\.,;:\s@"]+`;
/**
 * Atoms contain no dot and are joined by single ones, which rules out "a..b". Between quotation
 * marks anything goes, spaces included.
 */
const MAIL_LOCAL_PART = String.raw`(?:${MAIL_ATOM}(?:\.${MAIL_ATOM})*|"[^]+")`;
/**
 * Either four numbers in square brackets, whose range is not checked, or labels with dots of which
 * the last has at least two letters.
 */
const MAIL_DOMAIN = String.raw`(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})`;
const MAIL_ADDRESS = new RegExp(`^${MAIL_LOCAL_PART}@${MAIL_DOMAIN}$`, 'i');
export const isEmail = (text: MaybeText) => MAIL_ADDRESS.test(text ?? '');

/**
 * Not anchored: ten digits in groups of 3, 3 and 4 may stand anywhere, so "+1" may precede them.
 * Spaces and hyphens may separate the groups, dots may not.
 */
export const isPhoneNumber = (text: MaybeText) => /\d{3}\)*[\s-]*\d{3}[\s-]*\d{4}/.test(text ?? '');

/**
 * The ending must be followed by white space or the end of the text, so an address with a query
 * fails. Capitals are not matched.
 */
export const isImageUrl = (text: MaybeText) =>
  /^https?:\/\/.+(?:jpg|png|jpeg|tif|tiff|gif)(?:\s|$)/s.test(text ?? '');

// Words

interface WordInText {
  word: string;
  startIndex: number;
  /** The last character's own index. */
  endIndex: number;
}

/** The word that touches the index from the left or from the right. */
export const getAdjacentWordForIndex = ({
  fullString,
  index,
}: {
  fullString: MaybeText;
  index: number;
}): WordInText | undefined => {
  // An index outside the text gives undefined and thus false, which is what stops both loops below
  // at the ends of the text.
  const isWordAt = (at: number) => isWordCharacter(fullString?.[at]);
  if (!fullString || !(isWordAt(index) || isWordAt(index - 1))) return undefined;
  // A sign at the very end closes the word before it.
  if (index === fullString.length - 1 && !isWordAt(index)) return undefined;

  let startIndex = isWordAt(index) ? index : index - 1;
  while (isWordAt(startIndex - 1)) startIndex--;
  // Starting one to the left suits both cases. In "hello world", index 6 starts at 5 and climbs to
  // 10; index 5 starts at 4, the end of "hello", and stays.
  let endIndex = index - 1;
  while (isWordAt(endIndex + 1)) endIndex++;
  return { word: fullString.slice(startIndex, endIndex + 1), startIndex, endIndex };
};

/**
 * Looks to the left from behind the last character. A missing or empty text gives an empty word at
 * 0, but a text that ends in a sign gives undefined.
 */
export const getLastWord = (text: MaybeText): WordInText | undefined =>
  text
    ? getAdjacentWordForIndex({ fullString: text, index: text.length })
    : { word: '', startIndex: 0, endIndex: 0 };

export const getFirstNonEmptyStringFromList = (list: readonly unknown[]) => list.find(isNonEmptyString) ?? '';

/** Every place where the part stands, overlapping ones included. */
export const indexesOf = (text: string, part: string) => {
  const indexes: number[] = [];
  // An empty part is found at every index, and beyond the end at the length again, so the loop
  // would never finish.
  if (part === '') return indexes;
  for (let at = text.indexOf(part); at >= 0; at = text.indexOf(part, at + 1)) indexes.push(at);
  return indexes;
};

// Prefixes and suffixes

const trimIf = (trim: boolean, text: string) => (trim ? text.trim() : text);

/**
 * Both sides are trimmed unless told otherwise; a prefix of nothing but spaces then becomes empty
 * and fits every text.
 */
export const hasPrefix = (text: string, prefix: string, trimText = true, trimPrefix = true) =>
  trimIf(trimText, text).startsWith(trimIf(trimPrefix, prefix));

export const removePrefixFromString = (prefix: string, text: string, trimPrefix = false, trimText = true) => {
  const whole = trimIf(trimText, text);
  return hasPrefix(whole, prefix) ? whole.replace(trimIf(trimPrefix, prefix), '') : whole;
};

export const appendPrefixToString = (
  prefix: string,
  text: string,
  trimPrefix = false,
  trimText = true,
  spaceBetween = false,
) => {
  const whole = trimIf(trimText, text);
  if (hasPrefix(whole, prefix)) return whole;
  return `${trimIf(trimPrefix, prefix)}${spaceBetween ? ' ' : ''}${whole}`;
};

/** Removes "/" and what matches the suffix, a regular expression, from the end. */
export const removeSuffixFromString = (suffix: string, text: string, trimSuffix = false, trimText = true) =>
  trimIf(trimText, text).replace(new RegExp(`/(?:${trimIf(trimSuffix, suffix)})$`), '');

// Forms

export const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
/**
 * Splitting at single spaces keeps double ones, as the empty parts are joined again. Capitals
 * further inside a word stay.
 */
export const titleCase = (text: string) => text.split(' ').map(capitalize).join(' ');

/** A character as people count them: a letter with its accents, or an emoji with all that is joined to it. */
const CHARACTER = /\p{RI}{2}|.(?:[\p{M}\p{Emoji_Modifier}]|\u200d.)*/gsu;

/**
 * The pattern is global and shared. Neither match nor matchAll leaves a position behind in it;
 * test or exec would, and the next call would start in mid-text.
 */
const firstCharacter = (text: string) => text.match(CHARACTER)?.[0] ?? '';

/** The whole characters within the first `units` of a text. */
export const wholeCharacters = (text: string, units: number) => {
  for (const { 0: character, index } of text.matchAll(CHARACTER)) {
    // The character that crosses the limit is left out whole. A negative limit is crossed by the
    // first one and gives an empty text.
    if (index + character.length > units) return text.slice(0, index);
  }
  return text;
};

/**
 * Double spaces yield empty parts, which add nothing: "Ada  Lovelace" gives "AL". Null gives
 * undefined, not an empty text.
 */
export const getInitials = (text: MaybeText) =>
  text
    ?.split(' ')
    .map((part) => firstCharacter(part))
    .join('');

/**
 * Three units are set aside for the dots. A missing text compares as false and is handed back as
 * it is.
 */
export const truncate = (text: string, length: number) =>
  text?.length > length ? `${wholeCharacters(text, length - 3)}...` : text;

/** Ends behind the last whole word that fits. */
export const truncateToWord = (text: string, length: number) => {
  if (isEmptyStringOrNotString(text)) return text;
  if (length <= 0) return '';
  let built = '';
  for (const word of text.split(' ').filter(Boolean)) {
    // The 1 is the space behind the word. With a length of 12, "alpha" makes 6 and "beta" 11, but
    // "gamma" would make 17, so the text ends after "beta". The dots are not counted.
    if (built.length + word.length + 1 >= length) return `${built}...`;
    built += `${word} `;
  }
  // Each word brought a space along, so the last one has to go. Runs of spaces have become single
  // ones.
  return built.trim();
};

/**
 * Must have an entry for each reference that the pattern in unescape matches: the cast there hides
 * a gap, and "undefined" would end up in the text.
 */
const CHARACTER_REFERENCES: Record<string, string> = {
  '&quot;': '"',
  '&#34;': '"',
  '&apos;': "'",
  '&#39;': "'",
  '&amp;': '&',
  '&#38;': '&',
  '&gt;': '>',
  '&#62;': '>',
  '&lt;': '<',
  '&#60;': '<',
};

// biome-ignore lint/suspicious/noShadowRestrictedNames: callers know it by this name
export const unescape = (text: unknown) =>
  isString(text)
    ? text.replace(
        /&(?:quot|apos|amp|gt|lt|#3[489]|#6[02]);/g,
        (reference) => CHARACTER_REFERENCES[reference] as string,
      )
    : '';

/**
 * The underscore is named separately because \w includes it. Spaces are merged last, since
 * removing a sign can leave two side by side.
 */
export const removePunctuation = (text: string) => text.replace(/[^\w\s]|_/g, '').replace(/\s+/g, ' ');

/** Typographic dashes, quotation marks and other symbols go too. */
export const stripEmojis = (text: string) =>
  text.replace(/[\u2011-\u27bf\ue000-\uf8ff\u{1f000}-\u{1f7ff}\u{1f910}-\u{1f9ff}]/gu, '');

/**
 * The replacement is given as a function, so that "$&" and the like are inserted literally. Null
 * and undefined come back unchanged.
 */
export const stripNewlines = <Text extends MaybeText>(text: Text, replacement = '') =>
  text ? text.replace(/\r\n|\n|\r/g, () => replacement) : text;

export const stripDashes = <Text extends MaybeText>(text: Text) => (text ? text.replace(/-/g, '') : text);

export const stripNonAlphaNumeric = (text: unknown) => (isString(text) ? text.replace(/[^a-z\d]/gi, '') : '');

export const stripNonAlphaNumericSpace = (text: unknown) =>
  isString(text) ? text.replace(/[^a-z\d ]/gi, '') : '';

/**
 * A single tab or line break stays; only runs of two or more are replaced.
 */
export const replaceMultiSpacesWithChar = (text: unknown, replacement = ' ') =>
  isString(text) ? text.replace(/\s{2,}/g, () => replacement) : '';

export const cleanKeyFromUrl = (text: MaybeText) => (text ?? '').toLowerCase().replace(/[-_]/g, '');

export const getExcludedQueryValue = ({ val }: { val: string | number }) => `${LOGICAL_NOT_SYMBOL}${val}`;

// Numbers

// Making a formatter takes longer than a hundred uses of it.
const formatters = new Map<string, Intl.NumberFormat>();

/**
 * The locale is part of the key, so a formatter made for one locale is not used for another. Equal
 * options in a different order merely make a second entry. Options may override the numbering
 * system, as they are spread after it.
 */
const formatterFor = (options: Intl.NumberFormatOptions) => {
  const locale = getLocale();
  const key = JSON.stringify([locale, options]);
  // Fields read what they show, and they read only these digits.
  const formatter =
    formatters.get(key) ?? new Intl.NumberFormat(locale, { numberingSystem: 'latn', ...options });
  formatters.set(key, formatter);
  return formatter;
};

export const formatFloat = (
  number: number | null | undefined,
  {
    minimumFractionDigits = 0,
    maximumFractionDigits = MAX_CURRENCY_DECIMALS,
    ...others
  }: Intl.NumberFormatOptions = {},
) => {
  // Zero must not be caught here: it is written as "0".
  if (number === null || number === undefined || Number.isNaN(number)) return '';
  // Intl throws a RangeError for options that contradict each other, such as a minimum of digits
  // above the maximum.
  try {
    return formatterFor({ minimumFractionDigits, maximumFractionDigits, ...others }).format(number);
  } catch {
    return '';
  }
};

/** Two decimals where there is a fraction, none where there is none: 12.50 and 12. */
export const formatAmount = (amount?: number | null) =>
  formatFloat(amount, { minimumFractionDigits: Number.isInteger(amount) ? 0 : MAX_CURRENCY_DECIMALS });
