/*
 * Keeps the measures of the card and, for each screen key, the names of the tasks started there.
 * The tasks themselves are in the map of held tasks, where the selectors look them up by these
 * names. Task actions without a usable key or task return the same state object, so subscribers
 * see no change.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import {
  ADD_TASK_TO_WORKFLOW_KEY,
  type addReduxTaskToSagasKey,
  REMOVE_ALL_TASKS_FROM_WORKFLOW_KEY,
  REMOVE_TASK_FROM_WORKFLOW_KEY,
  type removeAllReduxTasksFromSagasKey,
  type removeReduxTaskFromSagasKey,
  SET_CARD_DONE_ANIMATING_IN,
  SET_CARD_HEIGHT,
  type setCardDoneAnimatingIn,
  type setCardHeight,
} from './actions';

export interface GeneralState {
  /** In points. */
  CARD_HEIGHT?: number;
  CARD_DONE_ANIMATING_IN?: boolean;
  /** For each screen that started workflows, the names of their tasks. */
  WORKFLOW_KEY_TO_TASKS_MAP: Record<string, string[]>;
}

declare module '@/runtime/store/state' {
  interface AppState {
    GENERAL?: GeneralState;
  }
}

export const INITIAL_GENERAL_STATE: GeneralState = {
  CARD_HEIGHT: 0,
  CARD_DONE_ANIMATING_IN: false,
  WORKFLOW_KEY_TO_TASKS_MAP: {},
};

type GeneralAction = ReturnType<
  | typeof setCardHeight
  | typeof setCardDoneAnimatingIn
  | typeof addReduxTaskToSagasKey
  | typeof removeReduxTaskFromSagasKey
  | typeof removeAllReduxTasksFromSagasKey
>;

/**
 * Copies the state and the map but replaces one list, so the lists of other keys stay the same
 * objects.
 */
const withTasks = (state: GeneralState, key: string, tasks: string[]): GeneralState => ({
  ...state,
  WORKFLOW_KEY_TO_TASKS_MAP: { ...state.WORKFLOW_KEY_TO_TASKS_MAP, [key]: tasks },
});

export const generalReducer = (state = INITIAL_GENERAL_STATE, received: UnknownAction): GeneralState => {
  const action = received as GeneralAction;
  switch (action.type) {
    case SET_CARD_HEIGHT:
    case SET_CARD_DONE_ANIMATING_IN:
      // The payload uses the field names of the state, so a CARD_HEIGHT of 300 overwrites that
      // field and leaves the rest.
      return { ...state, ...action.payload };
    case ADD_TASK_TO_WORKFLOW_KEY: {
      const { key, task } = action.payload;
      if (!key || !task) return state;
      // The first task of a key starts its list: task-1 gives ['task-1'], and task-2 after it
      // ['task-1', 'task-2'].
      return withTasks(state, key, [...(state.WORKFLOW_KEY_TO_TASKS_MAP[key] ?? []), task]);
    }
    case REMOVE_TASK_FROM_WORKFLOW_KEY: {
      const { key, task } = action.payload;
      const tasks = key ? state.WORKFLOW_KEY_TO_TASKS_MAP[key] : undefined;
      // A missing task is looked up as an empty name, which the add case never lets in.
      if (!key || !tasks?.includes(task ?? '')) return state;
      return withTasks(
        state,
        key,
        tasks.filter((name) => name !== task),
      );
    }
    case REMOVE_ALL_TASKS_FROM_WORKFLOW_KEY: {
      const { key } = action.payload;
      return key ? withTasks(state, key, []) : state;
    }
    default:
      return state;
  }
};
