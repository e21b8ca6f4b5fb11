import { found, Refusal } from '../../refusal';
import type { State } from '../../state';
import { type Case, isCommunity, isTraining } from '../cases/records';
import { check, hasRole, maySee, notAllowed } from '../cases/rights';
import { orderOfCase } from '../economy/orders';
import type { User } from '../users';
import { type Answer, insightStatusOf, isCreators, isLive, type Question } from './records';

/** The user would rather read a community case's answers than give one. */
export const passOn = (state: State, item: Case, user: Pick<User, 'id'>) =>
  state.passes.add(`${item.uuid} ${user.id}`);

/** A community case that takes no answer of this user has nothing to keep from them. */
const isOverFor = (state: State, item: Case, user: User) =>
  isCommunity(item) &&
  (item.status === 'CL' ||
    (orderOfCase(state, item.uuid)?.status === 'F' &&
      hasRole(item, user, 'S') &&
      !insightStatusOf(state, item.uuid, user.id)));

/** Whoever is to solve a case learns what others think, and what is right, only once they have answered or passed. */
export const mayReadAnswers = (state: State, item: Case, user: User): boolean =>
  maySee(item, user) &&
  (hasRole(item, user, 'V') ||
    insightStatusOf(state, item.uuid, user.id) === 'F' ||
    state.passes.has(`${item.uuid} ${user.id}`) ||
    isOverFor(state, item, user) ||
    !(isTraining(item) || isCommunity(item)));

export function checkMayReadAnswers(state: State, item: Case, user: User) {
  if (!mayReadAnswers(state, check(item, user), user))
    throw notAllowed('The answers are shown once you have submitted your own.');
}

/** `read` lets the user see the question, `answers` all that was said to it, `edit` change it. */
export function questionFor(
  state: State,
  user: User,
  id: unknown,
  purpose: 'read' | 'answers' | 'edit',
): Question {
  const question = found(state.questions.get(Number(id)), 'Question');
  // Whoever asked in a chat may go on to word their own question.
  const toEdit = question.creator_isrl === user.isrl ? 'A_C' : 'E_I';
  check(question.item, user, purpose === 'edit' ? toEdit : 'V_I');
  if (purpose === 'answers') checkMayReadAnswers(state, question.item, user);
  return question;
}

/** Those who write a case share its creator's record. */
export const isOwnAnswer = ({ solve }: Answer, user: User) =>
  solve.user_id === user.id || (isCreators(solve) && hasRole(solve.item, user, 'COL'));

export function ownAnswer(state: State, user: User, id: unknown): Answer {
  const answer = found(state.answers.get(Number(id)), 'Answer');
  check(answer.solve.item, user);
  if (!isOwnAnswer(answer, user)) throw notAllowed('This is somebody else’s answer.');
  return answer;
}

export function checkMayReadAnswer(state: State, answer: Answer, user: User) {
  const { item } = answer.solve;
  if (isOwnAnswer(answer, user)) return void check(item, user);
  checkMayReadAnswers(state, item, user);
  if (answer.status !== 'F') throw notAllowed('This answer has not been submitted.');
}

/** Its solver has handed in the case, maybe on another device. */
export const isSettled = ({ solve }: Answer) => solve.status === 'F' && !isCreators(solve);

/** Its solver has seen the accepted answers. */
export const isUnalterable = (answer: Answer) => isSettled(answer) && isTraining(answer.solve.item);

export function checkIsOpen(item: Case) {
  if (item.status === 'CL') throw new Refusal('This case is closed', 'It takes no further answers.');
}

/** To amend an answer is more than to give one anew: it says that the solver knows of the first. */
export function changeableAnswer(state: State, user: User, id: unknown, { amends = false } = {}): Answer {
  const answer = ownAnswer(state, user, id);
  checkIsOpen(answer.solve.item);
  if (!isLive(answer.question)) throw new Refusal('Question removed', 'Please reload the case.');
  if (amends ? isUnalterable(answer) : isSettled(answer))
    throw new Refusal('Already submitted', 'You have solved this case, and your first answer counts.');
  return answer;
}
