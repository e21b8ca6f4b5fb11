// What other areas do to answers, and all that follows from it.
import { isrlText } from '../../isrl';
import { insightRoom } from '../../rooms';
import { TERMS } from '../../seed/terms';
import type { Service } from '../../service';
import type { State } from '../../state';
import { addMember } from '../cases/members';
import { escapeMarkup } from '../cases/notes';
import { type Case, now, touch } from '../cases/records';
import type { User } from '../users';
import { collectiveRecord, finalAnswersTo, opinionsOn, optionsOf } from './collective';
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

/** Once, when an answer has become final. */
export function announceAnswer(service: Service, answer: Answer) {
  const { question, solve } = answer;
  const insight = finalInsightOf(answer);
  if (!insight || isCreators(solve)) return;
  pushCollective(service, question);
  service.tell('answerFinalized', { item: solve.item, question, agentIsrl: solve.agent_isrl, insight });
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
  if (userId && !isCreators(solve))
    service.tell('solveFinalized', { item, caseUuid: item.uuid, userId, solve });
}

/** Leans to what others have said, as colleagues do; `turn` makes each one's a little different. */
export function sampleAnswer(question: Question, turn = finalAnswersTo(question).length): WholeAnswer {
  const named = opinionsOn(question).map(({ label }) => label);
  const others = [0, 1, 2].flatMap((step) => TERMS[(question.id * 7 + step * 31) % TERMS.length]?.name ?? []);
  const [first = '', ...rest] = optionsOf(question).length > 0 ? named : [...new Set([...named, ...others])];
  const second = rest.slice(turn % 2, (turn % 2) + 1);
  return {
    terms: turn % 3 === 2 ? [...second, first] : [first, ...second],
    reason: 'This is a sample answer of the local service. It is no medical opinion.',
  };
}

/** A made-up expert joins the case, answers all of its questions and hands it in. */
export function solveAs(
  service: Service,
  item: Case,
  userId: number,
  answerTo: (question: Question) => WholeAnswer = sampleAnswer,
): Solve {
  const { state } = service;
  const isrl = isrlText('user', userId);
  addMember(service, item, isrl, 'S');
  const solve = beginSolve(state, item, isrl);
  for (const question of openQuestionsOf(state, item.uuid))
    recordAnswer(service, question, isrl, answerTo(question));
  finalizeSolve(service, solve);
  return solve;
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

/** `text` is markup. Unless it holds a score, the collective's best answer becomes its heading. */
export function writeSynthesis(state: State, question: Question, text = summarize(question)): Synthesis {
  const { label = '', score = 0 } = opinionsOn(question)[0] ?? {};
  const heading = text.includes('<syn')
    ? ''
    : `<syn score="${Math.round(score * 100)}">${escapeMarkup(label)}</syn>`;
  question.synthesis = { id: nextId(state), heading, text, created_at: now() };
  return question.synthesis;
}

/** Stores it and tells the case's room. Gives the markup that readers get. */
export function setSynthesis(service: Service, question: Question, text?: string): string {
  const record = synthesisRecord(question, writeSynthesis(service.state, question, text));
  push(service, question, 'insight/v1/created_question_synthesis', () => record);
  return record.text;
}
