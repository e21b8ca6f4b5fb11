/*
 * Renders a whole profile inside a real navigator and checks both counts and the way to the large
 * photo. The navigator is needed because the profile uses a focus effect, and the store's empty
 * state means that the selectors involved must cope with absent slices.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { legacy_createStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { Profile } from './Profile';

const Stack = createNativeStackNavigator();
const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined as never);

test('a profile tells how often somebody helped and asked, and shows their photo large', async () => {
  const url = 'https://a.test/1.png';
  const user = User.fromJS({ id: 8, fullName: 'Ann Fox', profilePhoto: { url, smallUrl: url } });
  render(
    <Provider store={legacy_createStore(() => ({}))}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Profile">
            {() => <Profile user={user} basicStats={{ helped: 3, created: 5 }} />}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  // Count and label are separate texts, so the space between them is optional in the pattern. Only
  // this first query waits; once it has resolved, the rest of the profile is there to be read at
  // once.
  await screen.findByRole('button', { name: /^3 ?Helped$/ });
  screen.getByRole('button', { name: /^5 ?Created$/ });
  fireEvent.click(screen.getByRole('button', { name: 'Ann Fox' }));
  expect(navigate).toHaveBeenCalledWith('ViewMediaModal', expect.objectContaining({ mediaUrls: [url] }));
});
