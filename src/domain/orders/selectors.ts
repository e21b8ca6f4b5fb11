import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { type Order, OrderType } from '@/models/order';
import type { OrderPricing } from '@/models/orderPricing';
import type { AppState } from '@/runtime/store/state';

/** In dollars per Impact. */
const DEFAULT_IMPACT_USD_EXCHANGE_RATE = 0.1;
/** In dollars. */
const DEFAULT_MIN_CREDIT_CARD_PURCHASE = 5;

interface OfCase {
  contextIsrl?: AnyIsrl;
  itemIsrl?: AnyIsrl;
}

export const orderSelectors = {
  getOrderState: (state: AppState) => state.ORDER,
  orderFromContextIsrl: (state: AppState, { contextIsrl, itemIsrl }: OfCase): Order | undefined =>
    state.ORDER?.contextIsrlToOrderAndPricing[isrlUtils.toString(contextIsrl || itemIsrl)]?.order,
  orderFromId: (state: AppState, { id }: { id?: number | null }): Order | undefined =>
    state.ORDER?.orderIdToOrderAndPricing[id ?? '']?.order,
  genericOrderPricing: (state: AppState): OrderPricing | null => state.ORDER?.genericOrderPricing ?? null,
  impactUsdExchange: (state: AppState): number =>
    state.ORDER?.genericOrderPricing?.finalPricing?.[OrderType.IMPACT] ?? DEFAULT_IMPACT_USD_EXCHANGE_RATE,
  minCreditCardPurchase: (state: AppState): number =>
    state.ORDER?.genericOrderPricing?.minCreditCardPurchase ?? DEFAULT_MIN_CREDIT_CARD_PURCHASE,
};
