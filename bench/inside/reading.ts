import { isrlUtils } from '@/models/isrl';
import { segmentsOfMessage } from '@/ui/text/segments';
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

let counter = 0;

/**
 * No text comes twice, as what was read once is remembered. Nor does its length: browsers tell long texts apart
 * by that first.
 */
const message = (unit: string, length: number) => {
  counter += 1;
  return `${counter}${unit.repeat(length)}`.slice(0, length + (counter % 199));
};

/** Several at a time: one alone is too short for the browser's clock. */
const BATCH = 50;

/** For each form the milliseconds for one text, and how much more a letter costs than in a shorter text. */
export const measureParsing = () =>
  Object.entries(forms).map(([form, unit]) => {
    const parse = (count: number, length: number) => () => {
      const texts = Array.from({ length: count }, () => message(unit, length));
      return milliseconds(() => {
        for (const text of texts) segmentsOfMessage(text);
      });
    };
    const { long, short } = inTurns(ROUNDS, {
      long: parse(BATCH, LENGTH),
      short: parse(BATCH * 4, LENGTH / 4),
    });
    return { form, time: long / BATCH, growth: long / short };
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
