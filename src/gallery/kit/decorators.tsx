import { HeaderHeightContext } from '@react-navigation/elements';
import { NavigationContainer, NavigationIndependentTree, useTheme } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { legacy_createStore } from '@reduxjs/toolkit';
import { type ReactNode, useContext } from 'react';
import { Provider } from 'react-redux';
import type { AppState } from '@/runtime/store/state';
import { CenterView } from './CenterView';
import type { Decorator } from './story';

/** Components find exactly this state, and nothing that they dispatch changes it or starts any work. */
export const throwAwayStore = (state: AppState = {}) => legacy_createStore(() => state);

export const storeAndCentring = (state?: AppState): Decorator => {
  const store = throwAwayStore(state);
  return ({ children }) => (
    <Provider store={store}>
      <CenterView>{children}</CenterView>
    </Provider>
  );
};

interface StackOptions {
  headerShown?: boolean;
}

/** The stack knows only its own header, but the gallery has taken some of the window as well. */
const BelowBothHeaders = ({ outer, children }: { outer: number; children: ReactNode }) => (
  <HeaderHeightContext.Provider value={outer + (useContext(HeaderHeightContext) ?? 0)}>
    {children}
  </HeaderHeightContext.Provider>
);

/** Makes the story the only screen of a stack of its own. */
export const inOwnStack = (screenName: string, options?: StackOptions): Decorator => {
  const Stack = createNativeStackNavigator<Record<string, undefined>>();
  return ({ children }) => {
    const theme = useTheme();
    const outer = useContext(HeaderHeightContext) ?? 0;
    return (
      <NavigationIndependentTree>
        <NavigationContainer theme={theme} documentTitle={{ enabled: false }}>
          <Stack.Navigator screenOptions={{ headerBackVisible: false, headerLeft: () => null, ...options }}>
            <Stack.Screen name={screenName}>
              {() => <BelowBothHeaders outer={outer}>{children}</BelowBothHeaders>}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </NavigationIndependentTree>
    );
  };
};
