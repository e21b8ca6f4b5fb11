/*
 * Checks the two indicators through what a user can perceive: roles, labels and text. The bar is
 * driven by real actions on a store that holds only the progress slice, the ovals by fake timers
 * stepped around the end of their fade.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { hideProgressBar, PanelEnum, setFixedProgress, showProgressBar } from '@/runtime/progress/actions';
import { progressReducer } from '@/runtime/progress/slice';
import { LinearProgressBar } from './LinearProgressBar';
import { LoadingIndicatorOvals } from './LoadingIndicatorOvals';

// Under its usual name, the toolkit skips all animations.
vi.hoisted(() => {
  process.env.NODE_ENV = 'development';
});

test('the bar shows work before it shows a fraction, for its own pane only', () => {
  const store = configureStore({ reducer: combineReducers({ PROGRESS: progressReducer }) });
  render(
    <Provider store={store}>
      <LinearProgressBar />
    </Provider>,
  );
  // Gives null when no bar is exposed, 'busy' when it has no value, and otherwise the announced
  // percentage.
  const after = (...actions: Parameters<typeof store.dispatch>[0][]) => {
    act(() => actions.forEach(store.dispatch));
    const bar = screen.queryByRole('progressbar', { name: 'Loading' });
    return bar && (bar.getAttribute('aria-valuenow') ?? 'busy');
  };
  expect(after(showProgressBar(PanelEnum.DETAIL))).toBeNull();
  expect(after(setFixedProgress(0.5))).toBe('50');
  // Two shows and one hide leave a count of 1, so the bar stays busy; the next hide uncovers the
  // fraction set earlier.
  expect(after(showProgressBar(), showProgressBar(), hideProgressBar())).toBe('busy');
  expect(after(hideProgressBar())).toBe('50');
});

test('the ovals fade out completely, whatever part of their turn they are in, and tell it once', async () => {
  vi.useFakeTimers();
  const onAnimationsEnd = vi.fn();
  const ovals = (startEndAnimation: boolean) => (
    <LoadingIndicatorOvals startEndAnimation={startEndAnimation} onAnimationsEnd={onAnimationsEnd} />
  );
  const { rerender } = render(ovals(false));
  // The way forth takes 2900 ms, so the fade begins 1100 ms into the way back.
  await act(() => vi.advanceTimersByTimeAsync(4000));
  rerender(ovals(true));
  // The fade lasts 2500 ms: at 2400 the text is still there, at 2700 it is gone.
  await act(() => vi.advanceTimersByTimeAsync(2400));
  expect(screen.getByText('Submitting your response...')).toBeTruthy();
  expect(onAnimationsEnd).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(300));
  expect(screen.queryByText('Submitting your response...')).toBeNull();
  // Longer than a whole cycle of 5400 ms, so a cycle started again or a second report would show.
  await act(() => vi.advanceTimersByTimeAsync(6000));
  expect(onAnimationsEnd).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});
