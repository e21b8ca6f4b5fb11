/*
 * Takes one signed-in member through the app's main paths: sending messages and photos, buying
 * Impact, posting a case, changing the login and deleting the account. The tests share that
 * sign-in, the service and the `phone` object, and so depend on their order: the first message
 * sent is `sentMessage(0)`, the shared photo `sentMessage(1)`. Several press Back at their end,
 * which leaves the chat or case before the next test. Logging out and deletion come last because
 * they end the session.
 */
import { readFileSync } from 'node:fs';
import { fireEvent, screen } from '@testing-library/react-native';
import { File } from 'expo-file-system';
import { DeviceEventEmitter, Platform } from 'react-native';
import { ITEM_TYPE_ENUM } from '@/base/enums';
import { chatSelectors } from '@/domain/chats/selectors';
import { MainNavigationService } from '@/navigation/service';
import { authActions } from '@/runtime/auth/actions';
import { StoreSingletons, storeDispatch } from '@/runtime/store/handles';
import type { AppState } from '@/runtime/store/state';
import {
  CHAT_FIELD,
  control,
  labelled,
  logIn,
  phone,
  press,
  seen,
  sentMessage,
  signInOnce,
  tagged,
  type,
  until,
} from './phone';

signInOnce();

const openLink = (path: string) =>
  DeviceEventEmitter.emit('url', { url: process.env.EXPO_PUBLIC_ROOT_URL + path });

/**
 * `content` is the path of a file on this computer whose bytes are copied; the uri given back is
 * what a photo library or another app would hand over.
 */
const keepFile = (name: string, content: string) => {
  const file = new File(`file:///mock/cache/${name}`);
  file.create();
  file.write(new Uint8Array(readFileSync(content)));
  return file.uri;
};

/** iPhones keep their photos in a format of their own. */
const takePhoto = (name: string) =>
  keepFile(`${name}.${Platform.OS === 'ios' ? 'HEIC' : 'jpeg'}`, 'service/seed/media/img/ecg_original.jpg');

test('a message with a mention and a photo is sent, though the photo library sends the app to the background', async () => {
  const members = [{ user_id: 41, role: 'COL' }];
  const { hash } = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7, members });
  openLink(`/o/${hash}`);
  await seen('Kofi');
  await type('Start new message thread', '@ko');
  // Choosing the suggestion is what ties the name to a member; the text typed next keeps the name,
  // and the service gets it inside an `agent` tag, as checked below.
  fireEvent.press(await tagged('AutocompleteListItem-0'));
  await type('Start new message thread', '@Kofi Mensah why?');

  phone.picked = { canceled: false, assets: [{ uri: takePhoto('photo') }] };
  await press('Add media');
  // The chat has to stay on screen through both changes, with the photo still attached after them.
  for (const app_state of ['background', 'active']) {
    DeviceEventEmitter.emit('appStateDidChange', { app_state });
    await seen('Kofi');
  }
  // Small buttons also take the touches beside them.
  expect((await labelled('Remove attachment')).props.hitSlop?.top).toBeGreaterThan(0);
  await press('Send');
  const { message, media } = await sentMessage(0);
  expect(message).toMatch(/^<agent[^>]+>@Kofi Mensah<\/agent> why\?$/);
  // The ending is jpg on both systems, though the iPhone's photo began as HEIC.
  expect(Object.values(media)).toMatchObject([{ original: expect.stringMatching(/jpg$/) }]);
  await press('Back');
});

