/*
 * Lets a user set, change and read one weekly goal over socket events. Each event first makes sure
 * that the goal is the caller's own; creating and updating then both end in setGoal, which checks
 * the amount, stores it and replies through showGoal. Only the amount is stored. Progress is
 * counted from the user's finalized solves whenever the goal is shown, so nothing has to be
 * updated when a case is solved.
 */
import { isrlText } from '../../isrl';
import { found, Refusal } from '../../refusal';
import type { SocketEvent } from '../../router';
import { readFields, recordOf } from '../../shape';
import type { State } from '../../state';
import { notAllowed } from '../cases/rights';
import { startOfPeriod } from '../economy/periods';
import { solvesOfUser } from '../insights/records';
import type { User } from '../users';

interface Goal {
  /** Cases a week. */
  amount: number;
}

declare module '../../state' {
  interface State {
    /** By user. Each has one goal at most, so that a request which is sent again makes no second one. */
    goals: Map<number, Goal>;
  }
}

function showGoal(state: State, user: User, { amount }: Goal) {
  // Written as ISO text so that it can be compared with finalized_at as text; for times in the
  // same form that is also their order in time.
  const monday = new Date(startOfPeriod('W')).toISOString();
  const progress = solvesOfUser(state, user.id).filter(
    ({ finalized_at }) => (finalized_at ?? '') >= monday,
  ).length;
  // With one goal per user, the user's id serves as the goal's id too, and the update event relies
  // on that. For an amount of 3, a progress of 2 is not completed, while 3 and anything above it
  // is.
  return {
    id: user.id,
    isrl: isrlText('goal', user.id),
    agent_isrl: user.isrl,
    goal_type: 'CS',
    time_period: 'CWK',
    status: 'A',
    completion_criteria: { amount },
    active_goal_progress: { progress, completed: progress >= amount, status: 'A' },
  };
}

function setGoal(state: State, user: User, goal: Goal) {
  // Checked here for both creating and updating. An amount of 0 is refused before the set, so an
  // earlier goal stays as it was.
  if (goal.amount < 1) throw new Refusal('Goal not possible', 'A goal is at least one case a week.');
  state.goals.set(user.id, goal);
  return showGoal(state, user, goal);
}

/**
 * Shared by both events that take an amount; `as const` keeps 'count' a literal type instead of
 * widening it to string.
 */
const CRITERIA = { amount: 'count' } as const;
const NOT_YOURS = 'These are the goals of somebody else.';

export const goalEvents: Record<string, SocketEvent> = {
  'goals/v1/get_goal_definitions'({ state, me, data }) {
    if (readFields({ agent_isrl: 'text' }, data, 'request').agent_isrl !== me.isrl)
      throw notAllowed(NOT_YOURS);
    const goal = state.goals.get(me.id);
    // The reply is a list either way, empty while the user has no goal.
    return goal ? [showGoal(state, me, goal)] : [];
  },
  'goals/v1/create_goal_definition'({ state, me, data }) {
    // starting_progress belongs to the accepted shape but is not taken over, as showGoal counts
    // the progress itself.
    const { agent_isrl, goal_type, time_period, completion_criteria } = readFields(
      {
        agent_isrl: 'text',
        goal_type: 'text',
        time_period: 'text',
        completion_criteria: CRITERIA,
        starting_progress: CRITERIA,
      },
      data,
      'request',
    );
    if (agent_isrl !== me.isrl) throw notAllowed(NOT_YOURS);
    // showGoal writes this type and period as constants, so any other pair would come back as
    // something that was not asked for.
    if (goal_type !== 'CS' || time_period !== 'CWK')
      throw new Refusal('Goal not possible', 'Goals count the cases that are solved in a calendar week.');
    return setGoal(state, me, completion_criteria);
  },
  'goals/v1/update_goal_definition'({ state, me, data }) {
    const { id, completion_criteria: criteria } = readFields(
      { goal_definition: 'record' },
      data,
      'request',
    ).goal_definition;
    // Compared strictly with a number, so an id sent as text is refused even if its digits agree.
    if (id !== me.id) throw notAllowed(NOT_YOURS);
    // Without this an update would quietly create a goal, as setGoal stores whether or not there
    // was one.
    found(state.goals.get(me.id), 'Goal');
    return setGoal(state, me, readFields(CRITERIA, recordOf(criteria), 'criteria'));
  },
};
