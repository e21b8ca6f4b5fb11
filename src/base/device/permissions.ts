import { requestMediaLibraryPermissionsAsync } from 'expo-image-picker';
import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications';
import { Linking } from 'react-native';
import type { PermissionAnswer, PermissionName } from './permissionTypes';

interface SystemAnswer {
  granted: boolean;
  canAskAgain: boolean;
  accessPrivileges?: 'all' | 'limited' | 'none';
}

const read = ({ granted, canAskAgain, accessPrivileges }: SystemAnswer): PermissionAnswer => {
  if (accessPrivileges === 'limited') return 'limited';
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};

const requests: Record<PermissionName, () => Promise<SystemAnswer>> = {
  photo: () => requestMediaLibraryPermissionsAsync(),
  notifications: () => requestPermissionsAsync(),
};

/** Asks the user, unless they have decided already. */
export const requestPermission = async (name: PermissionName) => read(await requests[name]());

/** The answer as it stands, without asking. */
export const checkNotificationPermission = async () => read(await getPermissionsAsync());

export const openSystemSettings = () => Linking.openSettings();
