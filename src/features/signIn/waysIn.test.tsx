/*
 * Walks through the three sign-in screens in a real navigation stack, over a whole store and the
 * app's test service. It presses the film, then goes from welcome to log in, on to sign up and
 * back, looking for the text that tells each form apart.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MainNavigationService } from '@/navigation/service';
import { serveApp, startWholeStore } from '../../../service/testApp';
import { SignInScreen } from './SignInScreen';
import { SignUpScreen } from './SignUpScreen';
import { WelcomeScreen } from './WelcomeScreen';

await serveApp();
const Stack = createNativeStackNavigator();
/**
 * The film's modal is no screen of this stack, so its navigation is caught here and only the call
 * is checked.
 */
const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined as never);

test('from the welcome page lead ways to its film, and to both forms, which lead to each other', async () => {
  const { store, restored } = startWholeStore();
  // Rendering waits until the store's restored promise has settled.
  await restored;
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="WelcomeScreen" component={WelcomeScreen} />
          <Stack.Screen name="SignInScreen" component={SignInScreen as never} />
          <Stack.Screen name="SignUpScreen" component={SignUpScreen as never} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  fireEvent.click(await screen.findByLabelText('Play the introductory video'));
  expect(navigate).toHaveBeenCalledWith(
    'ViewMediaModal',
    expect.objectContaining({ mediaUrls: [expect.stringMatching(/mp4$/)] }),
  );
  fireEvent.click(screen.getByText('Log in'));
  fireEvent.click(await screen.findByText('sign up here'));
  fireEvent.click(await screen.findByText('log in here'));
  // The way back is done once the sign-up form's link has gone; only then is the log-in form's own
  // link looked for.
  await waitFor(() => expect(screen.queryByText('log in here')).toBeNull());
  screen.getByText('sign up here');
});
