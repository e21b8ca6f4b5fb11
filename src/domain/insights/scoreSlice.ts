/*
 * Keeps score summaries by the text of their identifier, and the status of score requests by
 * request type and then by question insight. Both cases write to immer drafts, so the assignments
 * below do not change the previous state.
 */
import { createReducer } from '@reduxjs/toolkit';
import { isrlUtils } from '@/models/isrl';
import type { RequestStatus, ScoreSummary } from '@/models/score';
import { scoreActions } from './actions';

export interface ScoringState {
  /** By the text of the question insight's identifier. */
  impacts: Record<string, ScoreSummary>;
  requests: Record<string, { questionInsightId: Record<number, RequestStatus> }>;
}

/**
 * Adds the slice to the shared state type. The key is optional, so readers have to cope with its
 * absence.
 */
declare module '@/runtime/store/state' {
  interface AppState {
    SCORING?: ScoringState;
  }
}

const INITIAL_STATE: ScoringState = { impacts: {}, requests: {} };

export const scoringReducer = createReducer(INITIAL_STATE, (builder) =>
  builder
    .addCase(scoreActions.setScoreSummary, (state, { payload: { score } }) => {
      const key = isrlUtils.toString(score.metadata?.itemIsrl);
      // A score whose identifier gives no text is dropped; a second one for the same text replaces
      // the first.
      if (key) state.impacts[key] = score;
    })
    .addCase(scoreActions.setQuestionInsightRequestStatus, ({ requests }, { payload }) => {
      // The first status of a request type starts a new map, which is why the map has to be
      // assigned back afterwards.
      const statuses = requests[payload.requestType] ?? { questionInsightId: {} };
      statuses.questionInsightId[payload.questionInsightId] = payload.requestStatus;
      requests[payload.requestType] = statuses;
    }),
);
