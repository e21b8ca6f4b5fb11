import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { TabTrainingScreen } from './TabTrainingScreen';

const service = await serveApp();
const Tab = createBottomTabNavigator();

test('the training page follows the day and the category of packs that are chosen', async () => {
  render(
    <Provider store={await startSignedIn(service)}>
      <NavigationContainer>
        <Tab.Navigator>
          <Tab.Screen name="TrainingTab" component={TabTrainingScreen} />
        </Tab.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const ofToday = 'A toe that cannot bear the sheet';
  await screen.findByText(ofToday);
  fireEvent.click(screen.getByLabelText('Previous day'));
  // Which one it is depends on the weekday.
  await screen.findByText(/^(Better when he leans|Iron that will not|Storms in a quiet)/);
  expect(screen.queryByText(ofToday)).toBeNull();

  await screen.findByText('Patterns worth knowing');
  fireEvent.click(screen.getByText('EMERGENCY MEDICINE'));
  await waitFor(() => expect(screen.queryByText('Patterns worth knowing')).toBeNull());
  await screen.findByText('The first hour');
});
