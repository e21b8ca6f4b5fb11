import { Linking } from 'react-native';
import { emitDeviceEvent } from './events';

/** Hands the link to the browser or to the app that owns it; false when there is none. */
export const openLink = async (url: string): Promise<boolean> => {
  if (!(await Linking.canOpenURL(url))) return false;
  emitDeviceEvent('opened', url);
  await Linking.openURL(url);
  return true;
};
