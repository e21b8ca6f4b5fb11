/*
 * Runs offer actions through the real reducer and reads the result back, directly or through the
 * selector. It pins down the countdown's unit and the difference between the stored and the shown
 * amount.
 */
import type { Offer } from '@/models/offer';
import { offerActions } from './actions';
import { offerSelectors } from './selectors';
import { offerReducer } from './slice';

const CASE = 'CASE';

test.each<[string, Offer, number | undefined]>([
  ['a new offer starts at its full time', { timeToFulfill: 90 }, 90_000],
  ['one that has run out is not filled up again', { timeToFulfill: 90, timeToFulfillLeft: 0 }, 0],
  ['one that runs goes on', { timeToFulfill: 90, timeToFulfillLeft: 500 }, 500],
  ['one without a limit has no countdown', {}, undefined],
])('%s', (_what, offer, left) => {
  // Seconds go in and milliseconds come out: 90 becomes 90_000, while a remaining 500 or 0 is
  // kept.
  const OFFER = offerReducer(undefined, offerActions.setActiveOfferAction(CASE, offer));
  expect(OFFER[CASE]?.timeToFulfillLeft).toBe(left);
});

test('what was earned replaces what was offered, and shows as a whole number', () => {
  const reply = { impact: 12.7, timeRemaining: 30 };
  const OFFER = offerReducer({}, offerActions.fulfillOfferRequestSuccessAction(CASE, reply));
  expect(OFFER[CASE]).toEqual({ amount: 12.7, timeRemaining: 30 });
  // The state keeps 12.7; just the selector's copy is cut to 12.
  expect(offerSelectors.getOfferForContextIsrl({ OFFER }, { itemIsrl: CASE })?.amount).toBe(12);
  expect(offerSelectors.getOfferForContextIsrl({}, { itemIsrl: CASE })).toBeUndefined();
});
