import { emitDeviceEvent, onDeviceEvent } from './events';

const readVisibility = () => (document.visibilityState === 'hidden' ? 'background' : 'active');

let current = readVisibility();
onDeviceEvent('appState', (state) => {
  current = state;
});
document.addEventListener('visibilitychange', () => emitDeviceEvent('appState', readVisibility()));

export const getAppState = (): string => current;

/** Returns the function that ends the listening. */
export const onAppStateChange = (listener: (state: string) => void) => onDeviceEvent('appState', listener);
