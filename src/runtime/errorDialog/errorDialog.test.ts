/*
 * Runs the alert helpers, the showErrorAlert workflow and the reducer together on a small real
 * store, and looks at the dialog through the selector. Buttons are pressed by calling onPress of
 * the dialog that is shown at that moment. Each test starts its own store and sets it as the
 * shared handle, which is emptied afterwards.
 */
import { combineReducers, configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { StoreSingletons } from '@/runtime/store/handles';
import { CvnAlertModal } from './CvnAlertModal';
import { errorSelectors } from './selectors';
import { errorReducer } from './slice';
import { showErrorAlert } from './workflow';

const start = () => {
  const sagas = createSagaMiddleware();
  const store = configureStore({
    reducer: combineReducers({ ERROR: errorReducer }),
    // Only the saga middleware: the dialog in the state holds onPress functions, about which the
    // default development checks would complain.
    middleware: () => new Tuple(sagas),
  });
  StoreSingletons.store = store as never;
  const shown = () => errorSelectors.error(store.getState());
  return { run: sagas.run, shown, press: (place = 0) => shown()?.buttons[place]?.onPress?.() };
};

afterEach(() => {
  StoreSingletons.store = null;
});

test('one dialog at a time: the newest replaces the one before, until it is dismissed', () => {
  const { shown } = start();
  CvnAlertModal.alert('First', 'Something');
  CvnAlertModal.alert('Second', '');
  // The empty message counts as none, so the null of the model stays.
  expect(shown()).toMatchObject({ title: 'Second', message: null, buttons: [] });
  CvnAlertModal.dismiss();
  expect(shown()).toBeNull();
});

test('the first button pressed runs its step and then closes the dialog', async () => {
  const { run, shown, press } = start();
  const steps: string[] = [];
  let finish = () => {};
  run(showErrorAlert, 'Sure?', null, [
    {
      title: 'Yes',
      dismissAlertOnPress: true,
      onPress: () => steps.push('pressed yes'),
      *customOnPressSagaFunction(): Generator {
        steps.push('step');
        yield new Promise<void>((resolve) => {
          finish = resolve;
        });
      },
    },
    { title: 'No', onPress: () => steps.push('pressed no') },
  ]);
  press();
  expect(shown()?.title).toBe('Sure?');
  // The first press closed the channel, so this one still runs its own onPress but starts no step.
  press(1);
  expect(steps).toEqual(['pressed yes', 'step', 'pressed no']);
  finish();
  // The workflow goes on only after the promise has resolved, hence the wait.
  await vi.waitFor(() => expect(shown()).toBeNull());
});

test('the news that the login has ended stays until its own button is pressed', () => {
  const { run, shown, press } = start();
  run(showErrorAlert, 'Signed out', null, [{ title: 'Okay', dismissAlertOnPress: true }], {
    endsLogin: true,
  });
  CvnAlertModal.alert('Training could not be loaded');
  CvnAlertModal.dismiss();
  expect(shown()?.title).toBe('Signed out');
  // This press names the dialog that it answers, which lets the reducer close it.
  press();
  expect(shown()).toBeNull();
});
