/*
 * Follows `uploadMedia` from the local file to the request, the store and the callbacks. The real
 * reducer and service code run, while `fetch` and the picture processing are replaced.
 * `answerWith` sets the service's answer and records the request in `sent`, and `startStore`
 * returns a function that lists the chat's media at that moment.
 */
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { StoreSingletons } from '@/runtime/store/handles';
import { selectedMediaMap } from './selectors';
import { imagesReducer } from './slice';
import { type UploadOptions, uploadMedia } from './upload';

const photo = 'blob:http://localhost/3f1c#.jpg';
const stored = { id: 'm1', name: '3f1c', media_type: 1, original: 'https://media.example/m1.jpg' };

const startStore = () => {
  const store = legacy_createStore(combineReducers({ IMAGES: imagesReducer }));
  // `uploadMedia` dispatches through this shared handle and takes no store as an argument, so each
  // test that watches the progress has to put its own here.
  StoreSingletons.store = store as unknown as typeof StoreSingletons.store;
  return () => Object.values(selectedMediaMap(store.getState(), true));
};

// The test's page has no means to draw.
const device = vi.hoisted(() => ({
  canDraw: vi.fn().mockResolvedValue(true),
  // The address comes back unchanged, so the extension behind its "#" still reaches the name and
  // type.
  processImage: async (uri: string) => uri,
}));
vi.mock('@/base/device/mediaProcessing', () => device);

let sent: Record<string, unknown> | undefined;

/** The local file reads as "abc"; the media service answers with the given text. */
const answerWith = (body: string) => {
  sent = undefined;
  vi.stubGlobal('fetch', async (url: string, request?: { body: string }) => {
    // Reading the local file is a fetch too. It is answered apart, so that `sent` holds only the
    // upload.
    if (url.startsWith('blob:')) return new Response('abc');
    sent = JSON.parse(request?.body ?? '');
    return new Response(body);
  });
};

afterEach(() => vi.unstubAllGlobals());

const general = 'Sorry, an error occurred while uploading this media.';

// Each row gives the body of the answer, then what the caller hears, which is an id or an error
// title, and the final status.
test.each([
  ['stored', JSON.stringify({ result: stored, errors: [] }), 'm1', 'SUCCESS'],
  ['refused', JSON.stringify({ result: null, errors: [{ title: 'Too large' }] }), 'Too large', 'ERROR'],
  ['answered with nothing', '{}', general, 'ERROR'],
  ['answered with a page', '<html>', general, 'ERROR'],
])(
  'a file that is %s has one outcome, whatever the caller makes of it',
  async (_how, body, heard, status) => {
    answerWith(body);
    const shown = startStore();
    const outcomes: unknown[] = [];
    const options: UploadOptions = {
      urlOrigin: photo,
      forChat: true,
      updateInStore: true,
      successCallback: ({ media }) => {
        outcomes.push(media.id);
        // The throwing callback must neither turn the success into a failure nor keep
        // `alwaysCallback` from running.
        throw new Error('The screen is gone');
      },
      failureCallback: ({ errors }) => outcomes.push(errors[0]?.title),
      alwaysCallback: () => outcomes.push('always'),
    };

    // Both endings become a plain value, so one comparison serves all rows.
    const upload = uploadMedia(options).then(
      ({ id }) => id,
      (reason) => reason,
    );
    // No await has happened yet: the placeholder is dispatched before the first asynchronous step.
    expect(shown()).toMatchObject([{ name: 'temporary', uploadStatus: 'STARTED', urlOrigin: photo }]);
    expect(await upload).toBe(heard);
    expect(outcomes).toEqual([heard, 'always']);
    expect(shown()).toMatchObject([{ uploadStatus: status, localUrl: photo }]);
    // The name is made of `3f1c` and the `.jpg` behind the "#".
    expect(sent).toEqual({ file: 'YWJj', type: 'image/jpg', name: '3f1c.jpg' });
  },
);

test('an upload that hangs has failed, once a slow line would have brought the file', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  // This request never answers; it ends only when its signal is aborted.
  const send = vi.fn(
    (_, { signal }: RequestInit) =>
      new Promise((_resolve, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  );
  // Only the upload passes a second argument. The local file is large, as the time limit has to
  // leave room for its size.
  vi.stubGlobal('fetch', async (url: string, request?: RequestInit) =>
    request ? send(url, request) : new Response('a'.repeat(600_000)),
  );
  const shown = startStore();
  const upload = uploadMedia({ urlOrigin: photo, forChat: true, updateInStore: true }).catch(String);
  // The file is read first, so the clock may move only once the request is out. After 120 seconds
  // it must still be running, and 20 more must end it.
  await vi.waitFor(() => expect(send).toHaveBeenCalled());
  await vi.advanceTimersByTimeAsync(120_000);
  expect(shown()).toMatchObject([{ uploadStatus: 'STARTED' }]);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await upload).toBe(general);
  expect(shown()).toMatchObject([{ uploadStatus: 'ERROR' }]);
});

test('a picture of a kind that the app does not know keeps its extension, by which the service knows it', async () => {
  answerWith(JSON.stringify({ result: stored, errors: [] }));
  await uploadMedia({ urlOrigin: 'blob:http://localhost/77#.webp' });
  // The unknown type is sent as null, which leaves the name as the only hint.
  expect(sent).toMatchObject({ type: null, name: '77.webp' });
});

test('a picture that this browser cannot draw is refused before it is sent', async () => {
  answerWith(JSON.stringify({ result: stored, errors: [] }));
  // Holds for one call only; later ones find the picture drawable again.
  device.canDraw.mockResolvedValueOnce(false);
  await expect(uploadMedia({ urlOrigin: 'blob:http://localhost/77#.heic' })).rejects.toContain('JPEG or PNG');
  expect(sent).toBeUndefined();
});

test('the kind and type of a file without a telling address come from its extension', async () => {
  answerWith(JSON.stringify({ result: stored, errors: [] }));
  // Neither the address nor a `mediaType` tells the kind here, so `extension` decides both that
  // the file is left unprocessed and which type is sent.
  await uploadMedia({ urlOrigin: 'blob:http://localhost/77', extension: 'pdf' });
  expect(sent?.type).toBe('application/pdf');
});
