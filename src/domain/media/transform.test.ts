/*
 * Checks on the whole app that the pictures of a half-written message survive a new start or an
 * ended login. Each row supplies a step that takes the used store and returns the one to look at
 * afterwards.
 */
import type { Store } from '@reduxjs/toolkit';
import { chatActions } from '@/domain/chats/actions';
import { MediaItem, UploadStatus } from '@/models/media';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import type { AppState } from '@/runtime/store/state';
import { serveApp, startAgain, startSignedIn } from '../../../service/testApp';
import { setMediaMap, uploadMediaItemStarted } from './actions';
import { selectedMediaMap } from './selectors';

const service = await serveApp();

test.each<[string, (store: Store<AppState>) => Promise<Store<AppState>>]>([
  ['a restart', startAgain],
  [
    'an ended login',
    (store) => {
      // The logout asks for texts to be kept, and the next login goes to the same service.
      store.dispatch({ type: USER_LOGOUT.SUCCESS, payload: { keepsText: true } });
      return startSignedIn(service);
    },
  ],
])('pictures without a text outlast %s, and say which of them is missing', async (_, pass) => {
  const store = await startSignedIn(service);
  const whole = MediaItem.fromJS({ original: 'https://example.org/ecg.jpg', urlOrigin: 'blob:1' });
  // The message is empty on purpose: the pictures alone must be enough to be kept.
  store.dispatch(chatActions.updateDraft({ chatUuid: 'ward', message: '' }));
  store.dispatch(setMediaMap({ 'blob:1': whole }, 'ward'));
  store.dispatch(uploadMediaItemStarted('blob:2', MediaItem.fromJS({ urlOrigin: 'blob:2' }), 'ward'));
  const later = await pass(store);
  // `blob:1` had its `original` and stays usable. `blob:2` was still on its way, so it returns as
  // failed. Both lose their local address.
  expect(selectedMediaMap(later.getState(), 'ward')).toMatchObject({
    'blob:1': { original: 'https://example.org/ecg.jpg', urlOrigin: '' },
    'blob:2': { uploadStatus: UploadStatus.ERROR, urlOrigin: '' },
  });
});
