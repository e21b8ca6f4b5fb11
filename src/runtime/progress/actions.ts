import { hasTwoPanes } from '@/base/device/panes';

export const PanelEnum = { MAIN: 'main', DETAIL: 'detail' } as const;
export type PanelEnum = (typeof PanelEnum)[keyof typeof PanelEnum];

export const getMainPanel = (): PanelEnum => PanelEnum.MAIN;

/** On phones both panes are one, and so is their bar. */
export const getDetailPanel = (): PanelEnum => (hasTwoPanes() ? PanelEnum.DETAIL : PanelEnum.MAIN);

export const ACTION_TYPE_SHOW_PROGRESS_BAR = 'ACTION_TYPE:PROGRESS:SHOW_PROGRESS_BAR';
export const ACTION_TYPE_HIDE_PROGRESS_BAR = 'ACTION_TYPE:PROGRESS:HIDE_PROGRESS_BAR';
export const ACTION_TYPE_DISMISS_ALL_PROGRESS_BAR = 'ACTION_TYPE:PROGRESS:DISMISS_ALL_PROGRESS_BAR';
export const ACTION_TYPE_SET_FIXED_PROGRESS = 'ACTION_TYPE:PROGRESS:SET_FIXED_PROGRESS';

export const showProgressBar = (panel: PanelEnum = PanelEnum.MAIN) =>
  ({ type: ACTION_TYPE_SHOW_PROGRESS_BAR, payload: { panel } }) as const;

export const hideProgressBar = (panel: PanelEnum = PanelEnum.MAIN) =>
  ({ type: ACTION_TYPE_HIDE_PROGRESS_BAR, payload: { panel } }) as const;

export const dismissAll = (panel: PanelEnum = PanelEnum.MAIN) =>
  ({ type: ACTION_TYPE_DISMISS_ALL_PROGRESS_BAR, payload: { panel } }) as const;

export const setFixedProgress = (percent: number, panel: PanelEnum = PanelEnum.MAIN) =>
  ({ type: ACTION_TYPE_SET_FIXED_PROGRESS, payload: { percent, panel } }) as const;

export const progressBarActions = { showProgressBar, hideProgressBar, dismissAll, setFixedProgress };
