import { randomUUID } from 'node:crypto';
import { comparable } from '@/base/comparable';
import { isrlText, readIsrl } from '../../isrl';
import type { JsonRecord } from '../../shape';
import type { State } from '../../state';
import { type Case, now } from '../cases/records';
import type { User } from '../users';

/** One of the terms that make up an answer. */
export interface Term {
  id: number;
  client_generated_uuid: string;
  title: string;
  position: number;
  deleted: boolean;
  ontological_json: JsonRecord | null;
}

/** An answer as it stood at one moment: before a finding was revealed, or in the end. */
export interface Insight {
  id: number;
  isrl: string;
  answer: Answer;
  client_generated_uuid: string;
  final_answer: boolean;
  observation_ids: string[];
  terms: Term[];
  submitted_at: string | null;
  created_at: string;
  updated_at: string;
}

/** A solver's reason, or without an answer a teaching point. */
export interface Rationale {
  id: number;
  question: Question;
  answer?: Answer;
  author_isrl: string;
  text: string;
  position: number;
  status: string;
  /** Groups of media records. */
  entity: JsonRecord | null;
  created_at: string;
}

/** What one user or machine says to one question. */
export interface Answer {
  id: number;
  solve: Solve;
  question: Question;
  status: string;
  /** The oldest first. */
  insights: Insight[];
  rationales: Rationale[];
  created_at: string;
}

/** One user's or machine's way through one case. */
export interface Solve {
  id: number;
  item: Case;
  agent_isrl: string;
  /** Nothing for a machine. */
  user_id?: number;
  status: 'IP' | 'F';
  rating?: string;
  created_at: string;
  finalized_at: string | null;
}

export interface Solution {
  id: number;
  term: string;
  /** Accepted, suggested or rejected. */
  status: 'A' | 'S' | 'R';
  author_isrl: string;
  is_creator_solution: boolean;
}

export interface MergeVote {
  id: number;
  term_1: string;
  term_2: string;
  relationship: string;
  voter_isrl: string;
}

export interface Synthesis {
  id: number;
  /** Both are markup. The heading names the best answer, and how far all agree on it. */
  heading: string;
  text: string;
  created_at: string;
}

export interface Question {
  id: number;
  isrl: string;
  item: Case;
  client_generated_uuid: string;
  creator_isrl: string;
  title: string;
  position: number;
  /** A draft ("D") until it is put to the solvers ("F"), or deleted. */
  status: string;
  answer_type: JsonRecord;
  ask_for_rationale: boolean;
  note_isrl: string | null;
  /** Asked in the chat while solvers were at work already: it is none of theirs. */
  is_aside?: boolean;
  /** By the identifier of who gave them. */
  answers: Map<string, Answer>;
  solutions: Solution[];
  teaching_points: Rationale[];
  merge_votes: MergeVote[];
  synthesis?: Synthesis;
  created_at: string;
  updated_at: string;
}

interface Report {
  reporter_id: number;
  about: unknown[];
  reason: string;
  explanation: string;
}

declare module '../../state' {
  interface State {
    questions: Map<number, Question>;
    /** By the case's uuid. */
    questionsOfCase: Map<string, Set<Question>>;
    /** The case's uuid → the identifier of a user or machine → their solve. */
    solvesOfCase: Map<string, Map<string, Solve>>;
    solvesOfUser: Map<number, Set<Solve>>;
    answers: Map<number, Answer>;
    insights: Map<number, Insight>;
    rationales: Map<number, Rationale>;
    reports: Report[];
    /** By the case's uuid and a user's id: who chose to read the answers instead of giving one. */
    passes: Set<string>;
    /** All records of this area count on together, so that an id of the wrong kind finds nothing. */
    lastInsightId: number;
  }
}

declare module '../../happenings' {
  interface Happenings {
    /** None of these is told of planted cases. */
    /** A user's or machine's final answer to one question is in. */
    answerFinalized: { item: Case; agentIsrl: string; insight: Insight };
    /** Somebody has thought better of a final answer. */
    answerChanged: { item: Case; insight: Insight };
    /** A new question has no text before, and a deleted one is told of with its status. */
    questionChanged: { question: Question; before: string; by: User };
    /** A user has handed in the whole case. Told once. */
    solveFinalized: { item: Case; userId: number };
  }
}

export const nextId = (state: State) => ++state.lastInsightId;

export const isLive = ({ status }: { status: string }) => status !== 'DEL';

/** In their order, without the deleted ones. */
export const questionsOf = (state: State, caseUuid: string): Question[] =>
  [...(state.questionsOfCase.get(caseUuid) ?? [])].filter(isLive).sort((a, b) => a.position - b.position);

