/*
 * Handles the requests with which a user writes, submits, amends and reads their answers to the
 * questions of a case. A handler that writes first finds the record and checks the caller's right
 * to it, then reads the body, then changes the state, and only then announces the change. That
 * order matters twice: a refusal comes before the first write, and a push is built from the state
 * as it stands when it is sent. An answer holds insights, one of which may be its final one, and
 * an insight holds terms; submitting is a change of the answer's status.
 */
import { toSnakeKeys } from '@/base/keyCase';
import { found, Refusal } from '../../refusal';
import { type Call, get, post, put } from '../../router';
import { type JsonRecord, oneOf } from '../../shape';
import type { State } from '../../state';
import type { User } from '../users';
import { announceAnswer, announceChange, pushCollective } from './answering';
import { readInsight, readRationale, readTerm, readTerms } from './reading';
import { finalInsightOf, type Insight, isCreators, isLive, termKey, termsOf } from './records';
import {
  changeableAnswer,
  checkMayReadAnswer,
  checkMayReadAnswers,
  isOwnAnswer,
  isUnalterable,
  ownAnswer,
} from './rights';
import { scoreRecord } from './scores';
import { answerRecord, insightRecord, rationaleRecord, solutionRecord, termRecord } from './wire';
import { addSolution, changeInsight, saveInsight, saveTerm, setRationales } from './writing';

type Context = Pick<Call, 'service' | 'state' | 'me'>;

/**
 * The id in this path is that of an answer. Single insights have ids and paths of their own
 * further down.
 */
const ANSWER = '/api/v1/question_insight/{id}';
const INSIGHT = { insight_dict: 'record', insight_element_dicts: 'records' } as const;

/**
 * Refuses an insight that was not found before its answer is looked at, then checks the right to
 * change by way of that answer, since an insight carries no owner itself.
 */
function changeableInsight(state: State, me: User, insight: Insight | undefined): Insight {
  const known = found(insight, 'Answer');
  changeableAnswer(state, me, known.answer.id);
  return known;
}

/**
 * Starts from the caller's own solves and takes only the answers filed under their isrl, so the
 * uuid of somebody else's insight finds nothing. That undefined becomes a refusal in
 * changeableInsight.
 */
const ownInsightWithUuid = (state: State, me: User, uuid: unknown) =>
  [...(state.solvesOfUser.get(me.id) ?? [])]
    .flatMap(({ item }) => [...(state.questionsOfCase.get(item.uuid) ?? [])])
    .flatMap(({ answers }) => answers.get(me.isrl)?.insights ?? [])
    .find(({ client_generated_uuid }) => client_generated_uuid === uuid);

/** These two calls get the app's records as they are, in its own spelling. */
function saveTerms(call: Context, dicts: JsonRecord[], { uuid, mayAdd }: { uuid?: string; mayAdd: boolean }) {
  const { state, me } = call;
  // Every dict is read and checked before the first term is saved. If the third of three is
  // refused, the first two have not been written either.
  const changes = toSnakeKeys<JsonRecord[]>(dicts).map((dict) => {
    // A uuid given for the whole call goes before the one in the dict. Without it each dict names
    // its own insight, so one call can touch several.
    const insight = changeableInsight(state, me, ownInsightWithUuid(state, me, uuid ?? dict.insight_uuid));
    const term = readTerm(dict);
    // Without leave to add, a term must already be in the insight under the same client uuid, or
    // the whole call is refused.
    if (!mayAdd)
      found(
        insight.terms.find((one) => one.client_generated_uuid === term.client_generated_uuid),
        'Term',
      );
    return { insight, term };
  });
  const saved = changes.map(({ insight, term }) => termRecord(insight, saveTerm(state, insight, term)));
  // The Set brings this down to one announcement per answer: three terms saved in one answer make
  // one push, not three.
  for (const answer of new Set(changes.map(({ insight }) => insight.answer)))
    announceChange(call.service, answer);
  return saved;
}

/**
 * Only checks and works out the new status, and sets nothing, so that the caller can go through
 * the whole list before it changes the first answer.
 */
function readStatusChange({ state, me }: Context, dict: JsonRecord) {
  const status = oneOf(['IP', 'F', 'DEL'], dict.status, 'status of an answer');
  const answer = ownAnswer(state, me, dict.id);
  // The answer of a deleted question goes with it.
  if (status !== answer.status && status !== 'DEL') changeableAnswer(state, me, dict.id);
  // An answer without a final insight would be left out of the collective and could not be
  // announced, so it cannot become 'F'.
  if (status === 'F' && !finalInsightOf(answer))
    throw new Refusal('No answer yet', 'Please give your answer before you submit it.');
  // An unalterable answer keeps its status without an error. If it stands at 'F' and 'DEL' is
  // asked for, the result is 'F', and the caller then sees no change to make.
  return { answer, status: isUnalterable(answer) ? answer.status : status };
}

