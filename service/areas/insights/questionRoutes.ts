/*
 * Serves a case's questions and what hangs on them: solutions, the collective, the synthesis and
 * merge votes. A handler first gets its case or question through a check of the caller's rights,
 * then changes the records in place and replies with their wire form. Edits and votes also push
 * the collective, while new and edited questions are announced as `questionChanged` along with
 * their earlier title.
 */
import { found, Refusal } from '../../refusal';
import { del, get, post, put } from '../../router';
import { type JsonRecord, pick } from '../../shape';
import type { State } from '../../state';
import { type Case, isTraining, now } from '../cases/records';
import { caseFor, check } from '../cases/rights';
import type { User } from '../users';
import { pushCollective } from './answering';
import { collectiveRecord } from './collective';
import { readQuestion } from './reading';
import {
  addQuestion,
  beginAnswer,
  isLive,
  type MergeVote,
  nextId,
  type Question,
  questionsOf,
  termKey,
} from './records';
import { checkMayReadAnswers, questionFor } from './rights';
import { CONTEXT, creatorsSolve } from './solveRoutes';
import { answerRecord, mergeVoteRecord, questionRecord, solutionRecord, synthesisRecord } from './wire';

const QUESTION = '/api/v1/question/{id}';
/**
 * The same shape is read from the body when votes are cast and from the query when they are
 * withdrawn.
 */
const VOTES = { merge_vote_dicts: 'records' } as const;

/** One that comes again under its uuid is not made twice. */
export function draftQuestion(state: State, item: Case, by: User, dict: JsonRecord): Question {
  const fields = readQuestion(dict);
  // `questionsOf` leaves out deleted questions, so a uuid whose question was deleted makes a new
  // one.
  const known = questionsOf(state, item.uuid).find(
    (one) => one.client_generated_uuid === fields.client_generated_uuid,
  );
  // The known question comes back as it stands, and the fields sent this time are dropped.
  if (known) return known;
  // What was sent replaces the empty title and the draft status, but `creator_isrl` comes last so
  // that it is always the caller's.
  return addQuestion(state, item, { title: '', status: 'D', ...fields, creator_isrl: by.isrl });
}

/**
 * Gives back the voter's earlier vote on the same two terms, if there is one. The relationship is
 * not compared, so a repeat with another one leaves the first in place until it is withdrawn. The
 * order of the terms counts: A with B and B with A are two votes.
 */
function vote(state: State, question: Question, fields: Omit<MergeVote, 'id'>): MergeVote {
  // `termKey` turns each run of white space into one blank, so no part can hold the line break
  // that joins them.
  const textOf = ({ voter_isrl, term_1, term_2 }: typeof fields) =>
    [voter_isrl, term_1, term_2].map(termKey).join('\n');
  const known = question.merge_votes.find((one) => textOf(one) === textOf(fields));
  if (known) return known;
  const cast = { id: nextId(state), ...fields };
  question.merge_votes.push(cast);
  return cast;
}

