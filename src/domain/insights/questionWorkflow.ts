import { put, select } from 'typed-redux-saga';
import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import type { RequestTypes } from '@/base/requestTypes';
import { t } from '@/base/strings';
import type { AnyIsrl } from '@/models/isrl';
import { Question, withOptions } from '@/models/question';
import { fail, settle, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry, DEFAULT_NUM_RETRY } from '@/runtime/requests/callWithRetry';
import { isSame } from '@/runtime/steps/rebase';
import { saveEdit } from '@/runtime/steps/sending';
import { stepNamed } from '@/runtime/steps/slice';
import { insightActions, type InsightRequest as Request } from './actions';
import { insightActionTypes as types } from './actionTypes';
import { putSuccess, resultOf } from './outcome';
import { ownQuestion, type QuestionText, textOf } from './ownQuestions';
import { questionSelectors } from './questionSelectors';
import { insightApi } from './service';

/** The screen that edits a question knows it by the uuid that it gave it. */
const withUuidOf = ({ clientGeneratedUuid }: Question, question: Question): Question => ({
  ...question,
  ...(clientGeneratedUuid && { clientGeneratedUuid }),
});

type Action = Parameters<typeof callWithRetry>[0];

function* make(action: Action, contextIsrl: AnyIsrl, sent: Question) {
  const family = types.CREATE_QUESTION_AND_QUESTION_INSIGHT;
  const reply = yield* callWithRetry(
    action,
    family,
    insightApi.createQuestionAndQuestionInsight,
    contextIsrl,
    sent,
  );
  const created = resultOf(reply);
  if (!created?.question) return reply && { errors: reply.errors };
  const question = withUuidOf(sent, created.question);
  const questionInsight = { ...created, question };
  yield* put(insightActions.setQuestionInsights(contextIsrl, [questionInsight]));
  yield* putSuccess(family, { contextIsrl, question, questionInsight });
  return { result: question, errors: [] };
}

function* update(action: Action, contextIsrl: AnyIsrl, sent: Question) {
  const reply = yield* callWithRetry(action, types.UPDATE_QUESTION, insightApi.updateQuestion, sent);
  const updated = resultOf(reply);
  if (!updated) return reply && { errors: reply.errors };
  const question = withUuidOf(sent, updated);
  yield* putSuccess(types.UPDATE_QUESTION, { contextIsrl, question });
  return { result: question, errors: [] };
}

const saving = (send: typeof make) =>
  function* saveWhole(action: Request<'createQuestionAndQuestionInsight' | 'updateQuestion'>) {
    const { contextIsrl, question, ...callbacks } = action.payload;
    const reply = yield* send(action, contextIsrl, question);
    if (reply && !reply.result) fail(callbacks, reply.errors);
    else settle(reply, callbacks);
  };

export const createQuestionAndQuestionInsight = saving(make);
export const updateQuestion = saving(update);

/** Brings what was written in a question to the service, which makes it first where there is none yet. */
export function* saveQuestion(action: Request<'saveQuestion'>) {
  const { contextIsrl, question: named, ...callbacks } = action.payload;
  const { clientGeneratedUuid } = named;
  const own = ownQuestion(contextIsrl, named);
  let { id } = named;

  function* fetch() {
    const reply = yield* callWithRetry(action, null, insightApi.getQuestion, id);
    const found = resultOf(reply);
    const question = found && withUuidOf(named, found);
    if (question) yield* putSuccess(types.GET_QUESTION, { contextIsrl, question });
    return reply && { result: question, errors: reply.errors };
  }

  const reply = yield* saveEdit<QuestionText>({
    ...own,
    isText: true,
    label: t('question'),
    *read() {
      const stored = yield* select(questionSelectors.questionsForContextIsrl, { contextIsrl });
      id ??= stored.find((one) => one.clientGeneratedUuid === clientGeneratedUuid)?.id;
      const blank = (yield* select(stepNamed, own))?.from as Question;
      const held = yield* id
        ? fetch()
        : make(action, contextIsrl, Question.fromJS({ ...blank, clientGeneratedUuid }));
      id ??= held?.result?.id;
      return held && { ...held, result: held.result && textOf(held.result) };
    },
    *write({ title, answerType: merged }, now) {
      const answerType = withOptions(merged, merged?.options ?? []);
      // The rest belongs to whoever changes it at this moment.
      const changed = {
        id,
        clientGeneratedUuid,
        ...(title !== now.title && { title }),
        ...(!isSame(answerType, now.answerType) && { answerType }),
      } as Question;
      const updated = yield* update(action, contextIsrl, changed);
      return updated && { result: updated.result && textOf(updated.result), errors: updated.errors };
    },
  });
  if (takeResult(reply && { result: true, errors: reply.errors }, callbacks)) succeed(callbacks, undefined);
}

