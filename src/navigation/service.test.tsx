/*
 * Exercises the navigation service against a real container, with a stack inside a drawer inside
 * an outer stack. Each test creates its own service and hands its ref to the mounted container, so
 * no queue or state passes between tests. Moves are made through the service and then read back
 * through the current route or options, mostly with a wait because drawing follows the move.
 */
import { createDrawerNavigator } from '@react-navigation/drawer';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, waitFor } from '@testing-library/react';
import { createNavigationService } from './service';

const Root = createNativeStackNavigator();
const Drawer = createDrawerNavigator();
const Main = createNativeStackNavigator();
const Nothing = () => null;

/**
 * Both names sit in one navigator, which a reset needs: it looks for a single navigator that knows
 * all the asked routes.
 */
const MainStack = () => (
  <Main.Navigator initialRouteName="HomeTabNavScreen">
    <Main.Screen name="HomeTabNavScreen" component={Nothing} options={{ title: 'Home' }} />
    <Main.Screen name="CaseScreen" component={Nothing} />
  </Main.Navigator>
);
const AppDrawer = () => (
  <Drawer.Navigator>
    <Drawer.Screen name="AppDrawer" component={MainStack} />
  </Drawer.Navigator>
);

const mount = (service: ReturnType<typeof createNavigationService>) =>
  render(
    <NavigationContainer ref={service.getNavigator()} navigationInChildEnabled>
      <Root.Navigator>
        <Root.Screen name="RootStack" component={AppDrawer} />
        <Root.Screen name="LogoutModal" component={Nothing} />
      </Root.Navigator>
    </NavigationContainer>,
  );

const shown = (service: ReturnType<typeof createNavigationService>) => service.getCurrentRoute()?.name;

test('a move asked for before the app is drawn happens once it is', async () => {
  const service = createNavigationService();
  // Not awaited, since the promise cannot settle before a container is mounted and the test would
  // hang here.
  void service.navigate('CaseScreen', { itemIsrlStr: 'CAEQ' });
  expect(service.canGoBack()).toBeUndefined();
  expect(service.hasRouteWithName('CaseScreen')).toBe(false);

  mount(service);
  await waitFor(() => expect(shown(service)).toBe('CaseScreen'));
  expect(service.getCurrentRoute()?.params).toEqual({ itemIsrlStr: 'CAEQ' });
  expect(service.hasRouteWithName('HomeTabNavScreen')).toBe(true);
});

test('a reset closes dialogs and side menu and leaves the asked routes, the last one in front', async () => {
  const service = createNavigationService();
  mount(service);
  const isShown = (name: string) => waitFor(() => expect(shown(service)).toBe(name));
  await service.openDrawer();
  await service.navigate('LogoutModal');
  await isShown('LogoutModal');

  const seen: unknown[] = [];
  // Added only after the drawer and dialog are open, so their own state changes are not recorded.
  service.getNavigator().addListener('state', () => seen.push(shown(service)));
  await service.resetToRouteNames(['HomeTabNavScreen', 'CaseScreen'], [null, { itemIsrlStr: 'CAEQ' }]);
  await isShown('CaseScreen');
  // One entry means that closing the drawer, popping the dialog and resetting arrived as a single
  // state change.
  expect(seen).toEqual(['CaseScreen']);
  // Two names give index 1, so going back lands on the route at index 0.
  await service.goBack();
  await isShown('HomeTabNavScreen');
  expect(service.hasRouteWithName('LogoutModal')).toBe(false);
});

test('the options of the screen in view come with every key that the header knows', async () => {
  const service = createNavigationService();
  mount(service);
  await waitFor(() => expect(service.getCurrentOptions().title).toBe('Home'));
  expect(Object.keys(service.getCurrentOptions())).toContain('CVnNav__showLeft');
  expect(Object.keys(service.getCurrentOptions()).filter((key) => key.startsWith('CVnNav__'))).toHaveLength(
    11,
  );
});
