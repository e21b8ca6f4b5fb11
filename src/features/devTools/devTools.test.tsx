/*
 * Renders the two menus over signed-in stores and checks both the text on the screen and the state
 * that a press leaves behind. Both tests share one served app, but each starts its own session.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { appInfoActions } from '@/runtime/appInfo/actions';
import { codePushVersion } from '@/runtime/appInfo/persistedSelectors';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { DebugModal } from './DebugModal';
import { EnvironmentModal } from './EnvironmentModal';

// Vitest lifts this call above the imports, so the menus load with `IS_PROD` true. With false,
// pressing a channel would show an error and never reach the store.
vi.mock('@/base/settings', async (original) => ({ ...(await original<object>()), IS_PROD: true }));

const service = await serveApp();
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

test('the environment menu tells the download, and switches to the key that the service has for a channel', async () => {
  const store = await startSignedIn(service);
  // The total is 5 × 1024 × 1024 bytes, and half of it has come.
  const downloadProgress = { totalBytes: 5_242_880, receivedBytes: 2_621_440 };
  store.dispatch(appInfoActions.setCodePushVersion({ environment: 'beta', downloadProgress }));
  render(
    <Provider store={store}>
      <EnvironmentModal />
    </Provider>,
  );
  for (const line of ['Sync status: Unknown', 'Download size: 5.000 MB', 'Download progress: 50%'])
    screen.getByText(line);
  const share = { receivedBytes: 0.4, totalBytes: 1 };
  // `act` lets React render the change before the next check, and `void` keeps the callback from
  // returning what `dispatch` gives.
  act(() => void store.dispatch(appInfoActions.setCodePushDownloadProgress(share)));
  screen.getByText('Download progress: 40%');
  expect(screen.queryByText(/^Download size/)).toBeNull();

  press('Production');
  // `toEqual` allows no further defined keys, so the download progress must be gone after the
  // switch.
  const chosen = { environment: 'prod', deploymentKey: 'prod-android' };
  await waitFor(() => expect(codePushVersion(store.getState())).toEqual(chosen));
});

test('the debug menu makes the service forget every hint, and ignores a text that is no identifier', async () => {
  const store = await startSignedIn(service);
  // Set up after signing in, so that those dispatches do not count. The spy still calls through,
  // which the last step needs.
  const dispatch = vi.spyOn(store, 'dispatch');
  render(
    <Provider store={store}>
      <DebugModal />
    </Provider>,
  );
  fireEvent.change(screen.getByLabelText('ISRL'), { target: { value: 'not one!' } });
  press('Delete');
  press('Open');
  expect(dispatch).not.toHaveBeenCalled();

  press('Viewed Tutorials');
  // Gathers the flags of all groups into one set. Equality with a set of just 0 proves that there
  // is at least one flag and that none differs from 0.
  const flags = () =>
    new Set(Object.values(myUserSelectors.getUser(store.getState()).tutorialsCompleted).flat());
  await expect.poll(flags).toEqual(new Set([0]));
});
