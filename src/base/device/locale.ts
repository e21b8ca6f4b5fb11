const { locale, timeZone } = Intl.DateTimeFormat().resolvedOptions();

/** As the system names it: a language tag, or an identifier like "en_GB@calendar=buddhist". */
export const systemLocale: string | undefined = globalThis.navigator?.language ?? locale;

export const systemTimeZone: string = timeZone;