test('a photo from another app goes to whoever is chosen, and a film plays in the viewer', async () => {
  const uri = takePhoto('shared');
  const [contentUri, contentMimeType] =
    Platform.OS === 'ios' ? [uri, 'image/heic'] : [uri.replace('file:///', 'file:/'), 'image/jpeg'];
  phone.shared = [{ shareType: 'image', contentUri, contentMimeType }];
  DeviceEventEmitter.emit('url', { url: 'corvana://expo-sharing' });
  await type('To', 'Amara');
  await seen('Suggested');
  fireEvent.press(await seen('Amara Diallo'));
  await labelled('Remove Amara Diallo');
  await press('Send');
  const { media } = await sentMessage(1);
  expect(Object.values(media)).toHaveLength(1);
  // The file's name may be a patient's.
  expect(JSON.stringify(media)).not.toContain('shared');

  phone.picked = {
    canceled: false,
    assets: [{ uri: keepFile('film.mp4', 'public/videos/introduction.mp4') }],
  };
  await type(CHAT_FIELD, 'As it moves');
  await press('Add media');
  await labelled('Remove attachment');
  await press('Send');
  await press(/^Video/);
  await until(() => screen.UNSAFE_getByType('VideoView' as never));
  const close = screen.getAllByLabelText('Close').at(-1) as never;
  // The whole step is repeated until the player is gone, since a press while the bar is away does
  // nothing.
  await until(() => {
    // Its bar goes by itself after a moment, and takes no touches then. The focus brings it back.
    fireEvent(close, 'focus');
    fireEvent.press(close);
    expect(screen.UNSAFE_queryAllByType('VideoView' as never)).toEqual([]);
  });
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

test('a case is written, posted and answered', async () => {
  await MainNavigationService.navigate('CaseScreen', {
    createNewItem: true,
    createNewItemType: ITEM_TYPE_ENUM.COMMUNITY_CASE,
  });
  await press('More options');
  fireEvent.press(await until(() => screen.getByRole('menuitem', { name: 'Edit item details' })));
  await type('Title', 'Fever after a swim');
  await type('Enter question', 'What is the cause?');
  fireEvent(await labelled('Enter question'), 'blur');
  // Waits after the blur until the question shows as an entry, so that the case has it when it is
  // posted.
  await labelled('Entry 1');
  await press('Chat');
  fireEvent.press(await seen('Post'));
  await type('Impact offer per expert:', '40');
  await press('Post');
  await press('Published');
  await seen('Influenza');
});

test('an order that would share more than its question can be declined', async () => {
  const title = 'Fever after a dive';
  const draft = { title, item_type: 'CC', status: 'DR', creator_id: 7, questions: [] };
  const { isrl: itemIsrlStr } = await control('cases', draft);
  await MainNavigationService.navigate('CaseScreen', { itemIsrlStr });
  await labelled(CHAT_FIELD);
  await MainNavigationService.navigate('ItemOrderScreenModal', { title, itemIsrlStr });
  await type('Impact offer per expert:', '40');
  await press('Post');
  await seen('Posting will share the entire item');
  await press('Cancel');
  // Both the warning and the form have a Cancel, so the warning must be gone before the next press
  // looks for one.
  await until(() => expect(screen.queryByText('Posting will share the entire item')).toBeNull());
  // That of the form.
  await press('Cancel');
  await press('Back');
});

/** Where the service sends this device's messages, once that is another address than before. */
const newPushAddress = (before?: string) =>
  until(async () => {
    const calls: { path?: string; body: { fcm_registration_id?: string } }[] = await control('log');
    // The latest call counts, and one that repeats `before` is not accepted: after `push-token-0`,
    // only another token ends the wait.
    const told = calls.findLast(({ path }) => path?.includes('/devices/'))?.body.fcm_registration_id;
    if (!told || told === before) throw new Error('No new address for pushes was told.');
    return told;
  });

test('who comes in gets pushes without a question, and none for whoever left before them without a line', async () => {
  const address = await newPushAddress();
  // Offline, `unregisterForNotificationsAsync` throws and keeps the token, so a push for whoever
  // left can still come in, as the next lines play out.
  phone.isConnected = false;
  storeDispatch(authActions.logout());
  await seen('Log in');
  await phone.receiveInBackground({ chat_item: '{"chat_uuid":"last-users-chat","id":1}' });
  phone.isConnected = true;
  await logIn();
  await newPushAddress(address);
  await seen('Community');
  const state = StoreSingletons.store?.getState() as AppState;
  // The late push must leave no trace of its chat in the state of whoever logs in next.
  expect(chatSelectors.getChatState(state)).not.toHaveProperty('last-users-chat');
});

test('an account is deleted by its owner alone, and leads back to the beginning', async () => {
  await MainNavigationService.navigate('EditProfileScreenModal');
  fireEvent.press(await seen('Delete account'));
  await type('Delete account?', 'Maya Lindqvist');
  await press('Confirm');
  // Reaching the phone number field shows that a login can be begun again, not only that the
  // account's screens have closed.
  await press('Log in');
  await labelled('Phone number');
});
