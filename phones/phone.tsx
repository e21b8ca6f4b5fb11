import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { rootUrl } from '@/base/settings';

const phone = globalThis as unknown as {
  App: ComponentType;
  isInSight?: true;
  IS_REACT_ACT_ENVIRONMENT: boolean;
};

const PATIENCE = {
  timeout: 120_000,
  interval: 100,
  /** Without the whole tree of the screen. */
  onTimeout: (error: Error) => new Error(error.message.split('\n')[0]),
};

/** Screens below the one that is shown stay in the tree, so the last one is meant. */
const last = <Found,>(find: () => Found[]) => waitFor(() => find().slice(-1)[0] as Found, PATIENCE);

export const seen = (text: string | RegExp) => last(() => screen.getAllByText(text));

export const labelled = (label: string) => last(() => screen.getAllByLabelText(label));

export const press = async (name: string | RegExp) =>
  fireEvent.press(await last(() => screen.getAllByRole('button', { name, disabled: false })));

export const type = async (label: string, text: string) => {
  const field = await labelled(label);
  fireEvent(field, 'focus');
  fireEvent.changeText(field, text);
};

/**
 * Starts the app as the system does, and signs a member in as soon as the launch screen has gone. Gives what the app
 * complains of from then on.
 */
export const signIn = async () => {
  const complaints: unknown[] = [];
  console.error = (...complaint) => complaints.push(complaint.map(String).join(' '));
  // The app draws when it wants to, as on a device, not when the test lets it.
  phone.IS_REACT_ACT_ENVIRONMENT = false;
  await import('../src/main');
  render(<phone.App />);
  await waitFor(() => expect(phone.isInSight).toBe(true), PATIENCE);

  await press('Log in');
  await type('Phone number', '2015550107');
  await press('Continue');
  await labelled('Digit 1 of 6');
  const { code } = await (await fetch(`${rootUrl}/control/code?identifier=%2B12015550107`)).json();
  for (const [place, digit] of [...code].entries()) await type(`Digit ${place + 1} of 6`, digit);
  await seen('Community');
  return complaints;
};
