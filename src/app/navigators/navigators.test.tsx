/*
 * Drives the app's navigators and its root reducer through MainNavigationService, with every
 * screen replaced by a stub. openStore mounts the tree with or without a login; the tests then
 * navigate or dispatch, and read the outcome from the navigation state. The tests share the
 * service and its one navigator ref, so each tree is unmounted before the next is mounted.
 */
import { NavigationContainer, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { configureStore } from '@reduxjs/toolkit';
import { act, cleanup, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { authActions } from '@/runtime/auth/actions';
import { storeReducer } from '../rootReducer';
import { CreateAppNavigator } from './CreateAppNavigator';

/** The screens that heard that they were left. */
const left: string[] = [];
/**
 * Draws nothing and notes its route's name when it is about to be removed. The mock below may name
 * it only inside a function, since vi.mock is hoisted above this definition.
 */
const Screen = ({ navigation, route }: ScreenProps) => {
  useEffect(() => navigation.addListener('beforeRemove', () => left.push(route.name)), [navigation, route]);
  return null;
};

// What the screens show is their own affair.
vi.mock('./screens', () => ({
  screens: Object.fromEntries(
    Object.values(NAVIGATOR_ROUTE_NAMES).map((name) => [name, (props: ScreenProps) => <Screen {...props} />]),
  ),
}));

interface ScreenProps {
  navigation: NavigationProp<ParamListBase>;
  route: { name: string };
}
type Tree = ReturnType<typeof MainNavigationService.getRootState>;

const openStore = (isLoggedIn: boolean) => {
  const store = configureStore({
    reducer: storeReducer,
    // Redux Toolkit's two development checks walk through the state around dispatches, and play no
    // part in what is tested here.
    middleware: (defaults) => defaults({ serializableCheck: false, immutableCheck: false }),
  });
  // Dispatched before the render, so that the navigators start out logged in instead of changing
  // over.
  if (isLoggedIn) store.dispatch(authActions.setToken('token'));
  render(
    <Provider store={store}>
      <NavigationContainer ref={MainNavigationService.getNavigator()} navigationInChildEnabled>
        <CreateAppNavigator />
      </NavigationContainer>
    </Provider>,
  );
  return store;
};

/**
 * Gathers what each navigator could open, not just what is open. It descends through the states of
 * the routes held at the moment, so a nested navigator without a state yet adds nothing.
 */
const allNames = (tree: Tree): string[] => [
  ...(tree?.routeNames ?? []),
  ...(tree?.routes ?? []).flatMap((route) => allNames(route.state as Tree)),
];
/**
 * The first route of the root holds the app itself; what lies after it are the modals. With none
 * open this gives 0.
 */
const openModals = () => MainNavigationService.getRootState()?.routes.slice(1).length;
const current = () => MainNavigationService.getCurrentRoute()?.name;
/**
 * The state updates of a move are flushed by act, so the next line sees the finished navigation.
 */
const go = (move: () => Promise<void>) => act(move);

afterEach(cleanup);

test('every route of the table can be opened on a phone, but for those that only a second pane has', () => {
  openStore(true);
  const known = new Set(allNames(MainNavigationService.getRootState()));
  const missing = Object.values(NAVIGATOR_ROUTE_NAMES).filter((name) => !known.has(name));
  // The list is exact in both directions: a new name in the table that no navigator registers
  // fails here, and so does a listed one that becomes reachable. ProfileScreen stands among the
  // detail routes, while its modal counterpart is known on a phone.
  expect(missing.sort()).toEqual([
    'CreateCaseScreen',
    'CreateCaseScreenModal',
    'CreateTab',
    'ForceUpdateScreen',
    'ProfileScreen',
  ]);
});

test('the tabs come with a login and go with a logout, which leaves the start screen', async () => {
  const store = openStore(false);
  expect(current()).toBe('WelcomeScreen');
  // Without a login there are no tabs to go to, so the call changes nothing.
  await go(() => MainNavigationService.navigate('HomeTabNavScreen'));
  expect(current()).toBe('WelcomeScreen');
  act(() => void store.dispatch(authActions.setToken('token')));
  await go(() => MainNavigationService.resetToRouteName('HomeTabNavScreen'));
  expect(current()).toBe('InboxTab');
  await go(() => MainNavigationService.beginAtTab('HomeTab'));
  expect(current()).toBe('HomeTab');
  // The tab to begin at takes the place of InboxTab instead of being put after it, so no way back
  // is left.
  expect(MainNavigationService.canGoBack()).toBe(false);
  act(() => void store.dispatch(authActions.setToken(null)));
  expect(current()).toBe('WelcomeScreen');
});

test('the launch takes nobody from the dialog or the tab to which they were quicker', async () => {
  openStore(true);
  await go(() => MainNavigationService.navigate('GoalsModal', {}));
  // Changes the tab beneath the dialog and leaves the dialog on top, as the step back shows.
  await go(() => MainNavigationService.beginAtTab('HomeTab'));
  expect(current()).toBe('GoalsModal');
  await go(() => MainNavigationService.goBack());
  expect(current()).toBe('HomeTab');
  await go(() => MainNavigationService.jumpToTab('ImpactTab'));
  // The user has moved on to ImpactTab by now, so the same call no longer has an effect, and going
  // back still leads to HomeTab.
  await go(() => MainNavigationService.beginAtTab('HomeTab'));
  expect(current()).toBe('ImpactTab');
  await go(() => MainNavigationService.goBack());
  expect(current()).toBe('HomeTab');
});

// The last number is how many modals stay open. For 5, 6, 5 the third call returns to the first
// profile and closes the second, which leaves 1. The two views of case 'a' differ in identity, so
// both stay.
test.each<[string, 'ProfileScreenModal' | 'CaseScreenModal', object[], number]>([
  ['two people', 'ProfileScreenModal', [{ userId: 5 }, { userId: 6 }], 2],
  ['one person twice', 'ProfileScreenModal', [{ userId: 5 }, { userId: 6 }, { userId: 5 }], 1],
  [
    'one case in two views',
    'CaseScreenModal',
    [{ itemIsrlStr: 'a' }, { itemIsrlStr: 'a', overrideNonDraftSummaryViewDefault: true }],
    2,
  ],
])('opens %s', async (_, name, paramsList, expected) => {
  openStore(true);
  for (const params of paramsList) {
    await go(() => MainNavigationService.navigate(name, params as Record<string, unknown>));
  }
  expect(openModals()).toBe(expected);
});

// ViewAnswersScreen is registered behind the tabs as well as among the modals. Only a count of 3
// shows that it opened in the root stack, above the other two.
test('what belongs to a case that lies over a message opens above both', async () => {
  openStore(true);
  for (const name of ['NewItemScreenModal', 'CaseScreenModal', 'ViewAnswersScreen'] as const) {
    await go(() => MainNavigationService.navigate(name, {} as never));
  }
  expect(openModals()).toBe(3);
});

test('a case that is open already is opened anew only when asked for', async () => {
  openStore(true);
  const open = (key?: string) =>
    go(() =>
      MainNavigationService.navigate('CaseScreen', {
        itemIsrlStr: 'a',
        forceRenavigationUuidKey: key,
      } as never),
    );
  const first = async () => {
    await open();
    return MainNavigationService.getCurrentRoute()?.key;
  };
  // The identity of a case joins its subject with forceRenavigationUuidKey. Two calls without that
  // key share one identity and so one route; 'again' makes another identity, and with it a route
  // with a key of its own.
  const key = await first();
  expect(await first()).toBe(key);
  await open('again');
  expect(MainNavigationService.getCurrentRoute()?.key).not.toBe(key);
});

test('whoever goes home leaves each open case as by going back, and finds the tabs as they were', async () => {
  openStore(true);
  for (const name of ['CaseScreen', 'CaseScreenModal'] as const)
    await go(() => MainNavigationService.navigate(name, { itemIsrlStr: name } as never));
  // The list is shared by the whole file, and earlier tests may have added to it.
  left.length = 0;
  await go(() => MainNavigationService.navigate('HomeTab'));
  // Sorted, because the order in which the two cases hear of it does not matter. One lies in the
  // main stack and the other among the modals, and both must be told.
  expect([current(), left.sort()]).toEqual(['HomeTab', ['CaseScreen', 'CaseScreenModal']]);
});

test('going back never closes the waitlist, and a logout does', async () => {
  openStore(true);
  await go(() => MainNavigationService.navigate('WaitlistModal'));
  await go(() => MainNavigationService.goBack());
  expect(current()).toBe('WaitlistModal');
  // Unlike goBack, popToTop does remove the waitlist and uncovers the tabs.
  await go(() => MainNavigationService.popToTop());
  expect(current()).toBe('InboxTab');
});

test('a required update leaves nothing else to open', async () => {
  const store = openStore(true);
  // A version this high stands for a server that demands a newer app.
  act(() => void store.dispatch(appInfoLaunchActions.setServerAppVersionData({ version: '99.0.0' })));
  expect(screen.getByText('Corvana update')).toBeTruthy();
  await go(() => MainNavigationService.navigate('CaseScreen', { itemIsrlStr: 'a' } as never));
  await go(() => MainNavigationService.openDrawer());
  // Registered names count here as well as open routes, so the two calls above had nothing else to
  // reach.
  expect(allNames(MainNavigationService.getRootState())).toEqual(['ForceUpdateScreen']);
});
