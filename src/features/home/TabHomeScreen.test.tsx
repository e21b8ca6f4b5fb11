/*
 * Runs the home tab against a served app, inside a real tab navigator and a signed-in store, and
 * takes one user through it in a single pass. The steps build on each other: two cases are
 * published before the first render, a filter hides one of them, its pill brings that one back,
 * and a third case shows up after a refresh.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { NavTabBar } from '@/features/chrome/NavTabBar';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { TabHomeScreen } from './TabHomeScreen';

const service = await serveApp();
const Tab = createBottomTabNavigator();

const press = (name: string | RegExp) => fireEvent.click(screen.getByLabelText(name));

test('the community list follows the filter that is chosen, until its pill is removed, a refresh, and its tab to the top', async () => {
  const publish = (title: string, item_type: string) =>
    service.control('POST', 'cases', { title, item_type, status: 'PUB', questions: [{ title: 'Why?' }] });
  await publish('A hot toe', 'TC');
  await publish('Which antibiotic?', 'CC');
  render(
    <Provider store={await startSignedIn(service)}>
      <NavigationContainer>
        <Tab.Navigator tabBar={(props) => <NavTabBar {...props} />}>
          <Tab.Screen name="HomeTab" component={TabHomeScreen} />
        </Tab.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await screen.findByText('Which antibiotic?');
  press('Filter');
  for (const kind of ['Insight case (e.g., question)', 'Training case (e.g., VLM)'])
    fireEvent.click(screen.getByText(kind));
  press('Close');
  // The row has to be gone before the pill is pressed, or the search for it afterwards would be
  // met by the row that stood there from the start.
  await waitFor(() => expect(screen.queryByText('Which antibiotic?')).toBeNull());
  await screen.findByText('A hot toe');
  press(/^Remove: Training case/);
  await screen.findByText('Which antibiotic?');

  await publish('A cold toe', 'TC');
  press('Refresh');
  let list = (await screen.findByText('A cold toe')).parentElement as HTMLElement;
  // Climbs from the found case to the nearest ancestor that scrolls, as scrollTop has to be set
  // and read on that element.
  while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement as HTMLElement;
  list.scrollTop = 900;
  fireEvent.click(screen.getByRole('tab', { name: 'Home' }));
  await waitFor(() => expect(list.scrollTop).toBe(0));
});
