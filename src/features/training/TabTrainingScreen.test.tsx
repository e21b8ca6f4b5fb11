/*
 * Runs the training page against a test service inside real tab navigation. In one pass it changes
 * the day, changes the pack category, and then leaves the tab while the service gets a solved
 * case. The steps build on each other: each waits for its text before the next one acts.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { TabTrainingScreen } from './TabTrainingScreen';

/**
 * Started once at module level, because the test uses it twice: to sign in the store and later to
 * change data behind the app's back.
 */
const service = await serveApp();
const Tab = createBottomTabNavigator();

test('the training page follows the day and the category of packs that are chosen, and what is solved elsewhere', async () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={await startSignedIn(service)}>
      <NavigationContainer ref={navigation}>
        <Tab.Navigator>
          <Tab.Screen name="TrainingTab" component={TabTrainingScreen} />
          <Tab.Screen name="HomeTab">{() => null}</Tab.Screen>
        </Tab.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const ofToday = 'A toe that cannot bear the sheet';
  await screen.findByText(ofToday);
  fireEvent.click(screen.getByLabelText('Previous day'));
  // Which one it is depends on the weekday.
  await screen.findByText(/^(Better when he leans|Iron that will not|Storms in a quiet)/);
  // Checked after the other day's case has appeared, so that it tests the replacement and not a
  // moment of loading.
  expect(screen.queryByText(ofToday)).toBeNull();

  await screen.findByText('Patterns worth knowing');
  // The featured pack has to vanish as well as the new one appear; otherwise a list that merely
  // grew would pass.
  fireEvent.click(screen.getByText('EMERGENCY MEDICINE'));
  await waitFor(() => expect(screen.queryByText('Patterns worth knowing')).toBeNull());
  await screen.findByText('The first hour');

  // Back to the featured packs before leaving the tab, so that this category is the one in view on
  // return.
  fireEvent.click(screen.getByText('FEATURED'));
  await act(async () => navigation.navigate('HomeTab'));
  const questions = [{ title: 'Diagnosis?', answers: [{ by: 7, terms: ['Gout'] }] }];
  // The case is added, already answered, while the other tab is in front. Nothing on the page was
  // pressed for it, so the final 100% depends on the page taking up the change when it is shown
  // again.
  await service.control('POST', 'cases', { title: 'A hot toe', pack: 'Toes', questions });
  await act(async () => navigation.navigate('TrainingTab'));
  await screen.findByText('100% complete');
});
