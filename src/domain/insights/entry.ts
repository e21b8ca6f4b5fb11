import { InsightData } from '@/models/insightData';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

/** The answers to each case, by the text of the case's identifier. */
export type InsightState = Record<string, InsightData>;

declare module '@/runtime/store/state' {
  interface AppState {
    INSIGHT?: InsightState;
  }
}

export interface OfCase {
  contextIsrl?: AnyIsrl;
  itemIsrl?: AnyIsrl;
}
export interface OfQuestion extends OfCase {
  question?: { id?: number } | null;
  questionId?: number | null;
}
export interface OfQuestionInsight extends OfCase {
  questionInsight?: { id?: number } | null;
  questionInsightId?: number | null;
}

// One for all cases of which nothing is known: a new one for each call would redraw their screens at every action.
const NOTHING_KNOWN = Object.freeze(InsightData.fromJS({}));

export const caseKeyOf = (_: AppState, { contextIsrl, itemIsrl }: OfCase) =>
  isrlUtils.toString(contextIsrl || itemIsrl);

export const entryOf = (state: AppState, of: OfCase): InsightData =>
  state.INSIGHT?.[caseKeyOf(state, of)] ?? NOTHING_KNOWN;

/** Makes the selector of one field of a case's entry. */
export const field =
  <Name extends keyof InsightData>(name: Name) =>
  (state: AppState, of: OfCase) =>
    entryOf(state, of)[name];

/** 0 where none is named: no record has that id. */
export const questionIdOf = (_: AppState, { question, questionId }: OfQuestion) =>
  question?.id ?? questionId ?? 0;
export const questionInsightIdOf = (_: AppState, { questionInsight, questionInsightId }: OfQuestionInsight) =>
  questionInsight?.id ?? questionInsightId ?? 0;
