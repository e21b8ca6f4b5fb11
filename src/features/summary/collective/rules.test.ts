/*
 * Pins down the rules for ranking, counting and describing respondents with plain values, without
 * rendering anything.
 */
import { CollectiveOpinion } from '@/models/collective';
import { describeSolver, rankedAnswers, respondentsText } from './rules';

test('equal scores share a ranking, a score of 0 gives way to the value, and an answer without notes is left out', () => {
  // The second score of 0 yields to its value of 0.9, so it ties with the first at ranking 0, and
  // 0.7 moves on to 1. The fourth element has no garnish among the three and is dropped.
  const elements = [{ score: 0.9 }, { score: 0, value: 0.9 }, { score: 0.7 }, { score: 0.1 }];
  const opinion = CollectiveOpinion.fromJS({ data: { elements }, garnishes: [{}, {}, {}] });
  expect(rankedAnswers(opinion).map((row) => row.defaultListRanking)).toEqual([0, 0, 1]);
});

// The order's own count wins over the length of the list, as in 3 of 5 with a single respondent
// listed. Once 4 have answered an order for 3, the total is dropped. An undefined list means
// loading, even though an empty one is a real count.
test.each([
  [[1], undefined, '1 respondent'],
  [[1, 2], {}, '2 respondents'],
  [[1], { numFulfilledOffersRequested: 5, numOffersFulfilled: 3 }, '3 of 5 respondents'],
  [[], { numFulfilledOffersRequested: 1, numOffersFulfilled: 0 }, '0 of 1 respondent'],
  [[], { numFulfilledOffersRequested: 3, numOffersFulfilled: 4 }, '4 respondents'],
  [undefined, undefined, 'Loading respondents...'],
])('respondents %j under the order %j are "%s"', (respondents, order, text) => {
  expect(respondentsText(respondents, order)).toBe(text);
});

test('a long specialty is cut short', () => {
  expect(describeSolver({ specialty: 'x'.repeat(41), association: 'Northlake' })).toBe(
    `${'x'.repeat(40)}... • Northlake`,
  );
});
