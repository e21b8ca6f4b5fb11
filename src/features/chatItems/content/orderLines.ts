/*
 * Turns an order's counts into the lines that a synthesis and a linked case show while answers
 * come in.
 */
import { getLocale } from '@/base/platform';
import { type StringKey, t } from '@/base/strings';
import { type Order, OrderStatus } from '@/models/order';

const words = (...keys: StringKey[]) => keys.map(t).join(' ').toLocaleLowerCase(getLocale());
const responses = (count: number) => (count === 1 ? 'response' : 'responses');

const expertsOf = (order?: Order) => {
  // More offers fulfilled than requested give 0 awaited: 3 requested and 5 fulfilled would
  // otherwise be -2.
  const requested = order?.numFulfilledOffersRequested ?? 0;
  return { requested, awaited: Math.max(requested - (order?.numOffersFulfilled ?? 0), 0) };
};

/** What a synthesis says until it is written. The AIs come first: it is made of their answers. */
export const waitingLine = (order: Order | undefined, awaitedMachines: number): string => {
  const { requested, awaited } = expertsOf(order);
  if (awaitedMachines > 0)
    return `${t('waiting_on')} ${awaitedMachines} ${words('machine', responses(awaitedMachines))}`;
  // Reached once no AI is awaited. An order that desired AIs stops here, even with experts still
  // to come, so the line on experts is for orders without AIs.
  if (order?.numMachinesDesired) return t('waiting_on_synthesis');
  if (awaited > 0) return `${t('waiting_on')} ${awaited} ${words('community', 'expert', responses(awaited))}`;
  return t(requested > 0 ? 'waiting_on_synthesis' : 'processing');
};

/** How far the experts of a linked case have come. */
export const progressLines = (
  order: Order | undefined,
  synthesisDate?: string,
): { done?: string; waiting?: string } => {
  const { requested, awaited } = expertsOf(order);
  const on = synthesisDate ? ` on ${synthesisDate}` : '';
  if (order?.status === OrderStatus.FULFILLED)
    return {
      done: `Synthesis generated from 3 AIs & ${requested} ${requested === 1 ? 'expert' : 'experts'}${on}.`,
    };
  // No order, or one in another state, gives neither line, and the card then shows no progress.
  if (order?.status !== OrderStatus.ACTIVE) return {};
  // The noun agrees with the number requested, which stands next to it, not with the number
  // awaited.
  return {
    done: `Synthesis last generated from 3 AIs${on}.`,
    waiting: `${t('waiting_on')} ${awaited} (${words('of')} ${requested}) ${words('community', 'expert', responses(requested))}`,
  };
};
