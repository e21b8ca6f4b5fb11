import { get, post, postOnce, put, readReply, wasPosted } from '@/base/http';
import { markSensitive } from '@/base/secrets';
import { API_VERSION_PATH, CVN_MARKET_ROOT_URL } from '@/base/settings';
import type { Benefit } from '@/domain/economy/actions';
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

const purchaseWish = (amount: number, expectedPrice: number) => ({
  amount,
  expected_price: expectedPrice.toFixed(2),
});

interface OrderParameters {
  expected_price?: number;
  num_fulfilled_offers_requested?: number;
  group_ids?: readonly number[];
  prior_order_id?: number;
  is_anonymous?: true;
}

/** Cases and orders are named by the texts of their identifiers. */
export const marketOrderApi = {
  getOrder: async ({ orderId, contextIsrl }: { orderId?: number; contextIsrl?: string }) => {
    const url = orderId ? endpointForOrder(orderId) : endpointForContextOrder(contextIsrl);
    const reply = await get<Incoming>(url, null, true);
    // A case without an order is answered with null, which is no failure.
    return {
      result: reply?.result === undefined ? undefined : Order.fromJS(reply.result),
      errors: reply?.errors,
    };
  },

  getOrderPricing: async (contextIsrl?: AnyIsrl) =>
    readReply(
      await get<Incoming>(
        ORDER_PRICE_ENDPOINT,
        contextIsrl ? { context_isrl: isrlUtils.toString(contextIsrl) } : null,
      ),
      OrderPricing.fromApiData,
    ),

  initializeOrder: async (contextIsrl: string, orderParameters: OrderParameters, finalizeOrder?: boolean) =>
    readReply(
      await postOnce<Incoming>(
        endpointForContextOrder(contextIsrl),
        { order_parameters: orderParameters, finalize_order: finalizeOrder },
        { convertCase: true },
      ),
      (order) => Order.fromApiData(order, false),
    ),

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

  // The token goes by its place among the arguments, where no report could tell it by its name.
  purchaseImpact: markSensitive(function purchaseImpact(
    amount: number,
    stripeSourceToken: string | undefined,
    expectedPrice: number,
  ) {
    const wish = purchaseWish(amount, expectedPrice);
    // The same card has another token at each try.
    const paid = { ...wish, stripe_source_token: stripeSourceToken };
    return postOnce(ORDER_PURCHASE_ENDPOINT, paid, { wish }).then((reply) =>
      readReply(reply, (receipt) => receipt),
    );
  }),

  wasPurchaseTried: (amount: number, expectedPrice: number) =>
    wasPosted(ORDER_PURCHASE_ENDPOINT, purchaseWish(amount, expectedPrice)),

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
