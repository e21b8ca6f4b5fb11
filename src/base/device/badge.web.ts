let current = 0;

/** Without an icon there is no number on it, and coming back to a tab is no press on one. */
const isInTab = () => globalThis.matchMedia?.('(display-mode: browser)').matches;

/** The number on the app's icon, which only installed pages have. */
export const getBadgeCount = async (): Promise<number> => (isInTab() ? 0 : current);

export const setBadgeCount = async (count: number): Promise<void> => {
  current = count;
  await navigator.setAppBadge?.(count).catch(() => undefined);
};
