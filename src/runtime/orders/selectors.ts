/*
 * Finds orders and the generic pricing in the ORDER slice, with undefined or null for what is not
 * there, also while the slice itself is missing.
 */
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Order } from '@/models/order';
import type { OrderPricing } from '@/models/orderPricing';
import type { AppState } from '@/runtime/store/state';

interface OfCase {
  contextIsrl?: AnyIsrl;
  itemIsrl?: AnyIsrl;
}

export const orderSelectors = {
  getOrderState: (state: AppState) => state.ORDER,
  // The itemIsrl counts only where there is no contextIsrl.
  orderFromContextIsrl: (state: AppState, { contextIsrl, itemIsrl }: OfCase): Order | undefined =>
    state.ORDER?.contextIsrlToOrderAndPricing[isrlUtils.toString(contextIsrl || itemIsrl)]?.order,
  // An id of 0 is looked up as such; only null and undefined are replaced.
  orderFromId: (state: AppState, { id }: { id?: number | null }): Order | undefined =>
    state.ORDER?.orderIdToOrderAndPricing[id ?? '']?.order,
  genericOrderPricing: (state: AppState): OrderPricing | null => state.ORDER?.genericOrderPricing ?? null,
};
