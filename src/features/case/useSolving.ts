/*
 * Leads a solver through the questions of one case and submits the solve after the last answer.
 * The current question is held as an index with an id and is matched against the live list in each
 * render, so it survives questions that come or go. A submit either shows the next question or
 * goes to `finish`, which leaves the answer prompt first and sends the request afterwards; if the
 * case is still unsolved when that ends, the question is shown again. Findings are revealed one by
 * one through the store, whatever question is open.
 */
import { type RefObject, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { NEW_FINDING } from '@/base/analyticsEvents';
import { captureException } from '@/base/reports';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { solveActions } from '@/domain/solving/actions';
import { getNextObservationIdToReveal } from '@/domain/solving/findings';
import { findingIds, solveStep } from '@/domain/solving/selectors';
import { alertSolveFailure } from '@/features/answering/useSolveRequests';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { CasePrompt } from '@/features/prompts/casePrompts';
import type { Insight } from '@/models/insight';
import { SolveStep } from '@/models/solveStep';
import { authActions } from '@/runtime/auth/actions';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import type { CaseProps } from './caseRoute';
import { _getInitialQuestionIdx, promptAfterSolve } from './caseRules';
import { followUpInPack } from './packFollowUp';
import { caseFacts, useCaseTracking } from './useCaseFacts';

interface Host {
  router: RefObject<PromptRouterHandle | null>;
  onGiftOffered(): void;
}

/** Leads from finding to finding and from question to question, and finishes the solve after the last. */
export const useSolving = (props: CaseProps, { router, onGiftOffered }: Host) => {
  const { itemIsrl, packIsrl } = props;
  const of = { contextIsrl: itemIsrl };
  const store = useStore<AppState>();
  const trackCase = useCaseTracking(itemIsrl);
  const { IMPACT_GIFTING } = useFeatureFlags({ itemIsrl });
  const questions = useSelector((state: AppState) =>
    insightSelectors.finalizedNonEmptyQuestionsForContextIsrl(state, of),
  );
  // The id is undefined where the list has no question at that index, as with an empty list. The
  // lookup by id then finds nothing, and the index alone decides.
  const chosenAt = (index: number) => ({ index, id: questions[index]?.id });
  // Read once from the store and not followed: what has been begun at mount decides the start, and
  // answers given later must not move the solver.
  const [chosen, setChosen] = useState(() => {
    const begun = insightSelectors.questionInsightsForContextIsrl(store.getState(), of);
    return chosenAt(_getInitialQuestionIdx(questions, begun));
  });
  // Tells a list that has become empty in the middle of answering from one that is empty because
  // answering has not begun.
  const hasBegun = useSelector(
    (state: AppState) => solveStep(state, { itemIsrl }) === SolveStep.QUESTION_ANSWER,
  );
  const [shouldAnimate, setShouldAnimate] = useState(false);
  const [isFinishing, setIsFinishing] = useState(false);
  // A question may be taken back while somebody is at it, or at a later one.
  const place = questions.findIndex(({ id }) => id === chosen.id);
  // The id goes before the index. With three questions and the second chosen, removing the first
  // gives place 0 and the same question stays; removing the second gives place -1, and index 1 now
  // holds the former third. For an empty list the inner minimum is -1, which is lifted to 0, where
  // there is no question.
  const questionIndex = place >= 0 ? place : Math.max(0, Math.min(chosen.index, questions.length - 1));
  const question = questions[questionIndex];
  // Setting state while rendering makes React render again at once, and with the corrected pair
  // the condition is false, which ends it. With an empty list the old pair is kept, so a question
  // that returns under its id is found again.
  if (question && (question.id !== chosen.id || questionIndex !== chosen.index))
    setChosen(chosenAt(questionIndex));

  const showQuestion = (index: number) => {
    setChosen(chosenAt(index));
    router.current?.switchTo({ prompt: CasePrompt.ANSWER });
  };

  /** With a fresh history: going back must never lead to the answer again. */
  const moveOn = () => {
    const { itemType, isCreatorMe } = caseFacts(store.getState(), itemIsrl);
    const prompt = promptAfterSolve({
      itemType,
      goesOnInPack: Boolean(packIsrl) && !isCreatorMe,
      mayGift: IMPACT_GIFTING,
    });
    if (prompt === CasePrompt.GIFT) onGiftOffered();
    router.current?.resetHistory();
    router.current?.switchTo({ prompt });
  };

  // The solver moves on before the request is sent, so nobody waits for the service. The callbacks
  // keep the `question` and `questionIndex` of the render in which the answer was submitted.
  const finish = (finalizedInsight: Insight) => {
    store.dispatch(authActions.registerForPushNotifications());
    store.dispatch(showProgressBar(getDetailPanel()));
    setShouldAnimate(false);
    setIsFinishing(true);
    moveOn();
    store.dispatch(
      solveActions.finishSolveCase({
        itemIsrl,
        // A failing follow-up is only reported, since the solve itself has gone through by then.
        successCallback: () => {
          store.dispatch(insightActions.getCollective(itemIsrl, question?.id));
          followUpInPack(store.getState(), props, finalizedInsight, trackCase).catch(captureException);
        },
        failureCallback: ({ errors }) => alertSolveFailure('submit', errors),
        // Whether the solver is led back depends on what the store says of the case, not on which
        // of the other callbacks ran.
        alwaysCallback: () => {
          setIsFinishing(false);
          store.dispatch(hideProgressBar(getDetailPanel()));
          if (!caseFacts(store.getState(), itemIsrl).isSolved) showQuestion(questionIndex);
        },
      }),
    );
  };

  // Both lists are read at the moment of the press. Where no finding is left, the revealed ones
  // are stored again unchanged.
  const revealNext = () => {
    const observationIds = findingIds(store.getState(), { itemIsrl });
    const revealedObservationIds = insightSelectors.revealedObservationIds(store.getState(), of);
    const next = getNextObservationIdToReveal({ observationIds, revealedObservationIds });
    const revealed = next ? [...revealedObservationIds, next] : revealedObservationIds;
    setShouldAnimate(true);
    store.dispatch(insightActions.setRevealedObservationIds(itemIsrl, revealed));
    trackCase(NEW_FINDING, ANALYTICS_ACTION_EVENTS.VIEWED, {
      newly_revealed_observation_id: next,
      num_observations_revealed: revealed.length,
      revealed_observation_ids: revealedObservationIds,
      observation_ids: observationIds,
    });
  };

  return {
    shouldAnimate,
    isFinishing,
    /** The author has taken back the only question, perhaps before the solver came back to the case. */
    isQuestionGone: !question && hasBegun,
    showQuestion,
    promptProps: {
      itemIsrl,
      question,
      questionIndex,
      totalNumQuestions: questions.length,
      currentRecommendation: props.currentRecommendation,
      // With three questions, a submit at index 0 or 1 shows the next one, and a submit at index 2
      // finishes. The insight is used for the last question alone.
      onSubmit: ({ finalizedInsight }: { finalizedInsight: Insight }) =>
        questionIndex < questions.length - 1 ? showQuestion(questionIndex + 1) : finish(finalizedInsight),
      onBypass: moveOn,
      onRevealNextObservation: revealNext,
    },
  };
};
