/*
 * Checks what the goal dialog saves, by pressing its real controls. The first test records the
 * actions that reach the app's reducer. The second runs a signed-in store against a test service
 * and delays one answer, to see that the user's choice outlasts the wait.
 */
import { configureStore, type UnknownAction } from '@reduxjs/toolkit';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { storeReducer } from '@/app/rootReducer';
import { goalActions } from '@/domain/economy/actions';
import { goalSelectors } from '@/domain/economy/selectors';
import { GoalDefinition } from '@/models/goal';
import { ownSteps } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { SetGoalModal } from './SetGoalModal';

const service = await serveApp();

test('a goal of no cases gives way to the one that the dialog shows in its place', () => {
  const sent: UnknownAction[] = [];
  // The wrapper notes each action before passing it on, so the test can inspect what the dialog
  // dispatched.
  const store = configureStore({
    reducer: (state: AppState | undefined, action: UnknownAction) => {
      sent.push(action);
      return storeReducer(state, action);
    },
    middleware: (defaults) => defaults({ serializableCheck: false, immutableCheck: false }),
  });
  // An amount of 0 is no usable target, so the dialog shows 4 and saves it, though nobody has
  // moved the slider.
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

test('a reminder that was switched off stays off, though the goal is saved again before the answer', async () => {
  const store = await startSignedIn(service);
  // The answer to the reminder's write is held until `release`, so the dialog is reopened while
  // that write is still pending.
  await service.control('POST', 'fault', { match: 'PUT /apps/cases/api/v3/users/7/toggleable', hold: true });
  const tick = () => screen.getByRole('checkbox');
  // Returns the function that unmounts this dialog, so that it can be closed before the next one
  // opens.
  const open = () =>
    render(
      <Provider store={store}>
        <SetGoalModal navigation={{ canGoBack: () => false, goBack: vi.fn() } as never} />
      </Provider>,
    ).unmount;
  const close = open();
  expect(tick().ariaChecked).toBe('true');
  fireEvent.click(tick());
  fireEvent.click(screen.getByText('Save goal'));
  close();
  open();
  expect(tick().ariaChecked).toBe('false');
  fireEvent.click(screen.getByText('Save goal'));
  await service.control('POST', 'release', {});
  // The user's own pending steps must be gone first, so that the final check does not read a value
  // still waiting for its answer.
  await waitFor(() => expect(ownSteps(store.getState())).toEqual({}));
  expect(goalSelectors.isGoalsReminderPushAllowed(store.getState())).toBe(false);
});
