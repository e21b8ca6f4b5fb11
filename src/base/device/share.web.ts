import type { ShareContent } from './shareContent';

/** Opens the browser's share sheet; false when it has none. Leaving the sheet is no failure. */
export const openShareSheet = async ({ title, message, url }: ShareContent): Promise<boolean> => {
  if (!navigator.share) return false;
  try {
    await navigator.share({ title, text: message, url });
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error;
  }
  return true;
};