/** The questions that solvers get to see. */
export const openQuestionsOf = (state: State, caseUuid: string): Question[] =>
  questionsOf(state, caseUuid).filter(({ status, title, is_aside }) => status === 'F' && title && !is_aside);

/** Makes the question one of that case's. */
export function fileQuestion(state: State, question: Question, item: Case) {
  state.questionsOfCase.get(question.item.uuid)?.delete(question);
  question.item = item;
  state.questionsOfCase.set(item.uuid, (state.questionsOfCase.get(item.uuid) ?? new Set()).add(question));
}

/** The last of the case, to be answered with a ranked list of terms and a reason, unless `fields` say otherwise. */
export function addQuestion(
  state: State,
  item: Case,
  fields: Pick<Question, 'title' | 'creator_isrl'> & Partial<Question>,
): Question {
  const id = nextId(state);
  const { created_at = now() } = fields;
  const question: Question = {
    id,
    isrl: isrlText('question', id),
    item,
    client_generated_uuid: randomUUID(),
    position: (questionsOf(state, item.uuid).at(-1)?.position ?? -1) + 1,
    status: 'F',
    answer_type: { type: 'SEARCH', options: [] },
    ask_for_rationale: true,
    note_isrl: null,
    answers: new Map(),
    solutions: [],
    teaching_points: [],
    merge_votes: [],
    created_at,
    updated_at: created_at,
    ...fields,
  };
  state.questions.set(id, question);
  fileQuestion(state, question, item);
  return question;
}

export const solveOf = (state: State, caseUuid: string, userId: number): Solve | undefined =>
  state.solvesOfCase.get(caseUuid)?.get(isrlText('user', userId));

/** The creator has a record too, which holds the intended answers. It makes them no solver. */
export const isCreators = ({ item, user_id }: Solve) => user_id === item.creator_id;

/** How far a user has come in a case; nothing before the start, and for its creator. */
export function insightStatusOf(state: State, caseUuid: string, userId: number): Solve['status'] | undefined {
  const solve = solveOf(state, caseUuid, userId);
  return solve && !isCreators(solve) ? solve.status : undefined;
}

const isHandedIn = (solve: Solve) => solve.status === 'F' && !isCreators(solve);

/** Of the users who have solved a case. */
export const solvesOfCase = (state: State, caseUuid: string): Solve[] =>
  [...(state.solvesOfCase.get(caseUuid)?.values() ?? [])].filter(
    (solve) => solve.user_id && isHandedIn(solve),
  );

/** Of the cases that a user has solved. */
export const solvesOfUser = (state: State, userId: number): Solve[] =>
  [...(state.solvesOfUser.get(userId) ?? [])].filter(isHandedIn);

/** The one that there is, or a new one. */
export function beginSolve(state: State, item: Case, agentIsrl: string, at = now()): Solve {
  const solves = state.solvesOfCase.get(item.uuid) ?? new Map<string, Solve>();
  const known = solves.get(agentIsrl);
  if (known) return known;
  const { kind, id } = readIsrl(agentIsrl);
  const user_id = kind === 'user' ? Number(id) : undefined;
  const solve: Solve = {
    id: nextId(state),
    item,
    agent_isrl: agentIsrl,
    user_id,
    status: 'IP',
    created_at: at,
    finalized_at: null,
  };
  state.solvesOfCase.set(item.uuid, solves.set(agentIsrl, solve));
  if (user_id) state.solvesOfUser.set(user_id, (state.solvesOfUser.get(user_id) ?? new Set()).add(solve));
  return solve;
}

/** The one that there is, or an empty new one. */
export function beginAnswer(state: State, solve: Solve, question: Question): Answer {
  const known = question.answers.get(solve.agent_isrl);
  if (known) return known;
  const answer: Answer = {
    id: nextId(state),
    solve,
    question,
    status: 'IP',
    insights: [],
    rationales: [],
    created_at: solve.created_at,
  };
  question.answers.set(solve.agent_isrl, answer);
  state.answers.set(answer.id, answer);
  return answer;
}

export const finalInsightOf = ({ insights }: Answer) => insights.find(({ final_answer }) => final_answer);

/** The likeliest first. */
export const termsOf = (insight?: Insight): Term[] =>
  (insight?.terms ?? []).filter(({ deleted }) => !deleted).sort((a, b) => a.position - b.position);

export const termKey = (title: string) => comparable(title).trim().replace(/\s+/g, ' ');
