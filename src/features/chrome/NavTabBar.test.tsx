/*
 * Runs the tab bar inside a real bottom tab navigator, with a fixed store and pages that are mere
 * buttons. The tests cover which tabs a user gets, how a minimized bar comes back, what the action
 * buttons start, and when the tips appear. Navigation and tracking are replaced by mocks that
 * record their calls. Feature flags arrive as device events, so a test that sets them has to reset
 * them.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { legacy_createStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ComponentType, useEffect } from 'react';
import { Provider } from 'react-redux';
import { track } from '@/base/analytics';
import { emitDeviceEvent } from '@/base/device/events';
import { MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import { INITIAL_STATE as INITIAL_MY_USER } from '@/domain/myUser/slice';
import { User } from '@/models/user';
import { activeNavigationService } from '@/navigation/service';
import type { AppState } from '@/runtime/store/state';
import { NavTabBar } from './NavTabBar';
import { bodyOnOneLine } from './tabBarActions';

// Just track is replaced; the module's other exports, such as its constants, stay real because the
// code under test uses them.
vi.mock('@/base/analytics', async (original) => ({ ...(await original<object>()), track: vi.fn() }));
/**
 * This catches what goes through the navigation service. Switching tabs uses the navigator's own
 * dispatch and really happens.
 */
const navigate = vi.spyOn(activeNavigationService, 'navigate').mockImplementation(() => undefined as never);

/**
 * SearchTab and CmeTab are routes without a button: none of the expected names below includes
 * them.
 */
const routes = ['InboxTab', 'HomeTab', 'TrainingTab', 'ImpactTab', 'ProfileTab', 'SearchTab', 'CmeTab'];
const Tab = createBottomTabNavigator();

interface PageProps {
  navigation: {
    addListener(event: string, listener: () => void): () => void;
    setParams(params: object): void;
  };
  route: { name: string; params?: object };
}

/** A page that says what it hears, and scrolls its bars away at a press. */
const Page = ({ navigation, route }: PageProps) => {
  // addListener returns its own unsubscribe function, which the effect passes on as its cleanup.
  // The param `heard` makes the event visible in the page's data.
  useEffect(
    () => navigation.addListener('UNHIDE_NAV', () => navigation.setParams({ heard: true })),
    [navigation],
  );
  // Sets both wishes as a scrolling page would, so the tests need no real scrolling.
  const minimize = () => navigation.setParams({ tabBarVisibility: 'MINIMIZED', headerVisibility: 'HIDDEN' });
  return (
    <button
      type="button"
      onClick={minimize}
      aria-label={`Page ${route.name}`}
      data-params={JSON.stringify(route.params)}
    />
  );
};

/**
 * Renders the whole navigator for one user. The entries in state are laid over MY_USER at the top
 * level, so passing MY_USER there would replace the user. The reducer returns the same object for
 * any action, so the store never changes during a test.
 */
const showTabs = (user: Partial<User>, state: Partial<AppState> = {}) => {
  const all = { MY_USER: { ...INITIAL_MY_USER, USER: User.fromJS({ id: 7, ...user }) }, ...state };
  render(
    <Provider store={legacy_createStore(() => all)}>
      <NavigationContainer>
        <Tab.Navigator tabBar={(props) => <NavTabBar {...props} />} screenOptions={{ headerShown: false }}>
          {routes.map((name) => (
            <Tab.Screen key={name} name={name} component={Page as ComponentType<object>} />
          ))}
        </Tab.Navigator>
      </NavigationContainer>
    </Provider>,
  );
};

/**
 * The query gives an empty list when there are no tabs, where getAllByRole would throw; the
 * minimized bar is tested with that.
 */
const tabNames = () => screen.queryAllByRole('tab').map((tab) => tab.getAttribute('aria-label'));
const page = (name: string) => screen.getByRole('button', { name: `Page ${name}` });

/**
 * A single unread item in the main inbox is enough for the dot, which the tab's label reads out as
 * "unread".
 */
const withNews = {
  FEED: { feeds: { [MAIN_INBOX_FEED_NAME]: { feed: { numUnread: 1 } } } },
} as unknown as Partial<AppState>;