export const answerRoutes = [
  put('/api/v1/question_insight/', { body: { question_insight_dicts: 'records' } }, (call) => {
    const changes = call.body.question_insight_dicts.map((dict) => readStatusChange(call, dict));
    for (const { answer, status } of changes.filter((change) => change.status !== change.answer.status)) {
      // Set before the push, because the collective counts answers by this status. Becoming 'F'
      // also tells the other areas; any other change only needs the collective to be sent anew.
      answer.status = status;
      if (status === 'F') announceAnswer(call.service, answer);
      else pushCollective(call.service, answer.question);
    }
    // Answers whose status stayed the same are returned too, in the order of the request.
    return changes.map(({ answer }) => answerRecord(call.state, call.me, answer));
  }),
  post(`${ANSWER}/insight/`, { body: INSIGHT }, (call) => {
    const { state, me, params, body } = call;
    const answer = changeableAnswer(state, me, params.id);
    const insight = saveInsight(
      state,
      answer,
      readInsight(body.insight_dict),
      body.insight_element_dicts.map(readTerm),
    );
    // Stays silent while the answer is in progress, so what a solver saves on the way reaches
    // nobody.
    announceChange(call.service, answer);
    return insightRecord(insight);
  }),
  post(`${ANSWER}/insight/amend/`, { body: { ...INSIGHT, rationale_dicts: 'records' } }, (call) => {
    const { state, me, params, body } = call;
    // Asks only for ownership at first. The stricter check would already refuse the repeated
    // submission that is let through below.
    const answer = ownAnswer(state, me, params.id);
    const insight = found(finalInsightOf(answer), 'Your answer');
    // One who never heard that their solve was in submits it again. They must get on, but the answer stands.
    if (!isUnalterable(answer)) {
      changeableAnswer(state, me, params.id, { amends: true });
      // The uuid and the final mark of the body are held back from changeInsight, so a body with
      // final_answer false does not take the mark off the final insight.
      const { client_generated_uuid, final_answer, ...fields } = readInsight(body.insight_dict);
      // Read before the insight is changed, so that a bad rationale is refused while the old
      // answer is still whole.
      const reasons = body.rationale_dicts.map(readRationale);
      changeInsight(state, insight, fields, body.insight_element_dicts.map(readTerm));
      // An empty list leaves the earlier rationales in place; it does not clear them.
      if (reasons.length > 0) setRationales(state, answer, reasons);
      announceChange(call.service, answer);
    }
    const rationales = answer.rationales.filter(isLive).map((one) => rationaleRecord(state, me, one));
    return { insight: insightRecord(insight), rationales };
  }),
  get(`${ANSWER}/impact/`, {}, ({ state, me, params }) => {
    const answer = ownAnswer(state, me, params.id);
    checkMayReadAnswers(state, answer.solve.item, me);
    return scoreRecord(state, answer);
  }),
  // Proposes the first term of the answer as a right one. The creator's is right by that.
  post(`${ANSWER}/solutions/`, {}, ({ service, state, me, params }) => {
    const answer = ownAnswer(state, me, params.id);
    const { question, solve } = answer;
    checkMayReadAnswers(state, solve.item, me);
    // Only the first term counts here. A final insight without terms is refused like a missing
    // one.
    const { title: term } = found(termsOf(finalInsightOf(answer))[0], 'Your answer');
    // Compared by key, so proposing a term that is already known, in whatever state, gives back
    // that solution and adds no second one.
    const solution =
      question.solutions.find((known) => termKey(known.term) === termKey(term)) ??
      addSolution(state, question, {
        term,
        status: 'S',
        author_isrl: me.isrl,
        is_creator_solution: false,
      });
    // This also lifts a solution that somebody else had proposed before: it becomes accepted and
    // the intended one.
    if (isCreators(solve)) Object.assign(solution, { status: 'A', is_creator_solution: true });
    pushCollective(service, question);
    return solutionRecord(state, me, question, solution);
  }),

  get('/api/v1/insight/{id}/', {}, ({ state, me, params }) => {
    // The path gives text while the map is keyed by numbers. Text that is no number becomes NaN
    // and finds nothing.
    const insight = found(state.insights.get(Number(params.id)), 'Answer');
    checkMayReadAnswer(state, insight.answer, me);
    // What somebody thought on the way is their own business.
    return insightRecord(
      found(insight.final_answer || isOwnAnswer(insight.answer, me) ? insight : null, 'Answer'),
    );
  }),
  put('/api/v1/insight/{id}/', { body: { insight_dict: 'record' } }, (call) => {
    const { state, me, params, body } = call;
    const insight = changeableInsight(state, me, state.insights.get(Number(params.id)));
    changeInsight(
      state,
      insight,
      readInsight(body.insight_dict),
      readTerms(body.insight_dict.insight_elements),
    );
    announceChange(call.service, insight.answer);
    return insightRecord(insight);
  }),
  post(
    '/api/v1/insight_elements/',
    { body: { insight_uuid: 'text', insight_element_dicts: 'records' } },
    (call) =>
      saveTerms(call, call.body.insight_element_dicts, { uuid: call.body.insight_uuid, mayAdd: true }),
  ),
  put(
    '/api/v1/insight_elements/',
    { body: { insight_element_dicts: 'records', auto_create: 'boolean' } },
    (call) => saveTerms(call, call.body.insight_element_dicts, { mayAdd: call.body.auto_create }),
  ),
];
