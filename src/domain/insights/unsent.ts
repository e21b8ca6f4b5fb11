import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import type { Insight } from '@/models/insight';
import { InsightData } from '@/models/insightData';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';

/** Names the step of handing something in about a case: the answer to the question insight of that id, or what it says. */
export const submissionOf = (contextIsrl: AnyIsrl, what: string | number = '') => ({
  of: `${isrlUtils.toString(contextIsrl)} ${what}`,
  key: 'handedIn',
});

/** The terms are there for another try, but they are nobody's answer yet, and have revealed no finding. */
export const asDraft = (insight: Insight): Insight => ({
  ...insight,
  finalAnswer: false,
  submittedAt: undefined,
});

const missingOn = ({ insightsLocal, insightsServer }: InsightData) =>
  Object.entries(insightsLocal).filter(([uuid]) => !insightsServer[uuid]);

/** Nobody waits any more for the answer to what was being handed in. */
export const afterRestart = (entry: InsightData): InsightData => {
  const drafts = missingOn(entry).flatMap(([uuid, one]) => (one.submittedAt ? [[uuid, asDraft(one)]] : []));
  if (drafts.length === 0) return entry;
  return { ...entry, insightsLocal: { ...entry.insightsLocal, ...Object.fromEntries(drafts) } };
};

/** What somebody has written on the way to solving a case, and only this device has. */
export const unsentAnswers = (entry: InsightData): InsightData | undefined => {
  const { FINALIZED, DELETED } = INSIGHT_STATUS_ENUM;
  if (entry.contextInsight?.status === FINALIZED) return undefined;
  const insights = missingOn(entry).filter(([, { insightElements }]) => insightElements?.length);
  const reasons = Object.entries(entry.rationales).filter(
    ([, { id, text, status }]) => !id && text && status !== DELETED,
  );
  if (insights.length + reasons.length === 0) return undefined;
  return InsightData.fromJS({
    insightsLocal: Object.fromEntries(insights),
    insightUuidToInsightElements: Object.fromEntries(
      insights.map(([uuid, { insightElements }]) => [uuid, insightElements]),
    ),
    rationales: Object.fromEntries(reasons),
    updatedLastInReducer: entry.updatedLastInReducer,
  });
};
