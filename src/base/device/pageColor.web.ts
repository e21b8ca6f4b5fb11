/** Bars, scrollbars and whatever shows beyond the page follow the theme that the user chose. */
export const colorPage = (color: string, isDark: boolean) => {
  const { style } = document.documentElement;
  style.backgroundColor = color;
  style.colorScheme = isDark ? 'dark' : 'light';
  document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]').forEach((meta) => {
    meta.content = color;
  });
};

/** Read by the page itself, before the app's own store can be. */
const SCHEME = 'corvana.scheme';

/** For the launch screen of the next start; null leaves it to the system. */
export const keepScheme = (scheme: 'light' | 'dark' | null) => {
  try {
    if (scheme) localStorage.setItem(SCHEME, scheme);
    else localStorage.removeItem(SCHEME);
  } catch {
    // Then the choice itself isn't kept either.
  }
};
