/*
 * Connects the insight actions to the socket room of a case. The receiver map turns incoming
 * socket responses into redux action types; joinInsight enters the room, and the two handlers turn
 * a raw result into a model and put it as an action for the store. State is read only while
 * joining, to decide whether a collective opinion has to be fetched again.
 */
import { put, select } from 'typed-redux-saga';
import { CollectiveOpinion } from '@/models/collective';
import type { Incoming } from '@/models/incoming';
import { isrlUtils } from '@/models/isrl';
import { QuestionSynthesis } from '@/models/synthesis';
import { receiveSocketEvents, type SocketAction } from '@/runtime/socket/receivers';
import { joinRoom } from '@/runtime/socket/rooms';
import { type InsightRequest, insightActions } from './actions';
import { insightActionTypes as types } from './actionTypes';
import { putSuccess } from './outcome';
import { insightSelectors } from './selectors';
import { insightSocketTypes } from './socketTypes';

const { REQUEST_TYPES, RESPONSE_TYPES } = insightSocketTypes;

export const receiveInsightEvents = receiveSocketEvents({
  [RESPONSE_TYPES.JOINED_INSIGHT]: types.JOIN_INSIGHT.RESPONSE,
  [RESPONSE_TYPES.GET_COLLECTIVE]: types.GET_COLLECTIVE.RESPONSE,
  [RESPONSE_TYPES.CREATED_QUESTION_SYNTHESIS]: types.CREATED_QUESTION_SYNTHESIS,
});

/**
 * Both selects run before joinRoom, so the follow-up action is fixed from the state at the time of
 * joining and does not react to later changes.
 */
export function* joinInsight(action: InsightRequest<'joinInsight'>) {
  const { contextIsrl } = action.payload;
  const id = isrlUtils.toString(contextIsrl);
  // The same object serves as join and leave data, and its text is also the id that joinRoom gets
  // together with the path of that field in a reply.
  const room = { context_isrl: id };
  const isSolved = yield* select(insightSelectors.solveFinalized, { contextIsrl });
  // Only the first question is taken. Without questions it is undefined, and the follow-up action
  // is then null, just as for a case that is not solved.
  const [first] = yield* select(insightSelectors.questionsForContextIsrl, { contextIsrl });
  yield* joinRoom(
    action,
    {
      joinActionType: types.JOIN_INSIGHT,
      joinData: room,
      joinSocketAction: REQUEST_TYPES.JOIN_INSIGHT,
      id,
      idField: 'payload.result.context_isrl',
    },
    {
      leaveActionType: types.LEAVE_INSIGHT,
      leaveData: room,
      leaveSocketAction: REQUEST_TYPES.LEAVE_INSIGHT,
      postReinitializeAction: isSolved && first ? insightActions.getCollective(contextIsrl, first.id) : null,
    },
  );
}

/**
 * A message without a result ends here, so no success action is put and the store keeps what it
 * has.
 */
export function* getCollectiveResponseHandler({ payload: { result } }: SocketAction<Incoming>) {
  if (!result) return;
  const collectiveOpinion = CollectiveOpinion.fromApiData(result);
  yield* putSuccess(types.GET_COLLECTIVE, {
    contextIsrl: collectiveOpinion.metadata?.contextIsrl,
    collectiveOpinion,
  });
}

export function* createdQuestionSynthesisHandler({ payload: { result } }: SocketAction<Incoming>) {
  if (!result) return;
  const synthesis = QuestionSynthesis.fromApiData(result);
  yield* put(insightActions.setQuestionSynthesis({ contextIsrl: synthesis.contextIsrl, synthesis }));
}
