/** Only a browser draws something around the app. */
export const colorPage = (_color: string, _isDark: boolean) => undefined;

/** A phone draws the launch screen by itself, in the system's scheme. */
export const keepScheme = (_scheme: 'light' | 'dark' | null) => undefined;
