/*
 * Offers solvers Impact for a case and pays them once they have answered. GET hands out the offer,
 * POST accepts or declines it, and PUT pays for a finalized solve; all three work on the one offer
 * that state.offers.made holds for a case and user. Accepting starts the clock, and whether the
 * answers came in time decides between the full amount and 0. Places in a paid order are counted
 * at acceptance and at fulfilment, which in turn changes what later solvers are offered.
 */
import { found, Refusal } from '../refusal';
import { type Area, get, post, put } from '../router';
import { readFields } from '../shape';
import type { State } from '../state';
import { type Case, isCommunity, isTraining } from './cases/records';
import { caseFor, caseOfIsrl } from './cases/rights';
import { book, SYSTEM_ID } from './economy/ledger';
import {
  amountPerExpert,
  countAcceptance,
  countFulfilment,
  hasFreePlace,
  orderOfCase,
} from './economy/orders';
import { solveOf } from './insights/records';
import { mayReadAnswers, passOn } from './insights/rights';
import type { User } from './users';

interface Terms {
  amount: number;
  /** In seconds. */
  timeToFulfill: number;
}

/** Times are in milliseconds since 1970. */
interface Offer extends Terms {
  id: number;
  acceptBy: number;
  /** Set by the acceptance. */
  fulfillBy?: number;
  /** What the fulfilment answered: asked again, it says the same and pays nothing. */
  receipt?: { impact: number; time_remaining: number };
}

declare module '../state' {
  interface State {
    offers: {
      /** By case, where they are not the usual ones. */
      terms: Map<string, Terms>;
      /** By case and user. */
      made: Map<string, Offer>;
      /**
       * The last id given out. It only grows, so a replaced offer can never be mistaken for its
       * successor.
       */
      count: number;
    };
  }
}

const PATH = '/market/api/v1/item/{isrl}/offer';
const USUAL: Terms = { amount: 10, timeToFulfill: 20 * 60 };
/**
 * In seconds, like timeToFulfill; both are multiplied by 1000 before they meet a clock time.
 */
const TIME_TO_ACCEPT = 120;

const noOffer = () => new Refusal('No offer', 'There is no offer for you in this case.', 'CVN-MARKET-ERR-3');
const lapsed = () => new Refusal('Offer has lapsed', 'This offer is no longer open.');

/**
 * Asks for no more than the id of a user, so the control command can build the same key from a
 * bare number.
 */
const keyOf = (item: Case, user: Pick<User, 'id'>) => `${item.uuid} ${user.id}`;
/**
 * Rounds up and stops at 0, so a single millisecond left still counts as 1 second, and 0 means
 * that the time is over.
 */
const secondsUntil = (time: number, from = Date.now()) => Math.max(0, Math.ceil((time - from) / 1000));

/** A case pays each solver once, also one who takes their answers back. */
const isSpent = (state: State, item: Case, user: User) =>
  mayReadAnswers(state, item, user) || state.offers.made.get(keyOf(item, user))?.receipt;

/** What a new solver is offered; nothing where no more answers are wanted. */
function termsOfCase(state: State, item: Case): Terms | undefined {
  // Training cases go on taking answers whatever their order says. A community case does so until
  // its order is 'F', and also without any order. Status 'CL' ends both.
  const order = orderOfCase(state, item.uuid);
  const isWanted = isTraining(item) || (isCommunity(item) && order?.status !== 'F');
  if (!isWanted || item.status === 'CL') return undefined;
  // A free place in the order replaces only the amount; the time stays. If an order pays 25 per
  // expert, the usual terms become 25 for 1200 seconds, and fall back to 10 once no place is free.
  return {
    ...(state.offers.terms.get(item.uuid) ?? USUAL),
    ...(hasFreePlace(order) && { amount: amountPerExpert(order) }),
  };
}

/** What solving the case would bring this user; nothing for one who knows its answers. */
export function gainOf(state: State, user: User, item: Case): number | undefined {
  // Undefined means that there is nothing to offer, whereas the 0 below means that the user has
  // begun but run out of time.
  if (isSpent(state, item, user)) return undefined;
  const held = state.offers.made.get(keyOf(item, user));
  // Whoever has begun keeps the offer they began with, as long as its time runs.
  if (held?.fulfillBy && solveOf(state, item.uuid, user.id))
    return held.fulfillBy > Date.now() ? held.amount : 0;
  return termsOfCase(state, item)?.amount;
}

/**
 * Replaces whatever offer the user held for this case, so requests with the old id are refused
 * from then on. No place in the order is taken yet; that happens in accept.
 */
function makeOffer(state: State, item: Case, user: User): Offer {
  const terms = termsOfCase(state, item);
  if (!terms) throw noOffer();
  state.offers.count += 1;
  const offer = {
    ...terms,
    id: state.offers.count,
    acceptBy: Date.now() + TIME_TO_ACCEPT * 1000,
  };
  state.offers.made.set(keyOf(item, user), offer);
  return offer;
}

/**
 * May be called repeatedly: only the first call sets the deadline and takes a place, later ones
 * return the same deadline. If the places have run out meanwhile, none is counted, but the offer
 * keeps its amount.
 */
function accept(state: State, item: Case, offer: Offer, at = Date.now()) {
  if (offer.fulfillBy !== undefined) return offer.fulfillBy;
  offer.fulfillBy = at + offer.timeToFulfill * 1000;
  const order = orderOfCase(state, item.uuid);
  if (hasFreePlace(order)) countAcceptance(order);
  return offer.fulfillBy;
}

