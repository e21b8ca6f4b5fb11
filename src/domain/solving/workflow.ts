import { submissionOf } from '@/domain/insights/unsent';
import { activeNavigationService } from '@/navigation/service';
import { outlasting } from '@/runtime/steps/outlasting';
import { every, takeLatestWithKey, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { caseSummaryActionTypes, solveActionTypes as types } from './actions';
import { enterSolveCase, exitSolveCase } from './entryWorkflow';
import { goToNextCase } from './nextCaseWorkflow';
import { runOfferTimer } from './offerTimerWorkflow';
import { bypassSolveCase, finishSolveCase, startSolveCase } from './solveWorkflow';
import { enterCaseSummary, exitCaseSummary } from './summaryWorkflow';

const screenInView = () => activeNavigationService.getCurrentRoute()?.key;

export const solveSagas: Watcher[] = [
  every(types.ENTER_SOLVE_CASE, enterSolveCase),
  every(types.EXIT_SOLVE_CASE.REQUEST, exitSolveCase),
  // The card takes no second press while it waits. Whoever leaves a call that hangs, and comes back or goes on to
  // another case, finds live buttons.
  takeLatestWithKey(types.START_SOLVE_CASE, startSolveCase, 'itemIsrl'),
  takeLatestWithKey(
    types.FINISH_SOLVE_CASE,
    outlasting(finishSolveCase, ({ itemIsrl }) => submissionOf(itemIsrl, 'solve')),
    'itemIsrl',
  ),
  takeLatestWithKey(types.BYPASS_SOLVE_CASE.REQUEST, bypassSolveCase, 'itemIsrl'),
  // A second press while the recommendations are fetched would pass over a case unseen. On another screen it is the first.
  takeLeadingWithKey(types.GO_TO_NEXT_CASE.REQUEST, goToNextCase, 'contextIsrl', screenInView),
  takeLatestWithKey(types.START_OFFER_TIMER, runOfferTimer, 'contextIsrl'),
  every(caseSummaryActionTypes.ENTER_CASE_SUMMARY, enterCaseSummary),
  every(caseSummaryActionTypes.EXIT_CASE_SUMMARY, exitCaseSummary),
];
