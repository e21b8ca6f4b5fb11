/*
 * Tests the order of a dialog's buttons, where the focus goes, which keys are held back and what
 * Escape closes. The error dialog is drawn from a real store, so a test calls `drawErrorDialog`
 * first and then raises its alert within `act`. The last test draws `CvnModal` and `CvnOverlay`
 * directly, with mock handlers that close nothing.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text, TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import type { ErrorDialogButton } from '@/runtime/errorDialog/model';
import { errorReducer } from '@/runtime/errorDialog/slice';
import { StoreSingletons } from '@/runtime/store/handles';
import { CvnModal } from './CvnModal';
import { CvnOverlay } from './CvnOverlay';
import { ErrorDialogContainer } from './ErrorDialogContainer';

const drawErrorDialog = () => {
  const store = configureStore({
    reducer: combineReducers({ ERROR: errorReducer }),
    // Buttons may carry `onPress` functions, which the toolkit's check would report as not
    // serializable.
    middleware: (defaults) => defaults({ serializableCheck: false }),
  });
  // `CvnAlertModal.alert` is given no store, so the one under test is also set here, before a test
  // raises its alert.
  StoreSingletons.store = store;
  render(
    <Provider store={store}>
      <ErrorDialogContainer />
    </Provider>,
  );
};

/**
 * In document order, which stands for left to right; throws when there is no button.
 */
const titles = () => screen.getAllByRole('button').map((button) => button.textContent);

const primary: ErrorDialogButton = { title: 'Leave', type: 'primary' };
const secondary: ErrorDialogButton = { title: 'Stay', type: 'secondary' };
const tertiary: ErrorDialogButton = { title: 'Later', type: 'tertiary' };

// Of two buttons the main one goes last, even if given first: `[primary, tertiary]` gives Later,
// Leave. Three keep the order in which they were given, and an empty list gets a lone Okay.
test.each([
  ['none', [], ['Okay']],
  ['one of no main type', [tertiary], ['Later']],
  ['a lesser one alone', [secondary], ['Stay']],
  ['a lesser and a main one', [secondary, primary], ['Stay', 'Leave']],
  ['a main and a third-rate one', [primary, tertiary], ['Later', 'Leave']],
  ['three', [primary, tertiary, secondary], ['Leave', 'Later', 'Stay']],
])('the error dialog draws its buttons from left to right: %s', (_name, buttons, expected) => {
  drawErrorDialog();
  act(() => CvnAlertModal.alert('Leave?', undefined, buttons));
  expect(titles()).toEqual(expected);
});

test('only its buttons close the error dialog, and the focus goes back to where it was', () => {
  drawErrorDialog();
  render(<TextInput aria-label="Code" />);
  const field = screen.getByRole('textbox');
  field.focus();
  act(() => CvnAlertModal.alert('Incorrect code', 'Try again.'));
  const dialog = screen.getByRole('alertdialog', { name: 'Incorrect code. Try again.' });
  const okay = screen.getByRole('button', { name: 'Okay' });
  expect(document.activeElement).toBe(okay);
  // Focus set on a field outside the open dialog has to come back to its button at once.
  act(() => field.focus());
  expect(document.activeElement).toBe(okay);
  fireEvent.keyDown(dialog, { key: 'Escape' });
  fireEvent.click(okay);
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(document.activeElement).toBe(field);
});

test('a question that comes while somebody types takes none of the keys, and goes on with its main button', () => {
  drawErrorDialog();
  render(<TextInput aria-label="Answer" />);
  screen.getByRole('textbox').focus();
  // With a fixed clock the test decides how much time has passed since the dialog opened: at
  // first, none.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(1000);
  onTestFinished(() => clock.mockRestore());
  const [stay, leave] = [vi.fn(), vi.fn()];
  const buttons = [
    { ...secondary, onPress: stay },
    { ...primary, onPress: leave },
  ];
  act(() => CvnAlertModal.alert('Time has expired!', '', buttons));
  const main = screen.getByRole('button', { name: 'Leave' });
  expect(document.activeElement).toBe(main);
  const isHeard = () => fireEvent.keyDown(main, { key: 'Enter' });
  // `fireEvent` gives false when a handler prevented the default, so both Enters were held back.
  expect([isHeard(), isHeard()]).toEqual([false, false]);
  expect([stay, leave].flatMap((press) => press.mock.calls)).toEqual([]);
  // One second later by the clock, Ctrl+R is let through; the space is still cancelled, and the
  // Enter after it is not.
  clock.mockReturnValue(2000);
  expect(fireEvent.keyDown(main, { key: 'r', ctrlKey: true })).toBe(true);
  expect(fireEvent.keyDown(main, { key: ' ' })).toBe(false);
  expect(isHeard()).toBe(true);
});

test('Escape answers a question with "Cancel"', () => {
  drawErrorDialog();
  // The spy runs the real `dismiss`, so the press is counted and still has its effect.
  const onPress = vi.fn(CvnAlertModal.dismiss);
  act(() => CvnAlertModal.alert('Delete it?', '', [{ title: 'Delete' }, { title: 'Cancel', onPress }]));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(screen.queryByRole('alertdialog')).toBeNull();
});

test('Escape closes the topmost dialog that may be closed', () => {
  const [closeModal, closeOverlay] = [vi.fn(), vi.fn()];
  const { rerender } = render(
    <>
      <CvnModal closeHandler={closeModal}>
        <Text>Below</Text>
      </CvnModal>
      <CvnOverlay animated={false} onBackdropPress={closeOverlay}>
        <Text>Above</Text>
      </CvnOverlay>
    </>,
  );
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect([closeModal, closeOverlay].map((close) => close.mock.calls.length)).toEqual([0, 1]);

  // The mock closed nothing, so the overlay has to be taken out here before the modal is topmost.
  rerender(
    <CvnModal closeHandler={closeModal}>
      <Text>Below</Text>
    </CvnModal>,
  );
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(closeModal).toHaveBeenCalledTimes(1);

  rerender(
    <CvnModal closeHandler={closeModal} closeOnBackgroundPress={false}>
      <Text>Below</Text>
    </CvnModal>,
  );
  // Left to the navigators, which may close the dialog's screen.
  expect(fireEvent.keyDown(document.body, { key: 'Escape' })).toBe(true);
  // Still the one call from the step before: with `closeOnBackgroundPress` false, Escape does not
  // reach `closeHandler`.
  expect(closeModal).toHaveBeenCalledTimes(1);
});
