import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import {
  DEFAULT_LOGGED_IN_ROUTE_NAME,
  DEFAULT_LOGGED_OUT_ROUTE_NAME,
  NAVIGATOR_ROUTE_NAMES,
} from '@/navigation/routes';
import { loggedIn } from '@/runtime/auth/selectors';
import { EmptyScreen } from './emptyScreens';
import { emptyRoutes, mainRoutes, splashOptions, startRoutes, tabsOptions } from './mainScreens';
import { layoutScreens, screenLayout, stackOptions, stackScreens } from './stackScreens';
import { TabNavigator } from './TabNavigator';

const Stack = createNativeStackNavigator();
const defaultOptions = stackOptions();

export const MainNavigator = ({ useMultiPanes }: { useMultiPanes: boolean }) => {
  const isLoggedIn = useSelector(loggedIn);
  const [initialRouteName] = useState(
    isLoggedIn ? DEFAULT_LOGGED_IN_ROUTE_NAME : DEFAULT_LOGGED_OUT_ROUTE_NAME,
  );
  return (
    <Stack.Navigator
      initialRouteName={initialRouteName}
      screenOptions={defaultOptions}
      screenLayout={screenLayout}
    >
      {stackScreens(startRoutes)}
      <Stack.Screen
        name={NAVIGATOR_ROUTE_NAMES.SPLASH_SCREEN}
        component={EmptyScreen}
        options={splashOptions}
      />
      {stackScreens(emptyRoutes)}
      {isLoggedIn && (
        <Stack.Screen name={DEFAULT_LOGGED_IN_ROUTE_NAME} component={TabNavigator} options={tabsOptions} />
      )}
      {stackScreens(mainRoutes)}
      {!useMultiPanes && layoutScreens}
    </Stack.Navigator>
  );
};
