import { put, select } from 'typed-redux-saga';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { type Callbacks, succeed, takeResult } from '@/runtime/callbacks';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { type Again, outlasting } from '@/runtime/steps/outlasting';
import type { AppState } from '@/runtime/store/state';
import { type InsightRequest, insightReportActions } from './actions';
import { insightApi, postReportForInsight } from './service';

/** Reports a whole case. */
export function* postReport({ payload }: InsightRequest<'postReport'>) {
  const { contextIsrl, reason, explanation, ...callbacks } = payload;
  const reply = yield* callWithRetry(null, null, insightApi.postReport, { contextIsrl, reason, explanation });
  const report = takeResult(reply, callbacks);
  if (report) succeed(callbacks, { report });
}

const tell = (title: string, message: string) =>
  CvnAlertModal.errorFromSaga(title, message, [
    { title: t('okay'), type: ButtonClass.primary, onPress: CvnAlertModal.dismiss },
  ]);

interface InsightReport extends Again, Callbacks {
  reportReason: string;
  reportExplanation?: string;
  reportedContextIsrls: unknown[];
}

function* sendInsightReport({ payload }: { payload: InsightReport }) {
  const { reportReason, reportExplanation, reportedContextIsrls, isAgain } = payload;
  // What is flagged after a restart is another answer.
  const asked = isAgain ? null : yield* select((state: AppState) => state.INSIGHT_REPORT);
  yield* put(showProgressBar(getDetailPanel()));
  try {
    const reply = yield* callWithRetry(
      null,
      null,
      postReportForInsight,
      reportedContextIsrls,
      reportReason,
      reportExplanation,
    );
    if (takeResult(reply, payload)) {
      succeed(payload, undefined);
      // Meanwhile the next answer may have been flagged, or the same one again.
      if ((yield* select((state: AppState) => state.INSIGHT_REPORT)) === asked)
        yield* put(insightReportActions.clearInsightReportAction());
      yield* tell(t('insight_report_success_title'), t('insight_report_success_body'));
    } else if (reply && !isAgain) {
      captureException(new Error('Failed to post insight report'), {
        reportedContextIsrls,
        errors: reply.errors,
      });
      yield* tell(t('insight_report_failure_title'), t('insight_report_failure_body'));
    }
  } finally {
    yield* put(hideProgressBar(getDetailPanel()));
  }
}

const sendOutlasting = outlasting(sendInsightReport, ({ reportedContextIsrls }) => ({
  of: JSON.stringify(reportedContextIsrls),
  key: 'report',
}));

/** Reports one of the collective's answers. */
export function* postInsightReport({
  type,
  payload,
}: ReturnType<typeof insightReportActions.submitInsightReportRequest>) {
  const { reportedContextIsrls = [] } = (yield* select((state: AppState) => state.INSIGHT_REPORT)) ?? {};
  // One that is sent again names its own.
  yield* sendOutlasting({ type, payload: { reportedContextIsrls, ...payload } });
}
