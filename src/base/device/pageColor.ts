/** Only a browser draws something around the app. */
export const colorPage = (_color: string, _isDark: boolean) => undefined;
