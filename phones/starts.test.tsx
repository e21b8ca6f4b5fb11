import type * as Phone from './phone';

// One app after another: nothing of the first may be used for the second.
let phone: typeof Phone;

const leave = async () => {
  const { DeviceEventEmitter } = await import('react-native');
  DeviceEventEmitter.emit('appStateDidChange', { app_state: 'background' });
  phone = await phone.closeApp();
};

test('a newcomer signs up, and is shown what was kept when the app starts without a network', async () => {
  phone = await import('./phone');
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
