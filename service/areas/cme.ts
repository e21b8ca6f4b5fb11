/*
 * Lets members redeem the credit they earned by solving accredited cases, sums up their credits,
 * and issues certificates. `hasEarned` decides whether a case gives credit to a user. Redeeming
 * takes a survey and a payment and then stores a `Redemption`, on which the summary and the
 * certificates rest. The case routes work for the caller, while the routes with a user in their
 * path call `checkIsOwn` first.
 */
import { randomBytes } from 'node:crypto';
import { readIsrlOf } from '../isrl';
import { Refusal } from '../refusal';
import { type Area, type Call, get, Nothing, post } from '../router';
import { TAG_CME } from '../seed/tagIds';
import { oneOf } from '../shape';
import type { State } from '../state';
import { type Case, now } from './cases/records';
import { caseFor, notAllowed } from './cases/rights';
import { dollarsFor, payByCard } from './economy/cards';
import { charge, INSTITUTION_ID } from './economy/ledger';
import { priceHasChanged, priceOf } from './economy/prices';
import { insightStatusOf, solveOf, solvesOfUser } from './insights/records';
import type { User } from './users';

const ANSWERS = {
  improved_knowledge: 'boolean',
  improved_practice_specific: 'boolean',
  improved_practice_general: 'boolean',
  improved_none: 'boolean',
} as const;

interface Redemption {
  redeemed_at: string;
  answers: Record<keyof typeof ANSWERS, boolean>;
  /**
   * Gets one more time for every certificate that covers the case, so it may hold several.
   */
  certified_at: string[];
}

declare module '../state' {
  interface State {
    /** By user id and case uuid. */
    redemptions: Map<string, Redemption>;
  }
}

export const MARKET_CASES = '/cases/api/v1';
export const CME_OF_USER = `${MARKET_CASES}/cme_credit/agent_isrl/{isrl}`;
const CME_OF_CASE = `${MARKET_CASES}/cme_credit/context_isrl/{isrl}`;

const CREDIT_TYPE = 'C1';
const CREDITS_PER_CASE = 1;
const TOO_LITTLE_IMPACT = 'CVN-MARKET-APPS-ZUROR-CME-ERR-7';

/**
 * A case without the tag counts as zero, so sums can take in any solved case without filtering
 * first.
 */
const creditsOf = (item: Case) => (item.tag_ids.includes(TAG_CME) ? CREDITS_PER_CASE : 0);
export const sumOfCredits = (items: Case[]) => items.reduce((sum, item) => sum + creditsOf(item), 0);
export const redemptionOf = (state: State, user: User, item: Case) =>
  state.redemptions.get(`${user.id} ${item.uuid}`);

/**
 * Both must hold: the case carries credit, and this user's insight status for it is `F`.
 */
const hasEarned = (state: State, user: User, item: Case) =>
  creditsOf(item) > 0 && insightStatusOf(state, item.uuid, user.id) === 'F';

export function checkIsOwn({ me, params }: Pick<Call<'{isrl}'>, 'me' | 'params'>) {
  if (readIsrlOf('user', params.isrl) !== me.id) throw notAllowed('These are the credits of somebody else.');
}

/**
 * Serves before and after redeeming. Until then `redeemed_at` is null, `updated_at` falls back to
 * the time of the solve, and no survey answers are spread in.
 */
function creditRecord(state: State, user: User, item: Case) {
  const solve = solveOf(state, item.uuid, user.id);
  const redemption = redemptionOf(state, user, item);
  return {
    id: solve?.id,
    credit_type: CREDIT_TYPE,
    agent_isrl: user.isrl,
    context_isrl: item.isrl,
    credits: creditsOf(item),
    order: { price: priceOf(CREDIT_TYPE) },
    created_at: solve?.finalized_at,
    updated_at: redemption?.redeemed_at ?? solve?.finalized_at,
    redeemed_at: redemption?.redeemed_at ?? null,
    ...redemption?.answers,
  };
}

const SURVEY = {
  ...ANSWERS,
  expected_credit_type: 'text',
  expected_credits: 'number',
  expected_price: 'number',
  currency: 'text',
  stripe_source_token: 'text?',
} as const;

