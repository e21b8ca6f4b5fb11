/*
 * Builds the actions for the return to the foreground, for the card and for the lists of tasks per
 * screen key. Adding or removing a task passes it to holdTask, so making the action already
 * registers the task, before anything is dispatched. A missing key or task is let through here,
 * and the reducer ignores it.
 */
import type { Task } from 'redux-saga';
import { holdTask } from './heldTasks';

export const APP_MOVED_TO_FOREGROUND = 'GENERAL:APP_MOVED_TO_FOREGROUND';
export const SET_CARD_HEIGHT = 'GENERAL:SET_CARD_HEIGHT';
export const SET_CARD_DONE_ANIMATING_IN = 'GENERAL:SET_CARD_DONE_ANIMATING_IN';
export const ADD_TASK_TO_WORKFLOW_KEY = 'GENERAL:ADD_TASK_TO_WORKFLOW_KEY';
export const REMOVE_TASK_FROM_WORKFLOW_KEY = 'GENERAL:REMOVE_TASK_FROM_WORKFLOW_KEY';
export const REMOVE_ALL_TASKS_FROM_WORKFLOW_KEY = 'GENERAL:REMOVE_ALL_TASKS_FROM_WORKFLOW_KEY';

export const appMovedToForeground = () => ({ type: APP_MOVED_TO_FOREGROUND }) as const;
export const setCardHeight = (CARD_HEIGHT: number) =>
  ({ type: SET_CARD_HEIGHT, payload: { CARD_HEIGHT } }) as const;
export const setCardDoneAnimatingIn = (CARD_DONE_ANIMATING_IN: boolean) =>
  ({ type: SET_CARD_DONE_ANIMATING_IN, payload: { CARD_DONE_ANIMATING_IN } }) as const;

// The store holds only names of tasks: a running task is no data.
export const addReduxTaskToSagasKey = (key?: string | null, task?: Task | null) =>
  ({ type: ADD_TASK_TO_WORKFLOW_KEY, payload: { key, task: task && holdTask(task) } }) as const;
/**
 * holdTask gives a known task the name it already has, so this names the very entry that was
 * added.
 */
export const removeReduxTaskFromSagasKey = (key?: string | null, task?: Task | null) =>
  ({ type: REMOVE_TASK_FROM_WORKFLOW_KEY, payload: { key, task: task && holdTask(task) } }) as const;
/**
 * Empties the list only and stops nothing, which is why cancelForScreen cancels the tasks before
 * it sends this.
 */
export const removeAllReduxTasksFromSagasKey = (key?: string | null) =>
  ({ type: REMOVE_ALL_TASKS_FROM_WORKFLOW_KEY, payload: { key } }) as const;
