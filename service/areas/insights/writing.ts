// Changes to answers, without telling anybody.
import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import type { State } from '../../state';
import { observationIds } from '../cases/notes';
import { now } from '../cases/records';
import {
  type Answer,
  beginAnswer,
  beginSolve,
  finalInsightOf,
  type Insight,
  nextId,
  type Question,
  type Rationale,
  type Solution,
  type Term,
} from './records';

export type TermFields = Omit<Term, 'id'>;
export type InsightFields = Partial<
  Pick<Insight, 'client_generated_uuid' | 'final_answer' | 'observation_ids' | 'submitted_at'>
>;
export type RationaleFields = Pick<Rationale, 'text'> &
  Partial<Pick<Rationale, 'position' | 'entity' | 'created_at'>>;

/** The app keeps a term's uuid from one insight to the next, so it names a term only within one of them. */
export function saveTerm(state: State, insight: Insight, fields: TermFields): Term {
  const known = insight.terms.find((term) => term.client_generated_uuid === fields.client_generated_uuid);
  if (known) return Object.assign(known, fields);
  const term = { id: nextId(state), ...fields };
  insight.terms.push(term);
  return term;
}

/** `terms`, when given, are all that it holds from now on. */
export function changeInsight(
  state: State,
  insight: Insight,
  fields: InsightFields,
  terms?: TermFields[],
): Insight {
  // One submission may have reached us in part, and was then made again.
  if (fields.final_answer) for (const other of insight.answer.insights) other.final_answer = false;
  if (terms) insight.terms = [...new Set(terms.map((term) => saveTerm(state, insight, term)))];
  return Object.assign(insight, fields, { updated_at: now() });
}

/**
 * An insight that comes again under its uuid is changed, not added. So is a submitted one that is submitted anew, by
 * a second device or after a lost answer: others have been told of it, and hold on to its id.
 */
export function saveInsight(
  state: State,
  answer: Answer,
  fields: InsightFields,
  terms: TermFields[],
): Insight {
  const known =
    answer.insights.find((one) => one.client_generated_uuid === fields.client_generated_uuid) ??
    (fields.final_answer && answer.status === 'F' ? finalInsightOf(answer) : undefined);
  if (known) return changeInsight(state, known, fields, terms);
  const id = nextId(state);
  const insight: Insight = {
    id,
    isrl: isrlText('insight', id),
    answer,
    client_generated_uuid: randomUUID(),
    final_answer: false,
    observation_ids: [],
    terms: [],
    submitted_at: null,
    created_at: fields.submitted_at ?? now(),
    updated_at: now(),
  };
  answer.insights.push(insight);
  state.insights.set(id, insight);
  return changeInsight(state, insight, fields, terms);
}

function addRationale(
  state: State,
  fields: RationaleFields & Pick<Rationale, 'question' | 'answer' | 'author_isrl'>,
): Rationale {
  const rationale = {
    id: nextId(state),
    position: 0,
    entity: null,
    status: 'F',
    created_at: now(),
    ...fields,
  };
  state.rationales.set(rationale.id, rationale);
  return rationale;
}

/** They take the place of those that the answer had. */
export function setRationales(state: State, answer: Answer, reasons: RationaleFields[]): Rationale[] {
  const { question, solve } = answer;
  for (const rationale of answer.rationales) rationale.status = 'DEL';
  answer.rationales = reasons.map((reason) =>
    addRationale(state, { ...reason, question, answer, author_isrl: solve.agent_isrl }),
  );
  return answer.rationales;
}

export function addTeachingPoint(
  state: State,
  question: Question,
  author_isrl: string,
  fields: RationaleFields,
) {
  const point = addRationale(state, {
    position: question.teaching_points.length,
    ...fields,
    question,
    author_isrl,
  });
  question.teaching_points.push(point);
  return point;
}

export function addSolution(state: State, question: Question, fields: Omit<Solution, 'id'>): Solution {
  const solution = { id: nextId(state), ...fields };
  question.solutions.push(solution);
  return solution;
}

export interface WholeAnswer {
  /** The likeliest first. */
  terms: string[];
  reason?: string;
  /** How many findings were revealed; all of them unless it says otherwise. */
  findingsSeen?: number;
}

/** A final answer in one step. One that was there already is rewritten. */
export function writeAnswer(
  state: State,
  question: Question,
  agentIsrl: string,
  whole: WholeAnswer,
  at = now(),
): Insight {
  const answer = beginAnswer(state, beginSolve(state, question.item, agentIsrl, at), question);
  answer.status = 'F';
  setRationales(state, answer, whole.reason ? [{ text: whole.reason, created_at: at }] : []);
  const fields = {
    client_generated_uuid: finalInsightOf(answer)?.client_generated_uuid ?? randomUUID(),
    final_answer: true,
    observation_ids: observationIds(question.item.note).slice(0, whole.findingsSeen),
    submitted_at: at,
  };
  const terms = whole.terms.map((title, position) => ({
    client_generated_uuid: randomUUID(),
    title,
    position,
    deleted: false,
    ontological_json: null,
  }));
  return saveInsight(state, answer, fields, terms);
}
