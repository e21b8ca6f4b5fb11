/*
 * Reads from the store how the scoring of a user's answers in a case stands. Both hooks start from
 * the same insight ids: one collects the scores, the other looks at the state of the requests for
 * them.
 */
import { useSelector } from 'react-redux';
import { scoringSelectors } from '@/domain/insights/scoreSelectors';
import { scoreSocketTypes } from '@/domain/insights/socketTypes';
import type { ISRL } from '@/models/isrl';
import { questionInsightIsrlText, RequestStatus, type ScoreSummary } from '@/models/score';
import type { AppState } from '@/runtime/store/state';
import { useQuestionInsightIds } from './hooks';

const SCORE_REQUEST = scoreSocketTypes.REQUEST_TYPES.GET_OR_CREATE_SCORE_FOR_QUESTION_INSIGHT;

/** Those of the user's scores in a case that have arrived. */
export const useScores = (contextIsrl: ISRL): ScoreSummary[] => {
  // The selector looks scores up by the text form of an id, whereas the request status below takes
  // the id itself.
  const itemIsrls = useQuestionInsightIds(contextIsrl).map(questionInsightIsrlText);
  return useSelector((state: AppState) => scoringSelectors.scoreSummarysForItemIsrls(state, { itemIsrls }));
};

/** Whether one of them did not come. */
export const useScoreFailure = (contextIsrl: ISRL): boolean => {
  const ids = useQuestionInsightIds(contextIsrl);
  // One failure is enough, even if other scores have arrived. Without ids the answer is false.
  return useSelector((state: AppState) =>
    ids.some(
      (id) =>
        scoringSelectors.statusForQuestionScoringRequest(state, id, SCORE_REQUEST) === RequestStatus.FAILURE,
    ),
  );
};
