import { useSelector } from 'react-redux';
import { scoringSelectors } from '@/domain/insights/scoreSelectors';
import type { ISRL } from '@/models/isrl';
import { questionInsightIsrlText, type ScoreSummary } from '@/models/score';
import type { AppState } from '@/runtime/store/state';
import { useQuestionInsightIds } from './hooks';

/** Those of the user's scores in a case that have arrived. */
export const useScores = (contextIsrl: ISRL): ScoreSummary[] => {
  const itemIsrls = useQuestionInsightIds(contextIsrl).map(questionInsightIsrlText);
  return useSelector((state: AppState) => scoringSelectors.scoreSummarysForItemIsrls(state, { itemIsrls }));
};
