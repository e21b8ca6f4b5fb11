import { dismissAll, hideProgressBar, PanelEnum, setFixedProgress, showProgressBar } from './actions';
import { INITIAL_PROGRESS_STATE, progressReducer } from './slice';

const after = (...actions: { type: string }[]) => actions.reduce(progressReducer, INITIAL_PROGRESS_STATE);

test.each([
  ['overlapping holds are counted', [showProgressBar(), showProgressBar(), hideProgressBar()], 1, 0],
  ['a hide too many is ignored', [hideProgressBar(), showProgressBar()], 1, 0],
  ['a dismiss lets go of all', [showProgressBar(), showProgressBar(), dismissAll()], 0, 0],
  ['a fraction survives the holds', [setFixedProgress(0.5), showProgressBar(), hideProgressBar()], 0, 0.5],
])('%s', (_name, actions, progressBarCounter, fixedProgressPercent) => {
  const state = after(...actions);
  expect(state.main).toEqual({ progressBarCounter, fixedProgressPercent });
  expect(state.detail).toBe(INITIAL_PROGRESS_STATE.detail);
});

test('the other pane and other actions leave a pane untouched', () => {
  const state = after(showProgressBar(PanelEnum.DETAIL));
  expect(state.main).toBe(INITIAL_PROGRESS_STATE.main);
  expect(progressReducer(state, { type: 'CHAT:SHOWN' })).toBe(state);
});
