// What other areas do to answers, and all that follows from it.
import { isrlText } from '../../isrl';
import { insightRoom } from '../../rooms';
import type { Service } from '../../service';
import type { State } from '../../state';
import { addMember } from '../cases/members';
import { escapeMarkup } from '../cases/notes';
import { type Case, now, touch } from '../cases/records';
import type { User } from '../users';
import { collectiveRecord, finalAnswersTo, opinionsOn } from './collective';
import {
  type Answer,
  beginSolve,
  finalInsightOf,
  type Insight,
  isCreators,
  nextId,
  openQuestionsOf,
  type Question,
  type Solve,
  type Synthesis,
} from './records';
import { mayReadAnswers } from './rights';
import { synthesisRecord } from './wire';
import { type WholeAnswer, writeAnswer } from './writing';

/** To those in the case's room who may know the answers. */
function push(
  { state, sockets }: Service,
  { item }: Question,
  event: string,
  resultFor: (reader: User) => object,
) {
  sockets?.emitToRoom(insightRoom(item.isrl), event, (userId) => {
    const reader = state.users.get(userId);
    return reader && mayReadAnswers(state, item, reader) ? { result: resultFor(reader) } : undefined;
  });
}

export const pushCollective = (service: Service, question: Question) =>
  push(service, question, 'insight/v1/get_collective/question', (reader) =>
    collectiveRecord(service.state, reader, question),
  );

/** When an answer that others may have read says something else now. The collective holds only submitted ones. */
export function announceChange(service: Service, answer: Answer) {
  const insight = finalInsightOf(answer);
  if (answer.status !== 'F' || !insight) return;
  pushCollective(service, answer.question);
  service.tell('answerChanged', { item: answer.solve.item, insight });
}

/** Once, when an answer has become final. */
export function announceAnswer(service: Service, answer: Answer) {
  const { question, solve } = answer;
  const insight = finalInsightOf(answer);
  if (!insight || isCreators(solve)) return;
  pushCollective(service, question);
  service.tell('answerFinalized', { item: solve.item, agentIsrl: solve.agent_isrl, insight });
}

/** The final answer of a user or machine to one question. */
export function recordAnswer(
  service: Service,
  question: Question,
  agentIsrl: string,
  whole: WholeAnswer,
): Insight {
  const insight = writeAnswer(service.state, question, agentIsrl, whole);
  announceAnswer(service, insight.answer);
  return insight;
}

export function finalizeSolve(service: Service, solve: Solve) {
  if (solve.status === 'F') return;
  const { item, user_id: userId } = solve;
  solve.status = 'F';
  solve.finalized_at = now();
  touch(item);
  if (userId && !isCreators(solve)) service.tell('solveFinalized', { item, userId });
}

/** A made-up expert joins the case, answers all of its questions and hands it in. */
export function solveAs(
  service: Service,
  item: Case,
  userId: number,
  answerTo: (question: Question) => WholeAnswer,
) {
  const { state } = service;
  const isrl = isrlText('user', userId);
  addMember(service, item, isrl, 'S');
  const solve = beginSolve(state, item, isrl);
  for (const question of openQuestionsOf(state, item.uuid))
    recordAnswer(service, question, isrl, answerTo(question));
  finalizeSolve(service, solve);
}

/** The collective in a few words. */
function summarize(question: Question): string {
  const [best, ...others] = opinionsOn(question).filter(({ ranks }) => ranks.size > 0);
  if (!best) return 'There are no answers yet.';
  const count = `${best.ranks.size} of ${finalAnswersTo(question).length}`;
  const also = others.slice(0, 3).map(({ label }) => escapeMarkup(label));
  const rest = also.length > 0 ? ` Also considered: ${also.join(', ')}.` : '';
  return `${escapeMarkup(best.label)} leads, named in ${count} answers.${rest}`;
}

/** `text` is markup. The collective's best answer becomes its heading. */
export function writeSynthesis(state: State, question: Question, text: string): Synthesis {
  const { label = '', score = 0 } = opinionsOn(question)[0] ?? {};
  // Replies in people's own words are no terms, and none of them leads.
  const heading =
    question.answer_type.type === 'FFT'
      ? ''
      : `<syn score="${Math.round(score * 100)}">${escapeMarkup(label)}</syn>`;
  question.synthesis = { id: nextId(state), heading, text, created_at: now() };
  return question.synthesis;
}

/** Stores it and tells the case's room. Gives the markup that readers get. */
export function setSynthesis(service: Service, question: Question): string {
  const record = synthesisRecord(question, writeSynthesis(service.state, question, summarize(question)));
  push(service, question, 'insight/v1/created_question_synthesis', () => record);
  return record.text;
}
