import type { AppState } from '@/runtime/store/state';
import { heldTask } from './heldTasks';
import type { GeneralState } from './slice';

const getGeneralState = (state: AppState): GeneralState | undefined => state.GENERAL;

/** The running tasks of one screen. A new list on every call: for workflows, not for components. */
export const reduxTasksForKey = (state: AppState, key?: string | null) =>
  (getGeneralState(state)?.WORKFLOW_KEY_TO_TASKS_MAP[key ?? ''] ?? []).flatMap(
    (name) => heldTask(name) ?? [],
  );

export const generalSelectors = {
  getGeneralState,
  cardHeight: (state: AppState) => getGeneralState(state)?.CARD_HEIGHT ?? 0,
  cardDoneAnimatingIn: (state: AppState) => getGeneralState(state)?.CARD_DONE_ANIMATING_IN ?? false,
  reduxTasksForKey,
  tasksForWorkflowKey: reduxTasksForKey,
};
