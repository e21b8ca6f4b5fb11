import { createSelector } from '@reduxjs/toolkit';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { QuestionInsight } from '@/models/contextInsight';
import { byPosition, sortByIEPosition } from '@/models/insightOrder';
import { isrlUtils } from '@/models/isrl';
import { Question } from '@/models/question';
import type { Rationale } from '@/models/rationale';
import { stepsOf, withStepOver } from '@/runtime/steps/slice';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import {
  caseKeyOf,
  entryOf,
  field,
  type OfCase,
  type OfQuestion,
  type OfQuestionInsight,
  questionIdOf,
  questionInsightIdOf,
} from './entry';
import { ownQuestion } from './ownQuestions';

const isLive = ({ status }: { status?: string }) => status !== INSIGHT_STATUS_ENUM.DELETED;
const isQuestion = Question.isInstance;
const isFinalized = ({ status }: { status?: string }) => status === INSIGHT_STATUS_ENUM.FINALIZED;
const foundAt = (index: number) => (index < 0 ? undefined : index);

const questionsForContextIsrl = createSelector([field('questions'), caseKeyOf], (questions, key) =>
  keepList(
    byPosition(
      Object.values(questions).filter(
        (question) => isLive(question) && isrlUtils.isEqual(question.contextIsrl, key),
      ),
    ),
  ),
);

/** With all that was written here, also of questions that the service has yet to make. */
const writtenQuestions = createSelector(
  [
    questionsForContextIsrl,
    (state: AppState, of: OfCase) => stepsOf(state, ownQuestion(caseKeyOf(state, of), {}).of),
  ],
  (questions, steps) => {
    if (!steps) return questions;
    const known = new Set(questions.map((question) => ownQuestion('', question).key));
    const added = Object.values(steps).filter(({ key, to }) => !known.has(key) && isQuestion(to));
    return byPosition([
      ...questions.map((question) => {
        const own = ownQuestion('', question);
        return withStepOver(steps[own.key], question, own);
      }),
      ...added.map(({ to }) => Question.fromJS(to as Question)),
    ]);
  },
);

const questionInsightsForContextIsrl = createSelector(
  [field('questionInsights'), field('questions')],
  (questionInsights, questions) => {
    const placeOf = ({ questionId = 0 }: QuestionInsight) => {
      const question = questions[questionId];
      return question && isLive(question) ? question : {};
    };
    const live = Object.values(questionInsights).filter(isLive);
    return keepList(live.sort((a, b) => sortByIEPosition(placeOf(a), placeOf(b))));
  },
);

const getRationalesMap = field('rationales');

const liveRationales = (rationales: Record<number, Rationale>, belongs: (one: Rationale) => unknown) =>
  keepList(byPosition(Object.values(rationales).filter((one) => isLive(one) && belongs(one))));

/** A case's questions, the user's answer record for each, and the reasons and teaching points that go with them. */
export const questionSelectors = {
  questionsForContextIsrl,
  writtenQuestions,
  finalizedNonEmptyQuestionsForContextIsrl: createSelector([questionsForContextIsrl], (questions) =>
    keepList(questions.filter((question) => isFinalized(question) && question.title)),
  ),
  questionInsightsForContextIsrl,
  finalizedQuestionInsightsForContextIsrl: createSelector([questionInsightsForContextIsrl], (all) =>
    keepList(all.filter(isFinalized)),
  ),
  questionForId: (state: AppState, of: OfQuestion): Question | undefined =>
    entryOf(state, of).questions[questionIdOf(state, of)],
  questionForQuestionInsightId: (state: AppState, of: OfQuestionInsight): Question | undefined => {
    const { questions, questionInsights } = entryOf(state, of);
    return questions[questionInsights[questionInsightIdOf(state, of)]?.questionId ?? 0];
  },
  questionInsightForQuestionId: (state: AppState, of: OfQuestion) =>
    questionInsightsForContextIsrl(state, of).find(
      ({ questionId }) => questionId === questionIdOf(state, of),
    ),
  activeQuestionInsightIdxForContextIsrl: (state: AppState, of: OfCase) =>
    foundAt(questionInsightsForContextIsrl(state, of).findIndex((one) => !QuestionInsight.isSubmitted(one))),
  /** The first open question on which the user has begun. */
  activeSolutionQuestionInsightIdxForContextIsrl: createSelector(
    [questionInsightsForContextIsrl, field('insightsLocal')],
    (all, insights) => {
      const begun = new Set(Object.values(insights).map(({ questionInsightId }) => questionInsightId));
      return foundAt(all.findIndex((one) => !QuestionInsight.isSubmitted(one) && begun.has(one.id)));
    },
  ),

  getRationalesMap,
  getRationalesForQuestionInsightId: createSelector(
    [getRationalesMap, questionInsightIdOf],
    (rationales, id) => liveRationales(rationales, ({ questionInsightId }) => questionInsightId === id),
  ),
  getTeachingPointsForQuestionId: createSelector([getRationalesMap, questionIdOf], (rationales, id) =>
    liveRationales(rationales, ({ questionId, isTeachingPoint }) => isTeachingPoint && questionId === id),
  ),
  getTeachingPointsForContextIsrl: createSelector(
    [questionsForContextIsrl, getRationalesMap],
    (questions, rationales) => {
      const questionPlaces = new Map<number | undefined, number>(
        questions.flatMap(({ teachingPointIds = [], position = 0 }) =>
          teachingPointIds.map((id) => [id, position]),
        ),
      );
      const placeOf = ({ id }: Rationale) => questionPlaces.get(id) ?? 0;
      const points = liveRationales(rationales, ({ id }) => questionPlaces.has(id));
      return keepList([...points].sort((a, b) => placeOf(a) - placeOf(b)));
    },
  ),
};
