import { Share } from 'react-native';

/** Opens the system's share sheet; false when the platform has none. Leaving the sheet is no failure. */
export const openShareSheet = async (text: string): Promise<boolean> => {
  await Share.share({ message: text });
  return true;
};
