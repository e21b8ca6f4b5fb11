/*
 * Puts the score card of a case into a titled section and gives it what it needs: the current
 * user, the suggested solutions of the first question, and a way to ask for the scores again. The
 * same retry function serves the `SafeView` around the card and the card's own link.
 */
import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { scoreActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { QuestionAnswerStatus } from '@/models/questionSolution';
import { InfoSection } from '@/ui/section/InfoSection';
import { SafeView } from '@/ui/section/SafeView';
import { type OfCase, useOfCase, useQuestionInsightIds, useReportMissingQuestion } from './hooks';
import { ScoreCard } from './ScoreCard';

export const ScoreSection = ({ contextIsrl }: OfCase) => {
  const dispatch = useDispatch();
  const currentUser = useSelector(myUserSelectors.getUser);
  const question = useOfCase(insightSelectors.questionsForContextIsrl, { contextIsrl })[0];
  const ids = useQuestionInsightIds(contextIsrl);
  const suggestedSolutions = useOfCase(insightSelectors.solutionsForQuestionIdV2, {
    contextIsrl,
    question,
    status: QuestionAnswerStatus.SUGGESTED,
  });
  useReportMissingQuestion('ScoreSection', contextIsrl, question);
  // The hooks stand above this return because React needs them to run in the same order on each
  // render.
  if (!question) return null;

  // Dispatches one request per question insight, so a retry isn't limited to the first question.
  const retryGetScore = () => {
    for (const id of ids) dispatch(scoreActions.getOrCreateScoreSummaryForQuestionInsight(id));
  };

  return (
    <InfoSection title={t('score_your_scores')}>
      <SafeView retryFunction={retryGetScore}>
        <ScoreCard
          contextIsrl={contextIsrl}
          currentUser={currentUser}
          suggestedSolutions={suggestedSolutions}
          retryGetScore={retryGetScore}
        />
      </SafeView>
    </InfoSection>
  );
};
