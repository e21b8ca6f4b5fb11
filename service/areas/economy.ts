/*
 * Derives balances, summaries and leaderboards from one shared list of transactions, each time
 * that they are asked for. No total is stored, so adding a transaction is enough to change every
 * figure. A request usually narrows the list to the member, then to a time span, and then sums or
 * pages it. The list must stay newest first, because new ids are taken from its head. Payment
 * customers live in a map of their own and do not affect the sums.
 */
import { readIsrl } from '../isrl';
import { found } from '../refusal';
import { type Area, get, PAGE, pageOf, post } from '../router';
import { makeTransaction, seedTransactions, type Transaction } from '../seed/transactions';
import type { JsonRecord } from '../shape';
import type { State } from '../state';
import type { User } from './users';

declare module '../state' {
  interface State {
    /** The newest first. */
    transactions: Transaction[];
    /** User id → the payment customer. */
    customers: Map<number, JsonRecord>;
  }
}

/**
 * Each step changes the given date in place, so callers must hand over a fresh one. Negative steps
 * go back, and the setters carry over: three days before 2 March in a common year is 27 February.
 * Working in UTC keeps daylight saving out.
 */
const STEPS: Record<string, (date: Date, steps: number) => void> = {
  H: (date, steps) => date.setUTCHours(date.getUTCHours() + steps),
  D: (date, steps) => date.setUTCDate(date.getUTCDate() + steps),
  W: (date, steps) => date.setUTCDate(date.getUTCDate() + steps * 7),
  M: (date, steps) => date.setUTCMonth(date.getUTCMonth() + steps),
  Y: (date, steps) => date.setUTCFullYear(date.getUTCFullYear() + steps),
};

const transactionsOf = (state: State, { isrl }: User) =>
  state.transactions.filter(({ agent_orig, agent_dest }) => agent_orig === isrl || agent_dest === isrl);

/**
 * Picks the member's own entries itself, so the list may hold other people's too, as it does for
 * the leaderboard. Receiving 50 and paying 20 gives net 30 and sum 70.
 */
function sumUp(transactions: Transaction[], { isrl }: User) {
  const total = (list: Transaction[]) => list.reduce((sum, { amount }) => sum + amount, 0);
  const earned = total(transactions.filter(({ agent_dest }) => agent_dest === isrl));
  const spent = total(transactions.filter(({ agent_orig }) => agent_orig === isrl));
  return { net: earned - spent, sum: earned + spent, earned, spent };
}

/**
 * Compares times as text, which works only while all are ISO times in UTC of the same format. The
 * start is included and the end is not, so neighbouring spans never count an entry twice.
 */
const between = (transactions: Transaction[], start = '', end = '9999') =>
  transactions.filter(({ created_at }) => created_at >= start && created_at < end);

/** What a new member starts with. */
export function giveSignUpBonus(state: State, user: User): void {
  // The head holds the latest id: after 41 comes 42, and an empty list starts at 1. Adding at the
  // front keeps this true for the next call.
  const id = (state.transactions[0]?.id ?? 0) + 1;
  state.transactions.unshift({ id, ...makeTransaction({ amount: 50, agent_dest: user.isrl, reason: 'SB' }) });
}

/**
 * These are rolling spans counted back from now, not calendar weeks or months; "All time" reaches
 * back 3650 days.
 */
const PERIODS: [name: string, days: number][] = [
  ['This week', 7],
  ['This month', 30],
  ['All time', 3650],
];
const DAY = 24 * 60 * 60 * 1000;

function leaderboard(state: State, name: string, days: number) {
  const start = new Date(Date.now() - days * DAY).toISOString();
  const recent = state.transactions.filter(({ created_at }) => created_at >= start);
  // Only earnings count here. Users without a join date or without earnings in the span are left
  // out, and so do not weigh on the percentiles either.
  const ranked = [...state.users.values()]
    .map((user) => ({ user, amount: sumUp(recent, user).earned }))
    .filter(({ user, amount }) => user.date_joined && amount > 0)
    .sort((a, b) => b.amount - a.amount);
  // With four ranked members the percentiles are 100, 75, 50 and 25. Equal amounts still get
  // different ranks, in the order of the user map.
  return {
    name,
    impact: ranked.reduce((sum, { amount }) => sum + amount, 0),
    agents: ranked.map(({ user, amount }, index) => ({
      id: user.id,
      name: user.full_name,
      full_name: user.full_name,
      media_url: user.profile_photo?.url ?? '',
      media_alt_text: user.full_name,
      role: user.current_affiliation?.role ?? null,
      association: user.current_affiliation?.association.abbreviation ?? '',
      specialty: user.specialty,
      has_joined_pilot: user.cvn_pilot_status === 'J',
      rank: index + 1,
      percentile: Math.round((100 * (ranked.length - index)) / ranked.length),
      amount,
    })),
  };
}

