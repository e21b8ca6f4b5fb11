import type { Ref } from 'react';

export const StripeTokenType = {
  ACCOUNT: 'Account',
  BANK_ACCOUNT: 'BankAccount',
  CARD: 'Card',
  CVC_UPDATE: 'CvcUpdate',
  PERSON: 'Person',
  PII: 'Pii',
} as const;

export interface TokenRequest {
  type: typeof StripeTokenType.CARD;
  /** Of the card's holder. */
  name?: string;
  currency: string;
}

export interface TokenAnswer {
  token?: { id: string };
  error?: { code?: string; message?: string };
}

export interface CardFieldHandle {
  /** A token stands for the card that was entered, and is good for one payment. */
  createToken(request: TokenRequest): Promise<TokenAnswer>;
}

/** All that leaves a card field: the number never does. */
export interface CardDetails {
  complete: boolean;
}

export interface CardFieldProps {
  ref?: Ref<CardFieldHandle>;
  onCardChange(details: CardDetails): void;
}

export const CARD_FIELD_HEIGHT = 50;
