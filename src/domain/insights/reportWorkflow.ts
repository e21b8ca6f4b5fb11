import { put, select } from 'typed-redux-saga';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { succeed, takeResult } from '@/runtime/callbacks';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import type { AppState } from '@/runtime/store/state';
import { type InsightRequest, insightReportActions } from './actions';
import { resultOf } from './outcome';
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

/** Reports one of the collective's answers. */
export function* postInsightReport({
  payload,
}: ReturnType<typeof insightReportActions.submitInsightReportRequest>) {
  const { reportReason, reportExplanation } = payload;
  const asked = yield* select((state: AppState) => state.INSIGHT_REPORT);
  const reportedContextIsrls = asked?.reportedContextIsrls ?? [];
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
    if (resultOf(reply)) {
      succeed(payload, undefined);
      // Meanwhile the next answer may have been flagged, or the same one again.
      if ((yield* select((state: AppState) => state.INSIGHT_REPORT)) === asked)
        yield* put(insightReportActions.clearInsightReportAction());
      yield* tell(t('insight_report_success_title'), t('insight_report_success_body'));
    } else if (reply) {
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
