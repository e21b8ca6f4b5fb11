import { isrlUtils } from '@/models/isrl';
import { parseMessage } from '@/ui/text/segments';
import { inTurns, milliseconds } from '../timing';
import { hostileTexts } from './hostileTexts';

const LENGTH = 20_000;
const ROUNDS = 10;

const forms = {
  'with blanks': 'potassium is high, ',
  'without blanks': 'potassiumishigh,',
  'with blanks and "<"': 'potassium < 5.9 or <b>higher</b>, ',
  'without blanks, with "<"': 'potassium<5.9or<b>higher</b>,',
};

/** Several, so that a browser that remembers what it found in one gains nothing. */
const TEXTS = 5;

const textsOf = (unit: string, length: number) =>
  Array.from({ length: TEXTS }, (_, number) => `${number}${unit.repeat(length)}`.slice(0, length));

/** In milliseconds. The browser's clock counts in tenths, so what takes much less can't be compared. */
const MEASURABLE = 4;

/** For each form the milliseconds for one text, and how much more a letter costs than in a shorter text. */
export const measureParsing = () =>
  Object.entries(forms).map(([form, unit]) => {
    const [texts, shortTexts] = [textsOf(unit, LENGTH), textsOf(unit, LENGTH / 4)];
    const parse = (some: string[], times: number) =>
      milliseconds(() => {
        for (let time = 0; time < times; time += 1) for (const text of some) parseMessage(text);
      });
    let times = 1;
    const isMeasurable = () => [1, 2, 3].every(() => parse(texts, times) >= MEASURABLE);
    while (!isMeasurable()) times *= 2;
    const { long, short } = inTurns(4 * ROUNDS, {
      long: () => parse(texts, times),
      short: () => parse(shortTexts, times * 4),
    });
    return { form, time: long / times / TEXTS, growth: long / short };
  });

/** For each text the milliseconds. No length comes twice, as what was read once is remembered. */
export const measureHostileTexts = () =>
  Object.entries(hostileTexts).map(([form, read]) => ({
    form,
    ...inTurns(ROUNDS, { time: (round) => milliseconds(() => read(LENGTH + round * 24)) }),
  }));

const IDENTIFIERS = 20_000;

/** In milliseconds for all of them. */
export const measureIdentifiers = () => {
  const create = (round: number) =>
    Array.from({ length: IDENTIFIERS }, (_, id) =>
      isrlUtils.create({ version: 1, serviceId: 2, classId: 1, objectId: round * IDENTIFIERS + id }),
    );
  let known = create(0);
  return inTurns(ROUNDS, {
    encoding: (round) => {
      known = create(round + 1);
      return milliseconds(() => {
        for (const isrl of known) isrlUtils.toString(isrl);
      });
    },
    seen: () =>
      milliseconds(() => {
        for (const isrl of known) isrlUtils.toString(isrl);
      }),
  });
};
