/*
 * Renders two screens on one real progress store and checks that starting progress for the detail
 * pane draws a bar only in the screen bound to that pane.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { act, render, screen, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PanelEnum, showProgressBar } from '@/runtime/progress/actions';
import { progressReducer } from '@/runtime/progress/slice';
import { BackgroundScreen } from './BackgroundScreen';

test('a screen shows that its pane is at work, and not the other one', () => {
  const store = configureStore({ reducer: combineReducers({ PROGRESS: progressReducer }) });
  render(
    <Provider store={store}>
      <BackgroundScreen testID="tabs" />
      <BackgroundScreen testID="case" panel={PanelEnum.DETAIL} />
    </Provider>,
  );
  // `act` applies the re-render before the bars are counted; `void` keeps the callback from
  // returning the dispatched action.
  act(() => void store.dispatch(showProgressBar(PanelEnum.DETAIL)));
  const barsOf = (id: string) => within(screen.getByTestId(id)).queryAllByRole('progressbar').length;
  expect([barsOf('tabs'), barsOf('case')]).toEqual([0, 1]);
});
