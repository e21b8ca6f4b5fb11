// Both begin only where a word begins, so that a long run of letters is read once and not from every letter.
export const REGEX_EMAIL = /(?<![\w+.-])[\w+.-]+@[\w.-]+\.[\w-]+/g;
export const REGEX_LINK =
  /(?:(?:https?|ftp):\/\/|(?<![\w-]))[\w-]+(?:\.[\w-]+)+(?:[\w.,@?^=%&:/~+#-]*[\w@?^=%&/~+#-])?/gi;

/** "K 3.5" and "12.5mg" read like hosts, and each would be looked up in the network. */
const isNoValue = (link: string) =>
  link.includes('://') || /^[\w.-]+\.(?:[a-z]{2,}|xn--[\w-]+)(?![\w.-])/i.test(link);

const linksIn = (text?: string | null) => text?.match(REGEX_LINK)?.filter(isNoValue) ?? [];

/** The first link of a text; e-mail addresses are none. */
export const parseLink = (text?: string | null): string | undefined =>
  linksIn(text?.replace(REGEX_EMAIL, ''))[0];

/** Whatever reads like a link, each once, in the order of the text. */
export const findLinks = (text?: string | null): string[] => [...new Set(linksIn(text))];
