/*
 * Defines what is dispatched when a case is entered, started, finished, bypassed or left, and when
 * its summary is entered or left. Creators with a function fill in defaults, so that sagas find
 * those fields set; the others pass their payload on as given. Many payloads hold callbacks, which
 * makes these actions unfit for serialising.
 */
import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import type { ITEM_ENTER_METHOD } from '@/base/enums';
import { createRequestTypes } from '@/base/requestTypes';
import type { AnyIsrl, ISRL } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import type { Recommendation } from '@/models/recommendation';
import type { Callbacks } from '@/runtime/callbacks';
import type { Again } from '@/runtime/steps/outlasting';

/**
 * Entries made by createRequestTypes are families with members such as REQUEST and SUCCESS, while
 * the rest are single types. Listen to a member of a family, not to the family itself.
 */
export const solveActionTypes = {
  ENTER_SOLVE_CASE: 'SOLVE_CASE:ENTER',
  EXIT_SOLVE_CASE: createRequestTypes('SOLVE_CASE:EXIT'),
  START_SOLVE_CASE: 'SOLVE_CASE:START',
  FINISH_SOLVE_CASE: 'SOLVE_CASE:FINISH',
  GO_TO_NEXT_CASE: createRequestTypes('SOLVE_CASE:GO_TO_NEXT_CASE'),
  BYPASS_SOLVE_CASE: createRequestTypes('SOLVE_CASE:BYPASS'),
  START_OFFER_TIMER: 'SOLVE_CASE:START_OFFER_TIMER',
} as const;

export const caseSummaryActionTypes = {
  ENTER_CASE_SUMMARY: 'CASE_SUMMARY:ENTER',
  EXIT_CASE_SUMMARY: 'CASE_SUMMARY:EXIT',
} as const;

/** A screen's stay in a case. What still runs under its key is cancelled when it leaves. */
interface Visit {
  /**
   * Must be the same on entering and on leaving, because exitSolveCase cancels by this key what
   * enterSolveCase started under it.
   */
  sagasUuid: string;
  itemIsrl: ISRL;
}

/**
 * Success brings no value, and failure brings the list of errors.
 */
interface Entry extends Visit, Callbacks<void, ServiceError[]> {
  /**
   * True for a refresh within a visit that has begun. The entry saga then does not start following
   * the author's corrections a second time.
   */
  refreshData?: boolean;
}

export interface SolveRequest extends Callbacks {
  itemIsrl: ISRL;
}

const types = solveActionTypes;

/**
 * Leaving takes two actions: the screen dispatches exitSolveCase, and the saga dispatches
 * exitSolveCaseSuccess once the screen's tasks are cancelled. In goToNextCase the navigation stack
 * is reset unless the caller passes false; leaving the argument out counts as true.
 */
export const solveActions = {
  enterSolveCase: createAction(
    types.ENTER_SOLVE_CASE,
    ({ refreshData = false, ...rest }: Entry & { itemEnterMethod?: ITEM_ENTER_METHOD }) => ({
      payload: { ...rest, refreshData },
    }),
  ),
  exitSolveCase: createAction<Visit>(types.EXIT_SOLVE_CASE.REQUEST),
  exitSolveCaseSuccess: createAction<{ contextIsrl: ISRL }>(types.EXIT_SOLVE_CASE.SUCCESS),
  /** A case has one timer, the newest: for the time to accept its offer, or for the time to fulfil it. */
  startOfferTimer: createAction<{ contextIsrl: ISRL; offer: Offer; window: 'accept' | 'fulfill' }>(
    types.START_OFFER_TIMER,
  ),
  startSolveCase: createAction<SolveRequest>(types.START_SOLVE_CASE),
  finishSolveCase: createAction<Callbacks & Again & { itemIsrl: AnyIsrl }>(types.FINISH_SOLVE_CASE),
  bypassSolveCase: createAction<SolveRequest & { currentRecommendation?: Recommendation }>(
    types.BYPASS_SOLVE_CASE.REQUEST,
  ),
  goToNextCase: createAction(
    types.GO_TO_NEXT_CASE.REQUEST,
    (
      recommendation: Recommendation | null | undefined,
      skipCase: boolean,
      contextIsrl: ISRL | null | undefined,
      noRecommendationsCallback?: () => void,
      retryCallback?: (() => void) | null,
      resetNavStack: boolean = true,
    ) => ({
      payload: {
        recommendation,
        skipCase,
        contextIsrl,
        noRecommendationsCallback,
        retryCallback,
        resetNavStack,
      },
    }),
  ),
};

/**
 * Both flags come after the rest and default to false, so a summary neither refreshes nor fetches
 * recommendations unless asked to.
 */
export const caseSummaryActions = {
  enterCaseSummary: createAction(
    caseSummaryActionTypes.ENTER_CASE_SUMMARY,
    ({
      refreshData = false,
      shouldGetNextRecommendations = false,
      ...rest
    }: Entry & { shouldGetNextRecommendations?: boolean }) => ({
      payload: { ...rest, refreshData, shouldGetNextRecommendations },
    }),
  ),
  exitCaseSummary: createAction<Visit>(caseSummaryActionTypes.EXIT_CASE_SUMMARY),
};
