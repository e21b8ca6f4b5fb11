import {
  ACTION_TYPE_DISMISS_ALL_PROGRESS_BAR,
  ACTION_TYPE_HIDE_PROGRESS_BAR,
  ACTION_TYPE_SET_FIXED_PROGRESS,
  ACTION_TYPE_SHOW_PROGRESS_BAR,
  type dismissAll,
  type hideProgressBar,
  type PanelEnum,
  type setFixedProgress,
  type showProgressBar,
} from './actions';

interface PanelProgress {
  /** Operations that hold the bar. */
  progressBarCounter: number;
  /** From 0 to 1, shown while nothing holds the bar. */
  fixedProgressPercent: number;
}

type ProgressState = Record<PanelEnum, PanelProgress>;

declare module '@/runtime/store/state' {
  interface AppState {
    PROGRESS?: ProgressState;
  }
}

const IDLE: PanelProgress = { progressBarCounter: 0, fixedProgressPercent: 0 };

export const INITIAL_PROGRESS_STATE: ProgressState = { main: IDLE, detail: IDLE };

type ProgressAction = ReturnType<
  typeof showProgressBar | typeof hideProgressBar | typeof dismissAll | typeof setFixedProgress
>;

const next = (entry: PanelProgress, action: ProgressAction): PanelProgress => {
  switch (action.type) {
    case ACTION_TYPE_SHOW_PROGRESS_BAR:
      return { ...entry, progressBarCounter: entry.progressBarCounter + 1 };
    case ACTION_TYPE_HIDE_PROGRESS_BAR:
      return { ...entry, progressBarCounter: Math.max(entry.progressBarCounter - 1, 0) };
    case ACTION_TYPE_DISMISS_ALL_PROGRESS_BAR:
      return { ...entry, progressBarCounter: 0 };
    case ACTION_TYPE_SET_FIXED_PROGRESS:
      return { ...entry, fixedProgressPercent: action.payload.percent };
    default:
      return entry;
  }
};

export const progressReducer = (
  state: ProgressState = INITIAL_PROGRESS_STATE,
  action: { type: string },
): ProgressState => {
  const { payload } = action as ProgressAction;
  const entry = state[payload?.panel];
  if (!entry) return state;
  const changed = next(entry, action as ProgressAction);
  return changed === entry ? state : { ...state, [payload.panel]: changed };
};