export function* getQuestion(action: Request<'getQuestion'>) {
  const { questionId, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, types.GET_QUESTION, insightApi.getQuestion, questionId);
  const question = takeResult(reply, callbacks);
  if (!question) return;
  yield* putSuccess(types.GET_QUESTION, { contextIsrl: question.contextIsrl, question });
  succeed(callbacks, { question });
}

export function* deleteQuestionAndQuestionInsight({ payload }: Request<'deleteQuestionAndQuestionInsight'>) {
  const { contextIsrl, question, questionInsight } = payload;
  const status = INSIGHT_STATUS_ENUM.DELETED;
  const { id, clientGeneratedUuid } = question;
  yield* put(insightActions.updateQuestion(contextIsrl, { id, clientGeneratedUuid, status } as Question));
  yield* put(
    insightActions.updateQuestionInsights({
      contextIsrl,
      questionInsights: [{ ...questionInsight, status }],
    }),
  );
}

/** What shows an answer has nothing to say without it, and no button to ask again. */
const PATIENT = { numTries: DEFAULT_NUM_RETRY };

export function* getInsight(action: Request<'getInsight'>) {
  const { contextIsrl, insightIsrl } = action.payload;
  const insight = resultOf(
    yield* callWithRetry(action, types.GET_INSIGHT, PATIENT, insightApi.getInsight, insightIsrl.objectId),
  );
  if (insight) yield* putSuccess(types.GET_INSIGHT, { contextIsrl, insights: [insight] });
}

export function* getRationale(action: Request<'getRationale'>) {
  const { contextIsrl, rationaleIsrl, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(
    action,
    types.GET_RATIONALE,
    PATIENT,
    insightApi.getRationale,
    rationaleIsrl.objectId,
  );
  const rationale = takeResult(reply, callbacks);
  if (!rationale) return;
  yield* put(insightActions.setRationalesLocal({ contextIsrl, rationales: [rationale] }));
  succeed(callbacks, { rationale });
}

/** Teaching points are rationales to the slice, which hears of them under the family `storedAs`. */
const saveRationales = (family: RequestTypes, send: typeof insightApi.updateRationales, storedAs = family) =>
  function* sendRationales(action: Request<'updateRationales'>) {
    const { contextIsrl, rationales: sent, ...callbacks } = action.payload;
    const reply = yield* callWithRetry(action, family, send, sent);
    if (!reply) return;
    const rationales = resultOf(reply);
    if (!rationales) return fail(callbacks, undefined);
    if (storedAs !== family) yield* putSuccess(family);
    yield* putSuccess(storedAs, { contextIsrl, rationales });
    succeed(callbacks, undefined);
  };

export const updateRationales = saveRationales(types.UPDATE_RATIONALES, insightApi.updateRationales);
export const createTeachingPoints = saveRationales(
  types.CREATE_TEACHING_POINTS,
  insightApi.createTeachingPoints,
  types.CREATE_RATIONALES,
);
export const updateTeachingPoints = saveRationales(
  types.UPDATE_TEACHING_POINTS,
  insightApi.updateTeachingPoints,
  types.UPDATE_RATIONALES,
);
