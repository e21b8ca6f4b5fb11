/*
 * Starts the app, ends it and starts it again: without a network, from a link, for a pushed
 * message and on a tablet. Each end goes through `closeApp`, which resets the modules and gives
 * new tools, so `phone` is a variable and is read anew after every `leave`. What has to outlast an
 * app lies in `phone.phone`, on the global object. Complaints of a later start are added to the
 * list of the first.
 */
import type * as Phone from './phone';

// One app after another: nothing of the first may be used for the second.
let phone: typeof Phone;

// Each test has a phone on which nothing is kept yet.
beforeEach(async () => {
  phone = await (await import('./phone')).closeApp();
  Object.assign(phone.phone, { isConnected: true, kept: { stores: new Map(), secrets: new Map() } });
});

/**
 * The toolkit's `AppState` listens for this event. The emitter is imported at each call, since
 * that of an ended app would not reach the listeners of the next.
 */
const moveTo = async (app_state: 'active' | 'background') => {
  const { DeviceEventEmitter } = await import('react-native');
  DeviceEventEmitter.emit('appStateDidChange', { app_state });
};

const leave = async () => {
  // The app has to hear of the background first, for `closeApp` tells it nothing.
  await moveTo('background');
  phone = await phone.closeApp();
};

test('a newcomer signs up, and is shown what was kept when the app starts without a network', async () => {
  const complaints = await phone.startApp();
  await phone.press('Sign up');
  await phone.press(/^I agree/, 'checkbox');
  await phone.type('Phone number', '2015550123');
  await phone.press('Continue');
  await phone.typeSentCode('+12015550123');
  await phone.type('Name', 'Ada Lovelace');
  await phone.press('Continue');
  await phone.type('Email address', 'ada@example.org');
  await phone.press('Continue');
  await phone.press('No', 'radio');
  await phone.press('Continue');
  await phone.press('Skip');
  await phone.press('Skip for now');
  await phone.press("Let's go!");
  await phone.press(/^Profile/, 'tab');
  await phone.seen('Ada Lovelace');

  await leave();
  phone.phone.isConnected = false;
  complaints.push(...(await phone.startApp()));
  await phone.press(/^Profile/, 'tab');
  await phone.seen('Ada Lovelace');
  expect(complaints).toEqual([]);
});

test('a link leads on after the login; an hour away and the end of the app lose nothing', async () => {
  // Can still be used after `leave`: it only asks the local service, and holds nothing of the app
  // that ended.
  const { control } = phone;
  const members = [{ user_id: 41, role: 'COL' }];
  const { hash, chat_uuid } = await control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members,
    talk: [{ by: 41, text: 'From the ward' }],
  });
  phone.phone.openedWith = `${process.env.EXPO_PUBLIC_ROOT_URL}/o/${hash}`;
  const complaints = await phone.startApp();
  await phone.press('Log in');
  // To look up the code in another app.
  await leave();
  // Nothing tells this start of the link, so the chat can only open after the login if the app has
  // kept it.
  phone.phone.openedWith = undefined;
  complaints.push(...(await phone.startApp()));
  await phone.logIn();
  await phone.seen('From the ward');

  // Taken before the clock is replaced below; otherwise the new `Date.now` would call itself
  // without end.
  const { now } = Date;
  await moveTo('background');
  await control('socket', { do: 'drop' });
  await phone.writeAs(41, chat_uuid, 'He is better');
  Date.now = () => now() + 3_600_000;
  await moveTo('active');
  await phone.seen('He is better');

  // Never sent: the last start has to find it in the field again.
  await phone.type(phone.CHAT_FIELD, 'Half a mess');
  await phone.press('Back');
  await leave();
  const { result } = await phone.writeAs(41, chat_uuid, 'He sleeps');
  // For a pushed message the system starts the app without a screen.
  await import('../src/main');
  await phone.phone.receiveInBackground({ chat_item: JSON.stringify(result) });
  await leave();
  // From here on both messages and the half-written one can only come from what the phone has
  // kept.
  phone.phone.isConnected = false;
  complaints.push(...(await phone.startApp()));
  const { fireEvent, within } = await import('@testing-library/react-native');
  fireEvent.press(await phone.seen('Ward'));
  await phone.seen('He is better');
  await phone.seen('He sleeps');
  expect(within(await phone.labelled(phone.CHAT_FIELD)).getByText(/Half a mess/)).toBeTruthy();
  expect(complaints).toEqual([]);
});

test('on a tablet a case opens beside the tabs; the back button leaves it, but asks before it drops a text', async () => {
  phone.phone.display = { width: 1180, height: 820, scale: 2, fontScale: 1 };
  const complaints = await phone.signIn();
  const { hash } = await phone.control('cases', { title: 'Ward', item_type: 'D', creator_id: 7 });
  const { DeviceEventEmitter, Platform } = await import('react-native');
  const { screen } = await import('@testing-library/react-native');
  DeviceEventEmitter.emit('url', { url: `${process.env.EXPO_PUBLIC_ROOT_URL}/o/${hash}` });
  await phone.labelled('Start new message thread');
  // Has to be there before the event, whose link carries no text of its own.
  phone.phone.shared = [{ shareType: 'text', value: 'A swab was taken' }];
  DeviceEventEmitter.emit('url', { url: 'corvana://expo-sharing' });
  await phone.labelled('To');
  if (Platform.OS === 'android') {
    const goBack = () => DeviceEventEmitter.emit('hardwareBackPress');
    const hasGone = (label: string) => phone.until(() => expect(screen.queryByLabelText(label)).toBeNull());
    // The first press meets the shared text and has to be confirmed. The second waits until "To"
    // is gone, and then leaves the case without a question.
    goBack();
    await phone.press('Okay');
    await hasGone('To');
    goBack();
    await hasGone('Start new message thread');
  }
  expect(complaints).toEqual([]);
});
