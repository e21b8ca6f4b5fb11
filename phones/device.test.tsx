/*
 * These tests run the app's own code for a phone without a phone, and many of them expect
 * different results on Android and on an iPhone, chosen by Platform.OS. What the system would do
 * is played in three ways: events sent through DeviceEventEmitter, fields set on the shared phone
 * object, and library functions that a test replaces. The code under test then answers through
 * what it renders, the callbacks it calls or the files it leaves behind. Replaced functions are
 * not put back, so a test that relies on one should set it itself.
 */
import { legacy_createStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Directory, File, Paths } from 'expo-file-system';
import { NavigationBar } from 'expo-navigation-bar';
import { DeviceEventEmitter, Platform, StatusBar, StyleSheet, Text } from 'react-native';
import { Image } from 'react-native-compressor';
import { Provider } from 'react-redux';
import { AppStatusBar } from '@/app/AppStatusBar';
import { fetchLocalCopy } from '@/base/device/downloads';
import type { PushArrival } from '@/base/device/events';
import { readFileToSend } from '@/base/device/files';
import { onIncomingLink } from '@/base/device/incomingLinks';
import { processImage } from '@/base/device/mediaProcessing';
import { onPush } from '@/base/device/push';
import { downloadMedia } from '@/features/media/viewer/downloadMedia';
import { CodeBoxes } from '@/features/signIn/CodeBoxes';
import { OtpInput } from '@/features/signIn/inputs/OtpInput';
import { FormattedNumberInput } from '@/ui/input/FormattedNumberInput';
import { KeyboardRoom } from '@/ui/keyboard/KeyboardRoom';
import { CvnToast } from '@/ui/overlay/CvnToast';
import { registerInlineParts } from '@/ui/text/inline';
import { Text as MessageText } from '@/ui/text/Text';
import { THEMES } from '@/ui/theme/themes';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { WebPage } from '@/ui/widgets/WebPage';
import { expo } from '../app.json';
import { phone, until } from './phone';

test('on Android, which leaves the window as large as it is, the screens end where the keyboard begins', () => {
  render(
    <KeyboardRoom>
      <Text>Field</Text>
    </KeyboardRoom>,
  );
  // The top edge is at 500 in a window 844 high, so 344 has to stay free, although the keyboard
  // calls itself 300 high. The room must be reckoned from the edge and not from that height.
  const endCoordinates = { screenX: 0, screenY: 500, width: 390, height: 300 };
  act(() => {
    DeviceEventEmitter.emit('keyboardDidShow', { duration: 0, endCoordinates });
  });
  const { paddingBottom } = StyleSheet.flatten(screen.root.props.style) ?? {};
  expect(paddingBottom).toBe(Platform.OS === 'android' ? 844 - 500 : undefined);
});

test.each(['light', 'dark'] as const)(
  'the time and the buttons of the system can be read on a %s app',
  (theme) => {
    const buttons: unknown[] = [];
    // An iPhone has no such buttons, so there the list has to stay empty. On Android exactly one
    // call is expected, with the style opposite to the theme.
    Object.assign(NavigationBar, { setStyle: (style: string) => buttons.push(style) });
    render(
      <Provider store={legacy_createStore(() => ({}))}>
        <ThemeProvider theme={THEMES[theme]}>
          <AppStatusBar />
        </ThemeProvider>
      </Provider>,
    );
    const opposite = theme === 'dark' ? 'light' : 'dark';
    expect(screen.UNSAFE_getByType(StatusBar).props.barStyle).toBe(`${opposite}-content`);
    expect(buttons).toEqual(Platform.OS === 'android' ? [opposite] : []);
  },
);

test('a message that was pressed tells its fields, wherever the system puts them, and to one window only', () => {
  const fields = { instruction_message: '{}' };
  // On an iPhone the fields come in the trigger's payload and data is null; on Android they come
  // in data. Both must end up as the same message.
  const content = { title: 'New answer', body: null, data: Platform.OS === 'ios' ? null : fields };
  const trigger = Platform.OS === 'ios' ? { type: 'push', payload: fields } : { type: 'push' };
  const press = (identifier: string) => {
    // The system remembers the last press besides announcing it, so both happen here. A window
    // that opens later can learn of the press only from what is remembered.
    phone.openedBy = { notification: { request: { identifier, content, trigger } } };
    DeviceEventEmitter.emit('onDidReceiveNotificationResponse', phone.openedBy);
  };
  const heard: PushArrival[] = [];
  const openWindow = () => onPush((arrival) => heard.push(arrival));
  press('1');
  const close = openWindow();
  press('2');
  close();
  // Message '2' is still remembered, but the first window has already heard it. This second window
  // opens and closes at once and must add nothing, so two arrivals remain: '1' as initial and '2'
  // as pressed.
  openWindow()();
  const message = { data: fields, notification: { title: 'New answer', body: null } };
  expect(heard).toEqual([
    { how: 'initial', message },
    { how: 'pressed', message },
  ]);
});

