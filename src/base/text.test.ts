/*
 * Pins the edge cases of the text helpers and of reading numbers, as pairs of input and expected
 * output. The tests share no state and use the modules imported here, except the one for foreign
 * locales: it loads text and typedNumbers afresh, so that what one writes is read by the other
 * under the same locale.
 */
import {
  appendPrefixToString,
  formatFloat,
  getAdjacentWordForIndex,
  getInitials,
  getLastWord,
  hasPrefix,
  indexesOf,
  isEmail,
  isImageUrl,
  isName,
  isPhoneNumber,
  numberToOrdinal,
  numberToOrdinalMixed,
  removePrefixFromString,
  removePunctuation,
  removeSuffixFromString,
  stripEmojis,
  stripNewlines,
  truncate,
  truncateToWord,
  unescape as unescapeText,
} from './text';
import { parseAndNormalizeFloat, parseFloatStr } from './typedNumbers';

describe('recognising', () => {
  it('mail addresses', () => {
    const good = ['a.b@mail2.example0.org', 'a@[10.0.0.1]', '"any one"@example.org', 'a+b@x.co'];
    // Among the reasons to refuse: no dot in the domain, a last label of one letter, two dots in a
    // row, and anything behind the address.
    const bad = [
      'a@example',
      'a@example.c',
      'a..b@example.org',
      'a b@example.org',
      'a@exa mple.org',
      '',
      'a@b.org x',
    ];
    expect(good.filter(isEmail)).toEqual(good);
    expect(bad.filter(isEmail)).toEqual([]);
  });

  it('phone numbers, names and pictures', () => {
    expect(['(201) 555-0123', '+12015550123', '201 555 012'].map(isPhoneNumber)).toEqual([true, true, false]);
    // A leading space passes, because splitting " Ada" gives an empty first part and "Ada" as the
    // second. "Ada " has an empty second part and fails.
    expect(['Ada Lovelace', ' Ada', 'Ada', 'Ada ', ''].map(isName)).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]);
    expect(
      ['https://x.org/a.png', 'https://x.org/a.png?b=1', 'a.png', 'http://x.org/a.gif b'].map(isImageUrl),
    ).toEqual([true, false, false, true]);
  });
});

describe('words', () => {
  // An index between two words belongs to the left one: at 5 stands the space, and "hello" ends at
  // 4. Index 11 lies behind the text and still touches "world".
  it.each([
    ['hello world', 0, 'hello', 0, 4],
    ['hello world', 5, 'hello', 0, 4],
    ['hello world', 6, 'world', 6, 10],
    ['hello world', 11, 'world', 6, 10],
    ['a  b', 1, 'a', 0, 0],
  ])('finds in "%s" at %i the word "%s"', (fullString, index, word, startIndex, endIndex) => {
    expect(getAdjacentWordForIndex({ fullString, index })).toEqual({ word, startIndex, endIndex });
  });

  it('finds none where none is touched', () => {
    for (const [fullString, index] of [
      ['a  b', 2],
      ['', 0],
      [' a', 0],
      ['a', -1],
      ['a', 2],
      ['end.', 3],
    ] as const)
      expect(getAdjacentWordForIndex({ fullString, index })).toBeUndefined();
    expect(getLastWord('end.')).toBeUndefined();
    expect(getLastWord('the end')).toEqual({ word: 'end', startIndex: 4, endIndex: 6 });
  });
});

it('cuts texts', () => {
  // The dots count towards the length, so 4 leaves room for one letter. Below 3 they are still
  // written in full.
  expect([truncate('abcdef', 4), truncate('abcdef', 2), truncate('abcdef', 6)]).toEqual([
    'a...',
    '...',
    'abcdef',
  ]);
  // Here the dots come on top: "alpha beta " takes 11 of the 12 units, and the result has 14.
  const words = 'alpha beta gamma';
  expect([
    truncateToWord(words, 12),
    truncateToWord(words, 3),
    truncateToWord(words, 99),
    truncateToWord(words, 0),
  ]).toEqual(['alpha beta ...', '...', words, '']);
});

