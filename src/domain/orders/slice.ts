import type { UnknownAction } from '@reduxjs/toolkit';
import { captureException } from '@/base/reports';
import type { Order } from '@/models/order';
import type { OrderPricing } from '@/models/orderPricing';
import { orderActions } from './actions';

interface OrderEntry {
  order: Order;
}

interface OrderState {
  orderIdToOrderAndPricing: Record<string, OrderEntry>;
  /** By the text of the case's identifier. */
  contextIsrlToOrderAndPricing: Record<string, OrderEntry>;
  /** Holds for every case. */
  genericOrderPricing: OrderPricing | null;
}

declare module '@/runtime/store/state' {
  interface AppState {
    ORDER?: OrderState;
  }
}

export const INITIAL_STATE: OrderState = {
  orderIdToOrderAndPricing: {},
  contextIsrlToOrderAndPricing: {},
  genericOrderPricing: null,
};

const withEntry = (entries: Record<string, OrderEntry>, key: string | number | undefined, order: Order) =>
  key ? { ...entries, [key]: { order } } : entries;

export const orderReducer = (state = INITIAL_STATE, action: UnknownAction): OrderState => {
  if (orderActions.setOrderAction.match(action)) {
    const { order, contextIsrlString } = action.payload;
    if (!order.id && !contextIsrlString) return state;
    return {
      ...state,
      orderIdToOrderAndPricing: withEntry(state.orderIdToOrderAndPricing, order.id, order),
      contextIsrlToOrderAndPricing: withEntry(state.contextIsrlToOrderAndPricing, contextIsrlString, order),
    };
  }
  if (orderActions.setOrderPricing.match(action)) {
    const { orderPricing, contextIsrl } = action.payload;
    if (contextIsrl) {
      captureException(new Error('Set Order pricing not handled when given item ISRL'));
      return state;
    }
    // Pricing is fetched over and over; only a new price may redraw the screens.
    const isSame = JSON.stringify(orderPricing) === JSON.stringify(state.genericOrderPricing);
    return isSame ? state : { ...state, genericOrderPricing: orderPricing };
  }
  return state;
};
