import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { captureException } from '@/base/reports';
import { insightSelectors } from '@/domain/insights/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { Question } from '@/models/question';
import type { AppState } from '@/runtime/store/state';

export interface OfCase {
  contextIsrl: ISRL;
}

/** What a selector says of one case, or of one of its questions. */
export const useOfCase = <Of extends OfCase, Value>(
  selector: (state: AppState, of: Of) => Value,
  of: Of,
): Value => useSelector((state: AppState) => selector(state, of));

const NO_IDS: number[] = [];

export const useQuestionInsightIds = (contextIsrl: ISRL): number[] =>
  useOfCase(insightSelectors.contextInsightForContextIsrl, { contextIsrl })?.questionInsightIds ?? NO_IDS;

/** A summary without a question is a fault that the user can't see, and we should hear of. */
export const useReportMissingQuestion = (section: string, contextIsrl: ISRL, first: Question | undefined) => {
  const isMissing = !first;
  const text = isrlUtils.toString(contextIsrl);
  useEffect(() => {
    if (isMissing) captureException(new Error(`No question found for ${section}`), { contextIsrl: text });
  }, [isMissing, section, text]);
};
