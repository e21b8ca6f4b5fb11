/*
 * Mounts RootEffects on a store with the app's real reducer and checks how it answers device
 * events and store changes. A middleware notes the type of each action, and spies stand in for the
 * navigation service, so the tests look at what is asked for and at the state that the reducer
 * makes of it. App states are simulated with emitDeviceEvent.
 */
import { configureStore, type Middleware, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { setBadgeCount } from '@/base/device/badge';
import { emitDeviceEvent } from '@/base/device/events';
import { myUserActions } from '@/domain/myUser/actions';
import { startOnboarding } from '@/domain/onboarding/actions';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { AppEnterMethod, appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { appEnterMethod } from '@/runtime/appInfo/selectors';
import { authActions } from '@/runtime/auth/actions';
import { APP_MOVED_TO_FOREGROUND } from '@/runtime/general/actions';
import { DISCONNECT_SOCKET, VERIFY_CONNECTION } from '@/runtime/socket/actions';
import { connectionChange } from '@/runtime/store/connectivity';
import { ImageWithAltText } from '@/ui/widgets/ImageWithAltText';
import { RootEffects } from './RootEffects';
import { storeReducer } from './rootReducer';

let types: string[];

const noteTypes: Middleware = () => (next) => (action) => {
  types.push((action as UnknownAction).type);
  return next(action);
};

/**
 * The tuple replaces the toolkit's default middleware, so nothing but noteTypes stands between
 * dispatch and reducer. Types must be an array before the first dispatch, as noteTypes pushes to
 * it; it is emptied again after the render, so that tests see only what comes later.
 */
const open = (...before: UnknownAction[]) => {
  types = [];
  const store = configureStore({ reducer: storeReducer, middleware: () => new Tuple(noteTypes) });
  for (const action of before) store.dispatch(action);
  render(
    <Provider store={store}>
      <RootEffects />
    </Provider>,
  );
  types = [];
  return store;
};

/**
 * The async act waits for effects and settled promises, so expectations can follow at once.
 */
const moveTo = (state: 'active' | 'background') => act(async () => emitDeviceEvent('appState', state));
const userOf = (community: string) => myUserActions.getUserSuccess(User.fromJS({ id: 7, community }));
const login = authActions.setToken('token');

/**
 * No navigator is mounted here, so these calls are counted instead of carried out.
 */
const jump = vi.spyOn(MainNavigationService, 'dispatch').mockResolvedValue();
const reset = vi.spyOn(MainNavigationService, 'resetToRouteName').mockResolvedValue();
beforeEach(() => {
  jump.mockClear();
  reset.mockClear();
});
afterEach(cleanup);

test('the socket rests in the background, but only that of somebody who is signed in', async () => {
  const store = open(login);
  await moveTo('background');
  expect(types).toContain(DISCONNECT_SOCKET.REQUEST);
  await moveTo('active');
  // Chats that lost their connection meanwhile are joined again.
  expect(types).toEqual(expect.arrayContaining([VERIFY_CONNECTION.REQUEST, APP_MOVED_TO_FOREGROUND]));
  expect(appEnterMethod(store.getState())).toBe(AppEnterMethod.LAUNCH);
  // Takes the first RootEffects away. Still mounted, it would hear the next move to the background
  // as well and note its disconnect in the same types.
  cleanup();

  const signedOut = open(appInfoLaunchActions.setAppEnterMethod(AppEnterMethod.LINK));
  // Shows that the method was set before the move, so the null below is the work of the
  // background.
  expect(appEnterMethod(signedOut.getState())).toBe(AppEnterMethod.LINK);
  await moveTo('background');
  expect(types).not.toContain(DISCONNECT_SOCKET.REQUEST);
  expect(appEnterMethod(signedOut.getState())).toBeNull();
});

// The columns are the unread count, the actions before the move and the expected jumps. Two unread
// give one jump after a finished launch and none before it; with none unread there is no jump
// either way.
test.each([
  ['opens the inbox after the launch', 2, [appInfoLaunchActions.setDidFinishLaunch()], 1],
  ['leaves the launch to choose the tab', 2, [], 0],
  ['stays where it was when all is read', 0, [appInfoLaunchActions.setDidFinishLaunch()], 0],
])('a return to the foreground %s', async (_, unread, before, jumps) => {
  // Set before the app is opened, and anew for each case, since the count is kept outside the
  // store.
  await setBadgeCount(unread);
  open(login, ...before);
  await moveTo('background');
  await moveTo('active');
  expect(jump).toHaveBeenCalledTimes(jumps);
});

// Each case begins signed in as "HP", the professional; "O" is none. The columns are what happens
// before, the change under test and the expected resets.
test.each([
  ['who turns out to be no professional is moved to the tabs', [], userOf('O'), 1],
  ['who becomes a professional stays', [userOf('O')], userOf('HP'), 0],
  ['nobody is moved during the first steps', [startOnboarding()], userOf('O'), 0],
  ['nobody is moved by a logout', [], authActions.setToken(null), 0],
])('%s', async (_, before, change, resets) => {
  // The extra actions come last, so in the second case "O" replaces "HP" and the change back to
  // "HP" is the one tested.
  const store = open(login, userOf('HP'), ...before);
  await act(async () => void store.dispatch(change));
  expect(reset).toHaveBeenCalledTimes(resets);
});

test('a picture that failed without a network comes once that is back', () => {
  const store = open(login, connectionChange(false));
  // Rendered without a Provider, so the picture cannot read the connection from the store itself;
  // the news has to reach it by way of the mounted RootEffects.
  const { container } = render(
    <ImageWithAltText width={45} height={45} altText="AL" source={{ uri: '/ann.jpg' }} />,
  );
  const picture = () => container.querySelector('img');
  // The error is fired by hand while the store says that there is no network. The image then
  // leaves the page, which makes its return below meaningful.
  fireEvent.error(picture() as HTMLImageElement);
  expect(picture()).toBeNull();
  act(() => void store.dispatch(connectionChange(true)));
  expect(picture()).not.toBeNull();
});
