/*
 * Finds the one question of a case and wraps its answer card in a SafeView whose retry fetches the
 * solutions again. It also gathers what the answers screen needs, so the card only has to call
 * openAnswersScreen.
 */
import { useDispatch, useSelector } from 'react-redux';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { activeNavigationService } from '@/navigation/service';
import { SafeView } from '@/ui/section/SafeView';
import { type AnswerListeners, AnswerSolutionCard } from './AnswerSolutionCard';
import { type OfCase, useOfCase } from './hooks';

interface Props extends OfCase, AnswerListeners {
  refreshSuggestions?(): void;
}

/** The correct answer of a training case. A case of several questions has no single one. */
export const AnswerSolutionSection = ({ contextIsrl, refreshSuggestions, ...listeners }: Props) => {
  const dispatch = useDispatch();
  const currentUser = useSelector(myUserSelectors.getUser);
  // A second question is taken out only to learn whether there is one.
  const [question, another] = useOfCase(insightSelectors.questionsForContextIsrl, { contextIsrl });
  const finalInsightElements = useOfCase(insightSelectors.finalInsightElements, { contextIsrl });
  // Stands after all the hooks, which must run in the same order on every render.
  if (!question || another) return null;

  const { id: questionId, suggestionsStatus } = question;
  // Passes the user, the final insight elements and the suggestions status as they are at this
  // render, not as live values.
  const openAnswersScreen = () =>
    activeNavigationService.navigate('ViewAnswersScreen', {
      contextIsrl,
      currentUser,
      finalInsightElements,
      questionId,
      refreshSuggestions,
      suggestionsStatus,
    });

  return (
    <SafeView retryFunction={() => dispatch(insightActions.getQuestionSolutions(contextIsrl, questionId))}>
      <AnswerSolutionCard
        {...listeners}
        contextIsrl={contextIsrl}
        question={question}
        openAnswersScreen={openAnswersScreen}
      />
    </SafeView>
  );
};
