/*
 * Sells expert answers to a case, and Impact for dollars by card. An order counts as a draft while
 * its status is 'D'; finalize checks the terms, charges the buyer, moves the order on to 'A',
 * publishes the case and then tells expertsOrdered. The listeners keep questions to AIs in the
 * same order store, from the charge to the answer, and plantOrder books orders for seeded cases
 * directly. What is paid for is held in the shared state, as ledger bookings and orders.
 */
import type { Listeners } from '../../happenings';
import { readIsrlOf } from '../../isrl';
import { found, Refusal } from '../../refusal';
import { get, Nothing, post, put } from '../../router';
import type { WrittenCase } from '../../seed/writtenCase';
import type { Service } from '../../service';
import type { Fields } from '../../shape';
import type { State } from '../../state';
import { type Case, isCommunity, isTraining, publish } from '../cases/records';
import { caseFor, caseOfUuid, check } from '../cases/rights';
import { bookPastPurchase, dollarsFor, payByCard } from '../economy/cards';
import { balanceOf, book, charge, INSTITUTION_ID, SYSTEM_ID, toCents } from '../economy/ledger';
import { addOrder, type Order, orderOfCase } from '../economy/orders';
import { PRICING, priceHasChanged, priceOf, SMALLEST_PURCHASE } from '../economy/prices';
import { openQuestionsOf, questionsOf, solvesOfCase } from '../insights/records';
import { checkIsOpen } from '../insights/rights';
import type { User } from '../users';

declare module '../../happenings' {
  interface Happenings {
    /** Paid for, and open to experts from now on. Not told of planted cases. */
    expertsOrdered: { item: Case; order: Order; groupIds: number[] };
  }
}

export const MARKET = '/market/api/v1';

const TERMS = {
  expected_price: 'number?',
  num_fulfilled_offers_requested: 'count?',
  group_ids: 'numbers?',
} as const;
/** Of an order that is finalized as it is made. */
const FIRST_TERMS = { ...TERMS, prior_order_id: 'count?' } as const;

const LARGEST_PANEL = 100;
/** In dollars. */
const LARGEST_PURCHASE = 10_000;

/** The case's order so far, or a new one that is not paid for yet. */
const draftOf = (state: State, item: Case, buyer: Pick<User, 'id'>) =>
  orderOfCase(state, item.uuid) ?? addOrder(state, buyer.id, item.uuid, { order_type: item.item_type });

/**
 * A missing order and a draft both count as not placed; every other status does, so a finished
 * order blocks a second one too.
 */
const isPlaced = (order?: Order) => order !== undefined && order.status !== 'D';
/** Also what somebody gets who tries again because the first answer was lost. */
const orderedAlready = () =>
  new Refusal('Experts were requested already', 'This case has its order. You were not charged again.');

function finalize(
  service: Service,
  item: Case,
  buyer: User,
  terms: Partial<Fields<typeof FIRST_TERMS>>,
): Order {
  const { state } = service;
  const { expected_price: price = 0, num_fulfilled_offers_requested: panelSize = 0 } = terms;
  // Asked before the other checks, so a repeated request hears of the existing order and not of
  // something that has changed about the case since.
  if (isPlaced(orderOfCase(state, item.uuid))) throw orderedAlready();
  checkIsOpen(item);
  // A title of nothing but spaces does not count as a question.
  if (!questionsOf(state, item.uuid).some(({ title }) => title.trim()))
    throw new Refusal('Experts need a question', 'This case has none that they could answer.');
  // A missing size has become 0 and is refused here, which also keeps the division below from
  // dividing by zero. Both 1 and 100 are allowed.
  if (panelSize < 1 || panelSize > LARGEST_PANEL)
    throw new Refusal('Panel size not possible', `Please ask for 1 to ${LARGEST_PANEL} experts.`);
  // Whatever else is ordered becomes a community case by it.
  const type = isTraining(item) || isCommunity(item) ? item.item_type : 'CC';
  // The price is for the whole panel, but the minimum is for each expert: 100 for 8 experts is
  // compared as 12.5. A missing price counts as 0.
  if (toCents(price / panelSize) < priceOf(type)) {
    throw new Refusal(
      'Offer too low',
      `Each expert must be offered at least ${priceOf(type)} Impact.`,
      priceHasChanged().code,
    );
  }
  // If the charge throws, the draft is still unchanged and the case unpublished, so the order can
  // be placed later.
  charge(state, { from: buyer.id, to: SYSTEM_ID, amount: price, reason: 'DIPE', caseUuid: item.uuid });
  // Fills in the stored draft, or a new one, in place. The type is written again because the draft
  // took it from the case before the switch to 'CC'.
  const order = Object.assign(draftOf(state, item, buyer), {
    order_type: type,
    status: 'A' as const,
    price,
    expected_price: price,
    num_fulfilled_offers_requested: panelSize,
  });
  // The draft may have been started by somebody else with access to the case; from here on the
  // buyer is whoever paid.
  found(state.orders.get(order.id), 'Order').buyerId = buyer.id;
  publish(service, item, 'APPR');
  service.tell('expertsOrdered', { item, order, groupIds: terms.group_ids ?? [] });
  return order;
}

