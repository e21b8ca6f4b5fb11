import { hostileTexts } from '../../../bench/inside/hostileTexts';
import { milliseconds } from '../../../bench/timing';

// So long that a reading which grows with the square takes many seconds, on any machine.
test.each(Object.entries(hostileTexts))('a message of %s does not freeze its reader', (_, read) => {
  expect(milliseconds(() => read(200_000))).toBeLessThan(2000);
});
