import { get, post, type Reply } from '@/base/http';
import { API_VERSION_PATH, CVN_ECONOMY_ROOT_URL } from '@/base/settings';
import { Customer } from '@/models/customer';
import type { Incoming } from '@/models/incoming';

const CUSTOMER_ENDPOINT = `${CVN_ECONOMY_ROOT_URL}/payments${API_VERSION_PATH.V1}/customer`;

/** Who never paid is a customer without fields. */
const readCustomer = (reply: Reply<Incoming>) => ({
  result: reply?.result === undefined ? undefined : Customer.fromApiData(reply.result ?? {}),
  errors: reply?.errors,
});

/** The user as the payment provider knows them. */
export const customerApi = {
  getCustomer: async () => readCustomer(await get<Incoming>(CUSTOMER_ENDPOINT)),
  /** The token stands for a card, and is good for one use. */
  postCustomer: async ({ stripeSourceToken }: { stripeSourceToken: string }) =>
    readCustomer(await post<Incoming>(CUSTOMER_ENDPOINT, { stripe_source_token: stripeSourceToken })),
};