export const questionRoutes = [
  post(
    `${CONTEXT}/question/`,
    { body: { question_dict: 'record' } },
    ({ service, state, me, params, body }) => {
      const item = caseFor(state, me, params.isrl, 'E_I');
      const question = draftQuestion(state, item, me, body.question_dict);
      service.tell('questionChanged', { question, before: '', by: me });
      // The reply is the answer in the creator's solve, not the question itself. `beginAnswer`
      // finds the one that exists, so a repeated request makes no second answer.
      return answerRecord(state, me, beginAnswer(state, creatorsSolve(state, item), question));
    },
  ),
  get(
    `${CONTEXT}/question/{id}/synthesis/`,
    { query: { core_only: 'text?' } },
    ({ state, me, params, query }) => {
      const item = caseFor(state, me, params.isrl);
      // Only live questions of this case are searched, so the id of another case's question is not
      // found.
      const question = found(
        questionsOf(state, item.uuid).find(({ id }) => `${id}` === params.id),
        'Question',
      );
      const coreOnly = query.core_only === 'true';
      // A question in free text asks its solvers to review the synthesis.
      const isUnderReview = coreOnly && question.answer_type.type === 'FFT' && !isTraining(item);
      // The exception holds only for the core of a free text outside training. In all other cases
      // the synthesis is kept back like the answers, and this is checked before it is known
      // whether there is one.
      if (!isUnderReview) checkMayReadAnswers(state, item, me);
      return synthesisRecord(question, found(question.synthesis, 'Synthesis'), coreOnly);
    },
  ),
  get(`${QUESTION}/`, {}, ({ state, me, params }) =>
    questionRecord(state, me, questionFor(state, me, params.id, 'read')),
  ),
  put(`${QUESTION}/`, { body: { question_dict: 'record' } }, ({ service, state, me, params, body }) => {
    const question = questionFor(state, me, params.id, 'edit');
    // Taken before `Object.assign` overwrites the title in the same object, or listeners could not
    // tell what has changed.
    const { title: before } = question;
    // The uuid is set aside because `draftQuestion` recognises a repeated question by it.
    const { client_generated_uuid, ...fields } = readQuestion(body.question_dict);
    // `questionFor` also finds deleted questions. Here a request to make one final is refused,
    // while other edits are stored but leave it deleted.
    if (!isLive(question)) {
      // Whoever still sees it must neither pay experts for it nor bring it back.
      if (fields.status === 'F') throw new Refusal('Question removed', 'Please reload the case.');
      fields.status = question.status;
    }
    // The record is changed in place, so the maps and sets that hold it need no update. A new
    // position takes effect because `questionsOf` sorts on every call.
    Object.assign(question, fields, { updated_at: now() });
    pushCollective(service, question);
    service.tell('questionChanged', { question, before, by: me });
    return questionRecord(state, me, question);
  }),
  get(`${QUESTION}/solutions/`, {}, ({ state, me, params }) => {
    const question = questionFor(state, me, params.id, 'answers');
    return question.solutions.map((solution) => solutionRecord(state, me, question, solution));
  }),
  get(`${QUESTION}/collective/`, {}, ({ state, me, params }) =>
    collectiveRecord(state, me, questionFor(state, me, params.id, 'answers')),
  ),
  get(`${QUESTION}/merge_votes/`, {}, ({ state, me, params }) => {
    const question = questionFor(state, me, params.id, 'answers');
    return question.merge_votes.map((one) => mergeVoteRecord(state, me, question, one));
  }),
  post(`${QUESTION}/merge_votes/`, { body: VOTES }, ({ service, state, me, params, body }) => {
    // This lets in all who may read the answers, among them users who passed. To vote takes more:
    // a final answer to this very question, or else the right checked below.
    const question = questionFor(state, me, params.id, 'answers');
    // A vote changes everybody's collective, which is not for those who only look on.
    if (question.answers.get(me.isrl)?.status !== 'F') check(question.item, me, 'E_IN');
    // All votes are read before the first is cast, so if one cannot be read, none is stored.
    const sent = body.merge_vote_dicts.map((dict) =>
      pick({ term_1: 'text', term_2: 'text', relationship: 'text' }, dict),
    );
    // The voter is the caller, whatever the request says.
    const votes = sent.map((fields) => vote(state, question, { ...fields, voter_isrl: me.isrl }));
    pushCollective(service, question);
    return votes.map((one) => mergeVoteRecord(state, me, question, one));
  }),
  del(`${QUESTION}/merge_votes/`, { query: VOTES }, ({ service, state, me, params, query }) => {
    const question = questionFor(state, me, params.id, 'answers');
    const ids = query.merge_vote_dicts.map(({ id }) => Number(id));
    // Ids of other people's votes and unknown ids are passed over without an error. The votes are
    // collected before they leave the list, since the reply still has to describe them, now with
    // status "R".
    const withdrawn = question.merge_votes.filter(
      ({ id, voter_isrl }) => ids.includes(id) && voter_isrl === me.isrl,
    );
    question.merge_votes = question.merge_votes.filter((one) => !withdrawn.includes(one));
    pushCollective(service, question);
    return withdrawn.map((one) => ({ ...mergeVoteRecord(state, me, question, one), status: 'R' }));
  }),
];
