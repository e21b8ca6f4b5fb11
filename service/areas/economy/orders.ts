import { isrlText } from '../../isrl';
import type { State } from '../../state';
import { toCents } from './ledger';

/** An order as the calls send it: for experts on a case, or for AIs on a question. */
export interface Order {
  id: number;
  isrl: string;
  /** The case, or the question. */
  context_isrl: string;
  order_type: string;
  status: 'D' | 'A' | 'F';
  /** For all experts together. */
  price: number;
  expected_price: number;
  num_machines_desired: number;
  num_fulfilled_offers_requested: number;
  num_offers_accepted: number;
  num_offers_fulfilled: number;
  created_at: string;
}

interface PlacedOrder {
  order: Order;
  /** Not part of the order: its case may be an anonymous one. */
  buyerId: number;
  caseUuid: string;
}

declare module '../../state' {
  interface State {
    orders: Map<number, PlacedOrder>;
    /** By case: the order for its experts. */
    caseOrders: Map<string, PlacedOrder>;
  }
}

export function addOrder(
  state: State,
  buyerId: number,
  caseUuid: string,
  fields: Pick<Order, 'order_type'> & Partial<Order>,
): Order {
  const id = state.orders.size + 1;
  const order: Order = {
    id,
    isrl: isrlText('order', id),
    context_isrl: isrlText('case', caseUuid),
    status: 'D',
    price: 0,
    expected_price: 0,
    num_machines_desired: 0,
    num_fulfilled_offers_requested: 0,
    num_offers_accepted: 0,
    num_offers_fulfilled: 0,
    created_at: new Date().toISOString(),
    ...fields,
  };
  const placed = { order, buyerId, caseUuid };
  state.orders.set(id, placed);
  if (order.order_type !== 'Q') state.caseOrders.set(caseUuid, placed);
  return order;
}

export const orderOfCase = (state: State, caseUuid: string): Order | undefined =>
  state.caseOrders.get(caseUuid)?.order;

/** Whether it still pays for another expert's answer. */
export const hasFreePlace = (order?: Order): order is Order => order?.status === 'A';

export const amountPerExpert = ({ price, num_fulfilled_offers_requested }: Order) =>
  toCents(price / num_fulfilled_offers_requested);

export function countAcceptance(order: Order): void {
  order.num_offers_accepted += 1;
}

export function countFulfilment(order: Order): void {
  order.num_offers_fulfilled += 1;
  if (order.num_offers_fulfilled >= order.num_fulfilled_offers_requested) order.status = 'F';
}
