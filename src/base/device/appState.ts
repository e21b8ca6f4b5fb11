import { AppState } from 'react-native';

export const getAppState = (): string => AppState.currentState;

/** Returns the function that ends the listening. */
export const onAppStateChange = (listener: (state: string) => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};
