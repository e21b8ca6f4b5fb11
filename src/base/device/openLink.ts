import { Linking } from 'react-native';
import { emitDeviceEvent } from './events';

/** Whether a link can only be opened after another press. */
export const needsPress = (_url: string) => false;

/**
 * Hands the link to the browser or to the app that owns it; false when there is none. Neither system tells beforehand
 * of all the apps there are, so there is only trying.
 */
export const openLink = (url: string): Promise<boolean> => {
  emitDeviceEvent('opened', url);
  return Linking.openURL(url).then(
    () => true,
    () => false,
  );
};
