/*
 * Connects the economy's routes to the ledger, the saved cards and the leaderboards. Handlers turn
 * query texts into milliseconds and leave sums and bookings to the ledger, whose accounts hold
 * transactions oldest first. Seeding creates all the state that these modules share, so it must
 * run before any of them is used.
 */
import { readIsrlOf } from '../../isrl';
import { found } from '../../refusal';
import { type Area, get, PAGE, pageOf, post } from '../../router';
import { readFields } from '../../shape';
import { saveCard, showCustomer } from './cards';
import { leaderboards } from './leaderboards';
import { balanceOf, book, SYSTEM_ID, showTransaction, sumUp, totalsOf, transactionsOf } from './ledger';
import { startOfPeriod } from './periods';
import { seedLedger } from './seed';

const ECONOMY = '/economy/api';
const CUSTOMER = '/payments/api/v1/customer';

/**
 * An absent time stays undefined, so that the default of the called function applies.
 */
const timeOf = (text?: string) => (text ? Date.parse(text) : undefined);

export const economy: Area = {
  seed(state) {
    state.ledger = { accounts: new Map(), count: 0 };
    state.cards = new Map();
    state.usedCardTokens = new Set();
    state.orders = new Map();
    state.caseOrders = new Map();
    // Comes last, once the empty containers above are in place.
    seedLedger(state);
  },
  routes: [
    get(
      `${ECONOMY}/v1/transaction/agent/`,
      {
        query: {
          ...PAGE,
          start_time: 'time?',
          end_time: 'time?',
          context_isrl: 'text?',
          reason: 'text?',
          economic_period_id: 'text?',
        },
      },
      ({ state, me, query }) => {
        // These books are not cut into economic periods.
        if (query.economic_period_id) return [];
        const caseUuid = query.context_isrl && readIsrlOf('case', query.context_isrl);
        const wanted = transactionsOf(state, me.id, timeOf(query.start_time), timeOf(query.end_time)).filter(
          (entry) =>
            (!query.reason || entry.reason === query.reason) && (!caseUuid || entry.caseUuid === caseUuid),
        );
        // Reversing before paging puts the newest on the first page. It is done in place, but on
        // the filter's new array, so the account keeps its order.
        return pageOf(wanted.reverse(), query).map((entry) => showTransaction(entry, me.id));
      },
    ),
    get(
      `${ECONOMY}/v1/transaction/agent/summary/`,
      { query: { start_time: 'time', end_time: 'time' } },
      ({ state, me, query }) => ({
        impact: sumUp(state, me.id, Date.parse(query.start_time), Date.parse(query.end_time)).earned,
      }),
    ),
    get(
      `${ECONOMY}/v2/impact/agent/summary`,
      {
        query: {
          interval_end_datetime: 'time?',
          bucket_time_interval_unit: 'text?',
          num_buckets: 'count?',
          include_buckets: 'boolean?',
        },
      },
      ({ state, me, query }) => {
        const { bucket_time_interval_unit: unit = 'W', num_buckets = 52, include_buckets = true } = query;
        // A count of zero leaves the buckets empty without a separate branch.
        const count = include_buckets ? Math.min(num_buckets, 1000) : 0;
        // Counts back from the current period. With three buckets, borders 0 to 3 lie 2, 1, 0 and
        // -1 periods back, so the last bucket runs to the start of the next period.
        const border = (index: number) =>
          startOfPeriod(unit, timeOf(query.interval_end_datetime), count - 1 - index);
        // These totals span the whole account, not just the time of the buckets.
        return {
          totals: totalsOf(state, me.id),
          buckets: Array.from({ length: count }, (_, index) => ({
            ...sumUp(state, me.id, border(index), border(index + 1)),
            start_datetime: new Date(border(index)).toISOString(),
          })),
        };
      },
    ),
    get(`${ECONOMY}/v1/impact/leaderboards`, {}, ({ state }) => leaderboards(state)),
    get('/membership/api/v1/agent/', {}, ({ state, me }) => ({
      agent_isrl: me.isrl,
      impact: balanceOf(state, me.id),
    })),
    get(CUSTOMER, {}, ({ state, me }) => showCustomer(state, me.id)),
    post(CUSTOMER, { body: { stripe_source_token: 'text' } }, ({ state, me, body }) => {
      // A refused card throws here, so the answer below shows a card only after it was saved.
      saveCard(state, me.id, body.stripe_source_token);
      return showCustomer(state, me.id);
    }),
  ],
  commands: {
    'POST /control/impact'({ state }, input) {
      const { user_id, net } = readFields({ user_id: 'number', net: 'number' }, input, 'request');
      const { id } = found(state.users.get(user_id), `User ${user_id}`);
      // Reaches the wanted balance by booking the difference, so the history still adds up. From
      // 50 to 20 the amount is -30, and the user pays 30 to the system. No difference books
      // nothing, as `book` skips zero.
      const amount = net - balanceOf(state, id);
      if (amount > 0) book(state, { from: SYSTEM_ID, to: id, amount, reason: 'SIM' });
      else book(state, { from: id, to: SYSTEM_ID, amount: -amount, reason: 'TR' });
      return totalsOf(state, id);
    },
  },
};
