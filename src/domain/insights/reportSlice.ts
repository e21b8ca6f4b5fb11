import { createReducer } from '@reduxjs/toolkit';
import { insightReportActions } from './actions';

/** The answer that is being reported, on its way from its row to the prompt. */
interface InsightReportState {
  showReportPrompt: boolean;
  reportedContextName: string | null;
  reportedContextIsrls: unknown[];
}

declare module '@/runtime/store/state' {
  interface AppState {
    INSIGHT_REPORT?: InsightReportState;
  }
}

export const INITIAL_REPORT_STATE: InsightReportState = {
  showReportPrompt: false,
  reportedContextName: null,
  reportedContextIsrls: [],
};

export const insightReportReducer = createReducer(INITIAL_REPORT_STATE, (builder) =>
  builder
    .addCase(insightReportActions.setInsightReportRequest, (_, { payload }) => ({
      showReportPrompt: payload?.showInsightReport,
      reportedContextName: payload?.reportedContextName,
      reportedContextIsrls: payload?.reportedContextIsrls,
    }))
    .addCase(insightReportActions.clearInsightReportAction, () => INITIAL_REPORT_STATE),
);
