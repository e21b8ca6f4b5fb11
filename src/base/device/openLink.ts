import { Linking, Platform } from 'react-native';
import { emitDeviceEvent } from './events';

const open = async (url: string) => {
  emitDeviceEvent('opened', url);
  await Linking.openURL(url);
  return true;
};

/** Hands the link to the browser or to the app that owns it; false when there is none. */
export const openLink = async (url: string): Promise<boolean> => {
  // Android doesn't tell an app which others there are, so there is only trying.
  if (Platform.OS === 'android') return open(url).catch(() => false);
  return (await Linking.canOpenURL(url)) && open(url);
};
