import { randomUUID } from 'node:crypto';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/** What `nativeModules.js` answers with, and hears. */
interface Phone {
  App: ComponentType;
  isInSight?: boolean;
  display: { width: number; height: number; scale: number; fontScale: number };
  isConnected: boolean;
  /** The link that starts the app. */
  openedWith?: string;
  /** The pressed message that starts the app. */
  openedBy?: object;
  /** What the system runs for a pushed message, also without a screen. */
  receiveInBackground(data: object): Promise<void>;
  /** Those for Android's notifications. */
  channels?: Record<string, object>;
  /** What the app has handed to others. */
  opened: string[];
  /** The photo library's answer. */
  picked: { canceled: boolean; assets: { uri: string }[] | null };
  /** What another app has handed over. */
  shared: object[];
}

/** Known to each module of a test. */
declare const jest: { resetModules(): void };

const world = globalThis as unknown as {
  phone: Phone;
  IS_REACT_ACT_ENVIRONMENT: boolean;
  fetchFromHere: typeof fetch;
  endTimers(): void;
  device: unknown;
  /** The navigation's library keeps it here for all its copies: also for that of an app which ended while it drew. */
  __react_navigation__elements_contexts: unknown;
};
export const { phone } = world;

const PATIENCE = {
  // The first run translates whatever a press leads to, on a machine that may be busy with the other checks.
  timeout: 300_000,
  interval: 100,
  /** Without the whole tree of the screen. */
  onTimeout: (error: Error) => new Error(error.message.split('\n')[0]),
};

export const until = <Found,>(find: () => Found | Promise<Found>) => waitFor(find, PATIENCE);

export const ask = async (path: string, body?: object, login?: string) => {
  const options = {
    headers: { 'content-type': 'application/json', ...(login && { 'auth-token': login }) },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  };
  return (await world.fetchFromHere(process.env.EXPO_PUBLIC_ROOT_URL + path, options)).json();
};

/** Asks or tells the local service something that no member of the app could. */
export const control = (path: string, body?: object) => ask(`/control/${path}`, body);

interface Call {
  method?: string;
  path?: string;
  body: { data: { message: string; media: Record<string, { original: string }> } };
}

/** The message that was sent as the so-manieth. */
export const sentMessage = (place: number) =>
  until(async () => {
    const calls: Call[] = await control('log');
    const sent = calls.filter(({ method, path }) => method === 'POST' && path?.endsWith('/messages'))[place];
    if (!sent) throw new Error('No message was sent.');
    return sent.body.data;
  });

/** Another member writes into a chat. */
export const writeAs = async (id: number, chat: string, message: string) => {
  const { auth_token } = await control('users', { id, sign_in: true });
  return ask(
    `/api/v2/${chat}/messages?`,
    { data: { message, client_generated_id: randomUUID() } },
    auth_token,
  );
};

/** A list that still places its rows shows none of them, and takes no touches. */
const isTransparent = ({ props, parent }: ReactTestInstance): boolean =>
  StyleSheet.flatten(props.style)?.opacity === 0 || (parent !== null && isTransparent(parent));

/** Screens below the one that is shown stay in the tree, so the last one is meant. */
const last = (what: unknown, find: () => ReactTestInstance[]) =>
  until(() => {
    const found = find().findLast((one) => !isTransparent(one));
    if (!found) throw new Error(`Nothing shows ${what}`);
    return found;
  });

export const seen = (text: string | RegExp) => last(text, () => screen.queryAllByText(text));

export const labelled = (label: string | RegExp) => last(label, () => screen.queryAllByLabelText(label));

export const tagged = (id: string) => last(id, () => screen.queryAllByTestId(id));

let complaints: string[] = [];

/** An iPhone's screen reader takes an accessible view for one thing, and nothing within it can be reached. */
const findShutIn = ({ props, type, children }: ReactTestInstance, isShutIn = false): string[] => {
  if (props['aria-hidden'] || props.accessibilityElementsHidden) return [];
  const host = String(type);
  const isStop = host === 'TextInput' || (host === 'View' && props.accessible === true);
  const name = props['aria-label'] ?? props.accessibilityLabel ?? props.testID ?? props.role;
  return [
    ...(isStop && isShutIn ? [`VoiceOver can't reach ${name}`] : []),
    ...children.flatMap((child) => (typeof child === 'string' ? [] : findShutIn(child, isShutIn || isStop))),
  ];
};

/** Whatever a test goes through is also looked at for what a screen reader could not reach. */
export const press = async (name: string | RegExp, role = 'button') => {
  const control = await last(name, () => screen.queryAllByRole(role, { name, disabled: false }));
  // Sheets, menus and suggestions are drawn in top views of their own.
  complaints.push(...findShutIn(screen.UNSAFE_root));
  fireEvent.press(control);
};

/** A chat's field says what a message will become there. */
export const CHAT_FIELD = /^(Start new message thread|Add response)$/;

export const type = async (label: string | RegExp, text: string) => {
  const field = await labelled(label);
  fireEvent(field, 'focus');
  fireEvent.changeText(field, text);
  // The keyboard also tells where it leaves the cursor.
  const selection = { start: text.length, end: text.length };
  fireEvent(field, 'selectionChange', { nativeEvent: { selection } });
};

/** Starts the app as the system does, and waits until the launch screen has gone. Gives what the app complains of. */
export const startApp = async () => {
  complaints = [];
  console.error = (...complaint) => complaints.push(complaint.map(String).join(' '));
  // The app draws when it wants to, as on a device, not when the test lets it.
  world.IS_REACT_ACT_ENVIRONMENT = false;
  await import('../src/main');
  render(<phone.App />);
  await until(() => expect(phone.isInSight).toBe(true));
  return complaints;
};

/** Ends the app as the system does, without a word. Gives these tools anew: they belong to the app of one start. */
export const closeApp = (): Promise<typeof import('./phone')> => {
  world.endTimers();
  world.device = undefined;
  world.__react_navigation__elements_contexts = undefined;
  jest.resetModules();
  return import('./phone');
};

export const typeSentCode = async (identifier: string) => {
  await labelled('Digit 1 of 6');
  const { code } = await control(`code?identifier=${encodeURIComponent(identifier)}`);
  for (const [place, digit] of [...code].entries()) await type(`Digit ${place + 1} of 6`, digit);
};

export const logIn = async () => {
  await press('Log in');
  await type('Phone number', '2015550107');
  await press('Continue');
  await typeSentCode('+12015550107');
};

/** Starts the app, and signs a member in. */
export const signIn = async () => {
  const complaints = await startApp();
  await logIn();
  await seen('Community');
  return complaints;
};

/** For tests that share one visit, in which the app may complain of nothing. */
export const signInOnce = () => {
  beforeAll(signIn);
  afterEach(() => expect(complaints).toEqual([]));
};