export const orderRoutes = [
  get(`${MARKET}/order/pricing`, { query: { context_isrl: 'text?' } }, () => PRICING),
  get(`${MARKET}/order/{id}`, {}, ({ state, me, params }) => {
    // An order id alone opens nothing: the reader's rights are checked on the case that the order
    // belongs to.
    const { order, caseUuid } = found(state.orders.get(Number(params.id)), 'Order');
    check(caseOfUuid(state, caseUuid), me);
    return order;
  }),
  get(
    `${MARKET}/context/{isrl}/order`,
    {},
    ({ state, me, params }) => orderOfCase(state, caseFor(state, me, params.isrl).uuid) ?? new Nothing(),
  ),
  post(
    `${MARKET}/context/{isrl}/order`,
    { body: { order_parameters: FIRST_TERMS, finalize_order: 'boolean?' } },
    ({ service, state, me, params, body }) =>
      body.finalize_order
        ? finalize(service, caseFor(state, me, params.isrl, 'P_I'), me, body.order_parameters)
        : draftOf(state, caseFor(state, me, params.isrl, 'E_I'), me),
  ),
  put(`${MARKET}/context/{isrl}/order`, { body: TERMS }, ({ service, state, me, params, body }) =>
    finalize(service, caseFor(state, me, params.isrl, 'P_I'), me, body),
  ),
  post(
    `${MARKET}/impact/order`,
    { body: { amount: 'number', expected_price: 'text', stripe_source_token: 'text?' } },
    ({ state, me, body }) => {
      const dollars = dollarsFor(body.amount);
      if (dollars < SMALLEST_PURCHASE) {
        // Rounded up, because a rounded down amount would again fall below the minimum. With a
        // minimum of $5 and $0.30 for one Impact, 16.67 becomes 17.
        const least = Math.ceil(SMALLEST_PURCHASE / priceOf('IMP'));
        throw new Refusal(
          'Amount too small',
          `The smallest purchase is ${least} Impact ($${SMALLEST_PURCHASE}).`,
        );
      }
      if (dollars > LARGEST_PURCHASE)
        throw new Refusal('Amount too large', `The largest purchase is $${LARGEST_PURCHASE}.`);
      // Compared as text with exactly two decimals: for 12.5 dollars the app must send "12.50",
      // and "12.5" is refused.
      if (body.expected_price !== dollars.toFixed(2)) throw priceHasChanged();
      // The card comes first: if the payment throws, no Impact is booked.
      payByCard(state, me.id, dollars, body.stripe_source_token);
      book(state, { from: SYSTEM_ID, to: me.id, amount: body.amount, reason: 'DIPO' });
      return { amount: body.amount, price: dollars };
    },
  ),
];

/** A question to the AIs is an order, too. */
export const questionListeners: Listeners = {
  // The experts that a colleague has paid for would be left without their question.
  caseMoving({ state }, { from, movedTo = from, questionIds }) {
    // Without movedTo, the case looked at is the one the questions come from. The move is refused
    // only if one of these questions is open there and the order is placed; a draft does not stand
    // in the way.
    const isOut = openQuestionsOf(state, movedTo.uuid).some(({ id }) => questionIds.includes(id));
    if (isOut && isPlaced(orderOfCase(state, movedTo.uuid))) throw orderedAlready();
  },
  // The steps depend on their order: the price is compared, then charged, and only then does ask()
  // put the question, whose result goes into the order. The order's isrl is written back into
  // facts, where whoever sent them can read it.
  questionOrdered({ state }, facts) {
    const { user, caseUuid, order } = facts;
    // Three machines are priced as 'Q:3', none as plain 'Q'.
    const price = priceOf(order.num_machines_desired > 0 ? `Q:${order.num_machines_desired}` : 'Q');
    if (order.expected_price !== price) throw priceHasChanged();
    charge(state, { from: user.id, to: INSTITUTION_ID, amount: price, reason: 'DIPE', caseUuid });
    const fields = { ...order, order_type: 'Q', status: 'A', price, context_isrl: facts.ask() } as const;
    facts.orderIsrl = addOrder(state, user.id, caseUuid, fields).isrl;
  },
  questionAnswered({ state }, { orderIsrl }) {
    found(state.orders.get(Number(readIsrlOf('order', orderIsrl))), 'Order').order.status = 'F';
  },
};

/**
 * Must run after the solves of the case are planted, since it counts them to tell how far the
 * order has got. Without a panel size, or with 0, there is no order.
 */
export function plantOrder(state: State, { panelSize, offer, creatorId }: WrittenCase, caseUuid: string) {
  if (!panelSize) return;
  const item = caseOfUuid(state, caseUuid);
  // 5 experts at an offer of 20 make 100; without an offer, the price of the case's type is used
  // for each.
  const price = panelSize * (offer?.amount ?? priceOf(item.item_type));
  const at = Date.parse(item.created_at);
  // A creator who cannot afford the order gets an earlier purchase over the whole price, not just
  // over the shortfall, dated like the case itself.
  if (balanceOf(state, creatorId) < price) bookPastPurchase(state, creatorId, price, at);
  book(state, { from: creatorId, to: SYSTEM_ID, amount: price, reason: 'DIPE', caseUuid, at });
  // More solves than places count only up to the panel size: 7 solves for 5 places give 5 and
  // status 'F', while 3 give 3 and 'A'.
  const answered = Math.min(solvesOfCase(state, caseUuid).length, panelSize);
  addOrder(state, creatorId, caseUuid, {
    order_type: item.item_type,
    status: answered === panelSize ? 'F' : 'A',
    price,
    expected_price: price,
    num_fulfilled_offers_requested: panelSize,
    num_offers_accepted: answered,
    num_offers_fulfilled: answered,
    created_at: item.created_at,
  });
}
