// The browser's date formats are slow to come: they are only asked for what is wanted, when it is wanted.
const read = () => Intl.DateTimeFormat().resolvedOptions();

/** As the system names it: a language tag, or an identifier like "en_GB@calendar=buddhist". */
export const systemLocale: string | undefined = globalThis.navigator?.language ?? read().locale;

export const systemTimeZone = (): string => read().timeZone;
