/** Opens the browser's share sheet; false when it has none. Leaving the sheet is no failure. */
export const openShareSheet = async (text: string): Promise<boolean> => {
  if (!navigator.share) return false;
  try {
    await navigator.share({ text });
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error;
  }
  return true;
};
