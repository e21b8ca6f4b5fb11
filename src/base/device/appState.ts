import { AppState } from 'react-native';
import { onDeviceEvent } from './events';

/** The toolkit derives it from the page's visibility in a browser. */
let simulated: string | null = null;
onDeviceEvent('appState', (state) => {
  simulated = state;
});

export const getAppState = (): string => simulated ?? AppState.currentState;

/** Returns the function that ends the listening. */
export const onAppStateChange = (listener: (state: string) => void) => {
  const subscription = AppState.addEventListener('change', listener);
  const stopSimulation = onDeviceEvent('appState', listener);
  return () => {
    subscription.remove();
    stopSimulation();
  };
};