test('a window opens the link that was pressed last, though an iPhone names the first one again', async () => {
  const heard: string[] = [];
  const openWindow = async (openedWith: string, pressedMeanwhile?: string) => {
    phone.openedWith = openedWith;
    // The link is pressed before anybody has subscribed, and must still reach the window that
    // opens next, in place of the one it was opened with. That is why 'third' is heard on neither
    // system.
    if (pressedMeanwhile) DeviceEventEmitter.emit('url', { url: pressedMeanwhile });
    const stop = onIncomingLink((url) => heard.push(url));
    // Lets the pending promises finish before the window stops listening, since the first link is
    // not handed over at once.
    await new Promise((resolve) => setTimeout(resolve));
    stop();
  };
  await openWindow('first');
  await openWindow('second');
  await openWindow('third', 'fourth');
  // An iPhone goes on naming the link that started the app, so a second opening without a new
  // press must pass nothing on there. On Android 'second' is a link of its own and counts.
  expect(heard).toEqual(Platform.OS === 'android' ? ['first', 'second', 'fourth'] : ['first', 'fourth']);
});

test('pushed messages come through the channel that the project names, on top of the screen', () => {
  // Reads the channel's name from the app's settings, so the test fails when settings and code
  // disagree. The list must hold exactly one name; on an iPhone no channel is made for it.
  const ids = JSON.stringify(expo.plugins).match(/(?<="defaultChannel":")\w+/g);
  const channel = { name: 'Notifications', importance: 'high' };
  expect(ids?.map((id) => phone.channels?.[id])).toEqual([Platform.OS === 'android' ? channel : undefined]);
});

/**
 * Writes one byte for each character, so the content may use codes up to 0xff only; a higher one
 * would be cut to its lowest eight bits.
 */
const keep = (name: string, content: string) => {
  const file = new File(`file:///mock/cache/${name}`);
  file.create();
  file.write(Uint8Array.from(content, (letter) => letter.charCodeAt(0)));
  return file.uri;
};

test('a photo becomes a JPEG of its size: iPhones would enlarge it, Android give it back where that is larger', async () => {
  const limits: unknown[] = [];
  // Plays a library that gives the very same file back unless base64 is asked for. On Android only
  // the second way leads to the JPEG bytes that are expected in the prepared file.
  const compress: typeof Image.compress = async (uri, { maxWidth, returnableOutputType } = {}) => {
    limits.push(maxWidth);
    return returnableOutputType === 'base64' ? btoa('\xff\xd8\xff\xd9') : uri;
  };
  Object.assign(Image, { compress });
  // The name says JPEG, but the bytes begin like a HEIC file, so an ending alone must not pass for
  // a finished conversion.
  const prepared = await processImage(keep('photo.jpeg', '\0\0\0\x18ftypheic'));
  if (Platform.OS === 'ios') expect(limits).toEqual([4032]);
  else expect(await new File(prepared).base64()).toBe(btoa('\xff\xd8\xff\xd9'));
});

test('what is sent of a photo tells nothing of where it was taken, though the packing library copies that', async () => {
  // Between the JPEG's start and end stands one block of metadata. Its length, 9, counts its own
  // two bytes and the seven of 'At home'. All of it has to go, leaving just the start and end
  // markers.
  const photo = keep('noted.jpg', '\xff\xd8\xff\xe1\0\x09At home\xff\xd9');
  expect(await readFileToSend(photo)).toBe(btoa('\xff\xd8\xff\xd9'));
});

test('a copy that the system has deleted, to make room, can be given up', async () => {
  const { uri, release } = await fetchLocalCopy('https://example.org/report.pdf', {});
  // Deletes the file behind the back of the code that owns it; releasing it afterwards must count
  // a missing file as done.
  new File(uri).delete();
  expect(release).not.toThrow();
});

test('a document goes where its reader chooses, as a gallery takes none; a line that is gone is told', async () => {
  let told = 0;
  // Counts each message to the reader, whichever toast shows it, because the method is replaced on
  // the prototype.
  CvnToast.prototype.show = () => {
    told += 1;
  };
  const leave = () => undefined;
  const download = () => downloadMedia({ url: 'https://example.org/report.pdf', addAuth: false, leave });
  // Closing the picker is a choice and not a failure, so neither this attempt nor the successful
  // one after it may show a message. Only the broken download further down brings the count to 1.
  Directory.pickDirectoryAsync = () => Promise.reject({ code: 'ERR_PICKER_CANCELLED' });
  await download();
  Directory.pickDirectoryAsync = async () => Paths.document;
  await download();
  const inFolder = new File(Paths.document, 'report.pdf');
  if (Platform.OS === 'android') expect(await inFolder.text()).toContain('https://example.org/report.pdf');
  // Only an iPhone's share sheet offers folders, too.
  else expect(phone.opened).toContainEqual(expect.stringMatching(/\.pdf$/));
  expect(told).toBe(0);
  File.downloadFileAsync = () => Promise.reject(new Error('The line is gone.'));
  await download();
  expect(told).toBe(1);
});

test('a page that the system has ended is loaded anew', () => {
  render(<WebPage source={{ uri: 'https://example.org' }} />);
  // Looked up anew at each call, so that the page before the event can be compared with the one
  // after it. They must be different elements: rendering the old one again would not bring back a
  // page whose process is gone.
  const page = () => screen.UNSAFE_getByType('WebView' as never);
  const ended = page();
  const event = Platform.OS === 'ios' ? 'onContentProcessDidTerminate' : 'onRenderProcessGone';
  act(() => ended.props[event]());
  expect(page()).not.toBe(ended);
});

test('a digit typed behind the one in a box of the code counts once, though a phone tells of key and text', async () => {
  const codes: string[] = [];
  render(<OtpInput value="12345" onChangeText={(code) => codes.push(code)} />);
  const box = screen.getByLabelText('Digit 3 of 6');
  fireEvent(box, 'keyPress', { nativeEvent: { key: '7' }, preventDefault: () => undefined });
  // The box held 3 and now reports '37', after the key event has already told of the 7. The code
  // must become 12745, with the 3 replaced and the 4 behind it untouched.
  fireEvent.changeText(box, '37');
  await until(() => expect(codes.at(-1)).toBe('12745'));
});

test('on Android, a text message that the app may read fills in its code', async () => {
  const codes: string[] = [];
  render(<CodeBoxes onChangeText={(code) => codes.push(code)} />);
  // The boxes report an empty code first. The text message is sent only after that, so that the
  // order '' and then '123456' is certain.
  await until(() => expect(codes).toEqual(['']));
  act(() => DeviceEventEmitter.emit('onMessage', { text: 'Your code is 123456.' }));
  if (Platform.OS === 'android') await until(() => expect(codes).toEqual(['', '123456']));
});

/**
 * Has no style of its own, so the search upwards from its text finds the style that the message
 * puts around it.
 */
const Part = () => <Text>part</Text>;

test('a mention stands as low on its line as an amount', () => {
  registerInlineParts({ Agent: Part, Impact: Part });
  const text = 'Ask <agent isrl="" ovh="">@Ann</agent> for <impact>5 Impact</impact>';
  render(<MessageText enableParsingData>{text}</MessageText>);
  // Climbs from each part to the nearest element with a style, which is the one that places it on
  // the line. The mention and the amount must both yield the same place, though its form differs
  // between the systems.
  const places = screen.getAllByText('part').map((part) => {
    let around = part.parent;
    while (around && !around.props.style) around = around.parent;
    return around?.props.style;
  });
  const place = Platform.OS === 'android' ? { position: 'relative', top: 5.4 } : { marginBottom: -2.9 };
  expect(places).toEqual([place, place]);
});

test('a number field puts back what it holds when it refuses a key', () => {
  render(<FormattedNumberInput aria-label="Age" value="25" minValue={0} />);
  const field = () => screen.getByLabelText('Age');
  // The minus behind 25 makes no valid number, so it is refused. The field is then looked up again
  // and must still be given '25' explicitly, which is what takes the refused key off the screen.
  fireEvent.changeText(field(), '25-');
  // The toolkit compares what was typed with this property only.
  expect(field().props.value).toBe('25');
});
