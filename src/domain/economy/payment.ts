import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { isUnanswered, type ServiceError } from '@/base/apiErrors';
import { steadyTime } from '@/base/clock';
import { t } from '@/base/strings';
import { isInDoubt, settleWish } from '@/base/wishes';
import {
  type CallOptions,
  type CallResult,
  callWithRetry,
  DEFAULT_HTTP_TIMEOUT,
  DEFAULT_NUM_RETRY,
  SHORT_HTTP_TIMEOUT,
} from '@/runtime/requests/callWithRetry';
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
/** A look pays nothing, so it is tried more than once. */
const LOOKS = { numTries: DEFAULT_NUM_RETRY, timeoutLength: SHORT_HTTP_TIMEOUT };

function* openBooks(options: CallOptions) {
  const books = yield* callWithRetry(null, null, options, getAgentTransactions, { limit: NEWEST });
  if (books?.result) readBooks(books.result);
  return books;
}

/** What a try without an answer has brought: null, where the service has not carried it out by now. */
function* findEarlier<Result>({ wish, trace, find }: Payment<Result>, options: CallOptions) {
  const books = trace && (yield* openBooks(options));
  if (books === null) return null;
  if (books && !books.result) return { errors: books.errors };
  const earlier = trace && !isInBooks(wish) ? { result: null, errors: [] } : yield* find();
  if (!earlier || earlier.errors.length > 0) return earlier && { errors: earlier.errors };
  settleWish(wish, Boolean(earlier.result));
  if (earlier.result) closePayment(wish, true);
  return earlier;
}

/** It is no failure: the next try finds out. */
export const tellDoubt = ({ errors }: { errors: ServiceError[] }) => {
  const [title, desc] = [t('payment_in_doubt_title'), t('payment_in_doubt_desc')];
  return { errors: errors.map((error) => ({ ...error, title, desc, isUnsure: true })) };
};

/** After a lost answer nothing is paid, or told as failed, before the service's books have told what became of it. */
function* payOnce<Result>(payment: Payment<Result>): SagaGenerator<Paid<Result> | null> {
  const { wish, trace, send } = payment;
  let hasBooks = true;
  if (isInDoubt(wish)) {
    const earlier = yield* findEarlier(payment, {});
    if (!earlier || earlier.errors.length > 0) return earlier && tellDoubt(earlier);
    if (earlier.result) return { ...(earlier as Paid<Result>), wasFound: true };
  } else if (trace) {
    const mustKnow = isKindInDoubt(trace);
    const books = yield* openBooks({ timeoutLength: mustKnow ? DEFAULT_HTTP_TIMEOUT : PATIENCE });
    if (!books || (!books.result && mustKnow)) return books && { errors: books.errors };
    hasBooks = Boolean(books.result);
  }
  if (trace) notePayment(wish, hasBooks ? trace : { ...trace, since: steadyTime() - CLOCKS_DIFFER });
  const reply = yield* send();
  if (!reply) return null;
  if (reply.result && reply.errors.length === 0) settleWish(wish, true);
  if (!isInDoubt(wish)) {
    closePayment(wish, reply.errors.length === 0);
    return reply;
  }
  const found = yield* findEarlier(payment, LOOKS);
  const isLost = isUnanswered(reply.errors);
  if (!found || found.result) return found && { ...(found as Paid<Result>), wasFound: !isLost };
  // A refusal tells of its own try alone.
  return isLost || found.errors.length > 0 ? tellDoubt(reply) : reply;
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
