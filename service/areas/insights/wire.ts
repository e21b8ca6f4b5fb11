// Questions and answers as the calls send them to one reader.
import { isrlText } from '../../isrl';
import type { State } from '../../state';
import { shownAs, withMentionsFor } from '../cases/members';
import { type Case, isTraining } from '../cases/records';
import { hasRole } from '../cases/rights';
import type { User } from '../users';
import {
  type Answer,
  beginAnswer,
  type Insight,
  isLive,
  type MergeVote,
  openQuestionsOf,
  type Question,
  questionsOf,
  type Rationale,
  type Solution,
  type Solve,
  type Synthesis,
  type Term,
} from './records';
import { mayReadAnswers } from './rights';

/**
 * Both ids of the insight go along because the same term uuid may turn up in several insights of
 * one answer.
 */
export const termRecord = (insight: Insight, term: Term) => ({
  ...term,
  insight_id: insight.id,
  insight_uuid: insight.client_generated_uuid,
});

/** It names nobody, so it is the same for every reader. */
export function insightRecord(insight: Insight) {
  // The answer must stay out of the spread: it lists its insights, this one among them, and such a
  // cycle cannot be written as JSON. Any field added to Insight goes out to readers unless it is
  // taken out here.
  const { answer, terms, ...fields } = insight;
  return {
    ...fields,
    question_insight_id: answer.id,
    question_id: answer.question.id,
    insight_elements: terms.map((term) => termRecord(insight, term)),
  };
}

/**
 * A rationale without an answer is a teaching point, which is how addTeachingPoint stores it. The
 * author's real isrl is taken out of the spread and replaced by whatever shownAs gives this
 * reader, so an anonymous author stays so.
 */
export function rationaleRecord(state: State, reader: User, rationale: Rationale) {
  const { question, answer, author_isrl, ...fields } = rationale;
  const author = shownAs(state, question.item, reader, author_isrl);
  return {
    ...withMentionsFor(question.item, reader, fields),
    isrl: isrlText('rationale', fields.id),
    question_id: question.id,
    question_insight_id: answer?.id,
    is_teaching_point: !answer,
    created_by_isrl_string: author.isrl,
    is_anonymous: author.is_anonymous,
  };
}

export function questionRecord(state: State, reader: User, question: Question) {
  // Answers, solutions, votes and synthesis are named here only to keep them out of `fields`. A
  // new field on Question that not every reader may see has to be added to this list.
  const { item, creator_isrl, teaching_points, answers, solutions, merge_votes, synthesis, ...fields } =
    question;
  // A reader who may not read the answers yet gets an empty list instead of a refusal, since
  // teaching points would give the solution away.
  const points = mayReadAnswers(state, item, reader) ? teaching_points.filter(isLive) : [];
  // The order counts: the blank title comes after the spread of the fields and so overrides the
  // stored one.
  return {
    ...withMentionsFor(item, reader, fields),
    // Nobody is to read it any more.
    ...(!isLive(question) && { title: '' }),
    context_isrl_string: item.isrl,
    created_by_isrl_string: shownAs(state, item, reader, creator_isrl).isrl,
    suggestions_status: isTraining(item) ? 'A' : 'C',
    teaching_points: points.map((point) => rationaleRecord(state, reader, point)),
  };
}

/**
 * For a deleted question the question's own status is sent in place of the answer's, which is how
 * the app learns of the deletion. The reversal works on the new array that map returns, so the
 * stored insights keep their order, oldest first.
 */
export const answerRecord = (state: State, reader: User, answer: Answer) => ({
  id: answer.id,
  context_insight_id: answer.solve.id,
  question_id: answer.question.id,
  question: questionRecord(state, reader, answer.question),
  status: isLive(answer.question) ? answer.status : answer.question.status,
  // The newest first: the app gives a term that several of them share to the first in which it comes.
  insights: answer.insights.map(insightRecord).reverse(),
  rationales: answer.rationales.filter(isLive).map((rationale) => rationaleRecord(state, reader, rationale)),
  created_at: answer.created_at,
});

/**
 * Chooses the function first and then calls it: holders of 'COL' get what questionsOf gives, other
 * readers only the open questions.
 */
const questionsShownTo = (state: State, reader: User, item: Case) =>
  (hasRole(item, reader, 'COL') ? questionsOf : openQuestionsOf)(state, item.uuid);

/** For those who write the case: the app keeps a question until it is told that somebody has deleted it. */
const deletedQuestions = (state: State, reader: User, item: Case) =>
  hasRole(item, reader, 'COL')
    ? [...(state.questionsOfCase.get(item.uuid) ?? [])].filter((question) => !isLive(question))
    : [];

/**
 * Building this record can change the state: beginAnswer runs for each question it lists, so that
 * each has an answer with an id to write to. Callers that must leave no trace use previewRecord
 * instead. Deleted questions follow the others, and only for holders of 'COL'.
 */
export function solveRecord(state: State, reader: User, solve: Solve) {
  const { id, item, agent_isrl, status, created_at, finalized_at } = solve;
  return {
    id,
    context_isrl_string: item.isrl,
    created_by_isrl_string: shownAs(state, item, reader, agent_isrl).isrl,
    status,
    created_at,
    finalized_at,
    question_insights: [
      ...questionsShownTo(state, reader, item),
      ...deletedQuestions(state, reader, item),
    ].map((question) => answerRecord(state, reader, beginAnswer(state, solve, question))),
  };
}

/**
 * Marks the preview's solve. The answers in a preview take the negated id of their question, so
 * question 12 gets answer -12 and the entries stay distinct without any id being drawn from the
 * state.
 */
const PREVIEW_ID = -1;

/** What stands for a solve that has not begun. Nothing of it is kept. */
export const previewRecord = (state: State, reader: User, item: Case) => ({
  id: PREVIEW_ID,
  context_isrl_string: item.isrl,
  created_by_isrl_string: reader.isrl,
  status: 'D',
  question_insights: questionsShownTo(state, reader, item).map((question) => ({
    id: -question.id,
    context_insight_id: PREVIEW_ID,
    question_id: question.id,
    question: questionRecord(state, reader, question),
    status: 'D',
    insights: [],
    rationales: [],
  })),
});

/**
 * The author's isrl is split off in the parameter list so that the spread below cannot carry it.
 * Both the agent and agent_isrl_string come from shownAs, and so agree on who is shown.
 */
export function solutionRecord(
  state: State,
  reader: User,
  question: Question,
  { author_isrl, ...solution }: Solution,
) {
  const { id, isrl, name, is_anonymous } = shownAs(state, question.item, reader, author_isrl);
  return {
    ...solution,
    question_id: question.id,
    agent: { id, isrl, full_name: name, is_anonymous },
    agent_isrl_string: isrl,
    net_score: 0,
  };
}

/**
 * Hides the voter in the same way as solutionRecord hides the author: the real isrl never enters
 * the spread, and only the shown one is sent.
 */
export const mergeVoteRecord = (
  state: State,
  reader: User,
  question: Question,
  { voter_isrl, ...vote }: MergeVote,
) => ({
  ...vote,
  question_id: question.id,
  accuracy: 'C',
  status: 'A',
  created_by_isrl: shownAs(state, question.item, reader, voter_isrl).isrl,
});

/** The core is the text without its heading. */
export const synthesisRecord = (
  question: Question,
  { heading, text, ...fields }: Synthesis,
  coreOnly = false,
) => ({
  ...fields,
  question_id: question.id,
  context_isrl: question.item.isrl,
  text: coreOnly ? text : heading + text,
});
