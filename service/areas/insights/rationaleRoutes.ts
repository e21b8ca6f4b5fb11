/*
 * Reads, creates and changes solvers' reasons and teaching points, which share one kind of record:
 * with an answer it is a reason, without one a teaching point. That difference decides which
 * rights are checked. Each batch is read and checked in full before its first record is written,
 * so a refused entry leaves the others unwritten too. `answerWith` then announces the answers
 * concerned and builds the reply.
 */
import { found } from '../../refusal';
import { type Call, get, post, put } from '../../router';
import type { JsonRecord } from '../../shape';
import { announceChange } from './answering';
import { readRationale } from './reading';
import type { Rationale } from './records';
import { changeableAnswer, checkMayReadAnswer, checkMayReadAnswers, questionFor } from './rights';
import { rationaleRecord } from './wire';
import { addTeachingPoint, setRationales } from './writing';

type Context = Pick<Call, 'service' | 'state' | 'me'>;

function answerWith({ service, state, me }: Context, changed: Rationale[]) {
  // The set announces an answer once, however many of its reasons have changed. Teaching points
  // have no answer and drop out through the empty list.
  for (const answer of new Set(changed.flatMap((one) => one.answer ?? []))) announceChange(service, answer);
  return changed.map((rationale) => rationaleRecord(state, me, rationale));
}

/**
 * Both PUT routes end here, and the record decides which check applies, not the path. A reason
 * needs an answer that its solver may still change, a teaching point the right to edit the
 * question.
 */
function change(call: Context, dicts: JsonRecord[]) {
  const { state, me } = call;
  const changes = dicts.map((dict) => {
    const rationale = found(state.rationales.get(Number(dict.id)), 'Explanation');
    if (rationale.answer) changeableAnswer(state, me, rationale.answer.id);
    else questionFor(state, me, rationale.question.id, 'edit');
    // `readRationale` does not read the status, so deletion is the only change of status that gets
    // through. Any other value is ignored.
    return { rationale, fields: { ...readRationale(dict), ...(dict.status === 'DEL' && { status: 'DEL' }) } };
  });
  return answerWith(
    call,
    changes.map(({ rationale, fields }) => Object.assign(rationale, fields)),
  );
}

export const rationaleRoutes = [
  get('/api/v1/rationale/{id}/', {}, ({ state, me, params }) => {
    const rationale = found(state.rationales.get(Number(params.id)), 'Explanation');
    if (rationale.answer) checkMayReadAnswer(state, rationale.answer, me);
    else checkMayReadAnswers(state, rationale.question.item, me);
    return rationaleRecord(state, me, rationale);
  }),
  post('/api/v1/rationale/', { body: { rationale_dicts: 'records' } }, (call) => {
    const { state, me, body } = call;
    // `question_insight_id` is the id of an answer, not of an insight.
    const sent = body.rationale_dicts.map((dict) => ({
      answer: changeableAnswer(state, me, dict.question_insight_id),
      reason: readRationale(dict),
    }));
    // `setRationales` gets all reasons for one answer in a single call. Sent for answers 7, 9 and
    // 7, they make two calls, and the reply is grouped as 7, 7, 9 instead of in the order sent.
    const created = [...new Set(sent.map(({ answer }) => answer))].flatMap((answer) =>
      setRationales(
        state,
        answer,
        sent.filter((one) => one.answer === answer).map(({ reason }) => reason),
      ),
    );
    return answerWith(call, created);
  }),
  put('/api/v1/rationale/', { body: { rationale_dicts: 'records' } }, (call) =>
    change(call, call.body.rationale_dicts),
  ),
  post('/api/v1/teaching_points/', { body: { teaching_point_dicts: 'records' } }, (call) => {
    const { state, me, body } = call;
    const sent = body.teaching_point_dicts.map((dict) => ({
      question: questionFor(state, me, dict.question_id, 'edit'),
      fields: readRationale(dict),
    }));
    return answerWith(
      call,
      sent.map(({ question, fields }) => addTeachingPoint(state, question, me.isrl, fields)),
    );
  }),
  put('/api/v1/teaching_points/', { body: { teaching_point_dicts: 'records' } }, (call) =>
    change(call, call.body.teaching_point_dicts),
  ),
];
