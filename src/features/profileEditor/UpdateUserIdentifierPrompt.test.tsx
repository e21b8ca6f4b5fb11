/*
 * Tests the card that changes an email address, from typing it to the code that comes back. The
 * store has only the progress reducer and a middleware that collects the user requests. Nothing
 * answers these, so a test plays the service by calling the callbacks in their payload. The alert
 * is mocked, which lets the tests read what the user would be told.
 */
import { combineReducers, configureStore, type UnknownAction } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { myUserActionTypes } from '@/domain/myUser/actions';
import { API_FIELDS } from '@/models/user';
import { progressReducer } from '@/runtime/progress/slice';
import { UpdateUserIdentifierPrompt } from './UpdateUserIdentifierPrompt';

/**
 * `vi.mock` is moved above the imports, so what its factory refers to has to be created up there,
 * too.
 */
const shownDialog = vi.hoisted(() => vi.fn());
// Only the first two arguments are recorded, so the expectations needn't name the others.
vi.mock('@/runtime/errorDialog/CvnAlertModal', () => ({
  CvnAlertModal: { alert: (...parts: unknown[]) => shownDialog(...parts.slice(0, 2)) },
}));

interface Request extends UnknownAction {
  payload: Record<string, string> & {
    failureCallback(errors: { title: string }[]): void;
    successCallback(): void;
    alwaysCallback(): void;
  };
}

const OLD = 'ada@example.org';
const NEW = 'lovelace@example.org';

const draw = (props: { allowNoChange?: boolean } = {}) => {
  const requests: Request[] = [];
  const store = configureStore({
    reducer: combineReducers({ PROGRESS: progressReducer }),
    // Replaces the default middleware of the toolkit, whose check for serializable actions would
    // complain about the callbacks in the payloads.
    middleware: () =>
      [
        () => (next: (action: unknown) => unknown) => (action: unknown) => {
          // Actions of other kinds, such as those for the progress bar, pass through without being
          // recorded.
          if ((action as Request).type.startsWith('MY_USER')) requests.push(action as Request);
          return next(action);
        },
      ] as never,
  });
  const [onCancel, onSuccess] = [vi.fn(), vi.fn()];
  const prompt = (
    <UpdateUserIdentifierPrompt
      apiField={API_FIELDS.EMAIL}
      initialValue={OLD}
      onCancel={onCancel}
      onSuccess={onSuccess}
      {...props}
    />
  );
  const { unmount } = render(<Provider store={store}>{prompt}</Provider>);
  return {
    requests,
    onCancel,
    onSuccess,
    unmount,
    isWorking: () => store.getState().PROGRESS.main.progressBarCounter > 0,
  };
};

const press = (name: string) => fireEvent.click(screen.getByText(name));
const type = (text: string) =>
  fireEvent.change(screen.getByLabelText('Email address'), { target: { value: text } });
/**
 * Puts the whole code into the first box in a single change, as pasting does.
 */
const typeCode = (code: string) =>
  fireEvent.change(screen.getByLabelText('Digit 1 of 6'), { target: { value: code } });

/**
 * Ends a request like the service would: failure or success first, then `alwaysCallback` in both
 * cases. The async `act` lets pending promises and updates settle before the test goes on.
 */
const answer = ({ payload }: Request, errors?: { title: string }[]) =>
  act(async () => {
    if (errors) payload.failureCallback(errors);
    else payload.successCallback();
    payload.alwaysCallback();
  });

beforeEach(() => shownDialog.mockClear());

test('an unchanged address changes nothing, unless it is to be proved again', () => {
  const { requests, onCancel } = draw();
  // The spaces around it don't make it another address, so "Continue" amounts to cancelling and
  // sends nothing.
  type(` ${OLD} `);
  press('Continue');
  expect(onCancel).toHaveBeenCalledOnce();
  expect(requests).toEqual([]);
});

test('an address that is none is not sent', () => {
  const { requests } = draw();
  type('lovelace@');
  press('Continue');
  expect(shownDialog).toHaveBeenCalledWith('Please enter a valid email', undefined);
  expect(requests).toEqual([]);
});

test('a new address counts once its code came back, whatever failed before', async () => {
  const { requests, onSuccess, isWorking } = draw();
  const last = () => requests.at(-1) as Request;
  type(NEW);
  press('Continue');
  // The second press comes while the first request is still running and must not send another one.
  press('Continue');
  expect(requests).toHaveLength(1);
  expect(isWorking()).toBe(true);
  await answer(last(), [{ title: 'Busy' }]);
  expect(shownDialog).toHaveBeenLastCalledWith('Busy', undefined);
  // The failure has to release the progress bar and the button, or the next press couldn't try
  // again.
  expect(isWorking()).toBe(false);

  press('Continue');
  await answer(last());
  // `getByText` throws when the text is missing, so this line is a check in itself.
  screen.getByText(`Please enter the 6 digit code sent to ${NEW}:`);

  typeCode('123456');
  // The sixth digit is enough to send the code; no button is pressed.
  await waitFor(() => expect(last().type).toBe(myUserActionTypes.VERIFY_USER_IDENTIFIER.REQUEST));
  expect(last().payload).toMatchObject({ code: '123456', identifier: NEW });
  await answer(last());
  expect(onSuccess).toHaveBeenCalledOnce();
  expect(isWorking()).toBe(false);
});

test('going back keeps the address to correct, and leaves no progress behind', async () => {
  const { requests, unmount, isWorking } = draw({ allowNoChange: true });
  // The address is unchanged, but with `allowNoChange` a code is requested for it all the same.
  press('Continue');
  await answer(requests[0] as Request);
  press('Back');
  expect(screen.getByLabelText('Email address')).toHaveProperty('value', OLD);
  press('Continue');
  expect(isWorking()).toBe(true);
  // Unmounted in the middle of a request, whose `alwaysCallback` isn't called here. Only the
  // clean-up of the effect can take the progress bar away.
  unmount();
  expect(isWorking()).toBe(false);
});
