import { readFileSync } from 'node:fs';
import { fireEvent, screen } from '@testing-library/react-native';
import { File } from 'expo-file-system';
import { DeviceEventEmitter, Platform } from 'react-native';
import { control, labelled, phone, press, seen, signIn, tagged, type, until } from './phone';

let complaints: string[];
beforeAll(async () => {
  complaints = await signIn();
});
afterEach(() => expect(complaints).toEqual([]));

const openLink = (path: string) =>
  DeviceEventEmitter.emit('url', { url: process.env.EXPO_PUBLIC_ROOT_URL + path });

/** iPhones keep their photos in a format of their own. */
const takePhoto = () => {
  const photo = new File(`file:///mock/cache/photo.${Platform.OS === 'ios' ? 'HEIC' : 'jpeg'}`);
  photo.create();
  photo.write(new Uint8Array(readFileSync('service/seed/media/img/ecg_original.jpg')));
  return photo.uri;
};

interface Call {
  method?: string;
  path?: string;
  body: { data: { message: string; media: Record<string, { original: string }> } };
}

const sentMessage = async () => {
  const calls: Call[] = await control('log');
  const call = calls.find(({ method, path }) => method === 'POST' && path?.endsWith('/messages'));
  if (!call) throw new Error('No message was sent.');
  return call.body.data;
};

test('a message with a mention and a photo is sent, though the photo library sends the app to the background', async () => {
  const members = [{ user_id: 41, role: 'COL' }];
  const { hash } = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7, members });
  openLink(`/o/${hash}`);
  await seen('Kofi');
  await type('Start new message thread', '@ko');
  fireEvent.press(await tagged('AutocompleteListItem-0'));
  await type('Start new message thread', '@Kofi Mensah why?');

  phone.picked = { canceled: false, assets: [{ uri: takePhoto() }] };
  await press('Add media');
  for (const app_state of ['background', 'active']) {
    DeviceEventEmitter.emit('appStateDidChange', { app_state });
    await seen('Kofi');
  }
  await labelled('Remove attachment');
  await press('Send');
  const { message, media } = await until(sentMessage);
  expect(message).toMatch(/^<agent[^>]+>@Kofi Mensah<\/agent> why\?$/);
  expect(Object.values(media)).toMatchObject([{ original: expect.stringMatching(/jpg$/) }]);
  await press('Back');
});

test('Impact is bought with a card that the payment provider has taken', async () => {
  await press(/^Profile/, 'tab');
  await press('PURCHASE');
  const field = await until(() => screen.UNSAFE_getByType('CardField' as never));
  fireEvent(field, 'cardChange', { complete: true, brand: 'Visa', last4: '4242' });
  await press(/^Confirm/);
  await seen(/^Your Impact purchase was successful/);
});
