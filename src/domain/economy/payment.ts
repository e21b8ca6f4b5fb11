import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { steadyTime } from '@/base/clock';
import { isInDoubt, settleWish } from '@/base/wishes';
import { type CallResult, callWithRetry, DEFAULT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { impactSummaryActions } from './actions';
import { closePayment, isInBooks, isKindInDoubt, notePayment, readBooks, type Trace } from './books';
import { getAgentTransactions } from './service';

type Outcome<Result> = SagaGenerator<CallResult<{ result?: Result }> | null>;

interface Payment<Result> {
  /** The name under which the service call remembers that it has had no answer. */
  wish: string;
  /** Where nothing but the user's books tells this payment from one of another day, or of somebody else. */
  trace?: Trace;
  /** What an earlier try has brought. Null when it was not carried out; with a `trace`, that is known already. */
  find(): Outcome<Result | null>;
  send(): Outcome<Result>;
}

export type Paid<Result> = CallResult<{ result?: Result }> & {
  /** An earlier try had gone through after all, and nothing was paid now. */
  wasFound?: boolean;
};

const NEWEST = 50;
/** In ms. Where nothing is in doubt, a payment doesn't depend on the books. */
const PATIENCE = 3000;
/** In ms: by how much at most. */
const CLOCKS_DIFFER = 60_000;

/** After a lost answer nothing is paid before the service's books have told what became of the earlier try. */
function* payOnce<Result>({ wish, trace, find, send }: Payment<Result>): SagaGenerator<Paid<Result> | null> {
  const isAnotherTry = isInDoubt(wish);
  const mustKnow = isAnotherTry || (trace && isKindInDoubt(trace));
  const options = { timeoutLength: mustKnow ? DEFAULT_HTTP_TIMEOUT : PATIENCE };
  const books = trace && (yield* callWithRetry(null, null, options, getAgentTransactions, { limit: NEWEST }));
  if (books === null) return null;
  if (books?.result) readBooks(books.result);
  else if (books && mustKnow) return { ...books, result: undefined };
  if (isAnotherTry) {
    const earlier = trace && !isInBooks(wish) ? undefined : yield* find();
    if (earlier === null || earlier?.errors.length) return earlier as Paid<Result> | null;
    settleWish(wish, Boolean(earlier?.result));
    if (earlier?.result) {
      closePayment(wish, true);
      return { ...(earlier as Paid<Result>), wasFound: true };
    }
  }
  if (trace) notePayment(wish, books?.result ? trace : { ...trace, since: steadyTime() - CLOCKS_DIFFER });
  const reply = yield* send();
  if (reply?.result && reply.errors.length === 0) settleWish(wish, true);
  if (reply && !isInDoubt(wish)) closePayment(wish, reply.errors.length === 0);
  return reply;
}

/**
 * For a payment whose next try takes the place of one that hangs. However it ends, the balance is asked for: one that
 * comes meanwhile may know of the payment already, or not yet.
 */
export function* pay<Result>(payment: Payment<Result>): SagaGenerator<Paid<Result> | null> {
  let isLoggedIn = true;
  try {
    const reply = yield* call(payOnce<Result>, payment);
    isLoggedIn = reply !== null;
    return reply;
  } finally {
    if (isLoggedIn) yield* put(impactSummaryActions.doubtImpactSummaryData());
  }
}
