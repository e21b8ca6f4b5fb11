/*
 * Holds the reading of hostile messages, many of them one unit repeated, to a bound on its growth.
 */
import { growth } from '../../../bench/growth';
import { hostileTexts } from '../../../bench/inside/hostileTexts';
import { segmentsOfMessage } from './segments';

const UNITS = ['a', 'a-', 'a%20', 'ab.', 'a@', 'http://', 'ab:', '<b>', 'www.', 'a/', '(', 'a?&b=', '//a.b'];

// `repeat` drops fractions: 5,000 characters of "ab." make 1,666 units.
test.each([
  ...Object.entries(hostileTexts),
  ...UNITS.map(
    (unit) => [unit, (length: number) => segmentsOfMessage(unit.repeat(length / unit.length))] as const,
  ),
])('a long message of %s does not freeze its reader', (_, read) => {
  expect(growth(read, 5_000)).toBeLessThan(24);
});