function offerWithId(state: State, item: Case, user: User, id: number): Offer {
  const offer = state.offers.made.get(keyOf(item, user));
  // Covers both a missing offer and one that a newer offer has replaced.
  if (offer?.id !== id) throw lapsed();
  return offer;
}

export const offers: Area = {
  seed(state) {
    state.offers = { terms: new Map(), made: new Map(), count: 0 };
  },
  plant(state, { offer }, caseUuid) {
    if (offer)
      state.offers.terms.set(caseUuid, {
        amount: offer.amount,
        timeToFulfill: offer.timeToFulfill ?? USUAL.timeToFulfill,
      });
  },
  routes: [
    get(PATH, { query: { source: 'text?' } }, ({ state, me, params }) => {
      const item = caseFor(state, me, params.isrl);
      const solve = solveOf(state, item.uuid, me.id);
      if (isSpent(state, item, me)) throw noOffer();
      const held = state.offers.made.get(keyOf(item, me));
      // Open means either still to be accepted in time, or accepted with the clock running.
      const isOpen = held && (held.acceptBy > Date.now() || (held.fulfillBy ?? 0) > Date.now());
      // A solver keeps even a lapsed offer, because a new one would restart the clock. Anybody
      // else whose offer has lapsed gets a fresh one.
      const offer = held && (solve || isOpen) ? held : makeOffer(state, item, me);
      // Whoever is solving has accepted, also where the start overtook the offer.
      const fulfillBy = solve ? accept(state, item, offer) : offer.fulfillBy;
      // Before acceptance the full time is shown, since the clock has not started.
      const left = fulfillBy === undefined ? offer.timeToFulfill : secondsUntil(fulfillBy);
      // A draft is answered as null, so its figures stay out of the offer until it is paid for.
      const order = orderOfCase(state, item.uuid);
      return {
        id: offer.id,
        amount: left > 0 ? offer.amount : 0,
        time_to_accept: solve ? -1 : secondsUntil(fulfillBy ?? offer.acceptBy),
        time_to_fulfill: left,
        order:
          order?.status === 'D'
            ? null
            : order && {
                num_fulfilled_offers_requested: order.num_fulfilled_offers_requested,
                num_offers_fulfilled: order.num_offers_fulfilled,
              },
      };
    }),

    post(PATH, { body: { acceptance: 'boolean', id: 'number' } }, ({ state, me, params, body }) => {
      const item = caseFor(state, me, params.isrl);
      const offer = offerWithId(state, item, me, body.id);
      if (!body.acceptance) {
        // Declining must not buy a solver a fresh clock, or a second reward.
        if (offer.receipt || solveOf(state, item.uuid, me.id)) return true;
        state.offers.made.delete(keyOf(item, me));
        if (isCommunity(item)) passOn(state, item, me);
        return true;
      }
      // The time to accept matters only for the first acceptance; accepting again later still
      // answers true.
      if (offer.fulfillBy === undefined && offer.acceptBy <= Date.now()) throw lapsed();
      accept(state, item, offer);
      return true;
    }),

    put(PATH, { body: { contextInsightId: 'number', id: 'number' } }, ({ state, me, params, body }) => {
      const item = caseFor(state, me, params.isrl);
      const offer = offerWithId(state, item, me, body.id);
      const solve = solveOf(state, item.uuid, me.id);
      // The id must be that of the user's own solve in this case, and the solve must be submitted.
      if (solve?.id !== body.contextInsightId || !solve.finalized_at)
        throw new Refusal('Case not solved', 'Please submit your answers first.');
      if (offer.receipt) return offer.receipt;

      // For an offer never accepted, the clock starts when the solve was created, not at this
      // request.
      const fulfillBy = accept(state, item, offer, Date.parse(solve.created_at));
      // Measured up to the submission, so a slow request costs nothing. With 1200 seconds from
      // 12:00, answers submitted at 12:15 leave 300 and earn the full amount; at 12:21 they leave
      // 0 and earn 0.
      const time_remaining = secondsUntil(fulfillBy, Date.parse(solve.finalized_at));
      offer.receipt = { impact: time_remaining > 0 ? offer.amount : 0, time_remaining };
      book(state, {
        from: SYSTEM_ID,
        to: me.id,
        amount: offer.receipt.impact,
        reason: 'SIS',
        caseUuid: item.uuid,
      });
      const order = orderOfCase(state, item.uuid);
      // Late answers do not count as fulfilled, so they leave the order's tally as it was.
      if (hasFreePlace(order) && time_remaining > 0) countFulfilment(order);
      return offer.receipt;
    }),
  ],
  commands: {
    /** Ends the window that is running: that to accept, or that to fulfil. */
    'POST /control/expire-offer'({ state }, input) {
      const { user_id, isrl } = readFields({ user_id: 'number', isrl: 'text' }, input, 'request');
      const offer = found(state.offers.made.get(keyOf(caseOfIsrl(state, isrl), { id: user_id })), 'Offer');
      offer.acceptBy = Date.now();
      // Stays undefined where nothing was accepted; a time here would make accept take the offer
      // for an accepted one.
      offer.fulfillBy &&= Date.now();
      return {};
    },
  },
};
