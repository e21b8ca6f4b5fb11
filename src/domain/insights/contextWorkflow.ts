/*
 * Loads, changes, deletes and finalizes the record of a whole case. The loading and updating sagas
 * share one helper that makes the call and stores the record under the request type it is given,
 * so they differ mainly in that type and in the service call. Finalizing also settles what hangs
 * on the end of a solve: a claim is deferred before the request, and the offer is fulfilled after
 * it. If the final reply is lost, a later load that finds the case solved takes up the deferred
 * claim.
 */
import { put, select } from 'typed-redux-saga';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { captureException } from '@/base/reports';
import type { RequestTypes } from '@/base/requestTypes';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { offerActions } from '@/domain/offers/actions';
import { offerSelectors } from '@/domain/offers/selectors';
import { claimDeferred, deferClaim } from '@/domain/offers/workflow';
import { ContextInsight } from '@/models/contextInsight';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { fail, succeed, takeResult } from '@/runtime/callbacks';
import { dismissAll } from '@/runtime/progress/actions';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import type { InsightRequest as Request } from './actions';
import { insightActionTypes as types } from './actionTypes';
import { endOf, putSuccess, resultOf } from './outcome';
import { insightSelectors } from './selectors';
import { insightApi } from './service';

/**
 * Taken from the service call itself, so each function passed to fetchRecord has to answer in the
 * same shape as getContextInsight.
 */
type Reply = Awaited<ReturnType<typeof insightApi.getContextInsight>>;

/** Stores the record that a call answers with. Gives whether one came; nothing when the login has changed. */
function* fetchRecord<Args extends unknown[]>(
  action: { type: string; payload: { contextIsrl: AnyIsrl }; retryOnServerError?: boolean },
  family: RequestTypes,
  send: (contextIsrl: AnyIsrl, ...args: Args) => Promise<Reply>,
  ...args: Args
) {
  const { contextIsrl } = action.payload;
  // The action decides whether a server error is tried again; the setting is undefined if the
  // action doesn't say.
  const options = { retryOnFnError: action.retryOnServerError };
  const reply = yield* callWithRetry(action, family, options, send, contextIsrl, ...args);
  const contextInsight = resultOf(reply);
  if (!contextInsight) return endOf(reply);
  yield* putSuccess(family, { contextIsrl, contextInsight });
  return true;
}

export function* getContextInsight(action: Request<'getContextInsight'>) {
  const { allowPreview, contextIsrl } = action.payload;
  const hasCome = yield* fetchRecord(
    action,
    types.GET_CONTEXT_INSIGHT,
    insightApi.getContextInsight,
    allowPreview,
  );
  // Anything but a plain failure clears the messages: a record that came, and also a changed
  // login, for which hasCome is undefined. After a failure they stay.
  if (hasCome !== false) yield* put(dismissAll());
  if (hasCome && (yield* select(insightSelectors.solveFinalized, { contextIsrl }))) {
    // Read from the store after fetchRecord has written to it, so the id is that of the record
    // just loaded.
    const solve = yield* select(insightSelectors.contextInsightForContextIsrl, { contextIsrl });
    yield* claimDeferred(contextIsrl, solve?.id);
  }
}

/**
 * Makes the same service call as getContextInsight, without a preview, but under its own request
 * type. The repeated submission of an answer waits for exactly that type.
 */
export function* getOrCreateContextInsight(action: Request<'getOrCreateContextInsight'>) {
  yield* fetchRecord(action, types.GET_OR_CREATE_CONTEXT_INSIGHT, insightApi.getContextInsight, false);
}

export function* getCreatorContextInsight(action: Request<'getCreatorContextInsight'>) {
  yield* fetchRecord(action, types.GET_CREATOR_CONTEXT_INSIGHT, insightApi.getCreatorContextInsight);
}

export function* updateContextInsight(action: Request<'updateContextInsight'>) {
  yield* fetchRecord(
    action,
    types.UPDATE_CONTEXT_INSIGHT,
    insightApi.updateContextInsight,
    action.payload.contextInsight,
  );
}

export function* deleteContextInsight(action: Request<'deleteContextInsight'>) {
  const { contextIsrl } = action.payload;
  const family = types.DELETE_CONTEXT_INSIGHT;
  const reply = yield* callWithRetry(action, family, insightApi.deleteContextInsight, contextIsrl);
  // The success action goes out only once the service has confirmed, so a failed deletion leaves
  // the local record in place.
  if (resultOf(reply)) yield* putSuccess(family, { contextIsrl });
}

function* fulfillOffer(contextIsrl: AnyIsrl, contextInsight: ContextInsight) {
  // A missing offer is reported only for cases whose settings call them insight cases; for others
  // it is normal and passes silently.
  const offer = yield* select(offerSelectors.getOfferForContextIsrl, { contextIsrl });
  if (offer) {
    yield* put(offerActions.fulfillOfferRequestAction(contextIsrl, contextInsight.id, offer.id));
  } else if (
    yield* select(itemSettingSelectors.isInsightCase, { contextIsrl: isrlUtils.fromAny(contextIsrl) })
  ) {
    captureException(new Error('Did not find Offer when finalizing Insight'), {
      contextIsrlStr: isrlUtils.toString(contextIsrl),
      contextInsight: ContextInsight.toJS(contextInsight),
    });
  }
}

/** Ends a solve. As a step it gives true, false, or nothing when the login has changed. */
export function* submitContextInsight(action: Request<'submitContextInsight'>) {
  const { contextIsrl, ...callbacks } = action.payload;
  const family = types.FINALIZE_CONTEXT_INSIGHT;
  // Comes before the request, so that the claim is already deferred if the reply gets lost and
  // getContextInsight is the one to discover that the case is solved.
  yield* deferClaim(contextIsrl);
  const reply = yield* callWithRetry(action, family, insightApi.finalizeContextInsight, contextIsrl);
  // While the answer was awaited in vain, a look at the case may have found it solved.
  if (reply && !resultOf(reply) && (yield* select(insightSelectors.solveFinalized, { contextIsrl }))) {
    // The store already holds the finalized record in this case, so nothing is written and the
    // failed reply is reported as a success.
    succeed(callbacks, undefined);
    return true;
  }
  const contextInsight = takeResult(reply, callbacks);
  if (!contextInsight) return endOf(reply);
  // A reply can succeed and still return a record that isn't finalized. That counts as a failure,
  // with an empty error list since the service named none, and the record is not stored.
  if (contextInsight.status !== INSIGHT_STATUS_ENUM.FINALIZED) {
    fail(callbacks, { errors: [] });
    return false;
  }
  // The record is stored before the offer is fulfilled, so the case already counts as solved when
  // that request starts.
  yield* putSuccess(family, { contextIsrl, contextInsight });
  yield* fulfillOffer(contextIsrl, contextInsight);
  succeed(callbacks, undefined);
  return true;
}
