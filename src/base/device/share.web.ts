import type { ShareContent } from './shareContent';

/** Opens the browser's share sheet; false when it has none, or no longer opens it. Leaving the sheet is no failure. */
export const openShareSheet = async ({ title, message, url }: ShareContent): Promise<boolean> => {
  if (!navigator.share) return false;
  try {
    await navigator.share({ title, text: message, url });
  } catch (error) {
    const { name } = error as Error;
    // Browsers allow it for a few seconds after a press, and on a bad line the link takes longer.
    if (name === 'NotAllowedError') return false;
    // A double press finds the sheet open.
    if (name !== 'AbortError' && name !== 'InvalidStateError') throw error;
  }
  return true;
};
