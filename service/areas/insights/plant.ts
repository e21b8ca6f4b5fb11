/*
 * Turns the questions of a written case into records of the planted one, with their solutions,
 * answers, teaching points and synthesis. Each question is added to the state first, because all
 * the rest is attached to the record that comes back. The creator's answer is written at the time
 * the case was made, and the others at later times worked out from their place in the list.
 */
import { isrlText } from '../../isrl';
import { fixedUuid } from '../../seed/ids';
import type { WrittenAnswer, WrittenCase, WrittenQuestion } from '../../seed/writtenCase';
import type { State } from '../../state';
import { escapeMarkup } from '../cases/notes';
import { isrlOfAuthor } from '../cases/plant';
import type { Case } from '../cases/records';
import { caseOfUuid } from '../cases/rights';
import { mediaRecords } from '../media';
import { writeSynthesis } from './answering';
import { addQuestion } from './records';
import { addSolution, addTeachingPoint, writeAnswer } from './writing';

/** The answers came in one after another, in the first half of the time since the case was made. */
function timeOfAnswer({ created_at }: Case, index: number) {
  // The share of the elapsed time is 1/12 for the first answer, 2/14 for the second and 10/30 for
  // the tenth. It grows with the index but never reaches a half, so a long list needs no other
  // spacing.
  const start = Date.parse(created_at);
  return new Date(start + ((Date.now() - start) * (index + 1)) / (2 * index + 12)).toISOString();
}

/**
 * Free text wins even where options are written. The title is part of an option's uuid seed, which
 * keeps options of the same name in two questions apart.
 */
const answerTypeOf = ({ uuid }: Case, { title, options = [], isFreeText }: WrittenQuestion) => ({
  type: isFreeText ? 'FFT' : options.length > 0 ? 'SELECT' : 'SEARCH',
  options: options.map((name) => ({
    name,
    client_generated_uuid: fixedUuid(`option ${uuid} ${title} ${name}`),
  })),
});

/** In a draft, one that only the AIs have answered is still open to experts. */
function statusOf({ status }: Case, answers: WrittenAnswer[]) {
  // Outside a draft the question is final even without answers. In a draft, one answer whose `by`
  // is a number is enough.
  if (status !== 'DR' || answers.some(({ by }) => typeof by === 'number')) return 'F';
  return answers.length > 0 ? 'IP' : 'D';
}

function plantQuestion(state: State, item: Case, written: WrittenQuestion) {
  const { title, accepted = [], answers = [], teachingPoints = [], synthesis } = written;
  const creator = isrlText('user', item.creator_id);
  const question = addQuestion(state, item, {
    title,
    creator_isrl: creator,
    status: statusOf(item, answers),
    answer_type: answerTypeOf(item, written),
    ask_for_rationale: written.askForRationale ?? false,
    created_at: item.created_at,
  });

  for (const [index, term] of accepted.entries())
    addSolution(state, question, {
      term,
      status: 'A',
      author_isrl: creator,
      is_creator_solution: index === 0,
    });
  // Only the first accepted term becomes the creator's own answer, matching the solution marked
  // `is_creator_solution`.
  if (accepted.length > 0)
    writeAnswer(state, question, creator, { terms: accepted.slice(0, 1) }, item.created_at);

  for (const [index, { by, ...whole }] of answers.entries()) {
    const at = timeOfAnswer(item, index);
    const { solve } = writeAnswer(state, question, isrlOfAuthor(by), whole, at).answer;
    // `insightStatusOf` and `solvesOfCase` go by the status of the solve, so without this a
    // planted solver would still count as at work.
    Object.assign(solve, { status: 'F', finalized_at: at });
  }
  for (const { text, files } of teachingPoints)
    addTeachingPoint(state, question, creator, {
      text,
      entity: files ? { 0: mediaRecords(files) } : null,
    });
  if (synthesis) writeSynthesis(state, question, escapeMarkup(synthesis));
}

/**
 * The order of the list becomes the order of the questions, as `addQuestion` places each behind
 * the last: 0, 1, 2 in a case that had none.
 */
export function plantQuestions(state: State, { questions = [] }: WrittenCase, caseUuid: string) {
  for (const question of questions) plantQuestion(state, caseOfUuid(state, caseUuid), question);
}
