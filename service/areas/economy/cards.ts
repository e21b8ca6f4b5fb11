import { Refusal } from '../../refusal';
import type { State } from '../../state';
import { book, SYSTEM_ID, toCents } from './ledger';
import { priceOf } from './prices';

interface Card {
  id: string;
  object: 'card';
  brand: string;
  last4: string;
  exp_month: number;
  exp_year: number;
}

declare module '../../state' {
  interface State {
    /** By user: the card that they paid with last. */
    cards: Map<number, Card>;
    usedCardTokens: Set<string>;
  }
}

/** What the app's own test field makes of a card. A real provider's token says nothing about its card. */
const TEST_TOKEN = /^tok_test_([A-Za-z]+)_(\d{4})_(\d\d?)_(\d{4})_/;
/** As with the providers' test cards, this ending stands for one that the bank declines. */
const DECLINED = '0002';

export function saveCard(state: State, userId: number, token: string): void {
  if (state.usedCardTokens.has(token))
    throw new Refusal('Card not accepted', 'These card details were used already. Please enter them again.');
  state.usedCardTokens.add(token);
  const [, brand = 'Visa', last4 = '4242', month = 12, year = new Date().getUTCFullYear() + 3] =
    TEST_TOKEN.exec(token) ?? [];
  if (last4 === DECLINED) throw new Refusal('Your card was declined', 'Please try another card.');
  state.cards.set(userId, {
    id: `card_${state.usedCardTokens.size}`,
    object: 'card',
    brand,
    last4,
    exp_month: Number(month),
    exp_year: Number(year),
  });
}

export const showCustomer = (state: State, userId: number) => {
  const card = state.cards.get(userId);
  return card
    ? { id: userId, stripe_id: `cus_${userId}`, payment_source: card }
    : { id: null, stripe_id: null, payment_source: null };
};

/** Charges the card that the token stands for, which becomes the saved one; without a token the saved one. */
export function payByCard(state: State, userId: number, dollars: number, token?: string): void {
  if (token) saveCard(state, userId, token);
  if (!state.cards.has(userId)) throw new Refusal('No card on file', 'Please enter the details of a card.');
  book(state, { from: userId, to: SYSTEM_ID, amount: dollars, asset: 'C_USD', reason: 'DIPP' });
}

export const dollarsFor = (impact: number) => toCents(impact * priceOf('IMP'));

/** A purchase of the past, for which no card is needed any more. */
export function bookPastPurchase(state: State, userId: number, amount: number, at: number): void {
  book(state, {
    from: userId,
    to: SYSTEM_ID,
    amount: dollarsFor(amount),
    asset: 'C_USD',
    reason: 'DIPP',
    at,
  });
  book(state, { from: SYSTEM_ID, to: userId, amount, reason: 'DIPO', at });
}
