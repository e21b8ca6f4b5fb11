/*
 * Offers the solver's requests, which are start, bypass, skip, reveal and submit, as functions for
 * the answer prompt. All but skip go through run, which refuses a second request, shows the
 * progress bar, and clears both when the request reports its end. Reveal and submit first build
 * the current answer, and the host is told the outcome through its callbacks. Failures end in an
 * alert whose texts come from the service or from the step's name.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SOLVE_CASE_BYPASS, SOLVE_CASE_SKIP } from '@/base/analyticsEvents';
import type { ServiceError } from '@/base/apiErrors';
import { hasTwoPanes } from '@/base/device/panes';
import { t } from '@/base/strings';
import { insightActions } from '@/domain/insights/actions';
import { solveActions } from '@/domain/solving/actions';
import { caseEventProperties } from '@/domain/solving/selectors';
import type { Insight } from '@/models/insight';
import type { ISRL } from '@/models/isrl';
import type { Question } from '@/models/question';
import type { Recommendation } from '@/models/recommendation';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { alertOkay } from '@/ui/overlay/failures';
import { useSinglePress } from '@/ui/press/doublePress';
import type { Answer } from './useAnswer';

export const ANSWER_PROMPT_SOURCE = 'SolveCase_AnswerPrompt';

export interface SolveHost {
  itemIsrl: ISRL;
  question?: Question;
  currentRecommendation?: Recommendation;
  onSubmit(result: { finalizedInsight: Insight }): void;
  /** Whether it worked or not. */
  onBypass(): void;
  onRevealNextObservation(): void;
}

/**
 * The names are also parts of string keys: 'submit' leads to
 * solve_case_submit_generic_error_title. A new step needs its title and description among the
 * strings.
 */
type Step = 'start' | 'bypass' | 'reveal_next' | 'submit';

/** Says what the service said, or else which step has failed. */
export const alertSolveFailure = (step: Step, errors?: ServiceError[]) =>
  alertOkay(
    errors?.[0]?.title || t(`solve_case_${step}_generic_error_title`),
    errors?.[0]?.desc || t(`solve_case_${step}_generic_error_desc`),
  );

/**
 * Handed to each request by run. An action has to call alwaysCallback in the end, or the guard
 * stays set and later requests are refused.
 */
interface Endings {
  failureCallback(failure: { errors: ServiceError[] }): void;
  alwaysCallback(): void;
}

/**
 * With two panes the screen stays where it is; otherwise the home tab is opened first, and the
 * message appears in both cases.
 */
const tellNoMoreCases = () => {
  if (!hasTwoPanes()) void MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.HOME_TAB);
  alertOkay(t('no_cases_modal_title'), t('no_cases_modal_description'));
};

/** What the solver can ask for. One request runs at a time; presses meanwhile do nothing. */
export const useSolveRequests = (host: SolveHost, answer: Answer) => {
  const { itemIsrl, question, currentRecommendation } = host;
  const store = useStore<AppState>();
  // The state drives rendering, while the ref is for checks inside handlers, where the state of
  // the last render may be out of date.
  const [underWay, setUnderWay, underWayNow] = useStateAndRef<Step | undefined>(undefined);
  // On a fast line a finding is revealed before the second half of a double press, which would reveal another or submit.
  const singly = useSinglePress((request: () => void) => request());

  const trackPress = (object: string, more?: object) =>
    track(object, ANALYTICS_ACTION_EVENTS.CLICKED, {
      source: ANSWER_PROMPT_SOURCE,
      ...caseEventProperties(store.getState(), { itemIsrl }),
      ...more,
    });

  // Returns whether the request was started, so a caller can leave out what belongs to a real
  // start, such as tracking.
  const run = (step: Step, requestOf: (endings: Endings) => UnknownAction, afterwards?: () => void) => {
    if (underWayNow.current) return false;
    // The step and the bar are set before the request goes out. Should it end at once,
    // alwaysCallback would otherwise clear them first and they would stay on.
    setUnderWay(step);
    store.dispatch(showProgressBar(getDetailPanel()));
    store.dispatch(
      requestOf({
        failureCallback: ({ errors }) => alertSolveFailure(step, errors),
        alwaysCallback: () => {
          // The guard is released before afterwards runs, so that callback may begin another
          // request.
          setUnderWay(undefined);
          store.dispatch(hideProgressBar(getDetailPanel()));
          afterwards?.();
        },
      }),
    );
    return true;
  };

  return {
    /** What is changed now would go nowhere. */
    isSubmitting: underWay === 'submit',
    start: () => run('start', (endings) => solveActions.startSolveCase({ itemIsrl, ...endings })),
    bypass: () => {
      const request = (endings: Endings) =>
        solveActions.bypassSolveCase({ itemIsrl, currentRecommendation, ...endings });
      // A press that was refused is not tracked. The host's onBypass runs after the request has
      // ended, not here.
      if (run('bypass', request, host.onBypass)) trackPress(SOLVE_CASE_BYPASS);
    },
    skip: () => {
      // Skip does not go through run, so it checks the guard itself; it sets no step and shows no
      // bar. tellNoMoreCases is handed along as a callback.
      if (underWayNow.current) return;
      store.dispatch(solveActions.goToNextCase(currentRecommendation, true, itemIsrl, tellNoMoreCases));
      trackPress(SOLVE_CASE_SKIP, { currentRecommendation });
    },
    // Reveal and submit share one singly, so the second half of a double press on one cannot set
    // off the other. The next finding is reported to the host on success, after the current answer
    // has been sent along.
    reveal: () =>
      singly(() =>
        run('reveal_next', (endings) =>
          insightActions.createInsight({
            contextIsrl: itemIsrl,
            insight: answer.buildToSend().insight,
            successCallback: host.onRevealNextObservation,
            ...endings,
          }),
        ),
      ),
    submit: () =>
      singly(() => {
        // Built at the press, so it holds edits that the delayed draft has not saved yet.
        const { stored, insight, rationale } = answer.buildToSend();
        const { questionInsight } = stored;
        // There is nothing to attach the answer to. No service errors are passed, so the alert
        // uses the step's generic texts.
        if (!questionInsight) return alertSolveFailure('submit');
        // The rationale goes along when the question asks for one, even if it is blank, or when
        // something was written unasked. Otherwise the list is empty.
        run('submit', (endings) =>
          insightActions.updateQuestionInsightWithFinalInsightAndRationales({
            contextIsrl: itemIsrl,
            questionInsight,
            finalInsight: insight,
            rationales: question?.askForRationale || answer.explanation ? [rationale] : [],
            successCallback: host.onSubmit,
            ...endings,
          }),
        );
      }),
  };
};
