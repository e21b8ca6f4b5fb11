import { configureStore, type UnknownAction } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { storeReducer } from '@/app/rootReducer';
import { goalActions } from '@/domain/economy/actions';
import { GoalDefinition } from '@/models/goal';
import type { AppState } from '@/runtime/store/state';
import { SetGoalModal } from './SetGoalModal';

test('a goal of no cases gives way to the one that the dialog shows in its place', () => {
  const sent: UnknownAction[] = [];
  const store = configureStore({
    reducer: (state: AppState | undefined, action: UnknownAction) => {
      sent.push(action);
      return storeReducer(state, action);
    },
    middleware: (defaults) => defaults({ serializableCheck: false, immutableCheck: false }),
  });
  const goal = { completionCriteria: { amount: 0 }, activeGoalProgress: { status: 'A' } } as const;
  store.dispatch(goalActions.setGoalDefinitions({ 7: GoalDefinition.fromJS(goal) }));
  const navigation = { canGoBack: () => false, goBack: vi.fn() };
  render(
    <Provider store={store}>
      <SetGoalModal navigation={navigation as never} />
    </Provider>,
  );
  fireEvent.click(screen.getByText('Save goal'));
  const [saved] = sent.filter(goalActions.updateGoalDefinition.match);
  expect(saved?.payload.goalDefinition.completionCriteria).toEqual({ amount: 4 });
});
