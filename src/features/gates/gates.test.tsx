/*
 * Renders two gate screens in a real navigation container, over a small store whose state is
 * exactly what the test supplies. The update screen's tests check what it makes of the stored
 * change log and store address. The exit screen's tests dispatch new recommendations and read from
 * the container's ref which routes are left. Navigation runs inside an awaited `act`, so that
 * effects have settled before routes are read.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore, type UnknownAction } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { onDeviceEvent } from '@/base/device/events';
import { ClassId, ServiceId } from '@/base/enums';
import { isrlUtils } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';
import { ExitApp } from './ExitApp';
import { ForceUpdateScreen } from './ForceUpdateScreen';

/**
 * The parameter default supplies the first state, since a reducer is first called with undefined.
 * `SET` replaces the whole state instead of merging, so each dispatched state must hold every
 * slice that the screen reads.
 */
const storeOf = (state: object) =>
  configureStore({
    reducer: (current: object = state, action: UnknownAction) =>
      action.type === 'SET' ? (action.state as object) : current,
  });

const Stack = createNativeStackNavigator();

// Unmounts the tree after each test, so that `screen` finds only what the current one has
// rendered.
afterEach(cleanup);

const showUpdate = (serverAppVersionData: object) =>
  render(
    <Provider store={storeOf({ APP_INFO: { serverAppVersionData } })}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Update" component={ForceUpdateScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );

test('lists what the new version adds, line by line, and leads to the store page', async () => {
  const opened: string[] = [];
  const stop = onDeviceEvent('opened', (url) => void opened.push(url));
  // The stub keeps a real window from being opened. The address is read from the `opened` device
  // event instead.
  vi.spyOn(window, 'open').mockReturnValue(null);
  showUpdate({ changeLog: ['Faster\r\nSafer', 'Nicer'], url: 'https://store.example/app' });
  // The line break splits the first entry in two, so two entries give 2 + 1 = 3 bullets.
  expect(screen.getAllByText('•')).toHaveLength(3);
  expect(screen.getByText('Safer')).toBeTruthy();
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Update' })));
  expect(opened).toEqual(['https://store.example/app']);
  stop();
});

test('says nothing of additions when there are none', () => {
  showUpdate({ changeLog: [] });
  // `queryByText` gives null where `getByText` would throw, so absence can be tested.
  expect(screen.queryByText('This version adds:')).toBeNull();
  expect(screen.getByRole('button', { name: 'Update' })).toBeTruthy();
});

test.each([
  ['in a pane', 'CaseScreen'],
  ['over a dialog', 'CaseScreenModal'],
])(
  '%s, leaves for the first case that is recommended from now on, once, but not while another screen lies above',
  async (_, caseRoute) => {
    // Without a case, the recommendation keeps its id but its message is null.
    const recommend = (id: number, hasCase = true) => ({
      RECOMMENDATION: { recommendations: [{ id, instructionMessage: hasCase ? { itemIsrl: null } : null }] },
    });
    // Recommendation 1 is there before the screen mounts, so it does not count as new.
    const store = storeOf(recommend(1));
    const container = createNavigationContainerRef<Record<string, object | undefined>>();
    const shown = () => container.getRootState()?.routes.map(({ name }) => name);
    render(
      <Provider store={store}>
        <NavigationContainer ref={container}>
          <Stack.Navigator>
            <Stack.Screen name="ExitAppScreen" component={ExitApp} />
            <Stack.Screen name={caseRoute}>{() => null}</Stack.Screen>
            <Stack.Screen name="Profile">{() => null}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>,
    );
    const arrive = (state: object) => act(async () => void store.dispatch({ type: 'SET', state }));
    // The same id in a fresh object must not count as a new recommendation.
    await arrive(recommend(1));
    // Id 2 is new but has no case to open, so the screen has to stay.
    await arrive(recommend(2, false));
    expect(shown()).toEqual(['ExitAppScreen']);
    // This stack has no such dialog route, so the call is caught and only its arguments are
    // checked.
    const openDialog = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined);
    fireEvent.click(screen.getByRole('button', { name: 'Edit preferences' }));
    expect(openDialog).toHaveBeenCalledWith('CaseRecommendationsModal', {});
    await act(async () => container.navigate('Profile'));
    // Number 3 arrives while Profile covers the exit screen, so both routes must remain.
    await arrive(recommend(3));
    expect(shown()).toEqual(['ExitAppScreen', 'Profile']);
    await act(async () => container.goBack());
    // Back in focus, the exit screen acts on number 3. The case takes its place, so the exit
    // screen is no longer beneath it.
    expect(shown()).toEqual([caseRoute]);
    expect(container.getCurrentRoute()?.params).toEqual({
      itemEnterMethod: 'recommendation',
      itemIsrlStr: null,
    });
    // Having left once, the screen must not react to a further recommendation.
    await arrive(recommend(4));
    expect(shown()).toEqual([caseRoute]);
  },
);

test('whoever has passed over a case is led to another one, though that is recommended again', async () => {
  // The two references differ only in their `objectUuid`.
  const [left, next] = ['left', 'next'].map((objectUuid) =>
    isrlUtils.create({ version: 1, serviceId: ServiceId.ITEM, classId: ClassId.ITEM, objectUuid }),
  );
  const store = storeOf({ RECOMMENDATION: { recommendations: [] } });
  const container = createNavigationContainerRef<Record<string, object | undefined>>();
  render(
    <Provider store={store}>
      <NavigationContainer ref={container}>
        <Stack.Navigator>
          <Stack.Screen name="CaseScreen" initialParams={{ itemIsrlStr: isrlUtils.toString(left) }}>
            {() => null}
          </Stack.Screen>
          <Stack.Screen name="ExitAppScreen" component={ExitApp} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await act(async () => container.navigate('ExitAppScreen'));
  // Both are new and the one already passed over comes first, so simply taking the first would
  // lead back to it.
  const recommendations = [left, next].map((itemIsrl, id) => ({ id, instructionMessage: { itemIsrl } }));
  await act(async () => void store.dispatch({ type: 'SET', state: { RECOMMENDATION: { recommendations } } }));
  expect(container.getCurrentRoute()?.params).toMatchObject({ itemIsrlStr: isrlUtils.toString(next) });
});
