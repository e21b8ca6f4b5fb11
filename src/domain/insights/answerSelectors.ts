/*
 * Reads insights and their elements from one case's entry in the store, narrowing from the case to
 * a question and then to a single insight. The selectors for a question build on each other: the
 * case's list is filtered and put in id order, and that list is sorted by age to find the newest
 * and the final insight. Elements are joined to their insight by uuid, so an insight that has no
 * id yet can have them too.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { DateTime } from '@/base/dateTime';
import type { Insight, InsightElement } from '@/models/insight';
import { byPosition } from '@/models/insightOrder';
import type { IsrlFields } from '@/models/isrl';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import { entryOf, field, type OfCase, type OfQuestionInsight, questionInsightIdOf } from './entry';
import { type OfScores, scoringSelectors } from './scoreSelectors';

interface OfInsight extends OfCase {
  insightUuid?: string | null;
  includeDeleted?: boolean;
}

const insightUuidOf = (_: AppState, { insightUuid }: OfInsight) => insightUuid;
const includeDeletedOf = (_: AppState, { includeDeleted = false }: OfInsight) => includeDeleted;

/**
 * Whole seconds, so 12400 and 12900 both become 12 and count as the same moment; a missing time
 * gives undefined.
 */
const secondOf = (time?: DateTime | null) => (time ? Math.floor(time.valueOf() / 1000) : undefined);

/** What decides which of two insights is the newer; a value that one of them lacks leaves it to the next. */
const AGE_KEYS: ((insight: Insight) => number | undefined)[] = [
  ({ submittedAt }) => secondOf(submittedAt),
  ({ id }) => id,
  ({ updatedAt }) => secondOf(updatedAt),
  ({ createdAt }) => secondOf(createdAt),
];

/**
 * The first usable difference decides. A missing value makes the difference NaN, which is falsy
 * like 0, so find skips both. Two insights submitted in the same second with ids 7 and 9 give 0,
 * then -2, so the one with id 7 is older; if either has no id, updatedAt is tried next.
 */
const olderFirst = (a: Insight, b: Insight) =>
  AGE_KEYS.map((keyOf) => (keyOf(a) ?? Number.NaN) - (keyOf(b) ?? Number.NaN)).find(Boolean) ?? 0;

const isFinal = ({ finalAnswer }: Insight) => finalAnswer;
const findingsSeen = ({ observationIds }: Insight) => observationIds?.length ?? 0;

const inOrder = (elements: InsightElement[], includeDeleted: boolean) =>
  keepList(byPosition(elements.filter(({ deleted }) => includeDeleted || !deleted)));

const insightsForContextIsrl = createSelector([field('insightsLocal')], (insights) =>
  keepList(Object.values(insights)),
);

/**
 * An insight without an id counts as 0 and comes first. activeInsightForQuestionInsightId leans on
 * this order: its sort is stable and it takes the last, so of two that have seen equally many
 * findings the higher id wins.
 */
const insightsForQuestionInsightId = createSelector(
  [insightsForContextIsrl, questionInsightIdOf],
  (insights, id) =>
    keepList(
      insights
        .filter(({ questionInsightId }) => questionInsightId === id)
        .sort((a, b) => (a.id ?? 0) - (b.id ?? 0)),
    ),
);

/**
 * The copy is needed because sort and reverse work in place and the input is another selector's
 * cached result.
 */
const sortedInsightsForQuestionInsightId = createSelector([insightsForQuestionInsightId], (insights) =>
  keepList([...insights].sort(olderFirst).reverse()),
);

/** The newest: an earlier one may have reached the service before the rest of its submission failed. */
const finalInsightForQuestionInsightId = (state: AppState, of: OfQuestionInsight) =>
  sortedInsightsForQuestionInsightId(state, of).find(isFinal);

/**
 * Without a uuid nothing matches, not even elements that lack one themselves.
 */
const insightElementsForInsightUuid = createSelector(
  [field('insightElementsLocal'), insightUuidOf, includeDeletedOf],
  (elements, uuid, includeDeleted) =>
    inOrder(
      Object.values(elements).filter(({ insightUuid }) => uuid && insightUuid === uuid),
      includeDeleted,
    ),
);

/** The terms that last came with the insight itself. */
const getInsightElementsForInsightUuid = (state: AppState, of: OfInsight): InsightElement[] | undefined =>
  entryOf(state, of).insightUuidToInsightElements[of.insightUuid ?? ''];

/** The attempts at answering a question, and their terms. */
export const answerSelectors = {
  insightsForContextIsrl,
  finalInsightForContextIsrl: (state: AppState, of: OfCase) =>
    insightsForContextIsrl(state, of).find(isFinal),
  // The check on id keeps an insight without one from matching when no insightIsrl was given, as
  // undefined would equal undefined.
  insightForContextIsrlAndInsightId: (state: AppState, of: OfCase & { insightIsrl?: IsrlFields | null }) =>
    insightsForContextIsrl(state, of).find(({ id }) => id && id === of.insightIsrl?.objectId),
  insightsForQuestionInsightId,
  /** Of those not yet submitted, the one that has seen the most findings. */
  activeInsightForQuestionInsightId: createSelector([insightsForQuestionInsightId], (insights) =>
    insights
      .filter(({ submittedAt }) => !submittedAt)
      .sort((a, b) => findingsSeen(a) - findingsSeen(b))
      .at(-1),
  ),
  finalInsightForQuestionInsightId,
  sortedInsightsForQuestionInsightId,
  latestInsightForQuestionInsightId: (state: AppState, of: OfQuestionInsight): Insight | undefined =>
    sortedInsightsForQuestionInsightId(state, of)[0],

  getInsightUuidToInsightElements: field('insightUuidToInsightElements'),
  insightElementsForInsightUuid,
  insightElementsForInsightUuid_Alternate: createSelector(
    [getInsightElementsForInsightUuid, includeDeletedOf],
    (elements, includeDeleted) => elements && inOrder(elements, includeDeleted),
  ),
  getInsightElementsForInsightUuid,
  getInsightElementsForInsightUuidSorted: createSelector([getInsightElementsForInsightUuid], (elements) =>
    inOrder(elements ?? [], true),
  ),
  firstMatchedInsightElement: (state: AppState, of: OfInsight & OfScores) => {
    const matched = scoringSelectors.firstMatchedIndex(state, of);
    // Compares with the stored position and not the index in this list, which shifts once deleted
    // elements are left out.
    return insightElementsForInsightUuid(state, of).find(({ position }) => position === matched);
  },
  /** The terms of the final answer to the first question. */
  finalInsightElements: (state: AppState, of: OfInsight) => {
    const questionInsightId = entryOf(state, of).contextInsight?.questionInsightIds[0];
    const insight = finalInsightForQuestionInsightId(state, { ...of, questionInsightId });
    // Elements refer to their insight by the uuid the client gave it, so that is the key handed
    // on; without a final insight the result is undefined.
    return (
      insight && insightElementsForInsightUuid(state, { ...of, insightUuid: insight.clientGeneratedUuid })
    );
  },
};
