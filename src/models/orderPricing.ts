import { toCamelKeys } from '@/base/keyCase';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';

/** In Impact, by `OrderType` code; "Q:3" is a question for three machines. A price of 0 is free, not missing. */
export type Prices = Record<string, number | undefined>;

/** What the market asks for each kind of order. */
export interface OrderPricing {
  modelName?: string;
  currency?: string;
  discountRates?: Record<string, unknown>;
  /** Before discounts. */
  initialPricing?: Prices;
  /** What is charged. Under "IMP" stands the worth of one Impact in dollars. */
  finalPricing?: Prices;
  /** In dollars. */
  minCreditCardPurchase?: number;
}

/** In Impact. */
export const DEFAULT_QUERY_PRICE = 2;
/** In dollars per Impact. */
export const DEFAULT_IMPACT_USD_EXCHANGE_RATE = 0.1;
/** In dollars. */
export const DEFAULT_MIN_CREDIT_CARD_PURCHASE = 5;

const model = BaseModel<OrderPricing>(
  {},
  {
    currency: undefined,
    discountRates: undefined,
    initialPricing: undefined,
    finalPricing: undefined,
    minCreditCardPurchase: undefined,
  },
  'OrderPricing',
);

export const OrderPricing = {
  ...model,
  /** The keys of the three tables are codes, and stay as they came: camel case would make "q" of "Q". */
  fromApiData: (data?: Incoming | null): OrderPricing =>
    model.fromJS(
      data && {
        ...toCamelKeys<Incoming>(data),
        discountRates: data.discountRates ?? data.discount_rates,
        initialPricing: data.initialPricing ?? data.initial_pricing,
        finalPricing: data.finalPricing ?? data.final_pricing,
      },
    ),
};
