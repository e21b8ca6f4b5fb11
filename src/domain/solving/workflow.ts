import { every, leading, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { caseSummaryActionTypes, solveActionTypes as types } from './actions';
import { enterSolveCase, exitSolveCase } from './entryWorkflow';
import { goToNextCase } from './nextCaseWorkflow';
import { runOfferTimer } from './offerTimerWorkflow';
import { bypassSolveCase, finishSolveCase, startSolveCase } from './solveWorkflow';
import { enterCaseSummary, exitCaseSummary } from './summaryWorkflow';

export const solveSagas: Watcher[] = [
  every(types.ENTER_SOLVE_CASE, enterSolveCase),
  every(types.EXIT_SOLVE_CASE.REQUEST, exitSolveCase),
  leading(types.START_SOLVE_CASE, startSolveCase),
  leading(types.FINISH_SOLVE_CASE, finishSolveCase),
  leading(types.BYPASS_SOLVE_CASE.REQUEST, bypassSolveCase),
  // A second press while the recommendations are fetched would pass over a case unseen.
  leading(types.GO_TO_NEXT_CASE.REQUEST, goToNextCase),
  takeLatestWithKey(types.START_OFFER_TIMER, runOfferTimer, 'contextIsrl'),
  every(caseSummaryActionTypes.ENTER_CASE_SUMMARY, enterCaseSummary),
  every(caseSummaryActionTypes.EXIT_CASE_SUMMARY, exitCaseSummary),
];
