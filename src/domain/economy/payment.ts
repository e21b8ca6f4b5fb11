import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { askedSince, settleWish } from '@/base/wishes';
import type { CallResult } from '@/runtime/requests/callWithRetry';
import { impactSummaryActions } from './actions';

type Outcome<Result> = SagaGenerator<CallResult<{ result?: Result }> | null>;

interface Payment<Result> {
  /** The name under which the service call remembers that it has had no answer. */
  wish: string;
  /** Looks it up in the service's books. Null when it was not carried out at `since`, in ms since 1970, or later. */
  find(since: number): Outcome<Result | null>;
  send(): Outcome<Result>;
}

export type Paid<Result> = CallResult<{ result?: Result }> & {
  /** An earlier try had gone through after all, and nothing was paid now. */
  wasFound?: boolean;
};

/** After a lost answer nothing is paid before the service's books have told what became of the earlier try. */
function* payOnce<Result>({ wish, find, send }: Payment<Result>): SagaGenerator<Paid<Result> | null> {
  const since = askedSince(wish);
  if (since !== undefined) {
    const books = yield* find(since);
    if (!books || books.errors.length > 0) return books as Paid<Result> | null;
    settleWish(wish, Boolean(books.result));
    if (books.result) return { ...(books as Paid<Result>), wasFound: true };
  }
  return yield* send();
}

/**
 * For a payment whose next try takes the place of one that hangs. Unless it has succeeded just now, the balance is in
 * doubt: one that came meanwhile may know of the payment already.
 */
export function* pay<Result>(payment: Payment<Result>): SagaGenerator<Paid<Result> | null> {
  let isDoubtful = true;
  try {
    const reply = yield* call(payOnce<Result>, payment);
    isDoubtful = Boolean(reply && (reply.errors.length > 0 || !reply.result || reply.wasFound));
    return reply;
  } finally {
    if (isDoubtful) yield* put(impactSummaryActions.doubtImpactSummaryData());
  }
}
