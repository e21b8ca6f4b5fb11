/*
 * Serves one reader's solve of a case: preview or begin it, hand it in, take it back and rate it.
 * Handlers turn the isrl of the path into a case through caseFor and then look up the solve by
 * case uuid and user id. Handing in and rating go through ownSolve and never begin a solve, so one
 * has to exist before them. Replies about a solve are built by solveRecord, or by previewRecord
 * while there is none.
 */
import { isrlText } from '../../isrl';
import { found, Refusal } from '../../refusal';
import { type Call, del, get, post } from '../../router';
import { oneOf } from '../../shape';
import type { State } from '../../state';
import type { Case } from '../cases/records';
import { caseFor } from '../cases/rights';
import type { User } from '../users';
import { finalizeSolve, pushCollective } from './answering';
import { beginSolve, openQuestionsOf, questionsOf, type Solve, solveOf } from './records';
import { checkIsOpen } from './rights';
import { MAX_SCORE } from './scores';
import { previewRecord, solveRecord } from './wire';

export const CONTEXT = '/api/v1/context/{isrl}';
const RATINGS = ['D', 'NW', 'G', 'GR', 'S'];

export const creatorsSolve = (state: State, item: Case) =>
  beginSolve(state, item, isrlText('user', item.creator_id));

const ownSolve = (state: State, me: User, isrl: string) =>
  found(solveOf(state, caseFor(state, me, isrl).uuid, me.id), 'Your answer');

/**
 * A question stays open until this user's answer to it has status 'F', and a missing answer counts
 * as open too. With two open questions and one finished answer the first hand-in is refused. A
 * solve that is 'F' already skips the refusal, so a question added later does not block it, and
 * finalizeSolve then runs again.
 */
function handIn({ service, state, me }: Pick<Call, 'service' | 'state' | 'me'>, solve: Solve) {
  const isOpen = openQuestionsOf(state, solve.item.uuid).some(
    ({ answers }) => answers.get(me.isrl)?.status !== 'F',
  );
  if (isOpen && solve.status !== 'F')
    throw new Refusal('A question is still open', 'Please reload the case and answer all of its questions.');
  finalizeSolve(service, solve);
}

const ratingRecord = (me: User, item: Case, solve?: Solve) => ({
  context_isrl_string: item.isrl,
  created_by_isrl_string: me.isrl,
  ...(solve?.rating && { enum: solve.rating, status: 'F' }),
});

export const solveRoutes = [
  get(`${CONTEXT}/`, { query: { allow_preview: 'text?' } }, ({ state, me, params, query }) => {
    const item = caseFor(state, me, params.isrl, 'P_IN');
    const begun = solveOf(state, item.uuid, me.id);
    if (begun) return solveRecord(state, me, begun);
    // Only the exact text 'false' goes on to begin a solve. A call without the parameter gets the
    // preview, so merely looking at a case leaves no solve behind.
    if (query.allow_preview !== 'false') return previewRecord(state, me, item);
    // Comes after the return for a solve already begun, so this check is made only for new ones.
    checkIsOpen(item);
    return solveRecord(state, me, beginSolve(state, item, me.isrl));
  }),
  post(`${CONTEXT}/`, { body: { context_insight_dict: 'record' } }, (call) => {
    const { state, me, params, body } = call;
    const solve = ownSolve(state, me, params.isrl);
    if (body.context_insight_dict.status === 'F') handIn(call, solve);
    return solveRecord(state, me, solve);
  }),
  // Takes the user's own answers to a case back.
  del(`${CONTEXT}/`, {}, ({ service, state, me, params }) => {
    const item = caseFor(state, me, params.isrl);
    const solve = solveOf(state, item.uuid, me.id);
    // Taking back twice is no error: the second call finds nothing and answers true as well.
    if (!solve) return true;
    // The solve is held twice, under its case by isrl and under its user by id. Both entries have
    // to go, or the two indexes disagree.
    state.solvesOfCase.get(item.uuid)?.delete(me.isrl);
    state.solvesOfUser.get(me.id)?.delete(solve);
    for (const question of questionsOf(state, item.uuid)) {
      const answer = question.answers.get(me.isrl);
      if (!answer) continue;
      question.answers.delete(me.isrl);
      // Answers, insights and rationales are also kept by id across all cases, so dropping the
      // answer from its question alone would leave them reachable.
      state.answers.delete(answer.id);
      for (const { id } of answer.insights) state.insights.delete(id);
      for (const { id } of answer.rationales) state.rationales.delete(id);
      // Has to follow the deletions, so that what is pushed no longer counts this answer.
      pushCollective(service, question);
    }
    return true;
  }),
  post(`${CONTEXT}/finalize/`, {}, (call) => {
    const { state, me, params } = call;
    const solve = ownSolve(state, me, params.isrl);
    handIn(call, solve);
    return solveRecord(state, me, solve);
  }),
  get(`${CONTEXT}/creator/`, {}, ({ state, me, params }) =>
    solveRecord(state, me, creatorsSolve(state, caseFor(state, me, params.isrl, 'E_I'))),
  ),
  get(`${CONTEXT}/potential/`, {}, ({ state, me, params }) => {
    // The result is not needed; the call is made for its lookup and rights check, as the scores
    // are the same for any case.
    caseFor(state, me, params.isrl);
    return { accuracy: MAX_SCORE, efficiency: MAX_SCORE };
  }),
  get(`${CONTEXT}/rating/`, {}, ({ state, me, params }) => {
    const item = caseFor(state, me, params.isrl);
    return ratingRecord(me, item, solveOf(state, item.uuid, me.id));
  }),
  post(`${CONTEXT}/rating/`, { body: { rating_dict: 'record' } }, ({ state, me, params, body }) => {
    const solve = ownSolve(state, me, params.isrl);
    // The value passes through oneOf before it is stored, and a later rating replaces the earlier
    // one.
    solve.rating = oneOf(RATINGS, body.rating_dict.enum, 'rating');
    return ratingRecord(me, solve.item, solve);
  }),
];
