import { STORAGE_KEYS, storage } from '@/base/storage';
import { isInDoubt } from '@/base/wishes';
import type { Transaction, TransactionReasonEnum } from '@/models/economy';
import { isrlUtils } from '@/models/isrl';

/** By what a payment is known in the books of whoever pays. What is missing can be anything. */
export interface Trace {
  reason: TransactionReasonEnum;
  amount?: number;
  /** The likeliest first. */
  to?: readonly string[];
  contextIsrl?: string;
  /** In ms. Where the books could not be read before it was sent, they may hold older ones that look the same. */
  since?: number;
}

interface Payment {
  wish: string;
  trace: Trace;
  /** The service has said so. Else it is in doubt, or on its way. */
  isPaid?: boolean;
  /** Its movement has been seen. */
  isInBooks?: boolean;
}

interface Memory {
  /** The movements that have been seen, the newest first. */
  known: readonly number[];
  /** The newest last, until it is known what became of them and which movement is theirs. */
  payments: readonly Payment[];
}

const MOST_KNOWN = 200;

/** On the device, because whoever sees a payment hang starts the app anew before trying again. */
const recall = (): Memory => ({ known: [], payments: [], ...storage.getMap(STORAGE_KEYS.SENT_PAYMENTS) });
const keep = (memory: Memory) => storage.setMap(STORAGE_KEYS.SENT_PAYMENTS, { ...memory });

const isTraceOf = ({ reason, amount, contextIsrl, since = 0 }: Trace, movement: Transaction) =>
  movement.reason === reason &&
  Number(movement.createdAt) >= since &&
  (amount === undefined || movement.amount === amount) &&
  (!contextIsrl || isrlUtils.isEqual(movement.contextIsrl, contextIsrl));

const findMovement = (movements: readonly Transaction[], trace: Trace) => {
  const possible = movements.filter((movement) => isTraceOf(trace, movement));
  if (!trace.to) return possible[0];
  return trace.to
    .map((agent) => possible.find(({ agentDest }) => isrlUtils.isEqual(agentDest, agent)))
    .find(Boolean);
};

/**
 * Finds out whose the movements are that were not there before. Two gifts may look the same: those that went through
 * have theirs for certain, and then the newest, for the others were looked for before it was sent.
 */
export const readBooks = (books: readonly Transaction[]) => {
  const { known, payments } = recall();
  const isNews = ({ id = 0 }: Transaction) => !known.includes(id);
  let news = books.filter(isNews).reverse();
  const found = new Set<Payment>();
  const missing = payments.filter(({ isInBooks }) => !isInBooks).reverse();
  for (const payment of [
    ...missing.filter(({ isPaid }) => isPaid),
    ...missing.filter(({ isPaid }) => !isPaid),
  ]) {
    const own = findMovement(news, payment.trace);
    if (own) found.add(payment);
    news = news.filter((movement) => movement !== own);
  }
  keep({
    known: [...books.filter(isNews).map(({ id = 0 }) => id), ...known].slice(0, MOST_KNOWN),
    payments: payments
      .filter((payment) => (payment.isPaid ? !found.has(payment) : isInDoubt(payment.wish)))
      .map((payment) => (found.has(payment) ? { ...payment, isInBooks: true } : payment)),
  });
};

const isOwn = (wish: string) => (payment: Payment) => !payment.isPaid && payment.wish === wish;

export const isInBooks = (wish: string) => Boolean(recall().payments.find(isOwn(wish))?.isInBooks);

/** A payment of the same kind is in doubt: only the books, read before the next one, can tell the two apart. */
export const isKindInDoubt = ({ reason }: Trace) =>
  recall().payments.some(({ wish, trace, isPaid }) => !isPaid && trace.reason === reason && isInDoubt(wish));

/** Before it is sent. */
export const notePayment = (wish: string, trace: Trace) => {
  const { known, payments } = recall();
  keep({ known, payments: [...payments.filter((payment) => !isOwn(wish)(payment)), { wish, trace }] });
};

/** Once it is known what became of it. */
export const closePayment = (wish: string, isPaid: boolean) => {
  const { known, payments } = recall();
  const close = (payment: Payment) => (isPaid && !payment.isInBooks ? { ...payment, isPaid } : []);
  keep({ known, payments: payments.flatMap((payment) => (isOwn(wish)(payment) ? close(payment) : payment)) });
};
