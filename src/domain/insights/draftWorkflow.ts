/*
 * Saves insights that are still being worked on, and closes them when they are submitted. Each
 * change is written to the local store first and then sent, and the service's answer is stored
 * separately as the server copy. Updating, submitting and finalizing share one saga and differ in
 * the fields they set beforehand. Submitting with a successor makes two requests, one to close the
 * current insight and one to create the next, and it succeeds only if both do.
 */
import { delay, put, select } from 'typed-redux-saga';
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { captureException } from '@/base/reports';
import type { RequestTypes } from '@/base/requestTypes';
import { type Insight, InsightElement } from '@/models/insight';
import { ensureUniqueOrderingOfInsightElements } from '@/models/insightOrder';
import type { AnyIsrl } from '@/models/isrl';
import { type Callbacks, fail, succeed } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { waitTilStoresAreUpdatedForSelector } from '@/runtime/waits';
import { insightActions, type InsightRequest as Request } from './actions';
import { insightActionTypes as types } from './actionTypes';
import { putSuccess, resultOf } from './outcome';
import { insightSelectors } from './selectors';
import { insightApi } from './service';

// For insights that are kept on the service while they are still being worked on.

const SETTLING_MS = 100;

/**
 * Deleted elements are included, so that the service learns of deletions too. The unique ordering
 * is made over the full list, deleted ones among them.
 */
function* orderedElementsOf(contextIsrl: AnyIsrl, { clientGeneratedUuid: insightUuid }: Insight) {
  const of = { contextIsrl, insightUuid, includeDeleted: true };
  return ensureUniqueOrderingOfInsightElements(
    yield* select(insightSelectors.insightElementsForInsightUuid, of),
  );
}

interface Change {
  family: RequestTypes;
  /**
   * Used only in the text of the error report, as in "Failed to submit insight on server".
   */
  verb: string;
  insight: Insight;
  withElements?: boolean;
}

function* saveInsight(
  action: { type: string; payload: { contextIsrl: AnyIsrl } & Callbacks<void, void> },
  { family, verb, insight: changed, withElements = true }: Change,
) {
  const { contextIsrl, ...callbacks } = action.payload;
  yield* put(insightActions.setInsightLocal(contextIsrl, changed));
  // The elements come from the local store and replace any that the passed insight carries, so
  // edits have to be stored before this runs.
  const insight = withElements
    ? { ...changed, insightElements: yield* orderedElementsOf(contextIsrl, changed) }
    : changed;
  const reply = yield* callWithRetry(action, family, insightApi.updateInsight, insight);
  // Without a reply neither callback runs, because the login has changed and the caller belongs to
  // the earlier user.
  if (!reply) return;
  const saved = resultOf(reply);
  if (!saved) {
    captureException(new Error(`Failed to ${verb} insight on server`), { insight, errors: reply.errors });
    return fail(callbacks, undefined);
  }
  yield* put(insightActions.setInsightServer(contextIsrl, saved));
  yield* putSuccess(family);
  succeed(callbacks, undefined);
}

/**
 * Returns a copy stamped with the current time and leaves the insight that was passed in
 * unchanged.
 */
const submitted = (insight: Insight): Insight => ({ ...insight, submittedAt: new DateTime() });

export function* updateInsight(action: Request<'updateInsight'>) {
  // Elements are left out unless asked for, the opposite of the default in saveInsight, which
  // submitting and finalizing rely on.
  const { insight, includeInsightElements: withElements = false } = action.payload;
  yield* saveInsight(action, { family: types.UPDATE_INSIGHT, verb: 'update', insight, withElements });
}

export function* submitInsight(action: Request<'submitInsight'>) {
  yield* saveInsight(action, {
    family: types.SUBMIT_INSIGHT,
    verb: 'submit',
    insight: submitted(action.payload.insight),
  });
}

export function* finalizeInsight(action: Request<'finalizeInsight'>) {
  const insight = { ...submitted(action.payload.insight), finalAnswer: true };
  yield* saveInsight(action, { family: types.FINALIZE_INSIGHT, verb: 'finalize', insight });
}

/**
 * The copies lose their ids and get new uuids, so that they count as new elements and don't
 * overwrite those of the closed insight. Of four elements with one deleted, three are carried
 * over, all pointing to the new insightUuid.
 */
