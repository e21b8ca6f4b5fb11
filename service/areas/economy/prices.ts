import { Refusal } from '../../refusal';

/** As many as there are AIs to answer. */
const AI_COUNTS = [1, 2, 3, 4, 5];

/**
 * In Impact. "Q:3" is a question to three AIs, a type of case is the least that each expert must be offered for it,
 * and "IMP" is the price of one Impact in dollars.
 */
const PRICES: Record<string, number> = {
  Q: 2,
  ...Object.fromEntries(AI_COUNTS.map((count) => [`Q:${count}`, 1 + count])),
  CC: 20,
  PC: 20,
  TC: 0,
  MR: 0,
  D: 0,
  C1: 30,
  IMP: 0.1,
};

/** In dollars. */
export const SMALLEST_PURCHASE = 5;

export const PRICING = {
  currency: 'IMP',
  discount_rates: {},
  initial_pricing: PRICES,
  final_pricing: PRICES,
  min_credit_card_purchase: SMALLEST_PURCHASE,
};

export function priceOf(key: string): number {
  const price = Object.hasOwn(PRICES, key) ? PRICES[key] : undefined;
  if (price === undefined) throw new Refusal('Not on offer', `The market has no price for "${key}".`);
  return price;
}

/** Nobody is charged anything but what they have seen. */
export const priceHasChanged = () =>
  new Refusal('The price has changed', 'Please check the new price and try again.', 'CVN-MARKET-ERR-12');
