import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { AnyIsrl } from '@/models/isrl';
import type { Order } from '@/models/order';
import type { OrderPricing } from '@/models/orderPricing';
import type { Callbacks } from '@/runtime/callbacks';

export const orderActionTypes = {
  SET_ORDER: 'ORDER:SET_ORDER',
  SET_ORDER_PRICING: 'ORDER:SET_ORDER_PRICING',
  START_ORDER_PRICING_POLL: 'ORDER:START_ORDER_PRICING_POLL',
  STOP_ORDER_PRICING_POLL: 'ORDER:STOP_ORDER_PRICING_POLL',
  GET_ORDER: createRequestTypes('ORDER:GET_ORDER'),
  GET_ORDER_PRICING: createRequestTypes('ORDER:GET_ORDER_PRICING'),
  PURCHASE_IMPACT: createRequestTypes('ORDER:PURCHASE_IMPACT'),
  INITIALIZE_ORDER: 'ORDER:INITIALIZE_ORDER',
  FINALIZE_ORDER: 'ORDER:FINALIZE_ORDER',
} as const;

const types = orderActionTypes;

type Answers = Callbacks<unknown, { errors?: ServiceError[] }>;

interface OrderRequest extends Answers {
  contextIsrl: AnyIsrl;
  price?: number;
  numFulfilledOffersRequested?: number;
  groupIds?: readonly number[];
}

export const orderActions = {
  setOrderAction: createAction(types.SET_ORDER, (contextIsrlString: string | undefined, order: Order) => ({
    payload: { order, contextIsrlString },
  })),
  setOrderPricing: createAction<{ orderPricing: OrderPricing | null; contextIsrl?: AnyIsrl }>(
    types.SET_ORDER_PRICING,
  ),
  startOrderPricingPoller: createAction(types.START_ORDER_PRICING_POLL, (pollTimeout?: number) => ({
    payload: { pollTimeout },
  })),
  stopOrderPricingPoller: createAction(types.STOP_ORDER_PRICING_POLL),
  getOrder: createAction<{ orderId: number } & Answers>(types.GET_ORDER.REQUEST),
  getOrderPricing: createAction<({ contextIsrl?: AnyIsrl } & Answers) | undefined>(
    types.GET_ORDER_PRICING.REQUEST,
  ),
  initializeOrder: createAction<OrderRequest & { priorOrderId?: number; finalizeOrder?: boolean }>(
    types.INITIALIZE_ORDER,
  ),
  finalizeOrder: createAction<OrderRequest>(types.FINALIZE_ORDER),
  purchaseImpact: createAction<
    { amount: number; expectedPrice: number; stripeSourceToken?: string } & Answers
  >(types.PURCHASE_IMPACT.REQUEST),
};
