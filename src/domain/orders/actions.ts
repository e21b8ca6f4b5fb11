import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { Found } from '@/domain/economy/actions';
import type { NewFinding } from '@/domain/notes/actions';
import type { ChatItem } from '@/models/chatItem';
import type { AnyIsrl, ISRL } from '@/models/isrl';
import type { Item } from '@/models/item';
import type { Order } from '@/models/order';
import type { OrderPricing } from '@/models/orderPricing';
import type { Tag } from '@/models/tag';
import type { Callbacks, Failed } from '@/runtime/callbacks';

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
  POST_CASE: 'ORDER:POST_CASE',
} as const;

const types = orderActionTypes;

/** What the card prompt hands back, and what a purchase needs. */
export interface Purchase {
  amount: number;
  /** In dollars: what the user has seen and accepted. */
  expectedPrice: number;
  /** Stands for a card, and is good for one use. Without it the saved card is charged. */
  stripeSourceToken?: string;
  /** Until then the prompt keeps the amount: by it, another try is known as one after an answer was lost. */
  onPaid?(): void;
}

interface PricingRequest extends Omit<Callbacks<{ pricing: OrderPricing }>, 'alwaysCallback'> {
  contextIsrl?: AnyIsrl;
  /** `noOp`: the login changed during the call. */
  alwaysCallback?: (end?: { noOp: boolean }) => void;
}

interface OrderRequest {
  contextIsrl: AnyIsrl;
  price?: number;
  numFulfilledOffersRequested?: number;
  groupIds?: readonly number[];
}

/** What experts are to answer: a case, or a question from one. */
export interface Asked {
  /** The case from which the order starts. */
  itemIsrl?: ISRL | null;
  /** The question is to get a case of its own. */
  createNewItem?: boolean;
  /** A code of `ITEM_TYPE_ENUM`. */
  createNewItemType?: string;
  questionIsrl?: ISRL | null;
  /** Holds the question's findings. It moves into a new case, as do the chat items. */
  noteIsrl?: ISRL | null;
  /** The question's own first, then its synthesis. */
  chatItems?: readonly ChatItem[];
  /** Become members of a new case. */
  collaboratorIsrls?: readonly ISRL[];
  /** Are added to the case's note. */
  initialFindings?: readonly NewFinding[];
  /** An earlier order for the same question. */
  priorOrderIsrl?: ISRL | null;
  onItemCreated?(created: { item: Item }): void;
}

/** With all that the order form says. */
export interface Posting extends Asked {
  title: string;
  /** Nobody has typed it, so it gives way to one that the case has got meanwhile. */
  isTitleProposed?: boolean;
  tags: readonly Tag[];
  isAnonymous: boolean;
  panelSize: number;
  /** For all experts together. */
  impactCost: number;
  groupIds: readonly number[];
  /** Where the question was asked, and how its author appears there. */
  askedIn: { itemIsrl?: ISRL | null; chatUuid?: string; isAnonymous?: boolean | null };
  /** The case as an earlier try has left it: only its order is still to be placed. */
  preparedIsrl?: ISRL;
}

export interface PostingFailure extends Failed {
  at: 'saving' | 'balance' | 'shortfall' | 'newCase' | 'preparation' | 'order';
  preparedIsrl?: ISRL;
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
  getOrder: createAction<{ orderId: number } & Callbacks<{ order: Order }>>(types.GET_ORDER.REQUEST),
  getOrderPricing: createAction(types.GET_ORDER_PRICING.REQUEST, (payload?: PricingRequest) => ({ payload })),
  initializeOrder: createAction<
    OrderRequest & { priorOrderId?: number; finalizeOrder?: boolean } & Callbacks<{ order: Order } & Found>
  >(types.INITIALIZE_ORDER),
  finalizeOrder: createAction<OrderRequest & { price: number } & Callbacks>(types.FINALIZE_ORDER),
  /** Prepares a case and orders it, which makes it public. Dropped while another one for the same question runs. */
  postCase: createAction<Posting & Callbacks<{ itemIsrl: ISRL } & Found, PostingFailure>>(types.POST_CASE),
  purchaseImpact: createAction<Purchase & Callbacks<Found>>(types.PURCHASE_IMPACT.REQUEST),
};

export const marketActionTypes = {
  FETCH_ORDER: createRequestTypes('VENTRIX:FETCH_ORDER'),
  FETCH_BENEFIT: createRequestTypes('VENTRIX:FETCH_BENEFIT'),
  POST_BENEFIT: createRequestTypes('VENTRIX:POST_BENEFIT'),
};

const { FETCH_ORDER, FETCH_BENEFIT, POST_BENEFIT } = marketActionTypes;

const withErrors = (errors: ServiceError[]) => ({ payload: { errors } });

/** Cases and orders are named by the texts of their identifiers. */
export const marketActions = {
  fetchOrderRequestAction: createAction(FETCH_ORDER.REQUEST, (contextIsrl: string) => ({
    payload: { contextIsrl },
  })),
  fetchOrderSuccessAction: createAction<{ contextIsrl: string }>(FETCH_ORDER.SUCCESS),
  fetchOrderFailureAction: createAction<{ contextIsrl: string; errors: ServiceError[] }>(FETCH_ORDER.FAILURE),
  fetchBenefitRequestAction: createAction(FETCH_BENEFIT.REQUEST, (orderIsrl: string) => ({
    payload: { orderIsrl },
  })),
  fetchBenefitSuccessAction: createAction(FETCH_BENEFIT.SUCCESS),
  fetchBenefitFailureAction: createAction(FETCH_BENEFIT.FAILURE, withErrors),
  postBenefitRequestAction: createAction(
    POST_BENEFIT.REQUEST,
    (
      orderIsrl: string,
      benefited: boolean,
      explanation: string,
      reasons?: string[],
      insightLabels?: string[],
      successCallback?: () => void,
    ) => ({
      payload: { orderIsrl, benefited, explanation, reasons, insightLabels, successCallback },
    }),
  ),
  postBenefitSuccessAction: createAction(POST_BENEFIT.SUCCESS),
  postBenefitFailureAction: createAction(POST_BENEFIT.FAILURE, withErrors),
};
