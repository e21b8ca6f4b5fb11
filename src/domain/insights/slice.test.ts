/*
 * Checks the insight reducer together with the selectors that read its state. Each test builds a
 * state by running actions through the reducer from an empty start, then asks the selectors, so
 * most expectations hold for the two as a pair. The helpers below make records with predictable
 * ids and uuids, and the order in which actions are passed is the order in which they reach the
 * store.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { InsightTransform } from '@/domain/cases/transforms';
import { ContextInsight } from '@/models/contextInsight';
import type { Incoming } from '@/models/incoming';
import { Insight, InsightElement } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { createItemIsrl } from '@/models/itemIsrl';
import { Rationale } from '@/models/rationale';
import { insightActions } from './actions';
import { insightActionTypes as types } from './actionTypes';
import { insightSelectors as select } from './selectors';
import { insightReducer } from './slice';

const contextIsrl = isrlUtils.toString(createItemIsrl(128, 'case'));
const of = { contextIsrl };

/**
 * Runs the actions in turn and puts the result under the key the selectors read. No store or
 * middleware takes part.
 */
const after = (...actions: UnknownAction[]) => ({ INSIGHT: actions.reduce(insightReducer, {}) });
const idsOf = (records: { id?: number | null }[]) => records.map(({ id }) => id);

/**
 * Makes a raw question insight. A negative id stands for a placeholder that the service has not
 * stored yet; the position is that of the question within the case.
 */
const answerTo = (
  questionId: number,
  id: number,
  { position = 0, teachingPoints, ...fields }: Incoming = {},
) => ({
  id,
  question: { id: questionId, position, contextIsrl, teachingPoints },
  ...fields,
});
/**
 * Builds a success action with a whole record. By default it is a fetched one in progress; the
 * family decides whether the reducer replaces or merges.
 */
const arrives = (questionInsights: Incoming[], family = types.GET_CONTEXT_INSIGHT, status = 'IP') => ({
  type: family.SUCCESS,
  payload: { contextIsrl, contextInsight: ContextInsight.fromJS({ id: 1, status, questionInsights }) },
});
/**
 * Uuids follow the place in the list: u0, u1 and so on. The given fields come last and so override
 * the uuid and the question insight 5.
 */
const local = (...insights: Incoming[]) =>
  insightActions.setInsightsLocal(
    contextIsrl,
    insights.map((fields, at) =>
      Insight.fromJS({ clientGeneratedUuid: `u${at}`, questionInsightId: 5, ...fields }),
    ),
  );
/**
 * The elements are e0, e1 and so on, and belong to insight u0 unless told otherwise. Two calls
 * therefore yield the same uuids, which lets a served element meet its local copy.
 */
const terms = (...list: Incoming[]) =>
  list.map((fields, at) =>
    InsightElement.fromJS({ clientGeneratedUuid: `e${at}`, insightUuid: 'u0', ...fields }),
  );

test.each([
  ['a fetched record replaces what is stored', types.GET_CONTEXT_INSIGHT, [9, 40]],
  [
    'a finalized one is merged, but for the placeholder of its question',
    types.FINALIZE_CONTEXT_INSIGHT,
    [9, 40, 7],
  ],
])('%s', (_, family, ids) => {
  // Question 12 first has the placeholder -12 and then the real record 40. Fetching drops 7, as it
  // is not in the second record. Finalizing keeps 7 but still drops -12, since 40 answers the same
  // question. The positions 0, 1 and 2 then give the order 9, 40, 7.
  const state = after(
    arrives([answerTo(12, -12), answerTo(3, 7, { position: 2 })]),
    arrives([answerTo(12, 40, { position: 1 }), answerTo(4, 9)], family),
  );
  expect(idsOf(select.questionInsightsForContextIsrl(state, of))).toEqual(ids);
});

test('a record that was on its way while the answers were handed in does not ask for them again', () => {
  // The second record still says 'IP', as if it had been requested before the first was handed in,
  // and it must not reopen the case.
  const handedIn = arrives([answerTo(12, 40)], types.FINALIZE_CONTEXT_INSIGHT, 'F');
  expect(select.solveFinalized(after(handedIn, arrives([answerTo(12, 40)])), of)).toBe(true);
});

test('a question that its author has taken back is no longer asked', () => {
  // Question 3 was known only through its placeholder, and the later record does not mention it.
  const state = after(arrives([answerTo(12, -12), answerTo(3, -3)]), arrives([answerTo(12, 40)]));
  expect(idsOf(select.questionsForContextIsrl(state, of))).toEqual([12]);
});

test.each([
  [undefined, false],
  ['2026-01-01T10:00:00Z', true],
])(
  'a working copy keeps its content when the service’s arrives, submitted at %s',
  (submittedAt, finalAnswer) => {
    // Says finalAnswer in both runs, but the insight ends up final only when it also has a
    // submission time. It names no question insight, so the 5 expected below must survive from the
    // local copy.
    const served = {
      clientGeneratedUuid: 'u0',
      id: 9,
      finalAnswer: true,
      submittedAt,
      insightElements: terms({ id: 4, title: 'b' }),
    };
    const state = after(
      local({}),
      insightActions.updateLocalInsightElementStore(contextIsrl, terms({ title: 'a' })),
      insightActions.setInsightServer(contextIsrl, Insight.fromJS(served)),
    );
    expect(select.insightsForContextIsrl(state, of)).toMatchObject([
      { id: 9, finalAnswer, questionInsightId: 5 },
    ]);
    // The element takes its id 4 from the service but keeps the title 'a' that was entered
    // locally; 'b' must not overwrite it.
    expect(select.insightElementsForInsightUuid(state, { ...of, insightUuid: 'u0' })).toMatchObject([
      { id: 4, title: 'a' },
    ]);
  },
);

