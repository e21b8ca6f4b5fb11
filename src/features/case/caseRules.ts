import { ItemType_Client } from '@/base/enums';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { QuestionInsight } from '@/models/contextInsight';
import type { Question } from '@/models/question';
import { SolveStep } from '@/models/solveStep';

interface Standing {
  step: SolveStep;
  itemType: ItemType_Client;
  isViewerOrHigher: boolean;
}

interface ScreenFacts extends Standing {
  isDraft: boolean;
  isOpenedForEditing: boolean;
}

/** Whether a case shows as the workspace around its chat, and not as the page on which it is solved. */
export const showsWorkspace = ({
  step,
  itemType,
  isViewerOrHigher,
  isDraft,
  isOpenedForEditing,
}: ScreenFacts) =>
  (itemType !== ItemType_Client.TRAINING_CASE && (isViewerOrHigher || step === SolveStep.SOLVE_COMPLETED)) ||
  (isDraft && isViewerOrHigher) ||
  isOpenedForEditing;

interface PromptFacts extends Standing {
  mayViewComments: boolean;
  /** The user made the case, and its order waits to hear whether it helped. */
  awaitsBenefit: boolean;
  isSolverFromPack: boolean;
  /** The user has begun, and the author has taken back the only question. */
  isQuestionGone?: boolean;
}

/** The card to which the case falls back. */
export const _getDefaultPrompt = (facts: PromptFacts): CasePrompt => {
  const { step, isViewerOrHigher, isQuestionGone } = facts;
  const isSolved = step === SolveStep.SOLVE_COMPLETED;
  if (facts.awaitsBenefit && (isSolved || isViewerOrHigher)) return CasePrompt.BENEFIT;
  const isAnswering = step === SolveStep.QUESTION_ANSWER && !isQuestionGone;
  if (facts.isSolverFromPack && !isAnswering) return CasePrompt.PACK;
  if (isViewerOrHigher) return facts.mayViewComments ? CasePrompt.CHAT : CasePrompt.NEXT;
  if (!isSolved) return isQuestionGone ? CasePrompt.NEXT : CasePrompt.ANSWER;
  return facts.itemType === ItemType_Client.INSIGHT_CASE ? CasePrompt.CHAT : CasePrompt.NEXT;
};

/** The first question that the user has not handed in. */
export const _getInitialQuestionIdx = (
  questions: readonly Pick<Question, 'id'>[],
  questionInsights: readonly Pick<QuestionInsight, 'questionId' | 'status'>[],
) =>
  Math.max(
    0,
    questions.findIndex(
      ({ id }) => !QuestionInsight.isSubmitted(questionInsights.find(({ questionId }) => questionId === id)),
    ),
  );

/** The card that follows the last answer. */
export const promptAfterSolve = (facts: {
  itemType: ItemType_Client;
  goesOnInPack: boolean;
  mayGift: boolean;
}) => {
  const isTraining = facts.itemType === ItemType_Client.TRAINING_CASE;
  if (!isTraining && facts.itemType !== ItemType_Client.INSIGHT_CASE) return CasePrompt.NEXT;
  if (facts.goesOnInPack) return CasePrompt.PACK;
  if (!isTraining) return CasePrompt.CHAT;
  return facts.mayGift ? CasePrompt.GIFT : CasePrompt.NEXT;
};
