/*
 * Records whether an order helped the one who paid for it, with one entry per order in
 * state.benefits. The buyer reads and writes it through ownOrder, which turns the isrl into an
 * order and refuses others. The stats route comes to the same entries from the other side, going
 * from a solved case to its order. plantBenefit relies on the order being there already, so it has
 * to run after plantOrder.
 */
import { readIsrlOf } from '../../isrl';
import { found, Refusal } from '../../refusal';
import { get, post } from '../../router';
import type { State } from '../../state';
import { casesOf, notAllowed } from '../cases/rights';
import { orderOfCase } from '../economy/orders';
import { solvesOfUser } from '../insights/records';
import type { User } from '../users';
import { MARKET } from './orders';

interface Benefit {
  order_isrl: string;
  benefited: boolean;
  explanation: string;
  reasons: string[];
  insight_labels: string[];
}

declare module '../../state' {
  interface State {
    /** By order: whether its answers helped the one who paid for them. */
    benefits: Map<number, Benefit>;
  }
}

/**
 * Returns the inner order, not the stored entry, so that callers get its id and isrl only once the
 * buyer has been checked. Orders are keyed by number, hence the conversion of what the isrl holds.
 */
function ownOrder(state: State, me: User, isrl: string) {
  const { order, buyerId } = found(state.orders.get(Number(readIsrlOf('order', isrl))), 'Order');
  if (buyerId !== me.id) throw notAllowed('This is the order of somebody else.');
  return order;
}

export const benefitRoutes = [
  get(`${MARKET}/benefit/{isrl}/`, {}, ({ state, me, params }) => {
    const benefit = state.benefits.get(ownOrder(state, me, params.isrl).id);
    // Keeps "nothing said yet" apart from an entry whose `benefited` is false.
    if (!benefit)
      throw new Refusal('No benefit yet', 'Nothing was said about this order.', 'CVN-MARKET-ERR-8');
    return benefit;
  }),
  post(
    `${MARKET}/benefit/{isrl}/`,
    { body: { benefited: 'boolean', explanation: 'text?', reasons: 'texts?', insight_labels: 'texts?' } },
    ({ state, me, params, body: { benefited, explanation = '', reasons = [], insight_labels = [] } }) => {
      const { id, isrl } = ownOrder(state, me, params.isrl);
      const benefit = { order_isrl: isrl, benefited, explanation, reasons, insight_labels };
      // Replaces the whole entry. A second post that leaves out the reasons clears them instead of
      // keeping the earlier ones.
      state.benefits.set(id, benefit);
      return benefit;
    },
  ),
  get(`${MARKET}/agent/{isrl}/stats`, {}, ({ state, params }) => {
    const user = found(state.users.get(Number(readIsrlOf('user', params.isrl))), 'User');
    // A case without an order is looked up under id 0, so no order may ever have that id. Without
    // an entry the result is undefined, and the filter below does not count the solve.
    const hasHelped = (caseUuid: string) =>
      state.benefits.get(orderOfCase(state, caseUuid)?.id ?? 0)?.benefited;
    // Credit for helping depends on the buyer's word: a solve counts only when the order of its
    // case has an entry that says it benefited.
    return {
      created: casesOf(state, user).filter(({ creator_id }) => creator_id === user.id).length,
      helped: solvesOfUser(state, user.id).filter(({ item }) => hasHelped(item.uuid)).length,
    };
  }),
];

/** Whoever closed their case has said that the answers helped. */
export function plantBenefit(state: State, status: string, caseUuid: string) {
  const order = orderOfCase(state, caseUuid);
  // Any other status, or a case that nobody ordered for, leaves no entry, and the buyer is then
  // told that there is no benefit yet.
  if (status !== 'CL' || !order) return;
  state.benefits.set(order.id, {
    order_isrl: order.isrl,
    benefited: true,
    explanation: '',
    reasons: [],
    insight_labels: [],
  });
}
