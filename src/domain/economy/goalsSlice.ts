/*
 * Keeps the goal definitions by the text of their identifiers. A fetched set replaces the whole
 * record, while a single saved or updated goal is merged into it.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { GoalDefinition } from '@/models/goal';
import { isrlUtils } from '@/models/isrl';
import { goalActions } from './actions';

const { putGoalDefinition, setGoalDefinitions, updateGoalDefinitionResponse } = goalActions;

interface GoalsState {
  /** By the text of each definition's identifier. */
  goalDefinitions: Record<string, GoalDefinition>;
}

declare module '@/runtime/store/state' {
  interface AppState {
    GOALS?: GoalsState;
  }
}

export const INITIAL_GOAL_PROGRESS_STATE: GoalsState = { goalDefinitions: {} };

export const goalsReducer = (state = INITIAL_GOAL_PROGRESS_STATE, action: UnknownAction): GoalsState => {
  // Goals that are absent from the new set are gone afterwards.
  if (setGoalDefinitions.match(action)) return { goalDefinitions: action.payload.goalDefinitions };
  if (!putGoalDefinition.match(action) && !updateGoalDefinitionResponse.match(action)) return state;
  const { goalDefinition } = action.payload;
  const key = isrlUtils.toString(goalDefinition?.isrl);
  // Without an identifier the same state object is returned, so nothing is stored under an empty
  // key.
  return key ? { goalDefinitions: { ...state.goalDefinitions, [key]: goalDefinition } } : state;
};
