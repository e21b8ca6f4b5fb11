/**
 * Names the forms a page can ask of the tab bar.
 */
export const TabBarVisibility = { DEFAULT: 'DEFAULT', HIDDEN: 'HIDDEN', MINIMIZED: 'MINIMIZED' } as const;
export type TabBarVisibility = keyof typeof TabBarVisibility;
