/*
 * Checks that unsent work outlives the app: a reply, a follow-up question, a picked photo and a
 * shared one. The tests sign in, prepare something, let `startAnew` end and restart the app, then
 * look for the draft; three go on to send it, and two of these compare what reached the service.
 * `phone` is bound again to whatever `closeApp` gives, before each test and at each restart.
 * Helpers therefore read it when called and import the libraries inside their bodies, so that they
 * work with the tools of the running app.
 */
import { readFileSync } from 'node:fs';
import type * as Phone from './phone';

// One app after another: nothing of the first may be used for the second.
let phone: typeof Phone;

beforeEach(async () => {
  phone = await (await import('./phone')).closeApp();
  // Empty stores and a connection for each test; otherwise a draft or login kept by the one before
  // could come back here.
  Object.assign(phone.phone, { isConnected: true, kept: { stores: new Map(), secrets: new Map() } });
});

/** The system ends the app in the background. */
const startAnew = async () => {
  const { DeviceEventEmitter } = await import('react-native');
  DeviceEventEmitter.emit('appStateDidChange', { app_state: 'background' });
  // The event above has to go out while the old app still listens. From here on `phone` is the new
  // app's module, and `startApp` gives its complaints, which callers add to those from before.
  phone = await phone.closeApp();
  return phone.startApp();
};

const takePhoto = async () => {
  const { File } = await import('expo-file-system');
  const file = new File('file:///mock/cache/film.jpeg');
  file.create({ overwrite: true });
  file.write(new Uint8Array(readFileSync('service/seed/media/img/ecg_original.jpg')));
  return file.uri;
};

/** A photo can be sent as soon as it is uploaded. */
const uploaded = async () => {
  await phone.labelled('Remove attachment');
  const { screen } = await import('@testing-library/react-native');
  // `getAllByRole` throws as long as no Send button is enabled, which makes `until` ask again.
  await phone.until(() => screen.getAllByRole('button', { name: 'Send', disabled: false }));
};

const attachPhoto = async () => {
  phone.phone.picked = { canceled: false, assets: [{ uri: await takePhoto() }] };
  await phone.press('Add media');
  await uploaded();
};

interface Message {
  id: number;
  message: string;
  parent_id: number | null;
  media: object;
  instruction_messages: { data: object }[];
}

const makeWard = async (...texts: string[]) => {
  const { hash, chat_uuid } = await phone.control('cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members: [{ user_id: 41, role: 'COL' }],
    talk: texts.map((text) => ({ by: 41, text })),
  });
  const open = async () => {
    const { DeviceEventEmitter } = await import('react-native');
    DeviceEventEmitter.emit('url', { url: `${process.env.EXPO_PUBLIC_ROOT_URL}/o/${hash}` });
    await phone.seen(texts[0] ?? '');
  };
  /** What the service holds, once that text has arrived there. */
  const messagesOnce = async (text: string) => {
    // Signs in as user 41, the other member, so the check rests on what a recipient gets and not
    // on the sender's own state.
    const { auth_token } = await phone.control('users', { id: 41, sign_in: true });
    return phone.until(async () => {
      const { result } = await phone.ask(`/api/v2/${chat_uuid}/messages?limit=200`, undefined, auth_token);
      const find = (beginning: string) =>
        (result as Message[]).find(({ message }) => message?.startsWith(beginning));
      if (!find(text)) throw new Error(`Nobody got "${text}"`);
      // The finder searches the one answer that held the text, so later lookups such as
      // `message('Stop')` belong to the same moment.
      return find;
    });
  };
  return { open, messagesOnce };
};

test('an answer whose app was ended goes to whom it was for, with its picture', async () => {
  const { open, messagesOnce } = await makeWard('Stop heparin in bed 4?', 'Give heparin in bed 7?');
  const complaints = await phone.signIn();
  await open();
  const { fireEvent, screen } = await import('@testing-library/react-native');
  // The newest comes first.
  const replies = await phone.until(() => screen.getAllByRole('button', { name: 'Reply' }));
  // Last on the screen is the oldest, so this replies to the question about bed 4.
  fireEvent.press(replies.at(-1) as (typeof replies)[number]);
  await phone.type(phone.CHAT_FIELD, 'Yes, at once');
  await attachPhoto();
  await phone.press('Back');
  complaints.push(...(await startAnew()));
  await open();
  await phone.press('Send');
  const message = await messagesOnce('Yes');
  const thread = message('Yes')?.parent_id;
  // The reply's parent is a thread number, the question on bed 4 has the same, and the one on bed
  // 7 has none: the answer reached its own question.
  expect([thread, message('Stop')?.parent_id, message('Give')?.parent_id]).toEqual([
    expect.any(Number),
    thread,
    null,
  ]);
  expect(Object.keys(message('Yes')?.media ?? {})).toHaveLength(1);
  expect(complaints).toEqual([]);
});

test('a follow-up whose app was ended knows its patient', async () => {
  const { open, messagesOnce } = await makeWard('Lunch?');
  const complaints = await phone.signIn();
  await open();
  await phone.type(phone.CHAT_FIELD, 'Which dose for a man of 80?');
  await phone.press('Chat');
  await phone.press('Ask', 'menuitem');
  await phone.press('Send');
  await phone.press('Ask follow-up');
  await phone.type("What's on your mind?", 'And with a GFR of 20?');
  await phone.press('Back');
  complaints.push(...(await startAnew()));
  await open();
  await phone.press('Send');
  const message = await messagesOnce('And with a GFR of 20?');
  // The follow-up must carry the id of the first question, where the patient's age was given;
  // further ids are allowed.
  expect(message('And with a GFR of 20?')).toMatchObject({
    instruction_messages: [
      { data: { selected_chat_item_ids: expect.arrayContaining([message('Which')?.id]) } },
    ],
  });
  expect(complaints).toEqual([]);
});

test('a question and its photo wait while a similar case is looked at, and the app is ended', async () => {
  await makeWard('Wombat bite in bed 4');
  const complaints = await phone.signIn();
  await phone.press(/^Ask: AIs/);
  await phone.type("What's on your mind?", 'Wombat bite');
  await attachPhoto();
  await phone.press(/^Wombat bite/);
  await phone.seen('Wombat bite in bed 4');
  complaints.push(...(await startAnew()));
  await phone.press(/^Ask: AIs/);
  await phone.labelled('Remove attachment');
  await phone.press('Send');
  await phone.seen(/Waiting on|sample answer/);
  expect(complaints).toEqual([]);
});

test('a photo that another app has shared waits to be sent, though the app is ended', async () => {
  const complaints = await phone.signIn();
  const contentUri = await takePhoto();
  phone.phone.shared = [{ shareType: 'image', contentUri, contentMimeType: 'image/jpeg' }];
  const { DeviceEventEmitter } = await import('react-native');
  DeviceEventEmitter.emit('url', { url: 'corvana://expo-sharing' });
  await uploaded();
  // Nothing is shared any more when the app starts again, so the photo awaited below has to come
  // from what the app kept.
  phone.phone.shared = [];
  complaints.push(...(await startAnew()));
  await uploaded();
  expect(complaints).toEqual([]);
});