// Besides the community, the rows differ in the news: without a feed in the store, the inbox has
// the plain label "Inbox".
test.each<[string, Partial<User>, Partial<AppState>, string[]]>([
  ['professionals', { community: 'HP' }, {}, ['Inbox', 'Home', 'Training', 'Impact', 'Profile']],
  ['everybody else', { community: 'O' }, withNews, ['Inbox, unread', 'Home', 'Profile']],
])('%s have their own buttons', (_, user, state, names) => {
  showTabs(user, state);
  expect(tabNames()).toEqual(names);
  fireEvent.click(screen.getByRole('tab', { name: 'Profile' }));
  // getByRole throws on more than one match, so this also shows that exactly one tab is selected.
  expect(screen.getByRole('tab', { selected: true }).getAttribute('aria-label')).toBe('Profile');
  expect(page('ProfileTab')).toBeTruthy();
});

test('the small bar brings header and buttons back, for its own tab alone', () => {
  showTabs({ community: 'O' });
  fireEvent.click(page('InboxTab'));
  // The minimized bar has no tab buttons left; the bar as a whole is the button "Show navigation".
  expect(tabNames()).toEqual([]);
  fireEvent.click(screen.getByRole('button', { name: 'Show navigation' }));
  expect(tabNames()).toHaveLength(3);
  // Comparing all params at once proves three things: the tab bar's wish was reset, the header's
  // too, and the page heard the event.
  expect(JSON.parse(page('InboxTab').dataset.params ?? '')).toEqual({
    tabBarVisibility: 'DEFAULT',
    headerVisibility: 'DEFAULT',
    heard: true,
  });
});

test('everybody can ask, and only staff has a choice', () => {
  showTabs({ community: 'HP' });
  // A name given as a string must match in full, so the longer "Ask: AIs + experts" doesn't count
  // as "Ask" here.
  expect(screen.queryByRole('button', { name: 'Ask' })).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Ask: AIs + experts' }));
  expect(navigate).toHaveBeenCalledWith('NewItemScreenTransparentModal', {
    chatInputDefaultChatItemContentType: 'QUESTION',
  });
  // The source is made of the bar's name and the route in view, which is InboxTab, the first one,
  // at the start.
  expect(track).toHaveBeenCalledWith('tab_bar_action_ask', 'clicked', { source: 'NavTabBarInboxTab' });
});

test('the tips above the bar start what the user may start, and keep to their tabs', async () => {
  // Sent before rendering, so the first render already has the flags.
  emitDeviceEvent('flags', { TAB_BAR_SHOW_CAROUSEL: true, TAB_BAR_ACTION_NOTE: true });
  // Runs even if the test fails, so the flags don't leak into the tests after it.
  onTestFinished(() => emitDeviceEvent('flags', {}));
  // Drops the calls that earlier tests left on the shared spy; the exact list below would
  // otherwise include them.
  navigate.mockClear();
  showTabs({ community: 'HP' });
  // The tips come through a dynamic import, so they aren't on the screen until it has settled.
  await act(() => vi.dynamicImportSettled());
  for (const tip of ['Discuss with friends.', 'Send Impact to others.', 'Collaborate on content.'])
    fireEvent.click(screen.getByText(tip));
  // Three tips are pressed and one navigation is expected: the other two presses must not reach
  // the navigation service.
  expect(navigate.mock.calls).toMatchObject([
    ['NewItemScreenModal', { chatInputDefaultChatItemContentType: 'FINDING' }],
  ]);

  // The profile isn't among the tabs with tips, so changing to it takes them away.
  fireEvent.click(screen.getByRole('tab', { name: 'Profile' }));
  expect(screen.queryByText('Send Impact to others.')).toBeNull();
});

// A line break becomes a space and a single closing full stop goes, while two closing dots stay
// and an empty body stays empty.
test.each([
  ['Discuss with\nfriends.', 'Discuss with friends'],
  ['AIs + experts..', 'AIs + experts..'],
  ['', ''],
])('the body %j reads %j on one line', (body, line) => {
  expect(bodyOnOneLine(body)).toBe(line);
});