test('the live terms of an insight are numbered without gaps, and no other insight’s', () => {
  // Includes a gap, a tie and a deleted term, so that the numbering has to deal with all three.
  const stored = terms({ position: 7 }, { position: 3 }, { position: 3 }, { position: -2, deleted: true });
  const foreign = InsightElement.fromJS({ clientGeneratedUuid: 'x', insightUuid: 'other', position: 8 });
  const state = after(
    insightActions.setInsightElementsServer(contextIsrl, [foreign]),
    insightActions.updateLocalInsightElementStore(contextIsrl, stored, 'handshake'),
  );
  const positions = Object.values(state.INSIGHT[contextIsrl]?.insightElementsLocal ?? {}).map(
    ({ position }) => position,
  );
  // The foreign element comes first and keeps its 8. Of the live terms, 7 becomes 2 and the two at
  // 3 become 0 and 1 in their stored order. The deleted one ends at 0 without using up a number.
  expect(positions).toEqual([8, 2, 0, 1, 0]);
  expect(select.storeLocalIeUpdateUuid(state, { ...of, storeLocalIeUpdateUuid: 'handshake' })).toBe(true);
});

test('insights are told apart by age and by the findings they have seen', () => {
  const at = (second: string) => `2026-01-01T10:00:${second}Z`;
  const state = after(
    local(
      { id: 12, observationIds: ['a', 'b'] },
      { id: 7, observationIds: ['a', 'b'] },
      { id: 20, observationIds: ['a', 'b', 'c'], submittedAt: at('01.900'), finalAnswer: true },
      { id: 21, submittedAt: at('01.100'), finalAnswer: true },
    ),
  );
  const asked = { ...of, questionInsightId: 5 };
  // Of the two insights that are not submitted, 12 is chosen over 7.
  expect(select.activeInsightForQuestionInsightId(state, asked)?.id).toBe(12);
  // Insight 21 is the final one although 20 was submitted 800 milliseconds later.
  expect(select.finalInsightForQuestionInsightId(state, asked)?.id).toBe(21);
  expect(idsOf(select.sortedInsightsForQuestionInsightId(state, asked))).toEqual([21, 20, 12, 7]);
  expect(idsOf(select.insightsForQuestionInsightId(state, asked))).toEqual([7, 12, 20, 21]);
});

test('teaching points stand in the order of their questions, then in their own, and deleted ones not at all', () => {
  const point = (id: number, position: number) => ({ id, position });
  // Question 2 stands at position 0, so its points come first: 24 at 0, then 23 at 1. Question 1
  // follows with 21 alone, because 22 is marked as deleted by the local change.
  const state = after(
    arrives([
      answerTo(1, 5, { position: 1, teachingPoints: [point(21, 0), point(22, 1)] }),
      answerTo(2, 6, { position: 0, teachingPoints: [point(23, 1), point(24, 0)] }),
    ]),
    insightActions.setRationalesLocal({
      contextIsrl,
      rationales: [Rationale.fromJS({ id: 22, status: 'DEL' })],
    }),
  );
  expect(idsOf(select.getTeachingPointsForContextIsrl(state, of))).toEqual([24, 23, 21]);
});

test('what an action leaves alone reads as the same object, also of an unknown case', () => {
  const before = after(arrives([answerTo(1, 5)]));
  const state = {
    INSIGHT: insightReducer(before.INSIGHT, insightActions.setRevealedObservationIds(contextIsrl, ['a'])),
  };
  // The copy of the argument shows that the result does not hang on passing the same object again.
  // Components that compare by reference would otherwise render anew after each action.
  expect(select.questionInsightsForContextIsrl(state, of)).toBe(
    select.questionInsightsForContextIsrl(before, { ...of }),
  );
  expect(select.revealedObservationIds(state, { itemIsrl: 'none' })).toBe(
    select.revealedObservationIds({}, of),
  );
  // Both actions may run within one millisecond, so this holds only because the reducer pushes the
  // stamp forward itself.
  const [earlier, later] = [before, state].map(({ INSIGHT }) =>
    Number(INSIGHT[contextIsrl]?.updatedLastInReducer),
  );
  expect(later).toBeGreaterThan(Number(earlier));
});

test('the final answer is found again after a restart', () => {
  const insights = [
    {
      id: 9,
      clientGeneratedUuid: 'u0',
      questionInsightId: 5,
      finalAnswer: true,
      insightElements: terms({ title: 'Gout' }),
    },
  ];
  const { INSIGHT } = after(arrives([answerTo(1, 5, { insights })]));
  // Going through JSON text proves that the stored form is plain data; anything that lives only in
  // class instances would be lost here.
  const stored = JSON.stringify(InsightTransform.toStored(INSIGHT[contextIsrl] as never, contextIsrl));
  const restored = {
    INSIGHT: { [contextIsrl]: InsightTransform.fromStored(JSON.parse(stored), contextIsrl) },
  };
  expect(select.finalInsightElements(restored, of)).toMatchObject([{ title: 'Gout' }]);
  expect(idsOf(select.questionsForContextIsrl(restored, of))).toEqual([1]);
});
