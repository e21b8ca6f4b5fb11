import { get, nameWish, post, postOnce, put, type Reply, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_MARKET_ROOT_URL } from '@/base/settings';
import type { Benefit } from '@/domain/economy/actions';
import type { Trace } from '@/domain/economy/books';
import { TransactionReasonEnum } from '@/models/economy';
import { CVN_SYSTEM_USER_AGENT_ISRL } from '@/models/fixedAgents';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { Order } from '@/models/order';
import { OrderPricing } from '@/models/orderPricing';

const MARKET = `${CVN_MARKET_ROOT_URL}/market${API_VERSION_PATH.V1}`;
const ORDER_PRICE_ENDPOINT = `${MARKET}/order/pricing`;
const ORDER_PURCHASE_ENDPOINT = `${MARKET}/impact/order`;

const endpointForContextOrder = (contextIsrl?: string) => `${MARKET}/context/${contextIsrl}/order`;
const endpointForOrder = (orderId: number) => `${MARKET}/order/${orderId}`;
const getEndpointForBenefitForOrder = (orderIsrl: string) => `${MARKET}/benefit/${orderIsrl}/`;

/** By the next try the price may have changed, and the same card has another token. */
export const namePurchase = (amount: number) => nameWish(ORDER_PURCHASE_ENDPOINT, { amount });

export const traceOfPurchase = (amount: number): Trace => ({
  reason: TransactionReasonEnum.DEMANDER_IMPACT_PURCHASE_ORDER,
  amount,
});

/** A case without an order is answered with null, which is no failure. */
const asOrder = (reply: Reply<Incoming>) => ({
  result: reply?.result === undefined ? undefined : Order.fromApiData(reply.result, false),
  errors: reply?.errors,
});

interface OrderParameters {
  expected_price?: number;
  num_fulfilled_offers_requested?: number;
  group_ids?: readonly number[];
  prior_order_id?: number;
}

/** Whoever changes the terms after a lost answer wants one order for the case, and no second one. */
export const nameOrder = (contextIsrl: string, { prior_order_id }: OrderParameters) =>
  nameWish(endpointForContextOrder(contextIsrl), { prior_order_id });

/** The case may have got an order from a colleague, but that one stands in other books. */
export const traceOfOrder = (contextIsrl: string): Trace => ({
  reason: TransactionReasonEnum.DEMANDER_ORDER_PAYMENT,
  // Questions to the AIs are paid for to somebody else.
  to: [isrlUtils.toString(CVN_SYSTEM_USER_AGENT_ISRL)],
  contextIsrl,
});

/** Cases and orders are named by the texts of their identifiers. */
export const marketOrderApi = {
  getOrder: async ({ orderId, contextIsrl }: { orderId?: number; contextIsrl?: string }) => {
    const url = orderId ? endpointForOrder(orderId) : endpointForContextOrder(contextIsrl);
    return asOrder(await get<Incoming>(url, null, true));
  },

  getOrderPricing: async (contextIsrl?: AnyIsrl) =>
    readReply(
      await get<Incoming>(
        ORDER_PRICE_ENDPOINT,
        contextIsrl ? { context_isrl: isrlUtils.toString(contextIsrl) } : null,
      ),
      OrderPricing.fromApiData,
    ),

  initializeOrder: async (contextIsrl: string, orderParameters: OrderParameters, finalizeOrder?: boolean) => {
    const reply = await postOnce<Incoming>(
      endpointForContextOrder(contextIsrl),
      { order_parameters: orderParameters, finalize_order: finalizeOrder },
      {
        convertCase: true,
        mayBeEmpty: true,
        ...(finalizeOrder && { wish: nameOrder(contextIsrl, orderParameters) }),
      },
    );
    return asOrder(reply);
  },

  finalizeOrder: (
    contextIsrl: string,
    expectedPrice: number,
    panelSize?: number,
    groupIds?: readonly number[],
  ) =>
    put(endpointForContextOrder(contextIsrl), {
      expected_price: expectedPrice,
      num_fulfilled_offers_requested: panelSize !== undefined && panelSize >= 0 ? panelSize : undefined,
      group_ids: groupIds?.length ? groupIds : undefined,
    }),

  purchaseImpact: (amount: number, stripeSourceToken: string | undefined, expectedPrice: number) =>
    postOnce(
      ORDER_PURCHASE_ENDPOINT,
      { amount, expected_price: expectedPrice.toFixed(2), stripe_source_token: stripeSourceToken },
      { wish: namePurchase(amount), mayBeEmpty: true },
    ),

  getBenefitForOrder: (orderIsrl: string) =>
    get<Benefit>(getEndpointForBenefitForOrder(orderIsrl), null, true),

  postBenefitForOrder: (
    orderIsrl: string,
    benefited: boolean,
    explanation: string,
    reasons?: string[],
    insightLabels?: string[],
  ) =>
    post<Benefit>(getEndpointForBenefitForOrder(orderIsrl), {
      benefited,
      explanation,
      reasons,
      insight_labels: insightLabels,
    }),
};
