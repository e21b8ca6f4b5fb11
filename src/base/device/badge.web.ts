let current = 0;

/** The number on the app's icon, which only installed pages have. */
export const getBadgeCount = async (): Promise<number> => current;

export const setBadgeCount = async (count: number): Promise<void> => {
  current = count;
  await navigator.setAppBadge?.(count).catch(() => undefined);
};
