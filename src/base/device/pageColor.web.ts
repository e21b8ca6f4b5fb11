/** Bars, scrollbars and whatever shows beyond the page follow the theme that the user chose. */
export const colorPage = (color: string, isDark: boolean) => {
  const { style } = document.documentElement;
  style.backgroundColor = color;
  style.colorScheme = isDark ? 'dark' : 'light';
  document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]').forEach((meta) => {
    meta.content = color;
  });
};
