/*
 * Signs in once, then writes in a chat and fills in the fields of a search and a profile, all in
 * the same running app. The first test therefore goes back at its end, so that the second can
 * reach the tabs. What was sent is read from the local service's log, not from the screen, and
 * after each test the app must have complained of nothing.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { emitDeviceEvent } from '@/base/device/events';
import { MainNavigationService } from '@/navigation/service';
import {
  CHAT_FIELD,
  control,
  labelled,
  press,
  seen,
  sentMessage,
  signInOnce,
  tagged,
  type,
  until,
} from './phone';

signInOnce();

/** Only a message that has arrived can be reacted to, answered and edited. */
const haveArrived = (count: number) =>
  until(() => expect(screen.getAllByRole('button', { name: 'Add reaction' })).toHaveLength(count));

test('a message with bold letters, a bullet and a mention is sent, answered, edited and reacted to', async () => {
  emitDeviceEvent('flags', { CHAT_INPUT_RICH_TEXT_FORMATTING: true, CHAT_ITEM_RICH_TEXT_LISTS: true });
  // Whoever is mentioned would answer in the middle of it.
  await control('players', { do: 'hold' });
  const members = [{ user_id: 41, role: 'COL' }];
  const { hash } = await control('cases', { title: 'Ward', item_type: 'D', creator_id: 7, members });
  DeviceEventEmitter.emit('url', { url: `${process.env.EXPO_PUBLIC_ROOT_URL}/o/${hash}` });
  await type(CHAT_FIELD, '@ko');
  fireEvent.press(await tagged('AutocompleteListItem-0'));
  await press('Bold');
  // A field reports its whole text with each change, so the mention is repeated. Only " now" is
  // new since "Bold" was pressed, and only "now" arrives within `<b>`.
  await type(CHAT_FIELD, '@Kofi Mensah now');
  await press('Bulleted list');
  await press('Send');
  expect((await sentMessage(0)).message).toMatch(
    /^<liu depth="1">• <agent[^>]+>@Kofi Mensah<\/agent> <b>now<\/b><\/liu>$/,
  );

  await haveArrived(1);
  await press('More actions');
  await press('Reply', 'menuitem');
  await type(CHAT_FIELD, 'Cultures first');
  await press('Send');
  expect((await sentMessage(1)).message).toBe('Cultures first');

  await haveArrived(2);
  // `press` takes the last match, here the reply "Cultures first", which is the message that gets
  // edited.
  await press('More actions');
  await press('Edit', 'menuitem');
  await type(CHAT_FIELD, 'Cultures, then fluids');
  await press('Save edit');
  await seen(/Cultures, then fluids/);

  await press('Add reaction');
  await press('More emoji');
  await type('Search', 'thumbs up');
  await press(/^thumbs up/i);
  // The button's name carries the count, so finding it also shows that the reaction was counted
  // once.
  await press('Reactions: 👍 1');
  await press('Close');
  await press('Back');
});

test('the search of a pack and a profile take what is written', async () => {
  const questions = [{ title: 'Which?', options: ['Rest', 'Heparin'], solution: 'Rest' }];
  await control('cases', { pack: 'Night shift', questions, title: 'Sore calf', members: [{ user_id: 7 }] });
  await press('Training', 'tab');
  fireEvent.press(await seen('Night shift'));
  await type('Search via title', 'calf');
  await press('Back');

  await MainNavigationService.navigate('EditProfileScreenModal');
  // The row's name holds the present value, so the changed name is looked for in the same way
  // below.
  await press('Name: Maya Lindqvist', 'link');
  await type('Name', 'Maya Berg');
  await press('Save');
  await labelled('Name: Maya Berg');
});
