import Constants from 'expo-constants';
import * as SecureStore from 'expo-secure-store';
import { Dimensions, Platform } from 'react-native';
import { createUuid } from './uuid';

type DeviceType = 'Handset' | 'Tablet' | 'Desktop';

// The line that both systems draw between phones and tablets, in points.
const SMALLEST_TABLET_WIDTH = 600;

const { width, height } = Dimensions.get('screen');

export const isPad = Platform.OS === 'ios' && Platform.isPad;
export const deviceType: DeviceType =
  isPad || Math.min(width, height) >= SMALLEST_TABLET_WIDTH ? 'Tablet' : 'Handset';
export const applicationName = Constants.expoConfig?.name ?? 'Corvana';
export const systemName = Platform.OS === 'ios' ? 'iOS' : 'Android';
export const systemVersion = String(
  Platform.OS === 'android' ? Platform.constants.Release : Platform.Version,
);

// Every service call wants it, and the system makes a whole web view for each answer.
let webUserAgent: Promise<string | null> | undefined;

export const fetchWebUserAgent = async () => {
  webUserAgent ??= Constants.getWebViewUserAgentAsync().catch(() => null);
  return (await webUserAgent) ?? systemName;
};

const UNIQUE_ID = 'corvana.device-id';

/** Names this installation, and outlives the wipe at logout; nothing while the key chain can't be read. */
export const fetchUniqueId = async (): Promise<string | null> => {
  try {
    const known = await SecureStore.getItemAsync(UNIQUE_ID);
    if (known) return known;
    const id = createUuid();
    await SecureStore.setItemAsync(UNIQUE_ID, id);
    return id;
  } catch {
    return null;
  }
};
