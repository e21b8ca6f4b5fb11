/*
 * Checks the menu on two levels. The table test calls visibleSections directly with made-up
 * viewers and compares the sections as lines of text. The others render Settings over a fixed
 * store through showMenu, press entries, and look at navigation, tracking, opened addresses and
 * the clipboard. Navigation and tracking are replaced for the whole file, so those checks look at
 * the last call only.
 */
import { legacy_createStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { track } from '@/base/analytics';
import { RESTRICTED_USER_ID } from '@/base/constants';
import { onDeviceEvent } from '@/base/device/events';
import { CASE_FORM_URL } from '@/base/settings';
import { t } from '@/base/strings';
import { GET_IMPACT_SUMMARY_DATA } from '@/domain/economy/actions';
import { getFeatureFlags } from '@/domain/myUser/featureFlags';
import { INITIAL_STATE as INITIAL_MY_USER } from '@/domain/myUser/slice';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import type { AppState } from '@/runtime/store/state';
import { MenuItem, type MenuToggles } from './menuItems';
import { type Viewer, visibleSections } from './menuSections';
import { Settings } from './Settings';

// Only track is replaced; the other exports, such as ANALYTICS_ACTION_EVENTS, stay real because
// Settings reads them.
vi.mock('@/base/analytics', async (original) => ({ ...(await original<object>()), track: vi.fn() }));
const navigate = vi.spyOn(MainNavigationService, 'navigate').mockImplementation(() => undefined as never);

/**
 * The starting viewer: each table row below overrides only the fields it is about.
 */
const member: Viewer = {
  isLoggedIn: true,
  isOnboarded: true,
  isStaff: false,
  flags: getFeatureFlags({ community: 'HP' }),
  id: 7,
};
/**
 * These two follow IS_DEV by default. Switching them off keeps the expected lists the same
 * whatever IS_DEV is.
 */
const withoutDeveloper: MenuToggles = {
  [MenuItem.DEV_DEBUG]: false,
  [MenuItem.DEV_COMPONENT_GALLERY]: false,
};

/**
 * There is no shortcuts line, as all of those entries are off by default. A line for section 3
 * would need the IMPACT_REDEMPTION flag, since the wallet entry is off by default too.
 */
const professional = [
  'Preferences: Dark mode, Case recommendations, Notifications',
  'Contact us: Send us feedback, Report an issue',
  'Other: Purchase more Impact, Submit a VLM case, Share the app, Log out',
];
const contact = professional[1] as string;
const staffEntries =
  'Internal: [STAFF ONLY] Log in as user, [STAFF ONLY] Sign up as user, [STAFF ONLY] Switch env, [STAFF ONLY] Device info';

// Rows are merged over member, so staff in their first steps are still logged in and keep the
// log-in-as and sign-up-as entries. The restricted account is staff as well, which shows that its
// id outweighs isStaff: the internal section goes, and so does the case entry.
test.each<[string, Partial<Viewer>, string[]]>([
  ['a professional', {}, professional],
  [
    'a consumer',
    { flags: getFeatureFlags({ community: 'O' }) },
    ['Preferences: Dark mode, Notifications', contact, 'Other: Purchase more Impact, Share the app, Log out'],
  ],
  ['staff', { isStaff: true }, [staffEntries, ...professional]],
  [
    'staff in their first steps',
    { isStaff: true, isOnboarded: false },
    [staffEntries, 'Preferences: Dark mode', contact, 'Other: Share the app, Log out'],
  ],
  [
    'the restricted account',
    { isStaff: true, id: RESTRICTED_USER_ID },
    [...professional.slice(0, 2), 'Other: Purchase more Impact, Share the app, Log out'],
  ],
  [
    'a visitor',
    { isLoggedIn: false, isOnboarded: false },
    ['Preferences: Dark mode', contact, 'Other: Share the app'],
  ],
])('%s has these entries', (_, viewer, expected) => {
  // Viewer fields come second in the spread and so replace those of member.
  const sections = visibleSections({ ...member, ...viewer }, withoutDeveloper);
  const lines = sections.map(
    ({ title, entries }) => `${t(title)}: ${entries.map(({ label }) => t(label)).join(', ')}`,
  );
  // toEqual on the whole list also checks the order of sections and entries, and that no further
  // section appears.
  expect(lines).toEqual(expected);
});

const showMenu = (user: Partial<User> = {}, props: Parameters<typeof Settings>[0] = {}) => {
  const USER = User.fromJS({ id: 7, fullName: 'Ann Fox', community: 'HP', ...user });
  // Holds only a few slices, hence the cast; a selector that reads another slice needs it added
  // here.
  const state = {
    MY_AUTH: { token: 'token' },
    MY_USER: { ...INITIAL_MY_USER, USER },
    APP_INFO_PERSISTED: { codePushVersion: { environment: 'staging' } },
  } as unknown as AppState;
  // The reducer returns the same state for every action, so a dispatch can be observed but changes
  // nothing on screen.
  const store = legacy_createStore(() => state);
  // The spy has to be in place before rendering, because the balance request is dispatched by an
  // effect on mounting.
  const dispatch = vi.spyOn(store, 'dispatch');
  render(
    <Provider store={store}>
      <Settings analyticsLocation="sidebar" {...props} />
    </Provider>,
  );
  return { dispatch };
};

test('an entry opens its screen, is counted, and closes the menu', () => {
  const onMenuItemTappedCallback = vi.fn();
  const { dispatch } = showMenu({}, { onMenuItemTappedCallback });
  // No navigator or drawer surrounds the menu here, so BalanceRefresh takes its mount branch and
  // asks at once.
  expect(dispatch).toHaveBeenCalledWith(expect.objectContaining({ type: GET_IMPACT_SUMMARY_DATA.REQUEST }));
  // For a viewer who is not staff, this heading depends on the two developer entries, which are on
  // only if IS_DEV is true.
  screen.getByRole('heading', { name: 'Internal: staging' });

  fireEvent.click(screen.getByRole('button', { name: 'Purchase more Impact' }));
  expect(navigate).toHaveBeenLastCalledWith('ProfileTab', {
    userId: 7,
    userName: 'Ann Fox',
    prompt: 'PROFILE_PROMPT_PURCHASE_IMPACT',
  });
  expect(track).toHaveBeenLastCalledWith('sidebar_menu_purchase_impact', 'clicked', { source: 'sidebar' });
  fireEvent.keyDown(screen.getByRole('link', { name: 'Terms' }), { key: 'Enter' });
  expect(navigate).toHaveBeenLastCalledWith(
    'WebviewScreenModal',
    expect.objectContaining({ title: 'Terms', url: expect.stringMatching(/\/terms$/) }),
  );
  // One call for the purchase entry and one for the Terms link.
  expect(onMenuItemTappedCallback).toHaveBeenCalledTimes(2);

  fireEvent.click(screen.getByRole('button', { name: 'Profile: Ann Fox' }));
  expect(navigate).toHaveBeenLastCalledWith('ProfileTab', { userId: 7, userName: 'Ann Fox' });
  // Still two: the profile gets no callback from Settings, so pressing it does not tell the host.
  expect(onMenuItemTappedCallback).toHaveBeenCalledTimes(2);
});

test('a report goes by mail, and a case to its form', () => {
  const opened = vi.fn();
  // onDeviceEvent returns its own unsubscriber, which runs when this test ends.
  onTestFinished(onDeviceEvent('opened', opened));
  vi.spyOn(window, 'open').mockReturnValue(null);
  showMenu();
  for (const name of ['Report an issue', 'Submit a VLM case'])
    fireEvent.click(screen.getByRole('button', { name }));
  // Both go through openURL and must arrive in the order pressed. The form's address appears here
  // only because hasTwoPanes is false in this run; with two panes it would open as a screen.
  expect(opened.mock.calls).toEqual([[expect.stringMatching(/^mailto:.*Ann/)], [CASE_FORM_URL]]);
});

test('the app’s address goes to the clipboard where nothing can be shared', async () => {
  const copied = vi.fn();
  onDeviceEvent('clipboard', copied);
  showMenu();
  fireEvent.click(screen.getByRole('button', { name: 'Share the app' }));
  // Sharing is asynchronous, so the copy may come after the click has returned.
  await waitFor(() =>
    expect(copied).toHaveBeenCalledWith(
      expect.stringMatching(/^Check out the Corvana app! {2}https:\/\/\S+$/),
    ),
  );
});
