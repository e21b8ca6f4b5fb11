/*
 * Brings a solver into a case and out again. Entering loads the case, restores the findings
 * already seen, gets the offer, may introduce the partner's study, and then reports success before
 * it loads what the screen can do without. All of it runs under the screen's key, so leaving
 * cancels whatever is still going. The steps hand data on through the store, and therefore their
 * order matters.
 */
import { call, fork, put, select, take } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SOLVE_CASE_OPEN } from '@/base/analyticsEvents';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { captureException } from '@/base/reports';
import { env } from '@/base/settings';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { enterCaseHelper } from '@/domain/cases/entryWorkflow';
import { getGoalDefinitions, getInteractionAndSetReadAtForItem } from '@/domain/cases/steps';
import { impactSummaryActions } from '@/domain/economy/actions';
import { insightActions } from '@/domain/insights/actions';
import { insightActionTypes } from '@/domain/insights/actionTypes';
import { noteActions } from '@/domain/notes/actions';
import { packActions } from '@/domain/packs/actions';
import { ZENLO_PACK_IDS } from '@/domain/packs/partner';
import { ovhActions } from '@/domain/shortLinks/actions';
import type { ISRL } from '@/models/isrl';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { settle, succeed } from '@/runtime/callbacks';
import { cancelForScreen, startForScreen } from '@/runtime/general/screenTasks';
import { askAndListen } from '@/runtime/requests/ask';
import { JOIN_AGENT_ROOM } from '@/runtime/socket/actions';
import { solveActions } from './actions';
import { findingsAtEntry } from './findings';
import { _getOffer } from './offerTimerWorkflow';
import { packOfCase, partnerTagIsrls, solveEventProperties, solveStep } from './selectors';

type Entry = ReturnType<typeof solveActions.enterSolveCase>;

/** Whoever comes to a case of the partner's study by another road than its pack has not heard of the study. */
function* introducePartner(itemIsrl: ISRL) {
  // A case without partner tags ends here, before any request is made.
  const packTags = yield* select(partnerTagIsrls, { itemIsrl });
  if (packTags.length === 0) return;
  // Waits for the answer, because the pack is read from the store afterwards.
  const heard = yield* askAndListen<unknown>((callbacks) =>
    packActions.getPacks({ filters: { context_isrls: packTags }, ...callbacks }),
  );
  if (!heard?.result) return;
  const pack = yield* select(packOfCase, { itemIsrl });
  // The packs arrived, yet none in the store belongs to this case. That is reported as a warning
  // and the entry goes on.
  if (!pack) {
    const about = { packTags, packContextIsrl: packTags[0], level: 'warning' };
    captureException(new Error('Unable to load Pack associated with tag from store'), about);
  } else if (ZENLO_PACK_IDS[env]?.includes(pack.id ?? '')) {
    // Opens only for packs listed for the current environment; an environment without a list opens
    // nothing.
    yield* call(() => MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.POST_SOLVE_ZENLO_INFO_MODAL));
  }
}

/** Nobody tells solvers what the author corrects before they start, or while they have no connection. */
function* followCorrections(itemIsrl: ISRL) {
  // Never ends by itself. Being an attached fork, it keeps the entering saga alive after its last
  // step, until the screen's tasks are cancelled.
  for (;;) {
    yield* take([JOIN_AGENT_ROOM.SUCCESS, insightActionTypes.GET_OR_CREATE_CONTEXT_INSIGHT.SUCCESS]);
    // The uuids are read anew after each signal, so notes added since the last one are fetched
    // too.
    for (const noteUuid of yield* select(itemSelectors.primaryNoteUuidsForItem, { itemIsrl }))
      yield* put(noteActions.getNote({ noteUuid }));
  }
}

/**
 * Loads what can come after the screen is shown. The hash is requested in its short form for
 * insight cases, and the goal definitions only where goals are shown.
 */
function* handlePostEnterSolveCase(itemIsrl: ISRL) {
  yield* put(
    ovhActions.getOrCreateOvh(itemIsrl, yield* select(itemSettingSelectors.isInsightCase, { itemIsrl })),
  );
  if (yield* select(itemSettingSelectors.showGoals, { itemIsrl })) yield* getGoalDefinitions();
  yield* put(impactSummaryActions.getImpactSummaryData());
  yield* getInteractionAndSetReadAtForItem({ itemIsrl });
}

function* enterSolveCaseWorker(action: Entry) {
  const { itemIsrl, itemEnterMethod, refreshData, ...callbacks } = action.payload;
  // A refresh belongs to a visit that follows them already.
  if (!refreshData) yield* fork(followCorrections, itemIsrl);
  // Comes first, since the selectors below read what it has put into the store.
  const entered = yield* enterCaseHelper({ action, itemIsrl, refreshData });
  // Without a result nothing below runs: no findings are restored, no offer is fetched and no
  // event is tracked. The callbacks get the errors, or null when there was no reply at all.
  if (!entered?.result) return settle(entered ? { errors: entered.errors } : null, callbacks);

  // Taken before the findings are set, so the event reports the step at which the solver came in.
  const step = yield* select(solveStep, { itemIsrl });
  // The findings are worked out from the loaded case first and then stored as revealed, so a
  // returning solver keeps what they had seen.
  yield* put(insightActions.setRevealedObservationIds(itemIsrl, yield* select(findingsAtEntry, itemIsrl)));
  yield* _getOffer(itemIsrl);
  // Those who come through the pack are not introduced again. For others this waits for the packs,
  // so the event and the success callback come after it.
  if (itemEnterMethod !== ITEM_ENTER_METHOD.PACK) yield* introducePartner(itemIsrl);

  track(SOLVE_CASE_OPEN, ANALYTICS_ACTION_EVENTS.TRIGGERED, {
    ...(yield* select(solveEventProperties, { itemIsrl })),
    step,
  });
  // Called before the remaining loads, so that the screen does not wait for them.
  succeed(callbacks, undefined);
  yield* handlePostEnterSolveCase(itemIsrl);
}

/**
 * Starts the worker under the key of the screen, which is what lets exitSolveCase stop it.
 */
export function* enterSolveCase(action: Entry) {
  yield* startForScreen(action.payload.sagasUuid, () => enterSolveCaseWorker(action));
}

export function* exitSolveCase({ payload }: ReturnType<typeof solveActions.exitSolveCase>) {
  // Cancels before announcing the exit, so that work of the old visit is stopped by the time
  // others hear of it.
  yield* cancelForScreen(payload.sagasUuid);
  yield* put(solveActions.exitSolveCaseSuccess({ contextIsrl: payload.itemIsrl }));
}
