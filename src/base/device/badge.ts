import { getBadgeCountAsync, setBadgeCountAsync } from 'expo-notifications';

/** The number on the app's icon. */
export const getBadgeCount = (): Promise<number> => getBadgeCountAsync();

export const setBadgeCount = async (count: number): Promise<void> => {
  await setBadgeCountAsync(count);
};
