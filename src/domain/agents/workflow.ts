/*
 * Fetches agents of mixed classes, and the members of several cases, for callers that wait on
 * callbacks. Agents are sorted by class and put in their directories before the caller hears of
 * them. Members of cases go to the caller alone and leave the store as it is.
 */
import { put } from 'typed-redux-saga';
import { ClassId } from '@/base/enums';
import type { Agent } from '@/models/agent';
import type { Group } from '@/models/group';
import type { Machine } from '@/models/machine';
import type { User } from '@/models/user';
import { succeed, takeResult } from '@/runtime/callbacks';
import {
  type CallOptions,
  callWithRetry,
  DEFAULT_NUM_RETRY,
  TIMEOUT_RETRY_INTERVAL,
} from '@/runtime/requests/callWithRetry';
import { every, type Watcher } from '@/runtime/watchers';
import { type agentActions, agentActionTypes, groupActions, setMachines, userActions } from './actions';
import { getAgents, getMemberDictsForItemIsrls } from './service';

/**
 * The cast is not checked by the compiler, so the class given must match the type named by the
 * caller. Agents without an isrl are left out.
 */
const ofClass = <Kind extends Agent>(agents: readonly Agent[], classId: ClassId) =>
  agents.filter(({ isrl }) => isrl?.classId === classId) as Kind[];

/** Until its next load, nobody asks again for the names that a chat lacks. */
const PATIENCE: CallOptions = {
  numTries: DEFAULT_NUM_RETRY,
  retryOnFnError: true,
  intervalRetry: TIMEOUT_RETRY_INTERVAL,
};

/**
 * The action may come without a payload; the list is then empty and no callbacks are set.
 */
function* _getAgents({ payload }: ReturnType<typeof agentActions.getAgents>) {
  const { agentIsrls = [], ...callbacks } = payload ?? {};
  // No action and no request types are passed here, unlike in the user and group workflows, so the
  // outcome is reported through the callbacks.
  const reply = yield* callWithRetry(null, null, PATIENCE, getAgents, { agentIsrls });
  const result = takeResult(reply, callbacks);
  if (!result) return;

  const users = ofClass<User>(result, ClassId.USER);
  const groups = ofClass<Group>(result, ClassId.GROUP);
  const machines = ofClass<Machine>(result, ClassId.MACHINE);
  // Before the callback, which may read them; and none in vain, as every action wakes the whole screen.
  if (users.length > 0) yield* put(userActions.updateUsers(users));
  if (groups.length > 0) yield* put(groupActions.updateGroups(groups));
  if (machines.length > 0) yield* put(setMachines({ machines }));
  succeed(callbacks, { agents: result });
}

function* _getMemberDictsForItemIsrls({
  payload,
}: ReturnType<typeof agentActions.getMemberDictsForItemIsrl>) {
  const { itemIsrls = [], ...callbacks } = payload ?? {};
  const reply = yield* callWithRetry(null, null, getMemberDictsForItemIsrls, { itemIsrls });
  // Without a result there is nothing to hand on, and takeResult has already been given the
  // callbacks.
  const result = takeResult(reply, callbacks);
  if (result) succeed(callbacks, { result });
}

/**
 * Each request carries its own callbacks, so none may be dropped in favour of another that is
 * still running.
 */
export const agentWorkflows: Watcher[] = [
  every(agentActionTypes.GET_AGENTS.REQUEST, _getAgents),
  every(agentActionTypes.GET_MEMBER_DICTS_FOR_ITEM_ISRL.REQUEST, _getMemberDictsForItemIsrls),
];
