// Both begin only where a word begins, so that a long run of letters is read once and not from every letter.
export const REGEX_EMAIL = /(?<![\w+.-])[\w+.-]+@[\w.-]+\.[\w-]+/g;
export const REGEX_LINK =
  /(?:(?:https?|ftp):\/\/|(?<![\w-]))[\w-]+(?:\.[\w-]+)+(?:[\w.,@?^=%&:/~+#-]*[\w@?^=%&/~+#-])?/gi;

/** The first link of a text; e-mail addresses are none. */
export const parseLink = (text?: string | null): string | undefined =>
  text?.replace(REGEX_EMAIL, '').match(REGEX_LINK)?.[0];

/** Whatever reads like a link, each once, in the order of the text. */
export const findLinks = (text?: string | null): string[] => [...new Set(text?.match(REGEX_LINK))];
