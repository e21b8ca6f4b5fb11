import { call, put, type SagaGenerator } from 'typed-redux-saga';
import type { CallResult } from '@/runtime/requests/callWithRetry';
import { impactSummaryActions } from './actions';

/**
 * For a payment whose next try takes the place of one that hangs. Unless it has succeeded, the balance is in doubt:
 * one that came meanwhile may know of the payment already.
 */
export function* pay<Reply>(
  send: () => SagaGenerator<CallResult<Reply> | null>,
): SagaGenerator<CallResult<Reply> | null> {
  let isDoubtful = true;
  try {
    const reply = yield* call(send);
    isDoubtful = Boolean(reply && (reply.errors.length > 0 || !reply.result));
    return reply;
  } finally {
    if (isDoubtful) yield* put(impactSummaryActions.doubtImpactSummaryData());
  }
}
