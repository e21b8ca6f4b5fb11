import { AppState } from 'react-native';
import { EVENT_CHANGE } from '@/base/platformEventNames';

export const getAppState = (): string => AppState.currentState;

/** Returns the function that ends the listening. */
export const onAppStateChange = (listener: (state: string) => void) => {
  const subscription = AppState.addEventListener(EVENT_CHANGE, listener);
  return () => subscription.remove();
};
