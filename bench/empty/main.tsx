// What every app of this toolkit begins with: a store, a workflow, and a navigator with one screen.
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore, Tuple } from '@reduxjs/toolkit';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import createSagaMiddleware from 'redux-saga';

const sagas = createSagaMiddleware();
const store = configureStore({ reducer: (state = {}) => state, middleware: () => new Tuple(sagas) });
sagas.run(function* () {});

const Stack = createNativeStackNavigator();
const Screen = () => <Text>Empty</Text>;

const Empty = () => (
  <Provider store={store}>
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Empty" component={Screen} />
      </Stack.Navigator>
    </NavigationContainer>
  </Provider>
);

registerRootComponent(Empty);
