/*
 * Drives the gallery watchers through a real file input in the page, without the app's store.
 * `start` connects them to a channel and returns the dispatch function, and `dialog` waits for the
 * input on which the tests then fire `change` or `cancel`. Permission is granted before each test,
 * and the last one withdraws it.
 */
import { runSaga, stdChannel } from 'redux-saga';
import { emitDeviceEvent } from '@/base/device/events';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { startWatcher } from '@/runtime/watchers';
import { launchImageGallery } from './actions';
import { imageGallerySagas, showPermissionsPromptWith } from './workflow';

const start = () => {
  // Sagas take actions from this channel, so `dispatch` has to put each one there; no reducer is
  // involved and the state stays empty.
  const channel = stdChannel();
  const dispatch = (action: { type: string }) => {
    channel.put(action);
    return action;
  };
  runSaga({ channel, dispatch, getState: () => ({}) }, function* () {
    for (const watcher of imageGallerySagas) yield* startWatcher(watcher);
  });
  return dispatch;
};

/**
 * The input appears some time after the request. `expect.fail` throws while it is missing, which
 * makes `waitFor` try again.
 */
const dialog = () =>
  vi.waitFor(() => document.querySelector<HTMLInputElement>('input[type=file]') ?? expect.fail());

beforeEach(() => emitDeviceEvent('permission', { name: 'photo', answer: 'granted' }));

test("each picked file up to the limit is handed over with its extension, not with its name, which may be a patient's; a second request meanwhile opens nothing", async () => {
  const addresses = ['blob:http://localhost/1', 'blob:http://localhost/2'];
  // Hands out the two addresses in order, enough for the two files within the limit.
  URL.createObjectURL = () => addresses.shift() ?? '';
  const alert = vi.spyOn(CvnAlertModal, 'alert').mockReturnValue(undefined as never);
  const dispatch = start();
  const picked: unknown[] = [];
  const request = launchImageGallery({ selectionLimit: 2, mediaType: 'mixed' }, (...file) =>
    picked.push(file),
  );
  dispatch(request);
  // The same request again while the first dialog is open; the count of inputs below must stay at
  // one.
  dispatch(request);

  const input = await dialog();
  expect(document.querySelectorAll('input[type=file]')).toHaveLength(1);
  expect(input.multiple).toBe(true);
  const files = ['scan 1.PDF', 'notes.txt', 'one too many.png'].map((name) => new File(['x'], name));
  // A script can't assign a plain array to `files`, so the property is defined over it.
  Object.defineProperty(input, 'files', { value: files });
  input.dispatchEvent(new Event('change'));
  // The address keeps the spelling `.PDF`, while the callback gets `pdf`. For `.txt` it gets null,
  // as that extension is not a known one. The third file exceeds the limit of 2 and is only
  // mentioned in the alert.
  await vi.waitFor(() =>
    expect(picked).toEqual([
      ['blob:http://localhost/1#.PDF', 'pdf'],
      ['blob:http://localhost/2#.txt', null],
    ]),
  );
  expect(alert).toHaveBeenCalledWith('Only the first 2 files were added.', '');
});

test('closing the dialog is heard, and the next request opens it again', async () => {
  const dispatch = start();
  // Both rounds use the same watchers, so the second fails if a cancelled dialog still counts as
  // open.
  for (const _ of [1, 2]) {
    const onCancel = vi.fn();
    dispatch(launchImageGallery({}, () => {}, onCancel));
    (await dialog()).dispatchEvent(new Event('cancel'));
    await vi.waitFor(() => expect(onCancel).toHaveBeenCalledOnce());
  }
});

test('without permission the way to the settings is shown instead', async () => {
  emitDeviceEvent('permission', { name: 'photo', answer: 'denied' });
  const show = vi.fn();
  // The prompt is handed in as a function, so it must be registered before the request.
  showPermissionsPromptWith(show);
  start()(launchImageGallery({}, () => {}));
  await vi.waitFor(() =>
    expect(show).toHaveBeenCalledWith({
      title: 'Image permissions are disabled',
      body: 'Please enable permissions in your settings to access images in the Corvana app',
    }),
  );
  // Being refused must not open the file dialog as well.
  expect(document.querySelector('input')).toBeNull();
});