const ECONOMY = '/economy/api';

export const economy: Area = {
  seed(state) {
    // The users must be seeded before this, as the transactions are made from them.
    state.transactions = seedTransactions(state.users);
    state.customers = new Map();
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
        // The result is dropped: the call matters only for refusing a bad identifier. The filter
        // below compares the raw text.
        if (query.context_isrl) readIsrl(query.context_isrl);
        const inTime = between(transactionsOf(state, me), query.start_time, query.end_time);
        const wanted = inTime.filter(
          ({ reason, context_isrl, economic_period_id }) =>
            (!query.reason || reason === query.reason) &&
            (!query.context_isrl || context_isrl === query.context_isrl) &&
            (!query.economic_period_id || `${economic_period_id}` === query.economic_period_id),
        );
        return pageOf(wanted, query);
      },
    ),
    get(
      `${ECONOMY}/v1/transaction/agent/summary/`,
      { query: { start_time: 'time', end_time: 'time' } },
      ({ state, me, query: { start_time, end_time } }) => ({
        impact: sumUp(between(transactionsOf(state, me), start_time, end_time), me).earned,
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
        const unit = query.bucket_time_interval_unit ?? 'W';
        // `Object.hasOwn` keeps inherited names such as "toString" from passing as a unit.
        const step = found(Object.hasOwn(STEPS, unit) ? STEPS[unit] : null, `Interval "${unit}"`);
        const count = Math.min(query.num_buckets ?? 52, 1000);
        const end = query.interval_end_datetime ?? new Date().toISOString();
        // A count of buckets needs one border more. Two weekly buckets ending on 15 March have
        // borders on 1, 8 and 15 March, from steps of -2, -1 and 0.
        const borders = Array.from({ length: count + 1 }, (_, index) => {
          const date = new Date(end);
          step(date, index - count);
          return date.toISOString();
        });
        const own = transactionsOf(state, me);
        // The last border only closes the last bucket, so it starts none.
        const buckets = borders.slice(0, -1).map((start_datetime, index) => ({
          ...sumUp(between(own, start_datetime, borders[index + 1]), me),
          start_datetime,
        }));
        // Totals cover the same span as the buckets, even when the buckets themselves are not
        // wanted.
        const totals = sumUp(between(own, borders[0], end), me);
        return { totals, buckets: query.include_buckets === false ? [] : buckets };
      },
    ),
    get(`${ECONOMY}/v1/impact/leaderboards`, {}, ({ state }) =>
      PERIODS.map(([name, days]) => leaderboard(state, name, days)),
    ),
    get('/membership/api/v1/agent/', {}, ({ state, me }) => ({
      agent_isrl: me.isrl,
      impact: sumUp(transactionsOf(state, me), me).net,
    })),
    get(
      '/payments/api/v1/customer',
      {},
      ({ state, me }) => state.customers.get(me.id) ?? { id: null, payment_source: null },
    ),
    post('/payments/api/v1/customer', { body: { stripe_source_token: 'text' } }, ({ state, me, body }) => {
      // Digits are gathered from the whole token and the last four kept; fewer are filled up in
      // front, so "12" becomes "4412".
      const digits = body.stripe_source_token.replace(/\D/g, '');
      const customer = {
        id: `customer-${me.id}`,
        payment_source: {
          last4: digits.slice(-4).padStart(4, '4'),
          exp_month: 12,
          exp_year: new Date().getUTCFullYear() + 3,
          brand: 'Visa',
        },
      };
      state.customers.set(me.id, customer);
      return customer;
    }),
  ],
};