const successorOf = (insight: Insight, elements: InsightElement[], observationIds: string[]) => {
  const insightUuid = createUuid();
  const insightElements = elements
    .filter(({ deleted }) => !deleted)
    .map((element) =>
      InsightElement.fromJS({
        ...element,
        id: null,
        insightId: null,
        clientGeneratedUuid: createUuid(),
        insightUuid,
      }),
    );
  return { ...insight, id: undefined, clientGeneratedUuid: insightUuid, observationIds, insightElements };
};

/** Closes the current insight, and carries its terms over to one that has seen more findings. */
export function* submitInsightAndCreate(action: Request<'submitCurrentAndCreateInsight'>) {
  const { contextIsrl, insight: current, revealedObservationIds, ...callbacks } = action.payload;
  const family = types.SUBMIT_INSIGHT_AND_CREATE;
  const elements = yield* orderedElementsOf(contextIsrl, current);
  // Built from current before submitted() is applied below; otherwise the new insight would
  // inherit submittedAt and no longer count as the active one.
  const newInsight = successorOf(current, elements, revealedObservationIds);
  const { questionInsightId, insightElements: newElements } = newInsight;
  const insight = { ...submitted(current), insightElements: elements };
  // Both sets are stored: the old elements stay with the closed insight, and the copies belong to
  // the new one under its own uuid.
  yield* put(insightActions.updateLocalInsightElementStore(contextIsrl, [...elements, ...newElements]));
  yield* put(insightActions.setInsightsLocal(contextIsrl, [insight, newInsight]));
  yield* put(insightActions.setRevealedObservationIds(contextIsrl, revealedObservationIds));

  const update = yield* callWithRetry(action, family, insightApi.updateInsight, insight);
  // Whoever has signed in meanwhile must not send this user's answer.
  if (!update) return;
  // Also runs when the update came back with errors; the two outcomes are judged together below.
  const create = yield* callWithRetry(
    action,
    family,
    insightApi.createInsight,
    questionInsightId,
    newInsight,
    newElements,
  );
  if (!create) return;
  // Whichever request succeeded is recorded, even if the other one failed, so that the server copy
  // matches what the service really holds.
  for (const { result } of [update, create])
    if (result) yield* put(insightActions.setInsightServer(contextIsrl, result));

  // Each successful call contributes false, which the filter removes. If only the creation failed,
  // the list goes from false and 'Create failed' to just 'Create failed'.
  const failures = [!resultOf(update) && 'Update failed', !resultOf(create) && 'Create failed'].filter(
    Boolean,
  );
  if (failures.length > 0) {
    captureException(new Error('Failed to submit and create a new insight on server'), {
      insight,
      newInsight,
      failures,
      updateResult: update.result,
      createResult: create.result,
      errors: [...update.errors, ...create.errors],
    });
    return fail(callbacks, undefined);
  }
  yield* putSuccess(family);
  succeed(callbacks, undefined);
}

/**
 * Builds a saga for a given request type that stores elements locally, sends them on if
 * updateServer is set, and calls back once the store has caught up.
 */
export const storeElements = (family: RequestTypes) =>
  function* storeInsightElements(action: Request<'updateInsightElements'>) {
    const { contextIsrl, insightElements, callback, updateServer } = action.payload;
    // Marks this particular write, so that the wait below can't be satisfied by an earlier one.
    const storeLocalIeUpdateUuid = createUuid();
    yield* put(
      insightActions.updateLocalInsightElementStore(contextIsrl, insightElements, storeLocalIeUpdateUuid),
    );
    // Without updateServer the call is skipped and the saga goes straight on to the wait. When
    // there is a call, a missing reply ends the saga before the callback.
    if (
      updateServer &&
      !(yield* callWithRetry(action, family, insightApi.updateInsightElements, insightElements, true))
    )
      return;
    // Waits until the store shows the marker from above. Calling back sooner could let the caller
    // read the elements as they were before this change.
    yield* waitTilStoresAreUpdatedForSelector(insightSelectors.storeLocalIeUpdateUuid, {
      selectorParams: [{ contextIsrl, storeLocalIeUpdateUuid }],
    });
    yield* delay(SETTLING_MS);
    callback?.();
  };
