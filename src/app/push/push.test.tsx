/*
 * Drives the push path from a device event to navigation, card, kept launch data or badge, with
 * the real store and workflow. Fetch, the navigation service and the list of receivers are
 * replaced, so the tests can see what is asked of them. Each test begins signed in and launched,
 * with the provider mounted, and takes away what it needs gone.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { getBadgeCount } from '@/base/device/badge';
import { emitDeviceEvent, type PushArrival } from '@/base/device/events';
import { feedActions } from '@/domain/feeds/actions';
import { MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import { isrlUtils } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { launchData } from '@/runtime/appInfo/selectors';
import { authActions } from '@/runtime/auth/actions';
import { CVN_NOTIFICATION_PROVIDER_REF } from '@/runtime/push/handle';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { startStore } from '../store';
import { CvnNotificationProvider } from './CvnNotificationProvider';
import { pushReceivers } from './receivers';

const itemIsrl = isrlUtils.create({
  version: 1,
  serviceId: 3,
  classId: 128,
  objectUuid: '7c9e6679-7425-40de-944b-e07fc1f90ae7',
});
/**
 * Kept as text, the way it travels inside the data. The test before the sign-in compares the
 * launch data with this exact string.
 */
const instruction = JSON.stringify({
  instruction_type: 'SHOW_CASE_DEFAULT_PAGE',
  top_level_item_id: itemIsrl.objectUuid,
  item_isrl: isrlUtils.toString(itemIsrl),
});
const message = {
  data: { instruction_message: instruction, chat_item: '{"id":1}' },
  notification: { title: 'New answer', body: 'From a colleague' },
};

let store: ReturnType<typeof startStore>['store'];
const push = (how: PushArrival['how'], sent: PushArrival['message'] = message) =>
  act(() => emitDeviceEvent('push', { message: sent, how }));
const received = vi.fn();

beforeEach(async () => {
  vi.stubGlobal('fetch', async () => new Response('here'));
  vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  vi.spyOn(MainNavigationService, 'resetToRouteNames').mockResolvedValue();
  const app = startStore(Promise.resolve([]));
  store = app.store;
  await app.restored;
  store.dispatch(authActions.setToken('token'));
  store.dispatch(appInfoLaunchActions.setDidFinishLaunch());
  // In the first test this replaces the chat intake. The pop in afterEach then leaves the list
  // empty, so later on nothing is removed and one is added. Either way there is exactly one
  // receiver.
  pushReceivers.splice(0, 1, received);
  render(
    <Provider store={store}>
      <CvnSuperimposerProvider>
        <CvnNotificationProvider />
      </CvnSuperimposerProvider>
    </Provider>,
  );
});
afterEach(() => {
  pushReceivers.pop();
  // The spies outlive a test. Without this, the check that resetToRouteNames was not called would
  // count calls from earlier tests.
  vi.clearAllMocks();
});

const caseParams = expect.objectContaining({ itemIsrlStr: isrlUtils.toString(itemIsrl) });

test.each([
  ['opened from outside', 'opened'],
  ['that started the app', 'initial'],
  ['pressed while the app runs', 'pressed'],
] as const)('a message %s leads to its case over the tabs', async (_, how) => {
  // 'initial' and 'pressed' first sit out the settle time in the workflow, while 'opened' goes
  // straight on.
  push(how);
  await vi.waitFor(() =>
    expect(MainNavigationService.resetToRouteNames).toHaveBeenCalledWith(
      ['HomeTabNavScreen', 'CaseScreen'],
      [null, caseParams],
    ),
  );
  expect(received).toHaveBeenCalledWith(message.data, expect.anything());
});

test('a message that comes meanwhile shows as a card, which opens its case', async () => {
  push('foreground');
  fireEvent.click(await screen.findByText('From a colleague'));
  // A pressed card passes no routes to reset to, so the case is navigated to from where the user
  // is, unlike the messages above.
  await vi.waitFor(() =>
    expect(MainNavigationService.navigate).toHaveBeenCalledWith('CaseScreen', caseParams),
  );
});

test('no card tells what the open case shows already', async () => {
  const shown = { itemIsrl };
  // The workflow parses its own record from the text, so this match must be by value. Removal goes
  // by identity and needs the very object that was added, hence the shared constant.
  CVN_NOTIFICATION_PROVIDER_REF.current?.addToBlocklist(shown);
  push('foreground');
  expect(received).toHaveBeenCalled();
  expect(screen.queryByText('From a colleague')).toBeNull();
  expect(CVN_NOTIFICATION_PROVIDER_REF.current?.removeFromBlocklist(shown)).toBe(true);
  // The same message again, now unblocked: its card proves that the silence before came from the
  // blocklist.
  push('foreground');
  await screen.findByText('From a colleague');
});

test('before the sign-in a message is kept, and none that leads nowhere takes its place', async () => {
  store.dispatch(authActions.setToken(null));
  push('opened');
  // This one has no data and so no instruction text. It must leave the kept instruction of the
  // first message as it was.
  push('foreground', { notification: { title: 'Hello' } });
  expect(launchData(store.getState())).toBe(instruction);
  expect(screen.queryByText('Hello')).toBeNull();
  expect(MainNavigationService.resetToRouteNames).not.toHaveBeenCalled();
});

test('nothing is shown over the screen that asks for a newer app', async () => {
  store.dispatch(appInfoLaunchActions.setServerAppVersionData({ version: '99.0.0' }));
  push('foreground');
  // Receivers are served before the workflow asks whether anything may be shown, so the data is
  // taken in even here.
  expect(received).toHaveBeenCalled();
  expect(screen.queryByText('From a colleague')).toBeNull();
});

test('of a message whose title is no text, the rest is shown', async () => {
  // An object as title is treated like an empty one, instead of being handed to React, which would
  // throw on it.
  await push('foreground', { notification: { title: { en: 'New answer' }, body: 'Still readable' } });
  expect(await screen.findByText('Still readable')).toBeTruthy();
});

test('the icon of the app shows how much is unread, also when that is nothing any more', async () => {
  // Going from 2 to 0 must write again. A badge that skipped zero would stay at 2.
  for (const unread of [2, 0]) {
    act(() => void store.dispatch(feedActions.updateFeedNumUnread(MAIN_INBOX_FEED_NAME, unread)));
    expect(await getBadgeCount()).toBe(unread);
  }
});
