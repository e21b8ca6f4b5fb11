/*
 * Runs the inbox screen in a real tab navigator against a test service, from a press to what the
 * service has received. Cases are written straight to the service, so the app learns of them only
 * by fetching. The one piece replaced is the action sheet, which answers by itself with the option
 * that a test names.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import { serveApp, startOnAnotherDevice } from '../../../service/testApp';
import { TabInboxScreen } from './TabInboxScreen';

// Does nothing until `choose` gives it an answer.
vi.mock('@/ui/overlay/ActionSheet', () => ({ showActionSheet: vi.fn() }));

const service = await serveApp();
const Tab = createBottomTabNavigator();

/**
 * Makes a new store on each call, so a test writes its first case before showing the screen.
 */
const show = async () =>
  render(
    <Provider store={await startOnAnotherDevice(service)}>
      <NavigationContainer>
        <Tab.Navigator>
          <Tab.Screen name="InboxTab" component={TabInboxScreen} />
        </Tab.Navigator>
      </NavigationContainer>
    </Provider>,
  );

const write = (title: string) =>
  service.control('POST', 'cases', { title, item_type: 'D', members: [{ user_id: 7, role: 'COM' }] });

test('what was archived stands among the archived cases, and comes back from there', async () => {
  await write('Bed 1');
  await show();
  /** What has arrived at the service, in its order. */
  const arrived = async () =>
    (await service.control('GET', 'log')).flatMap(
      ({ path, body }: { path?: string; body: { archive: boolean } }) =>
        path?.endsWith('/interaction/archive') ? body.archive : [],
    );
  // Picks an action from the row's menu, then waits for two things: that the row has left the
  // list, and that the service has got the call. The list changes before the answer, so the first
  // alone would not prove the second. `calls` holds all calls so far, not just the latest: [true]
  // after archiving, [true, false] after unarchiving.
  const choose = async (name: string, calls: boolean[]) => {
    // The sheet answers with an index, so the name is looked up among the options offered.
    vi.mocked(showActionSheet).mockImplementation(({ options }, answer) => answer(options.indexOf(name)));
    fireEvent.click(await screen.findByLabelText('Actions: Bed 1'));
    await waitFor(() => expect(screen.queryByText('Bed 1')).toBeNull());
    await expect.poll(arrived).toEqual(calls);
  };
  // The row is gone from the plain inbox after this, so it has to be found again under the
  // Archived filter.
  await choose('Archive', [true]);
  fireEvent.click(screen.getByLabelText('Filter'));
  fireEvent.click(screen.getByText('Archived'));
  fireEvent.click(screen.getByLabelText('Close'));
  await choose('Unarchive', [true, false]);
  fireEvent.click(screen.getByLabelText('Remove: Archived'));
  await screen.findByText('Bed 1');
});

test('a refresh brings new rows, and a long press begins to choose among them; all are then read at once', async () => {
  await write('Bed 1');
  await show();
  await screen.findByText('Bed 1');
  await write('Bed 2');
  fireEvent.click(screen.getByLabelText('Refresh'));
  await screen.findByText('Bed 2');

  // The button stays down until the card has appeared, which makes this a long press. It is
  // released only afterwards, and the row must still be ticked: the release must not count as a
  // press that unticks it.
  fireEvent.mouseDown(screen.getByText('Bed 1'), { buttons: 1 });
  const markAsRead = await screen.findByText('Mark selected as read');
  fireEvent.mouseUp(screen.getByText('Bed 1'));
  screen.getByRole('checkbox', { name: 'Bed 1', checked: true });
  // Ticks Bed 2 as well, so no unread dot may be left in either row at the end.
  fireEvent.click(screen.getByText('all'));
  fireEvent.click(markAsRead);
  await waitFor(() => expect(screen.queryByLabelText('Unread')).toBeNull());
});
