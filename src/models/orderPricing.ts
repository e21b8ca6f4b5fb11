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
