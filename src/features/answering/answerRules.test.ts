/*
 * Pins down the rules of the answer card as tables: when an answer may be sent, which header shows
 * and how the remaining time is worded. Each row changes a started, non-training situation in the
 * few points that matter to it.
 */
import { Question } from '@/models/question';
import { canSubmit, headerOf, type Situation } from './answerRules';
import { getTimeRemainingString } from './offer/CardViewOfferNotch';

/**
 * The stray spaces and line breaks check that only real words are counted.
 */
const words = (count: number) => ' word\n'.repeat(count);
const FREE_TEXT = { answerType: { type: 'FFT' } };
const REASONED = { askForRationale: true };

const situation = (question: object, rest?: Partial<Situation>): Situation => ({
  question: Question.fromJS({ title: 'Diagnosis?', ...question }),
  isStarted: true,
  isTrainingCase: false,
  allowsReply: true,
  ...rest,
});

test.each([
  ['nothing ticked', situation({}), { hasTicked: false }, false],
  ['a term', situation({}), {}, true],
  ['a reason of nine words', situation(REASONED), { explanation: words(9) }, false],
  ['a reason of ten words', situation(REASONED), { explanation: words(10) }, true],
  ['no reason in a training case', situation(REASONED, { isTrainingCase: true }), {}, true],
  ['a reply of nine words', situation(FREE_TEXT), { reply: words(9) }, false],
  ['a reply of ten words', situation(FREE_TEXT), { reply: words(10), hasTicked: false }, true],
  ['a term where replies are off', situation(FREE_TEXT, { allowsReply: false }), {}, true],
])('%s', (_, where, answer, expected) => {
  // A term is ticked by default. The reply of nine words still fails with it, and the reply of ten
  // passes without it, so ticks do not count for replies.
  expect(canSubmit(where, { hasTicked: true, reply: '', explanation: '', ...answer })).toBe(expected);
});

test.each([
  [situation({}), 1, undefined],
  [situation({}), 3, '1 of 3. Diagnosis?'],
  [situation({}, { isTrainingCase: true }), 1, 'Diagnosis?'],
  [situation({}, { isTrainingCase: true, isStarted: false }), 2, '1 of 2. Solve this case!'],
  [situation(FREE_TEXT), 1, expect.stringMatching(/^Please review/)],
  [{ ...situation({}), question: undefined, isTrainingCase: true, isStarted: false }, 0, undefined],
])('header %#', (where, total, expected) => {
  // The synthesis is present in every row, which is why the single free-text question gets a
  // header.
  expect(headerOf(where, { index: 0, total, hasSynthesis: true })).toEqual(expected);
});

test('the time left is told in its largest whole unit', () => {
  // Parts of a unit are cut, not rounded: 5,400,000 ms is an hour and a half and reads "1 hr".
  expect([5_400_000, 3_599_999, 59_999, undefined].map(getTimeRemainingString)).toEqual([
    '1 hr',
    '59 min',
    '59 sec',
    '- min',
  ]);
});