export const cme: Area = {
  seed(state) {
    state.redemptions = new Map();
  },
  routes: [
    get(CME_OF_CASE, {}, ({ state, me, params }) => {
      // `caseFor` comes first, so the caller's access to the case is settled before anything is
      // told of credit.
      const item = caseFor(state, me, params.isrl);
      return hasEarned(state, me, item) ? creditRecord(state, me, item) : new Nothing();
    }),

    post(CME_OF_CASE, { body: SURVEY }, ({ state, me, params, body }) => {
      const item = caseFor(state, me, params.isrl);
      if (!hasEarned(state, me, item))
        throw new Refusal('No credit to redeem', 'Credit is earned by solving an accredited case.');
      // Asked again because the first answer was lost, it costs nothing more.
      if (redemptionOf(state, me, item)) return creditRecord(state, me, item);

      // What remains in `answers` is stored as the survey and later spread into the credit record.
      // A new field of `SURVEY` that is no answer must therefore be picked out here, too.
      const {
        expected_credit_type,
        expected_credits,
        expected_price,
        currency,
        stripe_source_token,
        ...answers
      } = body;
      // Read once, so that the price compared with what the caller expected is also the price that
      // is charged.
      const price = priceOf(CREDIT_TYPE);
      if (
        expected_credit_type !== CREDIT_TYPE ||
        expected_credits !== creditsOf(item) ||
        expected_price !== price
      )
        throw priceHasChanged();
      // `improved_none` counts as an answer like the others; only a survey with nothing but false
      // is refused.
      if (!Object.values(answers).includes(true))
        throw new Refusal('Survey not answered', 'Please choose at least one answer.');
      // All checks stand before this point, as money moves from here on. Dollars go by card,
      // converted by `dollarsFor`; `IMP` is charged in the ledger at the price itself.
      if (oneOf(['IMP', 'USD'], currency, 'currency') === 'USD')
        payByCard(state, me.id, dollarsFor(price), stripe_source_token);
      else
        charge(
          state,
          { from: me.id, to: INSTITUTION_ID, amount: price, reason: 'DIPE', caseUuid: item.uuid },
          TOO_LITTLE_IMPACT,
        );
      // Stored only after the payment, so a payment that throws leaves the credit unredeemed. From
      // now on the same request returns above without paying.
      state.redemptions.set(`${me.id} ${item.uuid}`, { redeemed_at: now(), answers, certified_at: [] });
      return creditRecord(state, me, item);
    }),

    get(`${CME_OF_USER}/summary`, {}, (call) => {
      checkIsOwn(call);
      const { state, me } = call;
      const solved = solvesOfUser(state, me.id).map(({ item }) => item);
      // The first four characters of the time are the year. It is undefined for a case not yet
      // redeemed, which is how `eligible` tells those apart.
      const yearOf = (item: Case) => redemptionOf(state, me, item)?.redeemed_at.slice(0, 4);
      // With three accredited cases solved, one redeemed this year and one in an earlier year,
      // `eligible` is 1, `potential` 3 and `redeemed` 1.
      return {
        eligible: sumOfCredits(solved.filter((item) => !yearOf(item))),
        potential: sumOfCredits(solved),
        redeemed: sumOfCredits(solved.filter((item) => yearOf(item) === now().slice(0, 4))),
      };
    }),

    post(`${CME_OF_USER}/certificate`, { body: { context_isrls: 'texts' } }, (call) => {
      checkIsOwn(call);
      const { state, me, body } = call;
      // The set keeps a case that is named twice from being counted twice.
      const items = [...new Set(body.context_isrls.map((isrl) => caseFor(state, me, isrl)))];
      // A case without a redemption adds nothing to this list, so a shorter list means that at
      // least one is missing: two cases with one redemption are refused.
      const redemptions = items.flatMap((item) => redemptionOf(state, me, item) ?? []);
      if (items.length === 0 || redemptions.length < items.length)
        throw new Refusal('Not redeemed', 'A certificate covers only cases whose credit is redeemed.');
      // These are the stored redemptions, not copies, so the time stays on record. Nothing is
      // noted unless the whole request has passed.
      for (const { certified_at } of redemptions) certified_at.push(now());
      return {
        total_cme_credits: sumOfCredits(items),
        reference_hash: randomBytes(4).toString('hex').toUpperCase(),
      };
    }),
  ],
};
