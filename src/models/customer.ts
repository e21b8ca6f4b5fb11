import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';

/** The card that the payment provider keeps. */
export interface PaymentSource {
  modelName?: string;
  id?: string;
  object?: string;
  last4?: string;
  /** 1 to 12. */
  expMonth?: number;
  expYear?: number;
  brand?: string;
}

export const PaymentSource = BaseModel<PaymentSource>(
  {},
  {
    id: undefined,
    object: undefined,
    last4: undefined,
    expMonth: undefined,
    expYear: undefined,
    brand: undefined,
  },
  'PaymentSource',
  {
    preProcess: (data) => ({
      ...data,
      last4: data.last4 || data.last_4,
      expMonth: data.expMonth || data.exp_month,
      expYear: data.expYear || data.exp_year,
    }),
  },
);

/** The user as the payment provider knows them. */
export interface Customer {
  modelName?: string;
  id?: number;
  /** The payment provider's id. */
  stripeId?: string;
  paymentSource?: PaymentSource | null;
}

export const Customer = BaseModel<Customer>(
  { paymentSource: PaymentSource.fromJS },
  { id: undefined, stripeId: undefined, paymentSource: undefined },
  'Customer',
  {
    preProcess: (data) => ({
      ...data,
      stripeId: data.stripeId || data.stripe_id,
      paymentSource: data.paymentSource || data.payment_source,
    }),
  },
);

/** A card holds until the end of its month, by UTC. */
export const isUnexpired = ({ expMonth = 0, expYear = 0 }: PaymentSource, now = new DateTime().toDate()) =>
  expYear * 12 + expMonth > now.getUTCFullYear() * 12 + now.getUTCMonth();

/** The saved card, if one can pay with it. */
export const usableCardOf = (customer?: Customer | null): PaymentSource | undefined => {
  const card = customer?.paymentSource;
  return card?.last4 && isUnexpired(card) ? card : undefined;
};
