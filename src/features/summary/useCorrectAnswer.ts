import { useState } from 'react';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { insightSelectors } from '@/domain/insights/selectors';
import type { ISRL } from '@/models/isrl';
import { QuestionAnswerStatus, type QuestionSolution } from '@/models/questionSolution';
import { useOfCase } from './hooks';
import { useScoreFailure, useScores } from './useScores';

const creatorsSolutionIn = (solutions: readonly QuestionSolution[]) =>
  solutions
    .filter(({ status, isCreatorSolution }) => status === QuestionAnswerStatus.ACCEPTED && isCreatorSolution)
    .sort((a, b) => (a.id ?? 0) - (b.id ?? 0))[0];

/**
 * The intended answer, and how the user's compares with it. Once it is known it no longer changes. Null where nobody
 * has given one.
 */
export const useCorrectAnswer = (contextIsrl: ISRL, solutions?: readonly QuestionSolution[]) => {
  const scores = useScores(contextIsrl);
  const hasNoScore = useScoreFailure(contextIsrl);
  const isViewer = useOfCase(itemSettingSelectors.isViewerOrHigher, { contextIsrl });
  const hasAnswered = Boolean(useOfCase(insightSelectors.finalInsightElements, { contextIsrl }));
  const [found, setFound] = useState<{ term: string; description: string }>();

  const solution = creatorsSolutionIn(solutions ?? []);
  if (solution && !found?.description && hasAnswered && (scores.length > 0 || isViewer)) {
    const total = scores.reduce((sum, { data }) => sum + (data?.total.value ?? 0), 0);
    const description = t(total > 0 || isViewer ? 'case_correct_differential' : 'case_differential_no_match');
    setFound({ term: found?.term ?? solution.term, description });
  } else if (solution && !found && hasAnswered && hasNoScore) {
    // The verdict may still come with a retry.
    setFound({ term: solution.term, description: '' });
  }
  if (solutions && !solution && !found) return null;
  if (hasAnswered) return found;
  // A reader who never solved the case has no verdict to wait for, and may be the one who corrects its answer.
  return isViewer && solution ? { term: solution.term, description: '' } : undefined;
};
