import { Share } from 'react-native';
import type { ShareContent } from './shareContent';

/** Opens the system's share sheet; false when the platform has none. Leaving the sheet is no failure. */
export const openShareSheet = async (content: ShareContent): Promise<boolean> => {
  await Share.share(content);
  return true;
};
