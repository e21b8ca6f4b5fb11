/*
 * Checks that a sight listener outlives the container it was registered under: the pane is
 * mounted, unmounted and mounted again on the same ref.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react';
import { DetailNavigationService } from './service';
import { onSightChange } from './sight';

const Stack = createNativeStackNavigator();

test('who listens for what comes into sight also hears of the pane of the next login', async () => {
  const draw = () =>
    render(
      <NavigationContainer ref={DetailNavigationService.getNavigator()}>
        <Stack.Navigator>
          <Stack.Screen name="DetailHomeScreen">{() => null}</Stack.Screen>
          <Stack.Screen name="CaseScreen">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>,
    );
  const { unmount } = draw();
  const listener = vi.fn();
  const end = onSightChange(listener);
  unmount();
  draw();
  // Drops calls made while the second container mounted, so that only the navigation below can
  // satisfy the expectation.
  listener.mockClear();
  await DetailNavigationService.navigate('CaseScreen', { itemIsrlStr: 'CAEQ' });
  await vi.waitFor(() => expect(listener).toHaveBeenCalled());
  end();
});
