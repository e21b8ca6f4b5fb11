/*
 * Carries goal requests over the socket and puts the answers into the store. Creating and updating
 * both go through `save`, fetching goes through `getGoalDefinitions`, and all of them wait for
 * their answer in `ask`. The receivers have to be set up on connection first, since answers arrive
 * as separate socket events and not as return values. Creating turns into an update when an active
 * goal is already there.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { call, put, select } from 'typed-redux-saga';
import { toSnakeRecord } from '@/base/keyCase';
import { captureException } from '@/base/reports';
import type { RequestTypes } from '@/base/requestTypes';
import { GoalDefinition } from '@/models/goal';
import type { Incoming } from '@/models/incoming';
import { isrlUtils } from '@/models/isrl';
import { loggedIn } from '@/runtime/auth/selectors';
import { fail } from '@/runtime/callbacks';
import { requestFailure } from '@/runtime/requests/callWithRetry';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { emitWithRetry } from '@/runtime/socket/emit';
import { receiveSocketEvents, type SocketAction } from '@/runtime/socket/receivers';
import { latest, leading, takeInTurnWithKey, type Watcher } from '@/runtime/watchers';
import { CREATE_GOAL_DEFINITION, GET_GOAL_DEFINITIONS, goalActions, UPDATE_GOAL_DEFINITION } from './actions';
import { goalSelectors } from './selectors';

/** The service answers under the name of the request. */
const REQUEST_TYPES = {
  CREATE: 'goals/v1/create_goal_definition',
  UPDATE: 'goals/v1/update_goal_definition',
  GET: 'goals/v1/get_goal_definitions',
};

/**
 * Turns each event of the service into the RESPONSE action of its family, which is what `ask`
 * waits for.
 */
const _setupSocketReceivers = receiveSocketEvents(
  {
    [REQUEST_TYPES.CREATE]: CREATE_GOAL_DEFINITION.RESPONSE,
    [REQUEST_TYPES.UPDATE]: UPDATE_GOAL_DEFINITION.RESPONSE,
    [REQUEST_TYPES.GET]: GET_GOAL_DEFINITIONS.RESPONSE,
  },
  () => 0,
);

/** The service's answer; nothing when it refused, when none came, or when the app is in the background. */
function* ask<Result>(action: UnknownAction, family: RequestTypes, event: string, body: object) {
  const heard: SocketAction<Result>[] = [];
  // One request of a kind runs at a time, so whichever answer of its family comes is its own.
  const isOwnAnswer = (answer: UnknownAction) => heard.push(answer as SocketAction<Result>) > 0;
  yield* emitWithRetry(action, family, { isOwnAnswer }, event, body);
  // The list is still empty when the wait ended without an answer; then nothing is returned and no
  // failure is put here.
  const [answer] = heard;
  if (!answer?.errors?.length) return answer?.payload;
  yield* put(requestFailure(action, family, answer.errors));
  return undefined;
}

/**
 * `failureCallback` is taken out first, so that only the goal's own fields are converted and sent.
 */
function* save(
  action: UnknownAction,
  family: RequestTypes,
  event: string,
  { failureCallback, ...goal }: { failureCallback?: () => void },
) {
  const answer = yield* ask<Incoming>(action, family, event, toSnakeRecord<Incoming>(goal));
  if (answer?.result) {
    yield* put(goalActions.putGoalDefinition(GoalDefinition.fromApiData(answer.result)));
    return;
  }
  // Refusals have been told by `ask`, which then returns nothing. What is left is an answer
  // without errors that brings no goal.
  if (answer) yield* put(requestFailure(action, family, [new Error('No goal definition returned')]));
  // Whoever has logged out meanwhile is not concerned any more.
  if (yield* select(loggedIn)) fail({ failureCallback }, undefined);
}

function* createGoalDefinition(action: ReturnType<typeof goalActions.createGoalDefinition>) {
  const { completionCriteria, failureCallback } = action.payload;
  const made = yield* select(goalSelectors.activeGoalDefinition);
  // It came while this one waited for its turn, and there must not be two.
  if (made) {
    // The existing goal keeps its identity and takes only the new criteria. The callback goes
    // along, so the caller still hears of a failure.
    yield* put(goalActions.updateGoalDefinition({ ...made, completionCriteria }, failureCallback));
    return;
  }
  const goal = { ...action.payload, agentIsrl: isrlUtils.toString(action.payload.agentIsrl) };
  yield* call(save, action, CREATE_GOAL_DEFINITION, REQUEST_TYPES.CREATE, goal);
}

function* updateGoalDefinition(action: ReturnType<typeof goalActions.updateGoalDefinition>) {
  yield* call(save, action, UPDATE_GOAL_DEFINITION, REQUEST_TYPES.UPDATE, action.payload);
}

function* getGoalDefinitions(action: ReturnType<typeof goalActions.getGoalDefinitions>) {
  const agentIsrl = isrlUtils.toString(action.payload.agentIsrl);
  const answer = yield* ask<Incoming[]>(action, GET_GOAL_DEFINITIONS, REQUEST_TYPES.GET, {
    agent_isrl: agentIsrl,
  });
  // A failed fetch leaves the stored goals as they are; going on would replace them with an empty
  // set.
  if (!answer) return;
  const goalDefinitions: Record<string, GoalDefinition> = {};
  for (const goal of GoalDefinition.fromApiDataList(answer.result)) {
    // A goal without active progress is reported and left out, and the others are still stored.
    if (goal.activeGoalProgress) goalDefinitions[isrlUtils.toString(goal.isrl)] = goal;
    else captureException(new Error('GoalDefinition does not have active_goal_progress'), { agentIsrl });
  }
  yield* put(goalActions.setGoalDefinitions(goalDefinitions));
}

/**
 * Creations queue by agent, so a second one sees the goal that the first has stored. Updates queue
 * by the goal's id, so those of one goal are sent in order.
 */
export const goalSagas: Watcher[] = [
  latest(CONNECT_SOCKET.SUCCESS, _setupSocketReceivers),
  takeInTurnWithKey(CREATE_GOAL_DEFINITION.REQUEST, createGoalDefinition, 'agentIsrl'),
  takeInTurnWithKey(
    UPDATE_GOAL_DEFINITION.REQUEST,
    updateGoalDefinition,
    'goalDefinition',
    (goal) => (goal as GoalDefinition).id,
  ),
  leading(GET_GOAL_DEFINITIONS.REQUEST, getGoalDefinitions),
];
