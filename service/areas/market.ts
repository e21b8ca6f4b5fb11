/*
 * Answers two reads, a price list and a user's counts of cases, and changes nothing in the state.
 * The prices are built once at load and are the same for every context, while the counts are taken
 * afresh from all cases on each call.
 */
import { readIsrlOf } from '../isrl';
import { found } from '../refusal';
import { type Area, get } from '../router';
import { membershipOf } from './cases/rights';

/**
 * Each count becomes a price of one more than itself: Q:1 costs 2, Q:3 costs 4 and Q:10 costs 11.
 */
const AI_COUNTS = [1, 3, 5, 10];

// In Impact; "Q:3" is a question to three AIs, "IMP" the price of one Impact in dollars.
const PRICES: Record<string, number> = {
  Q: 2,
  ...Object.fromEntries(AI_COUNTS.map((count) => [`Q:${count}`, 1 + count])),
  CC: 20,
  PC: 20,
  TC: 0,
  MR: 0,
  D: 0,
  C1: 30,
  IMP: 0.1,
};

export const market: Area = {
  routes: [
    get('/market/api/v1/order/pricing', { query: { context_isrl: 'text?' } }, () => ({
      currency: 'IMP',
      discount_rates: {},
      initial_pricing: PRICES,
      final_pricing: PRICES,
      min_credit_card_purchase: 5,
    })),
    get('/market/api/v1/agent/{isrl}/stats', {}, ({ state, params }) => {
      const user = found(state.users.get(Number(readIsrlOf('user', params.isrl))), 'User');
      // Being a member is enough to count as having helped, whether or not the user answered
      // anything; the user's own cases are left out.
      const cases = [...state.cases.values()];
      return {
        created: cases.filter(({ creator_id }) => creator_id === user.id).length,
        helped: cases.filter((item) => item.creator_id !== user.id && membershipOf(item, user)).length,
      };
    }),
  ],
};
