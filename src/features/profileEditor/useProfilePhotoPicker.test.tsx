/*
 * Checks the photo picker hook against the real store reducer, with the upload, the drawing check
 * and the error display mocked. The store has no middleware, so gallery and save requests are only
 * recorded, and each test plays their answers by calling the callbacks in the recorded payloads. A
 * test starts the hook, picks a photo and then compares three things: the callbacks heard, the
 * photo and progress bar in the store, and the save request if one went out.
 */
import { configureStore, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { storeReducer } from '@/app/rootReducer';
import { LAUNCH_IMAGE_GALLERY, type launchImageGallery } from '@/domain/media/actions';
import { myUserActionTypes, type UpdateUserPayload } from '@/domain/myUser/actions';
import { profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import { User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { useUserProfileImagePicker } from './useProfilePhotoPicker';

/**
 * Hoisted because vi.mock calls are lifted above the imports, and their factories need this object
 * by then. One object serves all three modules, since each import takes only the name it asks for.
 */
const mocks = vi.hoisted(() => ({
  uploadMedia: vi.fn(),
  showError: vi.fn(),
  canDraw: vi.fn().mockResolvedValue(true),
}));
vi.mock('@/base/device/mediaProcessing', () => mocks);
vi.mock('@/domain/media/upload', () => mocks);
vi.mock('@/ui/overlay/failures', () => mocks);

const STORED = 'https://corvana.example/ada-small.png';
const PICKED = 'blob:new';
const UPLOADED = '/media/new.png';
const FAILED = 'We encountered an error uploading your photo. Please try again.';

const user = User.fromJS({ id: 7, profilePhoto: { smallUrl: STORED } });

const start = () => {
  // Holds the actions in the order they reach the reducer, including those that the reducer itself
  // ignores.
  const sent: UnknownAction[] = [];
  const store = configureStore({
    reducer: (state: AppState | undefined, action: UnknownAction) => {
      sent.push(action);
      return storeReducer(state, action);
    },
    middleware: () => new Tuple(),
  });
  const heard: unknown[] = [];
  // Records a call as its bare name, or as a pair with its first argument. hear('select')(PICKED,
  // 'png') gives ['select', PICKED], so the extension is dropped.
  const hear = (name: string) => (value?: unknown) =>
    void heard.push(value === undefined ? name : [name, value]);
  const { result, unmount } = renderHook(
    () =>
      useUserProfileImagePicker({
        user,
        onLaunch: hear('launch'),
        onImageSelect: hear('select'),
        onImageUploadSuccess: hear('success'),
        onImageUploadFailure: hear('failure'),
        onImageUploadAlways: hear('always'),
      }),
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  );
  // Takes the first action of a type, or undefined where none was sent, which is how a test sees
  // that nothing was saved.
  const payloadOf = <Payload,>(type: string) =>
    sent.find((action) => action.type === type)?.payload as Payload;
  return {
    heard,
    store,
    shown: () => profileSelectors.getOptimisticProfilePhoto(store.getState()),
    // True for exactly one running task, so a bar shown twice would fail as well.
    isInProgress: () => store.getState().PROGRESS?.main.progressBarCounter === 1,
    update: () => payloadOf<UpdateUserPayload>(myUserActionTypes.UPDATE_USER.REQUEST),
    /** Picks a photo, and leaves the screen while it is uploaded. */
    pick: async () => {
      result.current.showImagePicker();
      // Unmounting before the gallery answers shows that the rest of the work needs only the
      // store, not a mounted screen.
      unmount();
      const { callback } = payloadOf<ReturnType<typeof launchImageGallery>['payload']>(LAUNCH_IMAGE_GALLERY);
      // The callback's own promise is dropped on purpose: where an upload stays pending, waiting
      // for it would never end. The async act gives the mocked promises time to settle.
      await act(async () => void callback(PICKED, 'png'));
    },
  };
};

test('a picked photo shows at once and is saved when it is uploaded', async () => {
  mocks.uploadMedia.mockResolvedValue({ original: UPLOADED });
  const { heard, shown, isInProgress, update, pick } = start();
  await pick();
  expect([shown(), isInProgress()]).toEqual([PICKED, true]);
  expect(update()).toMatchObject({ userDict: { updated_photo_url: UPLOADED }, timeout: 30_000 });
  expect(heard).toEqual(['launch', ['select', PICKED], ['success', UPLOADED], 'always']);
  // Stands for the end of the save request. Until then the bar stays, although the upload is done.
  update().alwaysCallback?.();
  expect([shown(), isInProgress()]).toEqual([PICKED, false]);
});

test('a photo that cannot be uploaded gives way to the stored one, and another can be picked', async () => {
  mocks.uploadMedia.mockRejectedValue('Too large');
  const { heard, shown, isInProgress, update, pick } = start();
  await pick();
  // The undefined last entry means that no save request went out after the failed upload.
  expect([shown(), isInProgress(), update()]).toEqual([STORED, false, undefined]);
  expect(heard.slice(2)).toEqual([['failure', 'Too large'], 'always']);
  expect(mocks.showError).toHaveBeenLastCalledWith(FAILED, 'Too large');
});

test('a photo that nothing here can draw leaves the stored one alone', async () => {
  // Holds for one call, after which the mock answers true again for the next tests.
  mocks.canDraw.mockResolvedValueOnce(false);
  const { heard, isInProgress, update, pick } = start();
  await pick();
  expect([isInProgress(), update()]).toEqual([false, undefined]);
  // Neither 'select' nor 'always' is heard, because the hook stops before the upload begins.
  expect(heard).toEqual(['launch', ['failure', expect.stringContaining('JPEG or PNG')]]);
});

test('a photo that the service refuses gives way to the stored one', async () => {
  mocks.uploadMedia.mockResolvedValue({ original: UPLOADED });
  const { heard, shown, update, pick } = start();
  await pick();
  update().failureCallback?.({ errors: [{ title: 'Not a face' }] });
  // The failure comes last, after 'success' and 'always', since those two tell of the upload and
  // not of the save.
  expect([shown(), heard.at(-1)]).toEqual([STORED, ['failure', 'Not a face']]);
  expect(mocks.showError).toHaveBeenLastCalledWith(FAILED, 'Not a face');
});

test('an upload that ends after another pick, or after a log-out, changes nothing', async () => {
  let end = (_media: object) => {};
  // The promise runs its function at once, so end is already the resolver when the test calls it
  // below.
  mocks.uploadMedia.mockReturnValue(new Promise((resolve) => (end = resolve)));
  const { store, heard, shown, isInProgress, update, pick } = start();
  await pick();
  // The hook compares only the photo url in the store, so replacing that url is enough to make the
  // running upload unwanted.
  store.dispatch(profileActions.optimisticallyUpdateProfilePhoto('blob:newer'));
  await act(async () => end({ original: UPLOADED }));
  expect([shown(), isInProgress(), update(), heard.at(-1)]).toEqual([
    'blob:newer',
    false,
    undefined,
    'always',
  ]);
});