it('handles prefixes and suffixes', () => {
  expect(hasPrefix(' @ada', '@ ')).toBe(true);
  // Only the first "a" goes, though the rest begins with the prefix again.
  expect(removePrefixFromString('a', 'aab')).toBe('ab');
  // The text comes back trimmed even where the prefix is not found.
  expect(removePrefixFromString('x', ' ab ')).toBe('ab');
  expect([appendPrefixToString('@', 'ada'), appendPrefixToString('@', '@ada')]).toEqual(['@ada', '@ada']);
  expect(appendPrefixToString('Dr', 'Ada', false, true, true)).toBe('Dr Ada');
  expect(removeSuffixFromString('v\\d', 'https://x.org/v2')).toBe('https://x.org');
});

it('cleans texts', () => {
  // One pass only: "&amp;lt;" becomes "&lt;" and not "<". References outside the table, such as
  // "&copy;", stay.
  expect(unescapeText('&amp;lt; &#39;a&#34; &copy;')).toBe('&lt; \'a" &copy;');
  expect(removePunctuation('a_b,  c!')).toBe('ab c');
  expect(stripEmojis('ok 👍🏽🦊 ❤ “x”')).toBe('ok   x');
  // "\r\n" counts as one break, and "$&" is inserted literally instead of standing for the match.
  expect(stripNewlines('a\r\nb\rc', '$&')).toBe('a$&b$&c');
  expect(getInitials('Ada  Lovelace')).toBe('AL');
  expect(getInitials('👩‍⚕️Ada 𠮷田')).toBe('👩‍⚕️𠮷');
  // Beside the dots 5 units are left. The joined emoji would take units 2 to 6, so it is dropped
  // whole rather than split.
  expect(truncate('ab👩‍⚕️cdefgh', 8)).toBe('ab...');
  expect(indexesOf('aaa', 'aa')).toEqual([0, 1]);
});

describe('numbers', () => {
  it('reads what people type', () => {
    expect(parseFloatStr('-1,234.5 kg')).toBe('-1234.5');
    expect(parseFloatStr('-1,234.5 kg', { allowNegative: false })).toBe('1234.5');
    expect(parseAndNormalizeFloat('$ 12.50')).toBe(12.5);
    expect(parseAndNormalizeFloat('')).toBeNaN();
  });

  it('writes them for the locale of the device', () => {
    expect([formatFloat(1234.5), formatFloat(Number.NaN), formatFloat(0), formatFloat(null)]).toEqual([
      '1,234.5',
      '',
      '0',
      '',
    ]);
    expect(formatFloat(2, { minimumFractionDigits: 2 })).toBe('2.00');
    // A minimum of 5 exceeds the default maximum, for which Intl throws; the caller gets an empty
    // text.
    expect(formatFloat(2, { minimumFractionDigits: 5 })).toBe('');
  });

  // Arabic and Persian have digits of their own, and German swaps the roles of comma and point.
  it.each(['ar_EG', 'fa_IR', 'de_DE'])(
    'can be read again as they are written for %s',
    async (systemLocale) => {
      // Modules already loaded would keep the former locale, and doMock, unlike mock, is not
      // hoisted: it reaches only the imports that come after it.
      vi.resetModules();
      vi.doMock('./device/locale', () => ({ systemLocale }));
      const written = (await import('./text')).formatFloat(1250.75);
      expect((await import('./typedNumbers')).parseAndNormalizeFloat(written)).toBe(1250.75);
    },
  );

  it('puts them in order', () => {
    expect([0, 13, 20, 30, 42, 99].map(numberToOrdinal)).toEqual([
      'zeroth',
      'thirteenth',
      'twentieth',
      'thirtieth',
      'forty-second',
      'ninety-ninth',
    ]);
    // 11, 12, 13 and 111 take "th" in spite of their last digit.
    expect([0, 1, 2, 3, 4, 11, 12, 13, 22, 101, 111].map(numberToOrdinalMixed).join()).toBe(
      '0th,1st,2nd,3rd,4th,11th,12th,13th,22nd,101st,111th',
    );
  });
});
