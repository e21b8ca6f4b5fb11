import { createSelector } from '@reduxjs/toolkit';
import { type RequestStatus, type ScoreSummary, scoreMetricsEnum } from '@/models/score';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import type { ScoringState } from './scoreSlice';

export interface OfScores {
  /** The texts of the question insights' identifiers. */
  itemIsrls?: readonly string[];
}

const NO_SCORES: ScoringState['impacts'] = {};

const allScoreSummarys = (state: AppState) => state.SCORING?.impacts ?? NO_SCORES;

// By the texts, so that a caller may make its list anew each time.
const scoreSummarysForItemIsrls = createSelector(
  [allScoreSummarys, (_: AppState, { itemIsrls = [] }: OfScores) => itemIsrls.join(' ')],
  (scores, texts): ScoreSummary[] => keepList(texts.split(' ').flatMap((text) => scores[text] ?? [])),
);

export const scoringSelectors = {
  allScoreSummarys,
  scoreSummarysForItemIsrls,
  /** Where the first right term stands in the user's final answer. */
  firstMatchedIndex: (state: AppState, of: OfScores): number | undefined =>
    scoreSummarysForItemIsrls(state, of)
      .flatMap(({ data }) => data?.metrics ?? [])
      .filter(({ label }) => label === scoreMetricsEnum.FINAL_MATCH_INDEX)
      .at(-1)?.value,
  statusForQuestionScoringRequest: (
    state: AppState,
    questionInsightId: number | undefined,
    requestType: string,
  ): RequestStatus | undefined =>
    state.SCORING?.requests[requestType]?.questionInsightId[questionInsightId ?? 0],
};
